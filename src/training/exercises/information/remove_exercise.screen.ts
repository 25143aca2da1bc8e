import { beforeEach, expect, test, vi } from 'vitest';
import { standIn } from '../../../../tests/neighbours';
import { dayReply, openTraining } from '../../../../tests/plan_stand_ins';
import { QVApp } from '../../../app';
import { findStore } from '../../../platform/data';
import { openBoxes } from '../../../platform/screen';
import { clearStored, readStored } from '../../../platform/storage';
import type { Exercise_Info } from '../../plan';
import { switchExerciseDialog } from '../library/replace_exercise';
import '../../../platform/phone';

const deleteExerciseFromServer = vi.fn();
const post = vi.fn();

beforeEach(() => {
  clearStored();
  vi.clearAllMocks();
  openTraining(() => ({ ok: false, status: 0, text: '' }));
  standIn({ net: { deleteExerciseFromServer, post, decodeReply: JSON.parse, withdrawSets: vi.fn() } });
});

const left = () =>
  findStore<Exercise_Info>('exercises_store')!
    .records()
    .map(exercise => exercise.get('ex_ord'));

test.each([
  [3, 1, 2],
  [3, 3, 2],
  [4, 4, 3],
  [4, 2, 1],
])('of %i exercises number %i goes, and number %i comes in front', (count, removed, in_front) => {
  const names = ['a', 'b', 'c', 'd'].slice(0, count);
  QVApp.plan.handleNewWorkoutData(dayReply(...names).text);
  QVApp.workout.switchTrainingCarouselLocation(removed);
  QVApp.exercises.removeExercise(removed);
  expect(QVApp.workout.ordInFront()).toBe(in_front);
  expect(left()).toEqual([1, 2, 3, 4].slice(0, count).filter(ex_ord => ex_ord !== removed));
  expect(deleteExerciseFromServer.mock.calls).toEqual([[removed, readStored('downloaded_exercise_date')]]);
  expect(readStored('exercises_store_length')).toBe(String(count - 1));
});

test('without a comparable exercise the one that was asked about goes, whatever is in front by then', async () => {
  QVApp.plan.handleNewWorkoutData(dayReply('a', 'b', 'c').text);
  QVApp.workout.switchTrainingCarouselLocation(1);
  post.mockResolvedValue({ ok: true, status: 200, text: 'null' });
  for (const _tap of [1, 2]) switchExerciseDialog();
  await vi.waitFor(() => expect(openBoxes()).toHaveLength(1));
  QVApp.workout.switchTrainingCarouselLocation(3);
  openBoxes()[0]!.close('yes');
  expect([left(), QVApp.workout.ordInFront()]).toEqual([[2, 3], 3]);
});

import { beforeEach, expect, test, vi } from 'vitest';
import { standIn } from '../../../../tests/neighbours';
import { dayReply, openTrainingWith } from '../../../../tests/plan_stand_ins';
import { QVApp } from '../../../app';
import { findStore } from '../../../platform/data';
import { find, List, openBoxes } from '../../../platform/screen';
import { readStored } from '../../../platform/storage';
import { dayExercises, exerciseOf } from '../../session/day';
import type { ExerciseInfo } from '../../session/exercises';
import { session } from '../../session/session';
import { askForReplacement, showReplacement } from '../library/replace_exercise';
import { removeAllRounds } from './remove_exercise';
import '../../../platform/phone';

const sendRemovedExercise = vi.fn();
const sendSets = vi.fn();
const post = vi.fn();

beforeEach(() => {
  vi.clearAllMocks();
  // Requests fail unless a test gives `post` an answer of its own.
  openTrainingWith(() => ({ ok: false, status: 0, text: '' }));
  standIn({ changes: { sendRemovedExercise, sendSets }, net: { post, decodeReply: JSON.parse } });
});

const left = () =>
  findStore<ExerciseInfo>('exercises_store')!
    .records()
    .map(exercise => exercise.get('ex_ord'));

// The following exercise comes in front; after the last it starts over, so of four, removing
// number 4 brings number 1.
test.each([
  [3, 1, 2],
  [4, 4, 1],
  [4, 2, 3],
])('of %i exercises number %i goes, and number %i comes in front', (count, removed, in_front) => {
  const names = ['a', 'b', 'c', 'd'].slice(0, count);
  QVApp.plan.takeInDayReply(dayReply(...names).text);
  QVApp.workout.bringExerciseInFront(removed);
  const ex_id = exerciseOf(removed)!.get('ex_id');
  QVApp.exercises.removeExercise(removed);
  expect(session.in_front).toBe(in_front);
  expect(left()).toEqual([1, 2, 3, 4].slice(0, count).filter(ex_ord => ex_ord !== removed));
  expect(sendRemovedExercise.mock.calls).toEqual([[removed, ex_id, readStored('downloaded_exercise_date')]]);
  expect(readStored('exercises_store_length')).toBe(String(count - 1));
});

test('of a circuit an exercise goes with all rounds that are still to come', () => {
  QVApp.plan.takeInDayReply(dayReply('a', 'b', 'a', 'b', 'a', 'b').text);
  for (const ex_ord of [1, 3, 5]) exerciseOf(ex_ord)!.set({ ex_id: 1 });
  // Round 1 now has a recorded set and nothing open, so it stays when the rounds to come are
  // removed.
  exerciseOf(1)!.set({ protocol: { 1: { recorded: 1 } } });
  QVApp.workout.bringExerciseInFront(3);
  removeAllRounds(exerciseOf(3)!.data());
  expect([left(), session.in_front]).toEqual([[1, 2, 4, 6], 4]);
  // The other round goes before the one asked about, so 5 is sent ahead of 3.
  expect(sendRemovedExercise.mock.calls.map(([ex_ord]) => ex_ord)).toEqual([5, 3]);
});

// Each string is a round and each digit a set, with 1 for done. From "0101" the two done sets stay
// as "11". A lone "11" has nothing open, so "today" removes it whole, while "for good" keeps it.
// In the circuit, "10" shrinks to "1" and "0" goes entirely.
test.each([
  ['one that is half done', 'today', ['0101'], 1, ['11']],
  ['one that is done', 'today', ['11'], 1, []],
  ['one that is done', 'for good', ['11'], 1, ['11']],
  ['a circuit, from a round that is done', 'today', ['1', '10', '0'], 1, ['1', '1']],
  ['a circuit that is done', 'today', ['1', '1'], 2, ['1']],
])(
  'of %s, removed %s, nothing goes that was done, unless that is all there is',
  (_, way, rounds, asked, left_over) => {
    standIn({ timers: { announceTimerEnd: () => false, hideTimer: vi.fn(), isTimerShown: () => false } });
    QVApp.plan.takeInDayReply(dayReply(...rounds.map(() => 'a'), 'b').text);
    for (const [place, sets] of rounds.entries()) {
      // Sets are numbered from 1: "10" becomes set 1 recorded "1" and set 2 recorded "0".
      const protocol = Object.fromEntries([...sets].map((recorded, at) => [at + 1, { recorded }]));
      exerciseOf(place + 1)!.set({ ex_id: 1, protocol, tot_inst: sets.length });
    }
    QVApp.workout.bringExerciseInFront(asked);
    removeAllRounds(exerciseOf(asked)!.data(), way === 'for good');
    const setsOf = (exercise: ExerciseInfo) => Object.values(exercise.protocol).map(set => set.recorded);
    const others = dayExercises().filter(({ ex_id }) => ex_id === 1);
    expect(others.map(exercise => setsOf(exercise).join(''))).toEqual(left_over);
  },
);

test('without a comparable exercise the one that was asked about goes, whatever is in front or has its number by then', async () => {
  QVApp.plan.takeInDayReply(dayReply('a', 'b', 'c').text);
  QVApp.workout.bringExerciseInFront(1);
  post.mockResolvedValue({ ok: true, status: 200, text: 'null' });
  // Two taps in a row must lead to a single box.
  for (const _tap of [1, 2]) askForReplacement();
  await vi.waitFor(() => expect(openBoxes()).toHaveLength(1));
  QVApp.workout.bringExerciseInFront(3);
  // The exercise asked about moves from number 1 to 4, and another takes number 1. Going by number
  // would remove the wrong one; what is left, 1 and 3, shows that the one now numbered 4 went.
  exerciseOf(1)!.set({ ex_ord: 4 });
  exerciseOf(2)!.set({ ex_ord: 1 });
  openBoxes()[0]!.close('yes');
  expect([left(), session.in_front]).toEqual([[1, 3], 3]);
});

test('another exercise that comes late leaves the choice alone that is made for the next one', async () => {
  QVApp.plan.takeInDayReply(dayReply('a', 'b').text);
  QVApp.workout.bringExerciseInFront(1);
  const alternatives = [{ ex_id: 5, ex_name: 'Row', img_url: '5' }, { ex_id: 6 }, null];
  post.mockResolvedValue({ ok: true, status: 200, text: JSON.stringify(alternatives) });
  askForReplacement();
  // Of the three alternatives just the one with a name makes a row; the entry without a name and
  // the null are passed over.
  await vi.waitFor(() => expect(find('switchable_exercises_list', List)?.rowElements).toHaveLength(1));
  // This replacement is for exercise 2, while the open sheet is choosing for exercise 1, so the
  // sheet must stay.
  showReplacement({ exOrder: 2, ex_id: 2, new_ex_id: 9, date_holder: '2026-01-01' });
  expect(find('switch_ex_sheet')?.isLeaving).toBe(false);
});

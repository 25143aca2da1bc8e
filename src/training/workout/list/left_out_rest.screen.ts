/*
 * Takes a day of three exercises offline from untouched to half done, then leaves out the rest.
 * The list's last row shows how far the day counts as done, and mocks in place of the sending
 * calls record what would go out.
 */
import { expect, test, vi } from 'vitest';
import { standIn } from '../../../../tests/neighbours';
import { dayReply, openTrainingWith } from '../../../../tests/plan_stand_ins';
import { QVApp } from '../../../app';
import { dayExercises, exerciseOf, isWorkoutDone } from '../../session/day';
import { session } from '../../session/session';
import { bringExerciseInFront } from '../exercise_cards';
import { refreshList } from './menu_rows';
import { askWhetherToLeaveOut } from './missed_workout';
import { menuStore } from './rows';
import '../../../platform/phone';
import { openBoxes } from '../../../platform/screen';

test('of a half-done workout only the sets that were done are left, and they complete it', () => {
  openTrainingWith(() => ({ ok: false, status: 0, text: '' }));
  const sendRemovedExercise = vi.fn();
  const sendSets = vi.fn();
  // Without a connection.
  standIn({ changes: { sendRemovedExercise, sendSets }, net: { isOnline: () => false } });
  QVApp.plan.takeInDayReply(dayReply('done', 'begun', 'open').text);
  const lastRow = () => {
    // The store holds its old rows until they are replaced, so each reading refreshes first.
    refreshList();
    return menuStore()?.records().at(-1)?.id;
  };
  expect(lastRow()).toBe('missed_workout');
  const open = { recorded: '0', reps: '10' };
  const done = { recorded: 1, reps: '8' };
  exerciseOf(1)!.set({ protocol: { 1: done } });
  exerciseOf(2)!.set({ protocol: { 1: open, 2: done, 3: open, 4: done }, tot_inst: 4 });
  expect(lastRow()).toBe('leave_out_rest');
  // Exercise 3 has no done set and goes, so the front has to fall back to the last one left,
  // exercise 2.
  bringExerciseInFront(3);

  askWhetherToLeaveOut();
  openBoxes()[0]!.close('yes');
  expect(dayExercises().map(({ protocol }) => protocol)).toEqual([{ 1: done }, { 1: done, 2: done }]);
  expect([isWorkoutDone(), session.in_front, lastRow()]).toEqual([true, 2, 'add_exercise']);
  expect(sendRemovedExercise.mock.calls.map(([ex_ord, , , is_left_out]) => [ex_ord, is_left_out])).toEqual([
    [3, true],
  ]);
  // Done sets 2 and 4 have moved up to 1 and 2 by now, but are reported under their earlier
  // numbers.
  expect(sendSets.mock.calls.map(([sent]) => [sent.ex_ord, sent.were_done])).toEqual([[2, [2, 4]]]);
});

/*
 * Runs the steps of a session through `change` and checks the session, what the phone stores of
 * it, and what can be read back after a restart. The clock stands still and moves only when a test
 * moves it, so times can be compared exactly. Session, storage and clock are shared by all tests
 * and are therefore put back before each one.
 */
import { beforeEach, expect, test } from 'vitest';
import { setViewedDay, startToday } from '../../common/days';
import { clearStored, readStored, storedKeys, writeStored } from '../../platform/storage';
import { moveClock, now, resetClock, stopClock } from '../../platform/tasks';
import { keepSetDone, keptSet } from './kept';
import {
  at_rest,
  change,
  is_editing_set,
  is_set_timer_running,
  type Session,
  session,
  type Timer,
  whenSession,
} from './session';
import * as steps from './steps';

const timer: Timer = { type: 'rest', title: 'Rest', total: 90, cue: '', is_easy: true };
const edited = { ex_ord: 11, instance: 2, card_number: 3, is_new: false };
const { bringInFront, edit, openCheck, startTimer, workOn } = steps;

// The session is reset through `change` like any other step. The function returned at the end is
// run by Vitest after each test and sets the clock free again.
beforeEach(() => {
  stopClock('2026-03-09T10:00:00');
  startToday();
  clearStored();
  change(() => at_rest);
  return resetClock;
});

/**
 * Reads the whole storage, so a comparison with it also fails when a key is left behind that
 * should be gone.
 */
const kept = () => Object.fromEntries(storedKeys().map(key => [key, readStored(key)]));

type Step = (session: Session) => Session;
/**
 * A function, because `now()` must be read after the clock was stopped, not while the module
 * loads. The steps in the table below are wrapped for the same reason.
 */
const start = () => startTimer(11, 2, timer, now());
const kept_timer = {
  timer_saved_date: '2026-03-09',
  timer_type: 'rest',
  timer_ex_ord: '11',
  timer_instance: '2',
  timer_base_time: String(Date.parse('2026-03-09T10:00:00')),
  timer_value: '90',
};

// `startTimer` takes over the phase only from the same exercise and instance. After `workOn` with
// instance 2 and phase 3 the counter is '3'; with instance 1 the phase is dropped and 'false' is
// kept. Leaving a rest or ending its timer removes the timer's keys but not the counter, which
// goes when the set ends.
test.each<[string, () => Step[], object]>([
  ['a check', () => [openCheck('preworkout')], { viewing_preworkout: '2026-03-09' }],
  [
    'one check after the other',
    () => [openCheck('preworkout'), openCheck('postworkout')],
    { viewing_postworkout: '2026-03-09' },
  ],
  [
    'a check that the user comes back to',
    () => [openCheck('preworkout'), steps.openScreen],
    { viewing_preworkout: '2026-03-09' },
  ],
  ['a skipped check', () => [openCheck('preworkout'), steps.closeCheck], {}],
  ['a rest', () => [start()], { ...kept_timer, two_sided_counter: 'false' }],
  [
    'the rest after two sides',
    () => [workOn({ ex_ord: 11, instance: 2, phase: 3 }), start()],
    { ...kept_timer, two_sided_counter: '3' },
  ],
  [
    'a rest after another set',
    () => [workOn({ ex_ord: 11, instance: 1, phase: 3 }), start()],
    { ...kept_timer, two_sided_counter: 'false' },
  ],
  ['a rest that was left', () => [start(), steps.noteLeft(true)], { two_sided_counter: 'false' }],
  ['between two timers', () => [start(), steps.endTimer], { two_sided_counter: 'false' }],
  ['a finished set', () => [start(), steps.endSet], {}],
  ['an open editor', () => [edit(edited)], { activeprotocol: 'perf_inputs3' }],
  [
    'a new exercise, saved',
    () => [edit({ ...edited, is_new: true }), steps.noteEdited({ is_saved: true })],
    {},
  ],
])('what the phone keeps of %s', (_, taken, expected) => {
  for (const step of taken()) change(step);
  expect(kept()).toEqual(expected);
});

test('a pause holds the time', () => {
  change(start());
  // Reads the session anew at each call, since every step replaces the countdown instead of
  // changing it.
  const left = () => steps.secondsLeft(session.set!.countdown!, now());
  moveClock(50_000);
  change(steps.pauseOrResume(now()));
  moveClock(600_000);
  // 90 seconds less the 50 before the pause; the ten minutes since don't count, as `paused_at`
  // stands in for the present time.
  expect(left()).toBe(40);
  change(steps.pauseOrResume(now()));
  moveClock(10_000);
  // Going on moved the base time by the length of the pause, so it lies 50 + 10 seconds back and
  // 30 are left. The shown total became the 40 that were left at that moment.
  expect([left(), session.set!.countdown!.shown_total, keptSet()!.base_time]).toEqual([
    30,
    40,
    now() - 60_000,
  ]);
});

test('a timed set comes back after a restart of the same day, with its phase and that it was rated', () => {
  change(workOn({ ex_ord: 11, instance: 2, phase: 1 }));
  // Starting the timer builds the set anew, and the phase survives only because exercise and
  // instance match.
  change(start());
  change(steps.noteRated(11, 2));
  const set = { ex_ord: 11, instance: 2, phase: 1, is_rated: true };
  expect(keptSet()).toEqual({ type: 'rest', ...set, base_time: now() });
  // The same entry with yesterday's date must no longer be taken for a set under way.
  writeStored('timer_saved_date', '2026-03-08');
  expect(keptSet()).toBeUndefined();
});

test('a user who looks back at yesterday hears no more of a rest there, unless they still train', () => {
  change(workOn({ ex_ord: 11, instance: 2 }));
  keepSetDone(now());
  change(start());
  const hours = 60 * 60_000;
  // From ten in the morning this leads to one o'clock of the next day, with the last set 15 hours
  // back. With a last set only 3 hours back, the rest is found again below.
  moveClock(15 * hours);
  setViewedDay('2026-03-09');
  expect(keptSet()).toBeUndefined();
  writeStored('last_set_timestamp', String(now() - 3 * hours));
  expect(keptSet()).toMatchObject({ ex_ord: 11, instance: 2 });
});

test('what the others read follows each step, and what waits for an end hears of it once', () => {
  let calls = 0;
  const isFree = ({ edited }: Session) => !edited;
  change(bringInFront(11));
  change(edit(edited));
  // The editor is open at this point, so the callback has to wait. The editor closes twice below,
  // yet only the first time may count.
  whenSession(isFree, () => calls++);
  change(start());
  expect([is_editing_set, is_set_timer_running, steps.isCovered(session)]).toEqual([true, true, true]);
  change(bringInFront(12));
  change(steps.endEditing);
  change(edit(edited));
  change(steps.endEditing);
  change(steps.endSet);
  moveClock(0);
  expect([calls, is_editing_set, is_set_timer_running, steps.isCovered(session)]).toEqual([
    1,
    false,
    false,
    false,
  ]);
});

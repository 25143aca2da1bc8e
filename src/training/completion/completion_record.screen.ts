import { beforeEach, expect, test, vi } from 'vitest';
import { bindWith, standIn } from '../../../tests/neighbours';
import type { StandIns } from '../../../tests/stand_ins';
import { QVApp } from '../../app';
import { startToday } from '../../common/days';
import * as stored from '../../common/stored';
import { findStore } from '../../platform/data';
import type { Reply } from '../../platform/http';
import { viewport } from '../../platform/screen';
import { moveClock, now, stopClock } from '../../platform/tasks';
import type { ExerciseInfo } from '../session/exercises';
import { keepDone, keepSet, keepSetDone } from '../session/kept';
import { at_rest, change } from '../session/session';
import { closeCheck, openCheck, startTimer } from '../session/steps';
import { downloadCalories } from './calories';
import { refreshCompletion } from './completion';
import { recordCompletion } from './completion_record';
import { workoutFigures } from './workout_figures';

const day = '2026-03-09';
const neighbours = () =>
  ({
    account: { askForAppRating: vi.fn() },
    changes: { sendFinishedWorkout: vi.fn() },
    health: { saveWorkout: vi.fn() },
    net: {
      postWithRetry: async () => ({ ok: false, status: 0, text: '' }),
      reportUsage: vi.fn(),
      countFailure: vi.fn().mockReturnValueOnce(true).mockReturnValue(false),
    },
    notifications: { scheduleNotificationsForWeek: vi.fn(), isBannerShown: vi.fn(() => false) },
    checks: { showCheck: vi.fn() },
    sound: { stopMusic: vi.fn() },
    ui: {
      // Shows at once, so that only the waiting done in completion_record decides when the rating
      // is asked for.
      whenUserIsFree(_, show) {
        show();
        return { cancel: () => {} };
      },
    },
  }) satisfies StandIns;

beforeEach(() => {
  // An evening hour that still leaves room: the longest move below, five hours, ends at 23:00 on
  // the same day.
  stopClock(`${day}T18:00`);
});

function open() {
  // Fresh mocks for each call, handed back so that a test can read their calls.
  const found = neighbours();
  bindWith(found);
  return found;
}

/** A run of so many minutes is over, on that day. */
function run(minutes: number, trained_on = day): void {
  startToday();
  QVApp.plan.createDayStores();
  stored.downloaded_exercise_date.set(trained_on);
  // The start lies the given minutes before now, while the last set and its done_at share the
  // present moment. The length of the run and its end therefore agree in storage and in the
  // exercise.
  localStorage.setItem('started_workout_timestamp', String(now() - minutes * 60_000));
  localStorage.setItem('started_workout_real', trained_on);
  localStorage.setItem('last_set_timestamp', String(now()));
  const set = { recorded: 1, time: String(minutes), done_at: String(now()) };
  const exercise = { ex_ord: 1, protocol_type: 'time_distance', protocol: { 1: set } } as const;
  findStore<ExerciseInfo>('exercises_store')!.replaceAll([exercise]);
}

test('the first workout of a date counts with its length; a later one is told, too', () => {
  const { account, changes, health, net } = open();
  run(42);
  recordCompletion(day);
  recordCompletion(day);
  // The rating waits for reading_time, 4000 ms, after the completion.
  moveClock(4000);
  // The second call is neither the first of its date nor for another day, so 0 minutes are sent.
  // Health gets nothing more either, as no set was done after the end already noted.
  expect(changes.sendFinishedWorkout.mock.calls).toEqual([
    [day, 42],
    [day, 0],
  ]);
  expect(health.saveWorkout).toHaveBeenCalledTimes(1);
  expect(localStorage.getItem('completed_workout_counter')).toBe('1');
  expect(account.askForAppRating).toHaveBeenCalledTimes(1);
  expect(net.reportUsage).toHaveBeenCalledWith('workout', 'complete');
});

test("yesterday's workout and today's each count with their length, whichever is logged first", () => {
  const { changes } = open();
  run(20, '2026-03-08');
  recordCompletion('2026-03-08');
  run(42);
  recordCompletion(day);
  run(30, '2026-03-08');
  recordCompletion('2026-03-08');
  // The third call still sends 30: a date other than current_day passes its length on even when it
  // isn't the first completion.
  expect(changes.sendFinishedWorkout.mock.calls.map(([, minutes]) => minutes)).toEqual([20, 42, 30]);
});

test('the figures of a workout stay as they were when a set is corrected hours later', () => {
  open();
  run(42);
  const figures = viewport.add(workoutFigures('workout_done_figures'));
  recordCompletion(day);
  moveClock(5 * 3_600_000);
  recordCompletion(day);
  expect(figures.element.textContent?.match(/\d+/g)).toEqual(['1', '42']);
  figures.destroy();
});

test('the calories are those after the latest correction, also when an earlier reply comes later', async () => {
  open();
  startToday();
  QVApp.plan.createDayStores();
  const replies: ((reply: Reply) => void)[] = [];
  // Replies stay open until the test resolves them, so it can choose their order.
  const postWithRetry = () => new Promise<Reply>(resolve => replies.push(resolve));
  standIn({ net: { postWithRetry, isOnline: () => true, hasUnsentWrites: () => false } });
  const figures = viewport.add(workoutFigures('workout_done_figures'));
  for (const _correction of [1, 2]) {
    downloadCalories();
    // downloadCalories starts a task that waits 500 ms. Without this move the second call would
    // restart it, and only one request would go out.
    moveClock(500);
  }
  for (const text of ['15', '18']) {
    // pop takes the latest request first: 15 answers the second one, and 18 then arrives for the
    // first, whose turn has passed.
    replies.pop()!({ ok: true, status: 200, text });
    // Lets the code that awaits the reply run on before the next one comes.
    await new Promise(resolve => setTimeout(resolve));
  }
  expect(figures.element.textContent).toContain('15');
  figures.destroy();
});

test('a workout is completed and recorded when its last rest is over, also after a restart in between', async () => {
  const { changes } = open();
  startToday();
  keepSetDone(now());
  keepDone(day, true, 1);
  standIn({ workout: { addAboveList: () => {}, showExerciseList: () => {} } });
  QVApp.plan.createDayStores();
  findStore<ExerciseInfo>('exercises_store')!.replaceAll([
    { ex_ord: 1, protocol: { 1: { recorded: 1, done_at: String(now()) } } },
  ]);
  change(() => at_rest);
  change(startTimer(1, 1, { type: 'rest', title: '', total: 60, cue: '', is_easy: true }, now()));
  // The rest in the session holds the completion back, though the only set is recorded.
  expect(refreshCompletion('refill')).toBe(false);
  // A restart is played by resetting the session and putting back the storage as it was before.
  // The rest is then found through keptSet alone.
  const kept = { ...localStorage };
  change(() => at_rest);
  Object.assign(localStorage, kept);
  expect(refreshCompletion('startup')).toBe(false);
  // The user had turned to another exercise: the rest doesn't come back.
  keepSet(undefined);
  for (const _time of [1, 2]) expect(refreshCompletion('startup')).toBe(true);
  // The recording is imported late, so its call comes after refreshCompletion has returned. Two
  // startups still give one entry, as recordLeft needs the workout to be marked as unrecorded.
  await vi.waitFor(() => expect(changes.sendFinishedWorkout.mock.calls).toEqual([[day, 1]]));
});

test('a workout ends with its last set, also when that was seen hours later, and another one counts alone', () => {
  const { health } = open();
  run(21);
  const end = now();
  moveClock(250 * 60_000);
  recordCompletion(day);
  const store = findStore<ExerciseInfo>('exercises_store')!;
  store.add({
    ...store.at(0)!.data(),
    id: '2',
    protocol: { 1: { recorded: 1, time: '9', done_at: String(now()) } },
  });
  keepSetDone(now());
  recordCompletion(day);
  const minutes = (count: number) => count * 60_000;
  // The first span ends with the set, not 250 minutes later when it was recorded. That end is then
  // stored, so the second span counts just the 9 minutes done after it.
  expect(health.saveWorkout.mock.calls).toEqual([
    [new Date(end - minutes(21)), new Date(end)],
    [new Date(now() - minutes(9)), new Date(now())],
  ]);
});

test('the rating is asked for once the completed workout was in sight for a while, and a notice has been read', () => {
  const { account, notifications } = open();
  recordCompletion(day);
  change(openCheck('postworkout'));
  // The question comes due after 4000 ms, finds the check open and starts waiting again for it to
  // close.
  moveClock(9500);
  change(closeCheck);
  // Reading time starts anew when the check closes, and 3000 of its 4000 ms are not enough.
  moveClock(3000);
  expect(account.askForAppRating).not.toHaveBeenCalled();
  notifications.isBannerShown.mockReturnValue(true);
  moveClock(5000);
  expect(account.askForAppRating).not.toHaveBeenCalled();
  notifications.isBannerShown.mockReturnValue(false);
  // While a banner is shown, the question tries again every 500 ms, so one second is enough once
  // it has gone.
  moveClock(1000);
  expect(account.askForAppRating).toHaveBeenCalledOnce();
});

test('what is entered for another day has no length there, and takes none from the workout under way', () => {
  const { changes, health } = open();
  run(25);
  moveClock(60_000);
  // No set belongs to that date, so the stored end of the last workout stays untouched. Otherwise
  // the 25 minutes recorded next could be cut short.
  recordCompletion('2026-03-08');
  expect(changes.sendFinishedWorkout).toHaveBeenCalledWith('2026-03-08', 0);
  expect(health.saveWorkout).not.toHaveBeenCalled();
  recordCompletion(day);
  const end = now() - 60_000;
  expect(health.saveWorkout.mock.calls).toEqual([[new Date(end - 25 * 60_000), new Date(end)]]);
});

test('a user who has rated the app is not asked again', () => {
  const { account, net } = open();
  localStorage.setItem('rate_us', 'true');
  recordCompletion(day);
  // The full reading time passes, so a question would have come by now. With rate_us on,
  // countWorkout stops right after counting, before the usage report as well.
  moveClock(4000);
  expect(account.askForAppRating).not.toHaveBeenCalled();
  expect(net.reportUsage).not.toHaveBeenCalled();
});

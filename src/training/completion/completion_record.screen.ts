import { beforeEach, expect, test, vi } from 'vitest';
import { bindWith, standIn } from '../../../tests/neighbours';
import type { StandIns } from '../../../tests/stand_ins';
import { QVApp } from '../../app';
import { startToday } from '../../common/days';
import { findStore } from '../../platform/data';
import type { Reply } from '../../platform/http';
import { viewport } from '../../platform/screen';
import { moveClock, now, stopClock } from '../../platform/tasks';
import type { ExerciseInfo } from '../session/exercises';
import { keepDone, keepPerformed, keepSet, keepSetDone } from '../session/kept';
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
    health: { saveWorkout: vi.fn() },
    net: {
      postWithRetry: async () => ({ ok: false, status: 0, text: '' }),
      sendFinishedWorkout: vi.fn(),
      reportUsage: vi.fn(),
      countFailure: vi.fn().mockReturnValueOnce(true).mockReturnValue(false),
    },
    notifications: { scheduleNotificationsForWeek: vi.fn(), isBannerShown: vi.fn(() => false) },
    checks: { showCheck: vi.fn() },
    sound: { stopMusic: vi.fn() },
    ui: {
      whenUserIsFree(_, show) {
        show();
        return { cancel: () => {} };
      },
    },
  }) satisfies StandIns;

beforeEach(() => {
  stopClock(`${day}T18:00`);
});

function open() {
  const found = neighbours();
  bindWith(found);
  return found;
}

function startMinutesAgo(minutes: number, started_on = day): void {
  localStorage.setItem('started_workout_timestamp', String(now() - minutes * 60_000));
  localStorage.setItem('started_workout_real', started_on);
}

test('the first workout of a date counts with its length; a later one is told, too', () => {
  const { account, health, net } = open();
  startMinutesAgo(41.6);
  recordCompletion(day);
  recordCompletion(day);
  moveClock(4000);
  expect(net.sendFinishedWorkout.mock.calls).toEqual([
    [day, 42],
    [day, 0],
  ]);
  expect(health.saveWorkout).toHaveBeenCalledTimes(2);
  expect(localStorage.getItem('completed_workout_counter')).toBe('1');
  expect(account.askForAppRating).toHaveBeenCalledTimes(1);
  expect(net.reportUsage).toHaveBeenCalledWith('workout', 'complete');
});

test("who logs the workout of the day before has today's ahead, and it counts with its length", () => {
  const { net } = open();
  recordCompletion('2026-03-08');
  startMinutesAgo(42);
  recordCompletion(day);
  recordCompletion('2026-03-08');
  recordCompletion(day);
  expect(net.sendFinishedWorkout.mock.calls.map(([, minutes]) => minutes)).toEqual([0, 42, 0, 0]);
});

test("yesterday's workout is sent with its length, also when today's was done before it", () => {
  const { net } = open();
  startToday();
  startMinutesAgo(42);
  recordCompletion(day);
  moveClock(3_600_000);
  startMinutesAgo(20, '2026-03-08');
  recordCompletion('2026-03-08');
  moveClock(60_000);
  recordCompletion('2026-03-08');
  expect(net.sendFinishedWorkout.mock.calls.map(([, minutes]) => minutes)).toEqual([42, 20, 0]);
});

test('the figures of a workout stay as they were when a set is corrected hours later', () => {
  open();
  startToday();
  QVApp.plan.createDayStores();
  const protocol = { 1: { recorded: 1 }, 2: { recorded: '1' }, 3: { recorded: 0 } };
  findStore<ExerciseInfo>('exercises_store')!.replaceAll([{ ex_ord: 1, protocol }]);
  const figures = viewport.add(workoutFigures('workout_done_figures'));
  startMinutesAgo(42);
  recordCompletion(day);
  moveClock(5 * 3_600_000);
  recordCompletion(day);
  expect(figures.element.textContent?.match(/\d+/g)).toEqual(['2', '42']);
  // A run that was entered afterwards has taken longer than that.
  const run = { ex_ord: 2, protocol_type: 'time_distance', protocol: { 1: { recorded: '1', time: '65' } } };
  findStore<ExerciseInfo>('exercises_store')!.add([run]);
  recordCompletion(day);
  expect(figures.element.textContent?.match(/\d+/g)).toEqual(['3', '65']);
  figures.destroy();
});

test('the calories are those after the latest correction, also when an earlier reply comes later', async () => {
  open();
  startToday();
  QVApp.plan.createDayStores();
  const replies: ((reply: Reply) => void)[] = [];
  const postWithRetry = () => new Promise<Reply>(resolve => replies.push(resolve));
  standIn({ net: { postWithRetry, isOnline: () => true, hasUnsentWrites: () => false } });
  const figures = viewport.add(workoutFigures('workout_done_figures'));
  for (const _correction of [1, 2]) {
    downloadCalories();
    moveClock(500);
  }
  for (const text of ['15', '18']) {
    replies.pop()!({ ok: true, status: 200, text });
    await new Promise(resolve => setTimeout(resolve));
  }
  expect(figures.element.textContent).toContain('15');
  figures.destroy();
});

test('a workout is completed and recorded when its last rest is over, also after a restart in between', async () => {
  const { net } = open();
  startToday();
  keepSetDone(now() - 30 * 60_000, true);
  keepSetDone(now(), true);
  keepDone(day, true);
  standIn({ workout: { addAboveList: () => {}, showExerciseList: () => {} } });
  QVApp.plan.createDayStores();
  findStore<ExerciseInfo>('exercises_store')!.replaceAll([{ ex_ord: 1, protocol: { 1: { recorded: 1 } } }]);
  change(() => at_rest);
  change(startTimer(1, 1, { type: 'rest', title: '', total: 60, cue: '', is_easy: true }, now()));
  expect(refreshCompletion('refill')).toBe(false);
  const kept = { ...localStorage };
  change(() => at_rest);
  Object.assign(localStorage, kept);
  expect(refreshCompletion('startup')).toBe(false);
  // The user had turned to another exercise: the rest doesn't come back.
  keepSet(undefined);
  for (const _time of [1, 2]) expect(refreshCompletion('startup')).toBe(true);
  await vi.waitFor(() => expect(net.sendFinishedWorkout.mock.calls).toEqual([[day, 30]]));
});

test.each([
  ['the end of its last rest was seen hours later', [0, 10, 26, 42], 42],
  ['hours went by between its halves', [0, 20, 560, 580], 40],
  ['its last set has a timer that ran out unseen', [0, 10, 20], 21, 60],
])('a workout ends with its last set, and has its length although %s', (_, ticks, length, performed = 0) => {
  const { health, net } = open();
  const begin = now();
  for (const minute of ticks) {
    moveClock(begin + minute * 60_000 - now());
    keepSetDone(now(), false);
  }
  const end = now() + performed * 1000;
  const timer = { type: 'performance', title: '', total: performed, cue: '', is_easy: false } as const;
  if (performed) change(startTimer(1, 1, timer, now()));
  moveClock(250 * 60_000);
  if (performed) keepPerformed(now());
  recordCompletion(day);
  expect(net.sendFinishedWorkout.mock.calls).toEqual([[day, length]]);
  expect(health.saveWorkout).toHaveBeenCalledWith(new Date(end - length * 60_000), new Date(end));
});

test('the rating is asked for once the completed workout was in sight for a while, and a notice has been read', () => {
  const { account, notifications } = open();
  recordCompletion(day);
  change(openCheck('postworkout'));
  moveClock(9500);
  change(closeCheck);
  moveClock(3000);
  expect(account.askForAppRating).not.toHaveBeenCalled();
  notifications.isBannerShown.mockReturnValue(true);
  moveClock(5000);
  expect(account.askForAppRating).not.toHaveBeenCalled();
  notifications.isBannerShown.mockReturnValue(false);
  moveClock(1000);
  expect(account.askForAppRating).toHaveBeenCalledOnce();
});

test('without a start on that day there is no length, and nothing for the health platform', () => {
  const { health, net } = open();
  startMinutesAgo(1500, '2026-03-08');
  recordCompletion(day);
  expect(net.sendFinishedWorkout).toHaveBeenCalledWith(day, 0);
  expect(health.saveWorkout).not.toHaveBeenCalled();
});

test('someone who has rated the app is not asked again', () => {
  const { account, net } = open();
  localStorage.setItem('rate_us', 'true');
  recordCompletion(day);
  moveClock(4000);
  expect(account.askForAppRating).not.toHaveBeenCalled();
  expect(net.reportUsage).not.toHaveBeenCalled();
});

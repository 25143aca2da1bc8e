/*
 * Runs the reminders of the week against a phone whose store of notifications starts empty and a
 * clock that stands still until a test moves it. Requests to the server end up in the shared list
 * of answers, so that a test decides when a reply comes in, or a test puts its own server in
 * place. The outcome is read from the ids that still wait on the phone. A run begins only once the
 * clock has moved, while replies and promises need real time, which is why the tests mix both
 * kinds of waiting.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { bindWith, standIn } from '../../../tests/neighbours';
import { QVApp } from '../../app';
import { setKnown } from '../../common/device';
import { phone } from '../../platform/phone';
import { emptyNativeStore } from '../../platform/phone/native_store';
import { all } from '../../platform/phone/waiting_notifications';
import { now as moment, moveClock, stopClock } from '../../platform/tasks';
import { change } from '../../training/session/session';
import { note } from '../../training/session/steps';
import { cancelAllReminders, scheduleNotificationsForWeek } from '../index';
import { schedulePrimer } from './primer_reminder';

const now = new Date();
const dayAfter = (days: number) => new Date(now.getFullYear(), now.getMonth(), now.getDate() + days);
/**
 * The Swedish locale writes a date as 2024-03-09, the form that the planned days must have to be
 * accepted.
 */
const [today, tomorrow] = [0, 1].map(days => dayAfter(days).toLocaleDateString('sv'));
/**
 * The id follows the day of the month: the 14th gives '1014'. Date rolls over at the end of a
 * month, so after the 31st comes '1001'.
 */
const [id_of_today, id_of_tomorrow] = [0, 1].map(days => String(1000 + dayAfter(days).getDate()));
const answers: (() => void)[] = [];

const waiting = async () => (await all()).map(({ id }) => id);

/** Has the reminders made anew, up to the question to the server. */
async function ask(): Promise<void> {
  const before = answers.length;
  scheduleNotificationsForWeek();
  moveClock(5000);
  // The first time its code comes along.
  await vi.waitFor(() => expect(answers.length).toBe(before + 1));
}

beforeEach(async () => {
  // At 2 there are reminders of workouts but no motivation messages, which start at 3, so the
  // lists below hold no other ids.
  localStorage.setItem('notification_intensity', '2');
  await emptyNativeStore();
  stopClock();
  // Emptied in place, as the server below pushes to this same array.
  answers.length = 0;
  globalThis.s = { notification_workout_today_title: 'You have a workout today' };
  setKnown({ current_lang: 'en', app_horizontal_version: '' });
  // Two exercises on one day are gathered under that day, and so make one reminder.
  const text = JSON.stringify([
    { workout_date: tomorrow, ex_id: 81 },
    { workout_date: tomorrow, ex_id: 82 },
  ]);
  // Without this and the requested account a run would only put itself off by 500 ms and never ask
  // the server.
  change(note({ was_day_shown: true }));
  bindWith({
    account: { was_account_requested: true },
    net: {
      postWithRetry: () =>
        new Promise(resolve => answers.push(() => resolve({ ok: true, status: 200, text }))),
    },
  });
});

test('a later wish overtakes the one that waits for the server', async () => {
  await ask();
  scheduleNotificationsForWeek();
  answers[0]!();
  // Real time for the outdated reply to do its harm; checked at once, the list would be empty in
  // any case.
  await new Promise(resolve => setTimeout(resolve, 100));
  expect(await waiting()).toEqual([]);
  moveClock(5000);
  await vi.waitFor(() => expect(answers).toHaveLength(2));
  answers[1]!();
  await vi.waitFor(async () => expect(await waiting()).toEqual([id_of_tomorrow]));
});

test('without a word of the server the reminders of workouts stay, and are made anew once it is well', async () => {
  const time = new Date(now.getTime() + 86_400_000);
  // 1500 is no day of a month, so it can't be mistaken for today or tomorrow. Without a reply only
  // messages such as 2500 are cancelled.
  for (const id of [1500, 2500]) phone.notifications.schedule({ id, title: '', text: 'Workout', time });
  let askAgain = () => {};
  const failed = { ok: false, status: 0, text: '' };
  standIn({
    net: {
      postWithRetry: async () => failed,
      whenServerIsWell(run) {
        askAgain = run;
      },
    },
  });
  scheduleNotificationsForWeek();
  moveClock(5000);
  await vi.waitFor(() => expect(askAgain).toBe(scheduleNotificationsForWeek));
  await vi.waitFor(async () => expect(await waiting()).toEqual(['1500']));
});

test('a user who has trained today hears nothing more of it, with or without the server', async () => {
  localStorage.setItem('workout_reminder_time', '23:59');
  localStorage.setItem('workout_completed_today', today!);
  const plan = [today, tomorrow].map(workout_date => ({ workout_date, ex_id: 81 }));
  // The plan is in the failed reply too, but is not read unless ok is true. The server below looks
  // up this variable at each request, so a new value changes its next reply.
  let reply = { ok: false, status: 0, text: JSON.stringify(plan) };
  standIn({ net: { postWithRetry: async () => reply, whenServerIsWell: vi.fn() } });
  const time = new Date(now.getTime() + 86_400_000);
  for (const id of [id_of_today!, 1500])
    phone.notifications.schedule({ id, title: '', text: 'Workout', time });
  scheduleNotificationsForWeek();
  moveClock(5000);
  await vi.waitFor(async () => expect(await waiting()).toEqual(['1500']));
  // Now the days are known: all weekly ids go, 1500 among them, and today is left out of the plan.
  reply = { ...reply, ok: true, status: 200 };
  scheduleNotificationsForWeek();
  moveClock(5000);
  await vi.waitFor(async () => expect(await waiting()).toEqual([id_of_tomorrow]));
});

test('a user who wants none keeps none and gets none, whatever the server has planned', async () => {
  const time = new Date(now.getTime() + 86_400_000);
  phone.notifications.schedule({ id: 1500, title: '', text: 'Workout', time });
  // At 1 the week counts as known and empty, so the waiting reminders are cancelled without a
  // question to the server.
  localStorage.setItem('notification_intensity', '1');
  scheduleNotificationsForWeek();
  moveClock(5000);
  await vi.waitFor(async () => expect(await waiting()).toEqual([]));
  await new Promise(resolve => setTimeout(resolve, 100));
  for (const answer of answers) answer();
  await new Promise(resolve => setTimeout(resolve, 100));
  expect(await waiting()).toEqual([]);
});

test('with the choice of none they end at once: the app may be closed in the next moment', async () => {
  const time = new Date(now.getTime() + 86_400_000);
  phone.notifications.schedule({ id: 1500, title: '', text: 'Workout', time });
  standIn({ account: { saveAccountSetting: vi.fn() }, net: { reportUsage: vi.fn() } });
  // The clock isn't moved after this: the cancelling may not depend on a delayed run.
  QVApp.preferences.giveAnswer({ type: 'notification_intensity', text: 1 });
  await vi.waitFor(async () => expect(await waiting()).toEqual([]));
});

test('a user who leaves hears nothing more, not even of the fitness tests', async () => {
  const time = new Date(now.getTime() + 86_400_000);
  phone.notifications.schedule({ id: '10000', title: '', text: 'Tests', time });
  phone.notifications.schedule({ id: 1, title: '', text: 'Sign up', time });
  await ask();
  await cancelAllReminders();
  // The reply to a question from before the leaving comes late, and may not bring anything back.
  answers[0]!();
  moveClock(10_000);
  await new Promise(resolve => setTimeout(resolve, 100));
  expect(await waiting()).toEqual(['1']);
});

test('who has just signed up is reminded of the intro lessons after two hours', async () => {
  schedulePrimer();
  // Exactly 2 is possible only because the clock stands still: 7,200,000 ms divided by 3,600,000.
  const hours = async () => (await all()).map(({ time }) => (time - moment()) / 3_600_000);
  await vi.waitFor(async () => expect(await hours()).toEqual([2]));
});

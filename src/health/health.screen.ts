import { beforeEach, expect, test, vi } from 'vitest';
import { bindWith, standIn } from '../../tests/neighbours';
import { current_day, setViewedDay, startToday } from '../common/days';
import { setFlags } from '../common/device/flags';
import { inNativeStore } from '../platform/phone/native_store';
import { find, openBoxes, viewport } from '../platform/screen';
import { ToggleField } from '../platform/screen/fields/check_box';
import { moveClock, now, stopClock } from '../platform/tasks';
import { createDayStores } from '../training/plan/day_stores';
import { exercisesStore } from '../training/session/day';
import { keepSetDone } from '../training/session/kept';
import { change } from '../training/session/session';
import { note } from '../training/session/steps';
import type { Spot } from '../ui';
import { askInQuietMoment } from './consent';
import * as health from './index';
import { watchBlockPhoneOperations } from './phone_block';

/**
 * Taken from the front, one for each post. Once the queue is empty a post succeeds with an empty
 * text, which isMessage rejects, so no box opens and no day is fetched.
 */
const replies: { ok: boolean; text: string }[] = [];
const post = vi.fn(async (_script: string, _form: object) => replies.shift() ?? { ok: true, text: '' });
const downloadDay = vi.fn();
/**
 * Keeps the setting in localStorage, where the tests look for it. The value 'remove_setting'
 * deletes the key, so that a removed setting reads as null and not as that word.
 */
const saveAccountSetting = vi.fn((setting: string, value: unknown) => {
  if (value === 'remove_setting') localStorage.removeItem(setting);
  else localStorage.setItem(setting, String(value));
});
const uploads = () => post.mock.calls.map(([, form]) => form as Record<string, string>);

// The replies are emptied by hand because clearing the mocks forgets their calls but not this
// array; a leftover reply would answer an upload of the next test.
beforeEach(async () => {
  startToday();
  replies.length = 0;
  vi.clearAllMocks();
  await phone_test!.reset();
  bindWith({
    account: { saveAccountSetting },
    dashboard: { recountHistories: vi.fn() },
    net: { post, reportUsage: vi.fn() },
    plan: { downloadDay },
  });
  // A message from the coach leads to downloadDay only when the day has been shown, so the counts
  // of that call depend on this note.
  change(note({ was_day_shown: true }));
});

const setPlatform = (platform: object) =>
  inNativeStore('data_points', points => points.put(platform, 'health_platform'));
const grant = () => inNativeStore('data_points', points => points.put(true, 'health_granted'));
/**
 * False for a switch that is off and also for one that isn't on the screen, so the pane has to be
 * open first.
 */
const isOn = (id: string) => find(id, ToggleField)?.getValue() === 1;
const tap = (id: string) => find(id)!.element.querySelector<HTMLElement>('input')!.click();
const answer = (text: string) => {
  const buttons = [...openBoxes().at(-1)!.element.querySelectorAll<HTMLElement>('.q-button')];
  buttons.find(button => button.textContent === text)!.click();
};

/**
 * The pane's code is loaded late. Without the wait a tap right after adding the page would find no
 * switch.
 */
async function openPane(): Promise<void> {
  viewport.add({ layout: 'fit', items: [health.wearablesPage('settings')] });
  await vi.waitFor(() => expect(find('fitbit_toggle')).toBeDefined());
}

/**
 * The two booleans say whether a plain sync uploads and whether one at the end of a workout does.
 * The end of a workout lifts the wait for the workout itself and for the settings, but not the one
 * for extra exercises or for another viewed day.
 */
const moments: [string, () => void, boolean, boolean][] = [
  ['at rest', () => {}, true, true],
  ['in the workout', () => localStorage.setItem('started_workout', current_day), false, true],
  ['in the settings', () => standIn({ ui: { isAt: tab => tab === 'settings' } }), false, true],
  ['wanting more', () => localStorage.setItem('started_exercise_more', current_day), false, false],
  ['looking at another day', () => setViewedDay('2026-01-02'), false, false],
];

test.each(moments)('steps and sleep of a user %s', async (_, prepare, goes_up, goes_up_after_workout) => {
  await grant();
  await setPlatform({ steps: { '2026-03-09': 8000 }, sleep: { '2026-03-09': 400 } });
  prepare();
  await health.syncHealthDays();
  expect([uploads().length === 1, health.are_days_held_back]).toEqual([goes_up, !goes_up]);
  // Forgets the upload of the first sync, so that the list below holds only what the second one
  // sends.
  post.mockClear();
  await health.syncHealthDays(true);
  expect(uploads().map(form => [form.steps_record, form.sleep_record])).toEqual(
    goes_up_after_workout ? [['{"2026-03-09":8000}', '{"2026-03-09":400}']] : [],
  );
});

// The first sync uses up both replies: the failure is counted, and sendHealthDays calls itself
// with the same form. The second sync ends a workout, so its message opens no further box, yet the
// day is fetched again.
test('an upload that fails goes a second time; a changed workout is told in words, not as markup', async () => {
  replies.push({ ok: false, text: '' }, { ok: true, text: 'You slept <img src=x>only<br>4 hours.' });
  await health.syncHealthDays();
  expect(uploads()).toHaveLength(2);
  // The line break adds no character to textContent, which is why "only" and "4" touch.
  expect(openBoxes()[0]!.element.textContent).toContain('You slept only4 hours.');
  expect(downloadDay).toHaveBeenCalledTimes(1);
  replies.push({ ok: true, text: 'Easier.' });
  await health.syncHealthDays(true);
  expect([openBoxes().length, downloadDay.mock.calls.length]).toEqual([1, 2]);
});

test('a switch that the health platform refuses goes back, with one more try to switch it on', async () => {
  await setPlatform({ grants: false });
  await openPane();
  tap('google_fit_authorized');
  await vi.waitFor(() => expect(openBoxes()).toHaveLength(1));
  expect(isOn('google_fit_authorized')).toBe(false);
  answer('shell_dialog_yes');
  await vi.waitFor(() => expect(localStorage.getItem('request_authorization_health')).toBeNull());
  expect(openBoxes()).toHaveLength(0);

  await setPlatform({ grants: true });
  tap('google_fit_authorized');
  await vi.waitFor(() => expect(localStorage.getItem('health_data_authorized')).toBe('YES'));
  await setPlatform({ grants: false });
  tap('google_fit_authorized');
  // Read without waiting: switching off is noted at once, and the refusal that arrives later has
  // to bring back both the switch and the stored 'YES'.
  expect(localStorage.getItem('health_data_authorized')).toBeNull();
  await vi.waitFor(() => expect(openBoxes()).toHaveLength(1));
  expect([isOn('google_fit_authorized'), localStorage.getItem('health_data_authorized')]).toEqual([
    true,
    'YES',
  ]);
});

test('a wearable that the server does not unlink is shown as linked', async () => {
  localStorage.setItem('fitbit', 'connected');
  standIn({ net: { post, postWithRetry: async () => ({ ok: false, status: 500, text: '' }) } });
  await openPane();
  tap('fitbit_toggle');
  // The link is given up before the server has answered; its status 500 then restores 'connected'.
  expect(localStorage.getItem('fitbit')).toBe('');
  await vi.waitFor(() => expect(openBoxes()).toHaveLength(1));
  expect([isOn('fitbit_toggle'), localStorage.getItem('fitbit')]).toEqual([true, 'connected']);
});

test('the steps that a wearable has counted stand in the header of their day', async () => {
  const showCountedSteps = vi.fn();
  standIn({ workout: { showCountedSteps } });
  // The first reply is rounded to 12346 and stored with a separator. The second is no count above
  // zero, so the header is told false.
  replies.push({ ok: true, text: '12345.6' }, { ok: true, text: '0' });
  standIn({ net: { postWithRetry: async (script: string, form: () => object) => post(script, form()) } });
  void health.downloadTotalSteps();
  await vi.waitFor(() => expect(showCountedSteps).toHaveBeenLastCalledWith(true));
  expect(localStorage.getItem('wearable_total_steps')).toBe('12,346');
  void health.downloadTotalSteps();
  await vi.waitFor(() => expect(showCountedSteps).toHaveBeenLastCalledWith(false));
});

test('weight and height of the platform come in pounds and inches', async () => {
  await grant();
  const start = new Date();
  for (const [type, value] of [
    ['weight', 80],
    ['height', 1.8],
  ])
    await inNativeStore('health_samples', table => table.add({ type, value, start }));
  const giveAnswer = vi.fn((_: { type: string; text?: unknown }) => true);
  // Without the settings open, takeOver reads the samples but drops them before giveAnswer.
  standIn({ ui: { isAt: tab => tab === 'settings' }, preferences: { giveAnswer } });
  await health.takeOverWeightAndHeight();
  await vi.waitFor(() => expect(giveAnswer).toHaveBeenCalledTimes(2));
  // The two values are read independently and may arrive in either order, hence the lookup by
  // type. 80 kg / 0.45359237 gives 176.37 pounds, and 1.8 m / 0.0254 gives 70.87 inches.
  const given = new Map(giveAnswer.mock.calls.map(([{ type, text }]) => [type, Number(text)]));
  expect(given.get('weight')).toBeCloseTo(176.37, 1);
  expect(given.get('height')).toBeCloseTo(70.87, 1);
});

test('the question for reminders comes before the one for health data, once', async () => {
  setFlags({ local_notifications_enabled: true });
  const saveAccountSetting = vi.fn((setting: string, option: unknown) =>
    localStorage.setItem(setting, String(option)),
  );
  standIn({
    account: { was_account_requested: true, saveAccountSetting },
    ui: {
      whenUserIsFree(_, show) {
        show();
        return { cancel() {} };
      },
    },
  });
  // Names each open box by the text key it contains; a box with neither key makes the test throw.
  const asked = () =>
    openBoxes().map(box => /notifications_toggle|google_fit/.exec(box.element.textContent)![0]);
  askInQuietMoment();
  expect(asked()).toEqual(['notifications_toggle']);
  openBoxes()[0]!.close('yes');
  expect(asked()).toEqual(['google_fit']);
  expect(saveAccountSetting).toHaveBeenCalledWith('notification_intensity', 2);
  openBoxes()[0]!.close('no');
  askInQuietMoment();
  expect(asked()).toEqual([]);
  setFlags({ local_notifications_enabled: false });
});

test('no question covers a workout that the user is in, nor one that has just been completed', () => {
  let spot: Spot = 'nutrition';
  standIn({
    account: { was_account_requested: true },
    ui: {
      // Calls show only if the user's present spot is among those the question accepts, and
      // otherwise drops it.
      whenUserIsFree(spots, show) {
        if (spots.includes(spot)) show();
        return { cancel() {} };
      },
    },
  });
  stopClock();
  createDayStores();
  const [exercise] = exercisesStore()!.add({ protocol: { 1: { recorded: 0 } } });
  // One that stays half done is over some hours later.
  keepSetDone(now() - 4 * 3_600_000 + 1000);
  askInQuietMoment();
  expect(openBoxes()).toHaveLength(0);
  // The last set was one second short of four hours old. This second completes the four hours, and
  // the waiting question opens without being asked for again.
  moveClock(1000);
  expect(openBoxes()).toHaveLength(1);
  openBoxes()[0]!.close('');
  // Makes the question for health data due again, since isHealthDataDue is false while this is on.
  localStorage.removeItem('healthkit_authorized');
  keepSetDone(now());
  askInQuietMoment();
  expect(openBoxes()).toHaveLength(0);
  exercise!.set({ protocol: { 1: { recorded: 1 } } });
  change(note({ is_completed: true }));
  moveClock(1000);
  expect(openBoxes()).toHaveLength(1);
  openBoxes()[0]!.close('');
  spot = 'exercise_list';
  askInQuietMoment();
  expect(openBoxes()).toHaveLength(0);
  change(note({ is_completed: false }));
});

test.each([
  ['its own end', () => moveClock(1000), 0],
  ['the back key', () => openBoxes()[0]!.close(''), 0],
  ['its button', () => find('stop_blocking_phone')!.element.click(), 1],
])('a watch that holds the phone goes on after %s unless told to stop', async (_, end, told) => {
  stopClock();
  const stop = vi.spyOn(watchkit, 'sendCommandToWatch');
  // Imported straight from its module and not through the late loader, so the mask is up when the
  // call returns and each way of ending can act on it. The 1 is a timeout in seconds, which the
  // first case lets run out.
  watchBlockPhoneOperations(1);
  end();
  await vi.waitFor(() => expect(openBoxes()).toEqual([]));
  expect(stop).toHaveBeenCalledTimes(told);
  stop.mockRestore();
});

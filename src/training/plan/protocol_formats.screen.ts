/*
 * Runs the download, the storage and the forgetting of formats against replies that each test lays
 * down. The setup binds mocks for the server and the screen, signs in a user in the US and marks
 * the viewed day as downloaded. A test then makes the store, queues replies and looks at three
 * places: the store, the phone's storage and the calls that reached the mocks. The last two tests
 * deal with a change of units and bind what they need themselves.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { bind } from '../../app';
import { viewed_day } from '../../common/days';
import { setKnown } from '../../common/device';
import * as net from '../../net';
import { moment } from '../../platform/moment';
import { downloadFormats } from './format_download';
import '../../platform/phone';
import { openBoxes } from '../../platform/screen';
import { readStored, removeStored, writeStored } from '../../platform/storage';
import { moveClock, stopClock } from '../../platform/tasks';
import {
  createFormatStore,
  forgetFormats,
  forgetFormatsOfOtherUnits,
  timerMeasurement,
} from './protocol_formats';
import { changeUnits } from './unit_change';

const post = vi.fn();
const setPreference = vi.fn();
const fillTraining = vi.fn();
const tellNotLoaded = vi.fn();

const answer = (text: string) => ({ ok: true, status: 200, text, asked_at: moment() });

/**
 * The 'kg' of the weight row is what unitsOf goes by, so this table counts as metric whatever the
 * user's country. The first row is untimed, which the server writes as the text 'false'.
 */
const table = (timer: string) =>
  JSON.stringify([
    {
      protocol_type: 'set_rep',
      measurement_name: 'weight',
      print_suffix_en: 'kg',
      protocol_type_timer_measurement: 'false',
    },
    { protocol_type: 'isometric_hold', protocol_type_timer_measurement: timer },
  ]);

beforeEach(() => {
  stopClock();
  // The tests compare exact numbers of calls, so the counts must start from zero.
  vi.clearAllMocks();
  bind({
    net: { ...net, post },
    workout: { fillTraining, tellNotLoaded, isTrainingOpen: () => true, refreshList: vi.fn() },
    preferences: { setPreference },
  });
  setKnown({ current_country: 'US', current_lang: 'en', language: 'en-US', user_id: '7' });
  // With the day marked as there, arriving formats fill the training screen. A test about formats
  // that come first takes this mark away again.
  writeStored('downloaded_exercise_date', viewed_day);
});

/** Asks for the formats while the server answers so, one reply an attempt. */
async function download(version: string, ...replies: string[]): Promise<void> {
  for (const text of replies) post.mockResolvedValueOnce(answer(text));
  // A test may download more than once, so earlier calls are counted in. In the first test two
  // replies make 2, and the three after the restart make 5.
  const wanted = post.mock.calls.length + replies.length;
  await downloadFormats(version);
  // Each round moves the clock on by a second, for the next attempt, and then gives pending
  // promises a real turn. The loop ends only when every queued reply was asked for, so a download
  // that gives up early runs into the test's time limit.
  while (post.mock.calls.length < wanted) {
    moveClock(1000);
    await new Promise(resolve => setTimeout(resolve));
  }
  // One more turn lets the work on the last reply finish before the test looks at the result.
  await new Promise(resolve => setTimeout(resolve));
}

test('an error page is a failed attempt, and wipes nothing', async () => {
  createFormatStore();
  await download('library_version_1', '<h1>Sorry</h1>', table('duration'));
  // Types are compared in lower case, so this spelling finds the row too.
  expect(timerMeasurement('Isometric_Hold' as 'isometric_hold')).toBe('duration');
  expect(timerMeasurement('set_rep')).toBeUndefined();
  expect(['library_version', 'protocol_formats_measurement_system'].map(readStored)).toEqual([
    'library_version_1',
    'metric',
  ]);

  // After a restart the stored ones are still there, and the day is shown with them.
  createFormatStore();
  // All three replies are valid JSON, yet none holds a format, so each has to count as a failed
  // attempt. The version stays at the first one, or the old formats would pass for the new.
  await download('library_version_2', '[]', 'null', '{"error":1}');
  expect(timerMeasurement('isometric_hold')).toBe('duration');
  expect(['library_version', 'protocol_formats_download'].map(readStored)).toEqual([
    'library_version_1',
    null,
  ]);
  // Each of the two downloads filled the screen once, the second with the stored formats, so no
  // box had to open.
  expect([fillTraining.mock.calls.length, openBoxes().length]).toEqual([2, 0]);
});

test('a broken row takes none of the other formats away', async () => {
  createFormatStore();
  // A null and a row without a type stand before the two good rows, which must still be stored.
  await download(
    'library_version_1',
    JSON.stringify([null, { print_order: '1' }, ...JSON.parse(table('time'))]),
  );
  expect([timerMeasurement('isometric_hold'), openBoxes().length]).toEqual(['time', 0]);
});

test('without any formats the user is told, and sees the day all the same; its values follow', async () => {
  createFormatStore();
  await download('library_version_1', '', '', '');
  expect([fillTraining, tellNotLoaded].map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
  post.mockResolvedValueOnce(answer(table('duration')));
  // The download goes on trying after the user was told. This later attempt takes the queued table
  // and fills the screen a second time, without telling the user again.
  moveClock(20_000);
  await expect.poll(() => fillTraining.mock.calls.length).toBe(2);
  expect([tellNotLoaded.mock.calls.length, timerMeasurement('isometric_hold')]).toEqual([1, 'duration']);
});

test('a user who signs in gets formats of their own, also when those for a visitor come late', async () => {
  createFormatStore();
  await download('no_auth', table('time'));
  let reply = (_: object) => {};
  // The reply is held back by keeping its resolve function, so that the sign-in below happens
  // while the visitor's request is still under way.
  post.mockReturnValueOnce(new Promise<object>(resolve => (reply = resolve)));
  const for_visitor = downloadFormats('no_auth');
  forgetFormats();
  writeStored('session', '7');
  reply(answer(table('time')));
  await for_visitor;
  // A new store that loads from storage shows whether the late reply was persisted, not just
  // whether it reached the old store.
  createFormatStore().load();
  expect([timerMeasurement('isometric_hold'), readStored('library_version')]).toEqual([undefined, null]);
  await download('library_version_1', table('duration'));
  // The settings may never come, and the weight test asks in these units.
  expect(setPreference).toHaveBeenCalledExactlyOnceWith('measurement_system', { text: 'metric' });
});

test('formats in other units that come before the day leave the screen to that', async () => {
  removeStored('downloaded_exercise_date');
  createFormatStore();
  await download('switched_measurement_system', table('time'));
  expect(fillTraining).not.toHaveBeenCalled();
});

test('before sign-up the units follow the country, and no screen is filled', async () => {
  createFormatStore();
  await download('no_auth', table('time'));
  setKnown({ current_country: 'de', current_lang: 'de', language: 'de-DE', user_id: null });
  await download('no_auth', table('time'));
  // The first download goes out with user '1' although '7' is signed in, because the version is
  // 'no_auth'. The units change with the country alone.
  const forms = post.mock.calls.map(([, form]) => [form.user_id, form.measurement_system]);
  expect(forms).toEqual([
    ['1', 'us_customary'],
    ['1', 'metric'],
  ]);
  expect(fillTraining).not.toHaveBeenCalled();
});

test('new units wait for a set that is still to be sent in the old ones', () => {
  const preferences = { preferenceText: () => 'us_customary' as never };
  // The stored units differ from the chosen ones both times, so only the unsent set decides
  // whether the formats are forgotten.
  const leave = (has_unsent: boolean) => {
    writeStored('protocol_formats_measurement_system', 'metric');
    bind({ net, changes: { hasUnsentSets: () => has_unsent }, preferences });
    forgetFormatsOfOtherUnits();
    return readStored('protocol_formats_measurement_system');
  };
  expect([leave(true), leave(false)]).toEqual(['metric', null]);
});

test('units that another device has changed come between two sets, once the server has the last one', async () => {
  let has_unsent = true;
  let sent = () => {};
  const whenWritesArrived = () => new Promise<void>(resolve => (sent = resolve));
  // The mock just takes the callback and never runs it. becomeFree runs the one registered last,
  // so the test decides when the user is free.
  const whenUserIsFree = vi.fn((..._: unknown[]) => ({ cancel() {} }));
  const restartApp = vi.fn();
  bind({
    changes: { hasUnsentSets: () => has_unsent },
    net: { ...net, whenWritesArrived },
    ui: { whenUserIsFree, restartApp },
  });
  const becomeFree = () => (whenUserIsFree.mock.lastCall![1] as () => void)();
  changeUnits();
  becomeFree();
  has_unsent = false;
  sent();
  // The second registration comes from changeUnits being called anew after the writes arrived,
  // some promise turns later, hence the polling.
  await expect.poll(() => whenUserIsFree.mock.calls.length).toBe(2);
  // The next set has begun.
  expect(restartApp).not.toHaveBeenCalled();
  becomeFree();
  expect(restartApp).toHaveBeenCalledOnce();
});

/*
 * Runs the app's stores and write queue on a simulated phone and checks who wins when a server
 * reply meets a newer change made on the phone. `start` loads and wires the modules in a fixed
 * order and returns their functions as one flat object, which the tests use as `app`. A test sets
 * `phone.fateOf` to choose how requests fare, makes changes, lets time go on with `phone.pass`,
 * then looks at the phone's values and the server's account. Opening the phone again replaces
 * `app`, so unsent changes have to survive in the storage.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { all_equipment } from '../../protocol/equipment';
import { type Fate, NodePhone } from '../../tests/node_phone';

/** All that takes replies in, with stand-ins for the screens. */
async function start() {
  const faces = {
    net: await import('.'),
    account: await import('../account'),
    preferences: await import('../preferences'),
    settings: await import('../settings'),
    nutrition: await import('../nutrition'),
  };
  const { bind } = await import('../app');
  const { setKnown } = await import('../common/device');
  const { createMuscleSchedule, musclesOfDay } = await import('../settings/schedule/muscle_schedule');
  // Whatever member is read from this proxy is a function that returns undefined, so calls into
  // these modules have no effect here. Reading something from the result of such a call would
  // throw.
  const silent = new Proxy({}, { get: () => () => undefined });
  const neighbours = [
    'onboarding',
    'notifications',
    'exercises',
    'workout',
    'checks',
    'timers',
    'plan',
    'bodymaps',
    'health',
    'ui',
  ];
  bind({ ...Object.fromEntries(neighbours.map(name => [name, silent])), ...faces });
  setKnown({ user_id: '100001' });
  faces.net.startLink();
  faces.account.defineAccountWrites();
  faces.preferences.definePreferenceWrites();
  faces.nutrition.defineNutritionWrites();
  (await import('../settings/answers')).followAnswers();
  (await import('../nutrition/answers')).followAnswers();
  faces.preferences.createPreferenceStore();
  createMuscleSchedule();
  return {
    ...faces.net,
    ...faces.preferences,
    ...(await import('../account/account_settings')),
    ...(await import('../account/user_data_mirror')),
    ...(await import('../nutrition/day_state')),
    ...(await import('../nutrition/list_downloads')),
    ...(await import('../nutrition/meals/meal_filters')),
    ...(await import('../nutrition/records')),
    ...(await import('../settings/download')),
    musclesOfDay,
    moment: (await import('../platform/moment')).moment,
    stored: await import('../common/stored'),
  };
}

let phone: NodePhone<Awaited<ReturnType<typeof start>>>;
let app: Awaited<ReturnType<typeof start>>;

beforeEach(async () => {
  phone = new NodePhone(Date.parse('2026-03-09T10:00'));
  vi.stubGlobal('document', { getElementById: () => null, querySelectorAll: () => [] });
  app = await phone.open(start);
  // The first one brings all files along, which takes a while on a busy machine.
}, 30_000);

test('what the user changes while the settings are on their way stays, on the phone and at the server', async () => {
  const account = phone.world.accounts[0]!;
  account.equipment = [7];
  const slow = new Set([
    'stringtest_profile_settings_load_mobile',
    'profile_muscles_schedule_load_mobile',
    'profile_equipment_access_load_mobile',
  ]);
  // The three downloads reach the server after 20 ms and their replies take 2000 ms back. The
  // changes at 500 ms fall between the two: the replies show the old state, yet come in after the
  // changes.
  phone.fateOf = path => (slow.has(path) ? { there: 20, back: 2000 } : {});
  void app.downloadPreferences();
  void app.downloadScheduledMuscles();
  void app.downloadEquipment();
  await phone.pass(500);
  app.giveAnswer({ type: 'equipment_group', text: 7 });
  app.giveAnswer({ type: 'chest', kind: 'muscles_schedule', text: 1, is_on: true });
  app.saveNutritionPreference('cuisine_filter_greek', '0');
  await phone.pass(8000);
  expect(account.equipment).toEqual([]);
  // The stored list has a 0 or 1 for each piece in the order of `all_equipment`, not the ids, so a
  // missing 1 means that nothing is switched on.
  expect(JSON.parse(app.stored.equipment.get()!)).not.toContain(1);
  expect(app.musclesOfDay(1)).toEqual(['chest']);
  expect(app.preferenceText('cuisine_filter_greek')).toBe('0');
});

test.each<[string, Fate, RegExp]>([
  ['is away', { lost: 'request', cut: true }, /./],
  ['fails at them alone', { status: 500 }, /_load_mobile/],
  ['is being renewed', { sentence: 'We are back in a minute.' }, /./],
])('settings that could not be had while the server %s come by themselves', async (_, fate, scripts) => {
  const account = phone.world.accounts[0]!;
  account.preferences = [{ type: 'gym', text: '0' }];
  account.muscles_schedule = [{ type: 'chest', day_of_week: 1 }];
  // The pattern picks the requests that suffer the fate: `/./` matches any path, while
  // `/_load_mobile/` lets the others through, so that the server seems to be up although its
  // downloads fail.
  phone.fateOf = path => (scripts.test(path) ? fate : {});
  void app.downloadPreferences();
  void app.downloadScheduledMuscles();
  await phone.pass(5000);
  phone.fateOf = () => ({});
  // Nothing here asks for the downloads a second time: the app has to repeat them itself within
  // this minute.
  await phone.pass(60_000);
  expect([app.preferenceText('gym'), app.musclesOfDay(1)]).toEqual(['0', ['chest']]);
});

test('a phone that is told about the account keeps what the server has not heard of', async () => {
  const { gender, adaptive_progression_on, music_genre, fitbit } = app.stored;
  phone.fateOf = () => ({ lost: 'request', cut: true });
  app.giveAnswer({ type: 'gender', text: 'female' });
  app.saveAccountSetting('music_genre', 'rock');
  await phone.pass(5000);
  // This moment separates two reasons for keeping a value. Gender and music genre were changed
  // before it, but their writes are still unsent; the next two values are changed after it, which
  // is enough by itself.
  const asked_at = app.moment();
  adaptive_progression_on.forget();
  fitbit.set('');
  const account_settings = { music_genre: 'epic', recovery_disabled: 1 };
  const reply = { gender: 'male', adaptive_progression: '1', fitbit: 'connected', account_settings };
  app.mirrorUserData(reply, asked_at);
  const shown = () =>
    [gender, adaptive_progression_on, fitbit, music_genre].map(({ key }) => phone.storage.getItem(key));
  expect(shown()).toEqual(['female', null, '', 'rock']);
  expect(app.stored.recovery_disabled.isOn()).toBe(true);
  phone.fateOf = () => ({});
  await phone.pass(20_000);
  // The same reply now wins: the writes have been accepted, and the new moment lies after the
  // local changes.
  app.mirrorUserData(reply, app.moment());
  expect(shown()).toEqual(['male', '1', 'connected', 'epic']);
});

test('a user who signs in to their account leaves its units alone', async () => {
  phone.fateOf = () => ({ lost: 'request', cut: true });
  app.saveAccountSetting('system_of_measurement', 'metric');
  await phone.pass(5000);
  app.forgetVisitorSettings();
  const asked_at = app.moment();
  phone.fateOf = () => ({});
  app.mirrorUserData({ account_settings: { system_of_measurement: 'us_customary' } }, asked_at);
  app.replayWrites();
  await phone.pass(5000);
  expect(app.stored.system_of_measurement.get()).toBe('us_customary');
  // Both requests are attempts from before the visitor's settings were forgotten: one at once, one
  // a second later. The replay found nothing left to send, or there would be a third.
  expect(phone.sent('account_settings_update')).toHaveLength(2);
});

test('what the user may not eat is recommended no more, whenever the server hears of it', async () => {
  const meat = new Set([500, 700, 1000, 1300, 1700]);
  const groups = () =>
    app
      .recommendedFoods()!
      .records()
      .map(food => food.get('food_group'));
  app.startStores();
  // The reply comes as the phone's clock goes on, so the download is awaited together with `pass`;
  // awaited first, it would hold the test up.
  await Promise.all([app.downloadRecommendedFoods(), phone.pass(1000)]);
  expect(groups().some(group => meat.has(group))).toBe(true);

  // Old foods are on their way when the answer is given, and that arrives after both were left.
  phone.fateOf = () => ({ there: 20, back: 1500 });
  void app.downloadRecommendedFoods();
  await phone.pass(500);
  app.giveAnswer({ type: 'meat', kind: 'restricted_food_group', text: 1 });
  expect(groups()).toEqual([]);
  // The old foods arrive about 1520 ms after they were asked for, the reply to the answer about
  // 2020 ms after. The look at 1700 ms falls between them: the old list is in and must not be
  // shown.
  await phone.pass(1200);
  expect(groups()).toEqual([]);
  await phone.pass(5000);
  // `some` is false for an empty list, so the list must be shown to be filled first.
  expect(groups().length).toBeGreaterThan(0);
  expect(groups().some(group => meat.has(group))).toBe(false);

  phone.fateOf = () => ({ lost: 'request', cut: true });
  app.giveAnswer({ type: 'dairy', kind: 'restricted_food_group', text: 1 });
  app = await phone.open(start);
  app.startStores();
  app.showStoredRecommendations();
  expect(groups()).toEqual([]);
});

const answer_path = 'stringtest_profile_preferences_update_mobile';

test.each<[string, (path: string) => Fate]>([
  ['the replies are lost', path => (path === answer_path ? { lost: 'reply', cut: true } : {})],
  ['the line is away', () => ({ lost: 'request', cut: true })],
  ['the server refuses', path => (path === answer_path ? { status: 500 } : {})],
  ['the server says that it is sorry', path => (path === answer_path ? { sentence: 'Sorry.' } : {})],
])('what the server only turns round ends up as the user wants it when %s', async (_, fate) => {
  const account = phone.world.accounts[0]!;
  account.equipment = [7];
  account.muscles_schedule = [{ type: 'core', day_of_week: 1 }];
  // Another device has taken one of them away since.
  app.stored.equipment.set(JSON.stringify(all_equipment.map(({ id }) => (id === 7 || id === 16 ? 1 : 0))));
  phone.fateOf = fate;
  const equip = (id: number, is_on: boolean) => app.giveAnswer({ type: 'equipment_group', text: id, is_on });
  const train = (type: string, is_on: boolean) =>
    app.giveAnswer({ type, kind: 'muscles_schedule', text: 1, is_on });
  equip(7, false);
  equip(16, false);
  // The phone hasn't got the list yet on which it stands.
  train('core', true);
  await phone.pass(2500);
  // On, off and on again has to end as an odd number of turns at the server; an even number would
  // leave 2 switched off.
  equip(2, true);
  equip(2, false);
  equip(2, true);
  train('chest', true);
  await phone.pass(500);
  // Closed and opened again, the app still knows.
  app = await phone.open(start);
  app.keepUnsentAnswers();
  await phone.pass(500);
  expect(app.musclesOfDay(1)).toContain('chest');
  phone.fateOf = () => ({});
  app.replayWrites();
  // Longer than the longest rest of 300 seconds, so that a write that was put off gets another
  // turn.
  await phone.pass(400_000, 500);
  expect(account.equipment).toEqual([2]);
  expect(account.muscles_schedule.map(({ type }) => type).sort()).toEqual(['chest', 'core']);
  expect(JSON.parse(app.stored.equipment.get()!)).toEqual(all_equipment.map(({ id }) => (id === 2 ? 1 : 0)));
  expect(app.hasUnsentWrites()).toBe(false);
});

test.each<[string, Fate]>([
  ['breaks off on everything', { status: 500 }],
  ['says no to everything', { status: 400, sentence: 'No.' }],
  ['is a hotel that wants a log in first', { page: 'refused' }],
])('a server that %s gets few requests of each kind in ten minutes', async (_, fate) => {
  app.startStores();
  phone.fateOf = () => fate;
  for (const type of ['meat', 'fish', 'dairy', 'egg', 'nuts'] as const)
    app.giveAnswer({ type, kind: 'restricted_food_group', text: 1 });
  app.saveAccountSetting('music_genre', 'rock');
  void app.downloadPreferences();
  void app.downloadScheduledMuscles();
  void app.downloadEquipment();
  void app.downloadCustomFoods();
  app.recommendAnew();
  const has_come = app.whenMealsArrived();
  await phone.pass(600_000, 100);
  expect(await has_come).toBe(false);
  const paths = new Set(phone.requests.map(({ path }) => path));
  // Twenty requests in 600 seconds are one per 30 seconds on average. The paths over the limit are
  // listed rather than counted, so a failing test names them.
  expect([...paths].filter(path => phone.sent(path).length > 20)).toEqual([]);
});

/*
 * Runs the real server link, preferences, account and nutrition code on a simulated phone whose
 * clock and connection the tests control. They check what happens when a reply meets values that
 * the user has changed meanwhile: a change that the server hasn't heard of, or that came after the
 * asking, outlasts the reply. Each test sets the fate of requests through `fateOf`, lets time pass
 * and then compares the phone with the server.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { NodePhone } from '../../tests/node_phone';

/** The server link with all that the settings download, and stand-ins for the screens. */
async function start() {
  // Loaded within the function, so that the modules come in only when the phone opens, after
  // `beforeEach` has put its `document` in place.
  const [
    net,
    preferences,
    account,
    settings,
    download,
    nutrition,
    muscles,
    { bind },
    { setKnown },
    stored,
    mirror,
    account_settings,
    filters,
  ] = await Promise.all([
    import('../net'),
    import('../preferences'),
    import('../account'),
    import('.'),
    import('./download'),
    import('../nutrition'),
    import('./schedule/muscle_schedule'),
    import('../app'),
    import('../common/device'),
    import('../common/stored'),
    import('../account/user_data_mirror'),
    import('../account/account_settings'),
    import('../nutrition/meals/meal_filters'),
  ]);
  // Whatever property is asked for, it gives a function that returns undefined, so calls to these
  // neighbours do nothing.
  const silent = new Proxy({}, { get: () => () => undefined });
  const neighbours = ['onboarding', 'notifications', 'workout', 'timers', 'plan', 'bodymaps', 'health'];
  bind({
    ...Object.fromEntries(neighbours.map(name => [name, silent])),
    ...{ net, preferences, account, settings, nutrition },
  });
  setKnown({ user_id: '100001' });
  net.loadStoredDataStores();
  account.defineAccountWrites();
  preferences.definePreferenceWrites();
  nutrition.defineNutritionWrites();
  preferences.createPreferenceStore();
  muscles.createMuscleSchedule();
  return {
    ...net,
    ...account,
    ...download,
    ...muscles,
    ...preferences,
    ...mirror,
    ...account_settings,
    ...filters,
    stored,
  };
}

let phone: NodePhone<Awaited<ReturnType<typeof start>>>;
let app: Awaited<ReturnType<typeof start>>;

beforeEach(async () => {
  phone = new NodePhone(Date.parse('2026-03-09T10:00'));
  vi.stubGlobal('document', { getElementById: () => null, querySelectorAll: () => [] });
  app = await phone.open(start);
});

test('what the user changes while the settings are on their way stays, on the phone and at the server', async () => {
  const account = phone.world.accounts[0]!;
  account.equipment = [7];
  const slow = new Set([
    'stringtest_profile_settings_load_mobile',
    'profile_muscles_schedule_load_mobile',
    'profile_equipment_access_load_mobile',
  ]);
  // Only the three downloads are slow. A request is at the server after 20 and its reply needs
  // another 2000, so the changes made at 500 fall between: the replies still tell of the state
  // before them.
  phone.fateOf = path => (slow.has(path) ? { there: 20, back: 2000 } : {});
  void app.downloadPreferences();
  void app.downloadScheduledMuscles();
  void app.downloadEquipment();
  await phone.pass(500);
  app.preferenceToggleUpdate({ type: 'equipment_group', text: 7 });
  app.preferenceToggleUpdate({ type: 'chest', kind: 'muscles_schedule', text: 1 });
  app.saveNutritionPreference('cuisine_filter_greek', '0');
  await phone.pass(8000);
  expect(account.equipment).toEqual([]);
  // The stored list has a 0 or 1 for each piece. The account began with piece 7 alone, so once
  // that is toggled off no 1 may be left.
  expect(JSON.parse(app.stored.equipment.get()!)).not.toContain(1);
  expect(app.musclesOfDay(1)).toEqual(['chest']);
  expect(app.preferenceText('cuisine_filter_greek')).toBe('0');
});

test('who is told about the account keeps what the server has not heard of', async () => {
  const { gender, adaptive_progression_on, music_genre, fitbit } = app.stored;
  // No request gets through, so the two changes that follow remain unsent.
  phone.fateOf = () => ({ lost: 'request', cut: true });
  app.preferenceToggleUpdate({ type: 'gender', text: 'female' });
  app.saveAccountSetting('music_genre', 'rock');
  await phone.pass(5000);
  // Taken after the changes to gender and genre, so their time alone wouldn't protect them; they
  // stay because the server hasn't heard of them. The next two values change in the store after
  // this moment and stay for that reason.
  const asked_at = phone.time;
  adaptive_progression_on.forget();
  fitbit.set('');
  const account_settings = { music_genre: 'epic', recovery_disabled: 1 };
  const reply = { gender: 'male', adaptive_progression: '1', fitbit: 'connected', account_settings };
  app.mirrorUserData(reply, asked_at);
  const shown = () =>
    [gender, adaptive_progression_on, fitbit, music_genre].map(({ key }) => phone.storage.getItem(key));
  expect(shown()).toEqual(['female', null, '', 'rock']);
  // The reply is weighed value by value: what the phone hasn't changed is taken from it.
  expect(app.stored.recovery_disabled.isOn()).toBe(true);
  phone.fateOf = () => ({});
  await phone.pass(20_000);
  // By now the writes have gone out, and this reply was asked for afterwards, so all four of its
  // values win.
  app.mirrorUserData(reply, phone.time);
  expect(shown()).toEqual(['male', '1', 'connected', 'epic']);
});

test('who signs in to an account of theirs leaves its units alone', async () => {
  phone.fateOf = () => ({ lost: 'request', cut: true });
  app.saveAccountSetting('system_of_measurement', 'metric');
  await phone.pass(5000);
  // The unsent `metric` belongs to the visitor. Kept, it would outlast the account's reply, as the
  // genre does in the test before.
  app.forgetVisitorSettings();
  const asked_at = phone.time;
  phone.fateOf = () => ({});
  app.mirrorUserData({ account_settings: { system_of_measurement: 'us_customary' } }, asked_at);
  app.uploadStoredData();
  await phone.pass(5000);
  expect(app.stored.system_of_measurement.get()).toBe('us_customary');
  expect(phone.sent('account_settings_update')).toHaveLength(2);
});

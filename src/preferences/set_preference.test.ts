/*
 * Runs the app on a simulated phone with a simulated server, and follows an answer from
 * `giveAnswer` on: kept, sent, tried again, merged with the server's list. `phone` carries storage
 * and accounts from one opening to the next, while `reopen` replaces `app`, which is how a restart
 * is played. A test sets with `fateOf` how its requests end, gives answers, and moves time on with
 * `pass`. Results are read from the app and from the first account of `phone.world`.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { type Fate, NodePhone } from '../../tests/node_phone';
import type { HealthSample } from '../platform/phone/health';
import type { GivenAnswer } from './preference_change';

const day = '2026-03-09';
const path = 'stringtest_profile_preferences_update_mobile';
const offline: Fate = { lost: 'request', cut: true };

/** The preferences on the server link, and no follower of a change. */
async function start() {
  const [net, changes, preferences, { bind }, { setKnown }, data, screen, { readStored }, { moment }] =
    await Promise.all([
      import('../net'),
      import('../training/changes'),
      import('.'),
      import('../app'),
      import('../common/device'),
      import('../platform/data'),
      import('../platform/screen'),
      import('../platform/storage'),
      import('../platform/moment'),
    ]);
  // Signed in is the starting point; the tests of a visitor set `user_id` back to null after the
  // app has opened.
  setKnown({ user_id: '100001' });
  // What follows from an exclusion.
  bind({
    net,
    changes,
    preferences,
    exercises: { downloadExclusions: vi.fn() },
    notifications: { downloadInsight: vi.fn() },
  });
  preferences.completeAnswers({
    equipment_group: {
      toggle() {},
    },
  });
  changes.defineTrainingWrites();
  net.startLink();
  preferences.definePreferenceWrites();
  preferences.createPreferenceStore();
  preferences.keepUnsentAnswers();
  return { ...net, ...changes, ...preferences, ...data, ...screen, readStored, moment };
}

let phone: NodePhone<Awaited<ReturnType<typeof start>>>;
let app: Awaited<ReturnType<typeof start>>;

async function reopen(): Promise<void> {
  app = await phone.open(start);
}

beforeEach(async () => {
  phone = new NodePhone(new Date(`${day}T10:00`).getTime());
  // Node has no document: a lookup of an element finds nothing here instead of throwing.
  vi.stubGlobal('document', { getElementById: () => null });
  await reopen();
});

const onServer = (type: string) =>
  phone.world.accounts[0]!.preferences.find(record => record.type === type)?.text;

// The last column names just the fields that matter, as `toMatchObject` lets a record hold more.
// In the nutrient row a single bound is completed to a whole detail: 150 moves out of the text
// into `range_high`, next to a lower bound of 0.
test.each<[string, GivenAnswer, object]>([
  [
    'a decimal comma',
    { type: 'weight', text: '72,5', source: 'manual_input' },
    { text: '72.5', detail: 'true' },
  ],
  ['a number, and a detail of 0', { type: 'variation_level', text: 4, detail: 0 }, { text: '4', detail: '' }],
  ['another case', { type: 'KNEES', kind: 'joints_exclusion', text: 1 }, { type: 'knees', text: '1' }],
  [
    'a new type of a category',
    { type: 'dairy', kind: 'restricted_food_group', text: 1 },
    { text: '1', category: 'restricted_food_group' },
  ],
  [
    'a muscle that no plan has favoured yet',
    { type: 'core', kind: 'muscles', text: 1 },
    { text: '1', category: 'muscles' },
  ],
  [
    'a bound of a nutrient',
    { type: '203', kind: 'nutrient_target', text: '150', detail: 'range_high' },
    { text: '', group: 'nutrient_target', detail: '{"range_low":0,"range_high":"150","priority":2}' },
  ],
])('an answer is kept with %s', (_, answer, kept) => {
  app.giveAnswer(answer);
  // Looked up by the type as given, so `KNEES` has to find the record that is kept as `knees`.
  expect(app.findPreference(answer.type)?.data()).toMatchObject(kept);
});

test('impossible measures of a body change nothing, typed or read', () => {
  app.giveAnswer({ type: 'weight', text: 150, source: 'manual_input' });
  // A refused answer returns before anything is told, kept or sent, which is why the 150 from
  // before still stands.
  expect(app.giveAnswer({ type: 'weight', text: 2, source: 'healthkit' })).toBe(false);
  expect(app.preferenceText('weight')).toBe('150');
});

test('the health platform hears in kilograms and metres what the user has typed in pounds and inches', async () => {
  app.giveAnswer({ type: 'weight', text: 200, source: 'manual_input' });
  app.giveAnswer({ type: 'height', text: 70, source: 'manual_input' });
  const samples = () => phone_test!.calls('health').map(call => call.arguments[0] as HealthSample);
  await vi.waitFor(() => expect(samples()).toHaveLength(2));
  // 200 lb x 0.45359 is 90.72 kg, and 70 in x 0.0254 is 1.778 m, rounded to 1.78.
  expect(samples().map(({ type, value }) => [type, Number(value).toFixed(2)])).toEqual([
    ['weight', '90.72'],
    ['height', '1.78'],
  ]);
});

test('the newest answer wins, whatever becomes of the requests', async () => {
  // One fate for each request on this path, in the order of sending: the first is lost, the second
  // is slow, the later ones go through. Whatever is settled late must not bring an older value
  // back: of '1', '0', '1', '0' the last has to stand.
  const fates: Fate[] = [offline, { there: 700 }, {}];
  phone.fateOf = sent => (sent === path ? (fates.shift() ?? {}) : {});
  for (const text of ['1', '0', '1', '0']) {
    app.giveAnswer({ type: 'gym', text });
    await phone.pass(100);
  }
  app.giveAnswer({ type: 'goal', text: 'bulk' });
  await phone.pass(4000);
  expect([onServer('gym'), onServer('goal'), app.unsentPreferences().size]).toEqual(['0', 'bulk', 0]);
});

/**
 * Ids of equipment. No answer below gives the treadmill, yet it is expected along with the
 * dumbbells in the case at home.
 */
const [gymnastic_rings, dumbbells, treadmill] = [7, 2, 22];

test.each<[string, GivenAnswer[], object]>([
  [
    'the gym has the same equipment after a time at home',
    [
      { type: 'gym', text: '0' },
      { type: 'gym', text: '1' },
    ],
    { gym: '1', equipment: [gymnastic_rings] },
  ],
  [
    'somebody at home has dumbbells',
    [
      { type: 'gym', text: '0' },
      { type: 'equipment_group', text: dumbbells, is_on: true },
    ],
    { gym: '0', equipment: [dumbbells, treadmill] },
  ],
  [
    'a nutrient has two bounds',
    [
      { type: '203', kind: 'nutrient_target', text: 80, detail: 'range_low' },
      { type: '203', kind: 'nutrient_target', text: 150, detail: 'range_high' },
    ],
    { protein: { range_low: '80', range_high: '150' } },
  ],
])('each answer given in a tunnel counts: %s', async (_, answers, expected) => {
  const account = phone.world.accounts[0]!;
  // What the gym has before the tunnel. Going home and coming back must end with [7] again;
  // dumbbells at home must end with [2, 22], without the rings.
  account.equipment = [gymnastic_rings];
  phone.fateOf = () => offline;
  // Nothing gets through yet, so the answers pile up. If the second bound of the nutrient simply
  // replaced the first, the 80 would be gone.
  for (const answer of answers) app.giveAnswer(answer);
  await phone.pass(4000);
  phone.fateOf = () => ({});
  app.replayWrites();
  await phone.pass(500);
  const protein = account.preferences.find(({ type }) => type === '203')?.detail;
  // A sorted copy: the order on the server doesn't matter, and the account itself stays as it is.
  const held = { gym: onServer('gym'), equipment: account.equipment.toSorted() };
  expect({ ...held, protein: JSON.parse(protein ?? 'null') }).toMatchObject(expected);
});

test('an exercise excluded, brought back and excluded again ends up excluded, whichever screen said so', async () => {
  phone.fateOf = () => ({ status: 500 });
  // The two ways to write an exclusion have to share one order. If the removal were repeated after
  // the second exclusion, the list would end up empty.
  app.sendExcludedExercise(12);
  app.giveAnswer({ type: 'exercise_exclusion_remove', text: 12 });
  await phone.pass(100);
  app.sendExcludedExercise(12);
  await phone.pass(4000);
  phone.fateOf = () => ({});
  // Nothing is replayed by hand here: the writes must be tried again by themselves within these 20
  // seconds.
  await phone.pass(20_000);
  expect(phone.world.accounts[0]!.exclusions).toEqual([12]);
  expect(app.hasUnsentWrites()).toBe(false);
});

test('how the user feels late in the evening counts for that day', async () => {
  // A date and time without a zone is read as local time. Where that is more than two and a half
  // hours behind UTC, the UTC date is already the 10th, so the day has to be the local one.
  phone.time = Date.parse(`${day}T21:30`);
  await reopen();
  app.giveAnswer({ type: 'feeling_preworkout', text: 2 });
  await phone.pass(1000);
  expect(phone.world.accounts[0]!.days[day]?.feeling).toBe(2);
});

test('waiting for the answers to arrive includes the slow ones', async () => {
  phone.fateOf = () => ({ back: 3000 });
  app.giveAnswer({ type: 'goal', text: 'bulk' });
  // Asked while the reply is still on its way. Taking 3 of the 4 seconds must not count as a
  // failure.
  const arrived = app.whenPreferencesArrived();
  await phone.pass(4000);
  expect(await arrived).toBe(true);
});

test('what could not be sent outlives a restart and the list of the server', async () => {
  phone.fateOf = () => offline;
  app.giveAnswer({ type: 'goal', text: 'bulk' });
  app.giveAnswer({ type: 'feeling_preworkout', text: 2 });
  await phone.pass(4000);
  expect(await app.whenPreferencesArrived()).toBe(false);

  await reopen();
  const asked_at = app.moment();
  // What was answered as `feeling_preworkout` is kept under `feeling`.
  expect([...app.unsentPreferences()]).toEqual(['goal', 'feeling']);
  const list = [
    { type: 'goal', text: 'lean' },
    { type: 'mon', text: '0' },
  ];
  // An empty list is not taken as "no preferences": the result is undefined instead of the types
  // that changed.
  expect(app.takeInPreferences([], asked_at)).toBeUndefined();
  expect(app.takeInPreferences(list, asked_at)).toContain('mon');
  // The unsent `goal` wins over the 'lean' of the list, `mon` is taken from it, and `gym`, which
  // the list doesn't name, is gone from the phone.
  expect(['goal', 'mon', 'gym'].map(app.preferenceText)).toEqual(['bulk', '0', undefined]);
  phone.fateOf = () => ({});
  app.replayWrites();
  await phone.pass(200);
  expect([onServer('goal'), phone.world.accounts[0]!.days[day]?.feeling]).toEqual(['bulk', 2]);
  // Asked for before the server had it, a list may still say otherwise.
  const isNewer = app.newerThan(asked_at);
  expect([app.unsentPreferences().size, isNewer('goal'), isNewer('mon')]).toEqual([0, true, false]);
});

test('a broken row in the list of the server takes no answer away', () => {
  // Rows without a text, or null, are passed over. `gym` is named by such a row and so keeps its
  // value, unlike a type that is absent from the list.
  const [gym, list] = [app.preferenceText('gym'), [{ type: 'mon', text: '0' }, { type: 'gym' }, null]];
  expect(app.takeInPreferences(list, app.moment())).toEqual(['mon']);
  expect([app.preferenceText('mon'), app.preferenceText('gym')]).toEqual(['0', gym]);
  // Without this, two undefined values would pass as equal above.
  expect(gym).toBeTruthy();
});

test('how the user felt says nothing about the next day', async () => {
  phone = new NodePhone(new Date(`${day}T23:59`).getTime());
  await reopen();
  phone.fateOf = () => offline;
  app.giveAnswer({ type: 'feeling_preworkout', text: 1 });
  await phone.pass(120_000);
  // It is 00:01 by now. Only what is sent from here on counts: no request may follow, and the
  // answer must be dropped instead of staying unsent.
  const attempts = phone.sent(path).length;
  phone.fateOf = () => ({});
  app.replayWrites();
  await phone.pass(60_000);
  expect([phone.sent(path).length - attempts, app.unsentPreferences().size]).toEqual([0, 0]);
});

test('an answer is there again when the app closed before it was kept on the phone', async () => {
  phone.fateOf = () => offline;
  app.giveAnswer({ type: 'goal', text: 'bulk' });
  // Else what the closed app still loads would run in the new one.
  await vi.dynamicImportSettled();
  await reopen();
  expect(app.preferenceText('goal')).toBe('bulk');
  expect(app.takeInPreferences([{ type: 'goal', text: 'lean' }], app.moment())).not.toContain('goal');
  expect(app.preferenceText('goal')).toBe('bulk');
});

test('the weekly time that is proposed by itself answers no other question', async () => {
  const answered = vi.fn();
  app.followAnswers({ answered });
  // `is_computed` becomes `bypass_plan_change`: the answer is sent like others, but followers of
  // `answered` don't hear of it.
  app.giveAnswer({ type: 'total_time_available', text: 110, is_computed: true });
  app.giveAnswer({ type: 'goal', text: 'bulk' });
  await phone.pass(500);
  expect(onServer('total_time_available')).toBe('110');
  expect(answered.mock.calls.map(([{ type }]) => type)).toEqual(['goal']);
});

test('days that the app sets go together, and the choice that they follow from brings the plan of all', async () => {
  phone.fateOf = () => ({ back: 1500 });
  const plans = vi.fn();
  app.followAnswers({ arrived: ({ type }) => plans(type) });
  for (const type of ['mon', 'tue', 'wed', 'thu', 'fri', 'sat'] as const)
    app.giveAnswer({ type, text: '1', detail: 20, is_computed: true });
  app.giveAnswer({ type: 'self_mng_time', text: '1' });
  // With 1500 ms for a reply, six days one after the other would take 9000 ms, so six arrivals
  // within 4000 need requests that overlap. The reply to the choice has to come last, as its plan
  // must take in all the days.
  await phone.pass(4000);
  expect(phone.sent(path).map(({ fieldName }) => fieldName)).toHaveLength(7);
  expect(plans).toHaveBeenCalledTimes(6);
  await phone.pass(1000);
  expect(plans).toHaveBeenLastCalledWith('self_mng_time');
});

test('a visitor answers to the questionnaire, and the account gets what came too late for it', async () => {
  const { setKnown } = await import('../common/device');
  setKnown({ user_id: null });
  app.giveAnswer({ type: 'gender', text: 'female' });
  await phone.pass(100);
  const [asked] = phone.sent('stringtest_profile_preferences_sessions_update_mobile_wizard');
  // The questionnaire has its own path and spelling: 'Female' is sent, while the phone keeps
  // 'female'.
  expect(asked).toMatchObject({ fieldName: 'gender', selectionVal: 'Female', date_holder: day });
  expect([app.preferenceText('gender'), app.readStored('gender')]).toEqual(['female', 'female']);

  phone.fateOf = () => offline;
  app.giveAnswer({ type: 'goal', text: 'bulk' });
  app.giveAnswer({ type: 'gym', text: '0' });
  // Taken before either answer could arrive. By this moment `gym` still counts as missing from the
  // account, although the connection is back long before the answers are taken along.
  const asked_at = app.moment();
  await phone.pass(4000);
  // The account is there, but this phone doesn't know it yet.
  phone.fateOf = () => ({});
  await phone.pass(10_000);
  app.giveAnswer({ type: 'goal', text: 'healthy' });
  setKnown({ user_id: '100001' });
  app.takeAnswersAlong(asked_at);
  await phone.pass(10_000);
  expect([onServer('goal'), onServer('gym')]).toEqual(['healthy', '0']);
});

test.each([1, 4, 7])(
  'answers on their way to the account outlive a phone that dies after %i changes',
  async changes => {
    const { setKnown } = await import('../common/device');
    setKnown({ user_id: null });
    phone.fateOf = () => offline;
    const asked_at = app.moment();
    app.giveAnswer({ type: 'goal', text: 'bulk' });
    app.giveAnswer({ type: 'gym', text: '0' });
    await phone.pass(100);
    setKnown({ user_id: '100001' });
    // Set after the answers are kept, so they don't use up the count. The three numbers cut the
    // move to the account short at different points, and both answers must survive each.
    phone.storage.changes_left = changes;
    app.takeAnswersAlong(asked_at);
    phone.fateOf = () => ({});
    await reopen();
    app.replayWrites();
    await phone.pass(10_000);
    expect([onServer('goal'), onServer('gym')]).toEqual(['bulk', '0']);
  },
);

test('a user who signs in to their account keeps its preferences', async () => {
  const { setKnown } = await import('../common/device');
  setKnown({ user_id: null });
  phone.fateOf = () => offline;
  app.giveAnswer({ type: 'goal', text: 'bulk' });
  await phone.pass(100);
  // Comes before the user is known; otherwise the unsent 'bulk' could replace the 'lean' of the
  // account.
  app.forgetVisitorAnswers();
  setKnown({ user_id: '100001' });
  phone.fateOf = () => ({});
  await phone.pass(10_000);
  expect([onServer('goal'), app.unsentPreferences().size]).toEqual(['lean', 0]);
});

test('a second way to keep or complete an answer is refused, and nothing else that follows from it', () => {
  expect(() => app.completeAnswers({ gender: { keep() {} } })).toThrow('gender');
  expect(() => app.completeAnswers({ gender: { follow() {}, arrived() {} } })).not.toThrow();
});

test('what is an account setting in truth is kept, and no preference of the server', async () => {
  const saveAsSetting = vi.fn();
  // `saveAsSetting` takes the place of sending and of telling others. The answer is kept before
  // that choice is made, so '3' can be read back without any request.
  app.completeAnswers({ notification_intensity: { saveAsSetting } });
  app.giveAnswer({ type: 'notification_intensity', text: '3' });
  await phone.pass(100);
  expect(saveAsSetting).toHaveBeenCalledOnce();
  expect([phone.sent(path).length, app.preferenceText('notification_intensity')]).toEqual([0, '3']);
});

/*
 * Plays user actions on a simulated phone against a simulated server and compares what the
 * server's account, or the phone, holds in the end. A test opens the app with `start`, sets
 * `phone.fateOf` to decide what happens to the requests that follow, acts through the helpers
 * below, and lets phone time run with `phone.pass`. The fate has to be set before the action it
 * should hit. A large table crosses kinds of writes with kinds of disturbance, where a late first
 * write must neither count twice nor undo a newer one. The tests after it each set up one
 * situation of their own, such as two tabs, a changed clock, a refusal or a flight.
 */
import { expect, test, vi } from 'vitest';
import type { TypedFood } from '../../protocol';
import { dayRecords } from '../../simulator/day';
import { type Fate, NodePhone } from '../../tests/node_phone';
import { startDay } from '../../tests/phone_day';
import { moveTo } from '../../tests/zone';
import { dayForm } from '../common/server/first_requests';
import { formatYmd } from '../platform/dates';

/**
 * The phones' clocks start on this day, by a time text without a zone, which JavaScript reads as
 * local time.
 */
const day = '2026-03-09';

// Set while this module loads, so both globals exist before the first test calls `start`.
vi.stubGlobal('s', { workout_phase_added_exercises: 'Added Exercises', basic_words_food_serving: 'serving' });
vi.stubGlobal('document', { getElementById: () => null });

/**
 * What an opening of the app runs. The modules are imported in here, after `startDay`, so each
 * opening asks for them anew. Both define calls are made before the app is handed out, since tests
 * go on to save settings and nutrition writes at once.
 */
async function start() {
  const app = await startDay({ day });
  const { defineAccountWrites, saveAccountSetting } = await import('../account/account_settings');
  defineAccountWrites();
  (await import('../nutrition/nutrition_writes')).defineNutritionWrites();
  const { own_food } = await import('../nutrition/own_foods/custom_food_write');
  return { ...app, saveAccountSetting, own_food };
}

/**
 * Derived from `start`, so whatever that returns is available to the helpers without a second list
 * to keep up.
 */
type App = Awaited<ReturnType<typeof start>>;

/**
 * Sends the whole state of sets 1 and 2, not a difference: `done` of [1] gives '1' for set 1 and
 * '0' for set 2. An older call that took effect after a newer one would therefore untick a set.
 * Number 3 is the default exercise; 30 is the one that `sendExercise` adds.
 */
function sendSets(app: App, done: readonly number[], ex_ord = 3): void {
  const protocol = Object.fromEntries([1, 2].map(set => [set, { recorded: done.includes(set) ? '1' : '0' }]));
  const exercise = { ex_ord, ex_id: 187, protocol_type: 'set_rep', modified_by_user: 2 };
  app.sendSets({ ...exercise, date_holder: day, protocol });
}

/**
 * The exercise gets number 30 whatever its id, and a single set that isn't done. Sets sent later
 * by `sendSets` have two entries, which tells the two writes apart in the result.
 */
function sendExercise(app: App, ex_id: number): void {
  app.sendAddedExercise({
    ex_id,
    ex_ord: 30,
    ex_name: 'Squat',
    ex_type: 'power',
    date_holder: day,
    protocol_type: 'set_rep',
    protocol: { 1: { recorded: '0' } },
    modified_by_user: 4,
    search_term: '',
  });
}

/**
 * `ex_id` is the exercise to be replaced, `new_ex_id` the one that takes its place under number 3.
 */
function replace(app: App, ex_id: number, new_ex_id: number): void {
  app.sendReplacement({ exOrder: 3, ex_id, new_ex_id, date_holder: day });
}

/**
 * The food goes into the phone's own log first, because `food_log_position` is taken from the
 * count afterwards: with one entry in the log it is 0. The other way round it would point to the
 * entry before.
 */
function eat(app: App): void {
  app.foods.add({ NDB_no: 1001, serving_number: 1, quantity_in_grams: 50 });
  app.sendAddedFood({
    NDB_no: 1001,
    serving_number: 1,
    serving_type: 'cup',
    quantity_in_grams: 50,
    entry_source: '',
    nutrition_search_term: '',
    nutrition_search_position: 0,
    food_log_position: app.foods.count() - 1,
    meal_no: 1,
  });
}

/**
 * Both `time` and `given_on` come from the phone's clock at the moment of the answer, so the day
 * is fixed here and not when the request gets through.
 */
function answer(app: App, type: string, text: string, is_on?: boolean): void {
  app.sendChange({
    type,
    text,
    is_on,
    detail: '',
    category: '',
    category_2nd_tier: '',
    source: '',
    source_page: '',
    bypass_plan_change: true,
    time: app.now(),
    given_on: formatYmd(new Date(app.now())),
  });
}

/**
 * Every call names the same draft, so a second call changes the first food instead of making
 * another one.
 */
function makeFood(app: App, weight: string): void {
  const fields = { custom_food_builder_name: 'Soup', custom_food_builder_weight: weight };
  app.makeWrite(app.own_food, { fields: fields as TypedFood, number: 0, draft: 5 });
}

const place_script = 'workouts_modify_based_on_current_location';

type Account = NodePhone<App>['world']['accounts'][number];

type Disturbance = keyof typeof disturbances;

/** What becomes of the first request, which the server carries out late. */
const disturbances = {
  'no break': {},
  'app closed': {},
  'app closed twice': {},
  'line broken': {},
  'network changed': { breaks_after: 1500 },
  'gateway gave up': { gives_up_after: 1500 },
  'sent again by the browser': { resent_after: 1500 },
} satisfies Record<string, Fate>;

interface Case {
  what: string;
  /**
   * Has two seconds to get through before the disturbance is set up, so it is not disturbed
   * itself.
   */
  before?: (app: App) => void;
  /**
   * The action whose first writing request is carried out late.
   */
  late: (app: App) => void;
  /**
   * What the user does about four seconds later, long before the late request is carried out.
   */
  next?: (app: App) => void;
  /**
   * Reads the result from the first account, after everything has had time to arrive.
   */
  found: (account: Account) => unknown;
  expected: unknown;
}

const rice = { name: 'rice', serving_type: 'cup', serving_size: 1, serving_weight: 100, NDB_no: 20045 };
/**
 * Reads the id when called. In a `next` step it may still be the provisional one, as the server's
 * reply to the adding can be outstanding.
 */
const foodOf = (app: App) => app.foods.at(0)!.get('nutrition_record_id');

/**
 * Gives undefined when no exercise has that number, which is what the case of the removed exercise
 * expects.
 */
const setsOf = ({ days }: Account, ex_ord: number) =>
  days[day]!.exercises!.find(each => each.ex_ord === ex_ord)?.protocol;

/**
 * `expected` is the state after the newest action. Where there is no `next`, the late action
 * itself has to count, once.
 */
const cases: Case[] = [
  {
    what: 'sets',
    late: app => sendSets(app, [1]),
    // Were the first request to win by arriving last, set 2 would be back at '0'.
    next: app => sendSets(app, [1, 2]),
    found: account => setsOf(account, 3),
    expected: { 1: { recorded: '1' }, 2: { recorded: '1' } },
  },
  {
    what: 'an added exercise',
    late: app => sendExercise(app, 187),
    // The adding carried one set, so two sets in the result show that this write reached the
    // exercise.
    next: app => sendSets(app, [1], 30),
    found: account => setsOf(account, 30),
    expected: { 1: { recorded: '1' }, 2: { recorded: '0' } },
  },
  {
    what: 'a removed exercise, whose number the next one gets',
    before: app => sendExercise(app, 187),
    // The removal names number 30, which belongs to exercise 285 by the time it is carried out.
    // Taking effect then, it would remove the wrong exercise.
    late: app => app.sendRemovedExercise(30, 187, day),
    next: app => sendExercise(app, 285),
    // Filters instead of finding the first, so that a leftover 187 beside 285 fails as well as a
    // lost 285.
    found: ({ days }) => days[day]!.exercises!.filter(({ ex_ord }) => ex_ord === 30).map(each => each.ex_id),
    expected: [285],
  },
  {
    what: 'an added exercise that is removed',
    late: app => sendExercise(app, 187),
    next: app => app.sendRemovedExercise(30, 187, day),
    found: account => setsOf(account, 30),
    expected: undefined,
  },
  {
    what: 'a food',
    late: eat,
    // Two servings of 50 grams make the 100. A food that was added twice would show as a second
    // number in the list.
    next: app => app.sendFoodQuantity(2, 100, foodOf(app), 1),
    found: ({ food_log }) => food_log[day]!.map(food => food.serving_number),
    expected: [2],
  },
  {
    what: 'a recipe',
    late: app => app.sendEatenMeal(1, { meal_id: 0, title: '', food_details: [rice], nutrients: null }, 1),
    found: ({ food_log }) => food_log[day]!.map(food => food.NDB_no),
    expected: [20045],
  },
  {
    what: 'a recipe that is removed',
    late: app => app.sendEatenMeal(1, { meal_id: 0, title: '', food_details: [rice], nutrients: null }, 1),
    next: app => app.sendRemovedFood(foodOf(app)),
    found: ({ food_log }) => food_log[day] ?? [],
    expected: [],
  },
  {
    what: 'a second helping',
    late: eat,
    next: eat,
    // Two equal foods are two entries. Repeats of one request must be told from a second helping
    // by something other than their content.
    found: ({ food_log }) => food_log[day]!.length,
    expected: 2,
  },
  {
    what: 'a food that is removed',
    late: eat,
    // The id may be provisional here, so the removal has to find its way to the entry that the
    // late adding makes.
    next: app => app.sendRemovedFood(foodOf(app)),
    // A day without a log and a day with an empty one both count as removed.
    found: ({ food_log }) => food_log[day] ?? [],
    expected: [],
  },
  {
    what: 'an own food that is changed before its number is known',
    late: app => makeFood(app, '50'),
    next: app => makeFood(app, '60'),
    found: ({ custom_foods }) => custom_foods.map(food => food.weight),
    expected: [60],
  },
  {
    what: 'the quantity of a food',
    before: eat,
    late: app => app.sendFoodQuantity(2, 100, foodOf(app), 1),
    next: app => app.sendFoodQuantity(3, 150, foodOf(app), 1),
    found: ({ food_log }) => food_log[day]!.map(food => food.serving_number),
    expected: [3],
  },
  {
    what: 'equipment',
    late: app => answer(app, 'equipment_group', '7', true),
    next: app => answer(app, 'equipment_group', '7', false),
    found: ({ equipment }) => equipment.includes(7),
    expected: false,
  },
  {
    what: 'equipment that is chosen with one tap',
    // Without a later action to hide behind, this fails if the late request is dropped instead of
    // carried out.
    late: app => answer(app, 'equipment_group', '7', true),
    found: ({ equipment }) => equipment.includes(7),
    expected: true,
  },
  {
    what: 'an exercise that is never to be planned, and then is again',
    late: app => app.sendExcludedExercise(187),
    // The exclusion and its withdrawal are writes of different kinds, yet they must keep their
    // order because they concern the same exercise.
    next: app => answer(app, 'exercise_exclusion_remove', '187'),
    found: ({ exclusions }) => exclusions,
    expected: [],
  },
  {
    what: 'an answer',
    late: app => answer(app, 'dairy', '1'),
    next: app => answer(app, 'dairy', '0'),
    found: ({ preferences }) => preferences.find(({ type }) => type === 'dairy')?.text,
    expected: '0',
  },
  {
    what: 'a workout for the minutes at hand',
    late: app => app.sendNewPlan(day, 'workouts_build_new', { time_available: '20' }),
    next: app => app.sendNewPlan(day, 'workouts_build_new', { time_available: '40' }),
    found: ({ days }) => days[day]!.minutes,
    expected: 40,
  },
  {
    what: 'another place',
    late: app => app.sendNewPlan(day, place_script, { gymOrHome: 'home' }),
    next: app => app.sendNewPlan(day, place_script, { gymOrHome: 'gym' }),
    found: ({ days }) => days[day]!.location,
    expected: 'gym',
  },
  {
    what: 'another exercise, and then a third one',
    // Sends number 3 as exercise 187, so both replacements start from an exercise that the server
    // has been told of.
    before: app => sendSets(app, []),
    late: app => replace(app, 187, 285),
    next: app => replace(app, 187, 51),
    found: ({ days }) => days[day]!.exercises!.find(({ ex_ord }) => ex_ord === 3)?.ex_id,
    expected: 51,
  },
  {
    what: 'a setting',
    late: app => app.saveAccountSetting('music_genre', 'rock'),
    next: app => app.saveAccountSetting('music_genre', 'uplifting'),
    found: ({ account_settings }) => account_settings.music_genre,
    expected: 'uplifting',
  },
];

const names = Object.keys(disturbances) as Disturbance[];

// Each case runs under each disturbance, with a phone of its own.
test.each(names.flatMap(disturbance => cases.map(each => ({ ...each, disturbance }))))(
  '$what: what the server carries out late counts once and undoes nothing newer ($disturbance)',
  async ({ before, late, next, found, expected, disturbance }) => {
    const phone = new NodePhone<App>(Date.parse(`${day}T10:00`));
    let app = await phone.open(start);
    before?.(app);
    await phone.pass(2000);
    // Leaves the requests of the opening and of `before` out of the count at the end.
    phone.requests.length = 0;
    // What only asks how things stand is answered at once.
    const is_read = /^stringtest_(nutrition_food_log|workouts)|_load_|server_check/;
    // Turns false with the first write, so its repeats and all later writes go through
    // undisturbed.
    let is_late = true;
    const end_of_break = phone.time + 10_000;
    // With a broken line the server check fails too for the first ten seconds, so the app can't
    // take the line for restored before that.
    phone.fateOf = path => {
      if (path === 'server_check' && disturbance === 'line broken' && phone.time < end_of_break)
        return { lost: 'request', cut: true };
      if (!is_late || is_read.test(path)) return {};
      is_late = false;
      // The disturbance is spread last so that it can add to or override the common fate. The
      // request has to outlive the app, or closing the app would end what the case is about.
      return { carried_out_after: 20_000, outlives_app: true, ...disturbances[disturbance] };
    };
    late(app);
    await phone.pass(2000);
    // Matches both kinds of closing. The new app takes the place of the old one, so `next` acts on
    // what was kept on the phone.
    if (disturbance.startsWith('app closed')) app = await phone.open(start);
    await phone.pass(2000);
    next?.(app);
    await phone.pass(2000);
    if (disturbance === 'app closed twice') await phone.open(start);
    // The late request is carried out some 20 seconds after it was made, and `next` came after
    // about four. A minute more covers that and the repeats.
    await phone.pass(60_000);
    expect(found(phone.world.accounts[0]!)).toEqual(expected);
    const writes = phone.requests.filter(({ path }) => !is_read.test(path));
    // Repeats are allowed but must stay few: one each second over this last minute would be about
    // sixty.
    expect(writes.length).toBeLessThan(10);
  },
);

// `shown` is the number of foods after reopening. Undefined means that the phone offers no log at
// all, which is right when it never had the rest of the day.
test.each([
  { what: 'before the rest of today has come back', is_log_late: true, wait: 0, shown: undefined },
  { what: 'after midnight', is_log_late: false, wait: 15 * 3_600_000, shown: 1 },
])('no kept log lacks a food that was logged $what', async ({ is_log_late, wait, shown }) => {
  const phone = new NodePhone<App>(Date.parse(`${day}T10:00`));
  const app = await phone.open(start);
  await phone.pass(1000);
  const isLog = (path: string) => path === 'stringtest_nutrition_food_log';
  phone.fateOf = path => (is_log_late && isLog(path) ? { lost: 'reply' } : {});
  // Leaving the day and coming back has its log asked for again, this time without a reply.
  if (is_log_late) {
    app.changeDay('2026-03-08');
    app.changeDay(day);
  }
  // Fifteen hours from 10:00 lead to 01:00 of the next day.
  await phone.pass(wait, 60_000);
  eat(app);
  await phone.pass(1000);
  // The food belongs to the day on screen, also when the clock has passed midnight.
  expect(phone.world.accounts[0]!.food_log[day]).toHaveLength(1);
  // No log reaches the phone from here on, so what the reopened app shows was kept on the phone.
  phone.fateOf = path => (isLog(path) ? { lost: 'reply' } : {});
  const { isFoodLogHere, foods } = await phone.open(start);
  expect(isFoodLogHere() ? foods.count() : undefined).toBe(shown);
});

test('two tabs of a browser tell the server of each food once, and as it is in the end', async () => {
  const phone = new NodePhone<App>(Date.parse(`${day}T10:00`));
  const app = await phone.open(start);
  phone.fateOf = () => ({ lost: 'request', cut: true });
  for (let count = 0; count < 6; count++) eat(app);
  await phone.pass(3000);
  // The second tab takes up the six kept writes before the first tab changes two of them, so it
  // must learn of those changes or it would send outdated foods.
  (await phone.openTab(start)).readKeptWrites();
  const [, , , , fifth, sixth] = app.foods.records().map(food => food.get('nutrition_record_id'));
  app.sendFoodQuantity(2, 100, fifth!, 1);
  app.sendRemovedFood(sixth!);
  await phone.pass(1000);
  phone.fateOf = () => ({});
  await phone.pass(20_000);
  const log = phone.world.accounts[0]!.food_log[day]!;
  // Six foods less the removed one leave five, of which one has two servings. Sorted, because the
  // order of arrival doesn't matter here.
  expect(log.map(food => food.serving_number).sort()).toEqual([1, 1, 1, 1, 2]);
});

test('sets count as sent once the server has them, also while older ones may still arrive', async () => {
  const phone = new NodePhone<App>(Date.parse(`${day}T10:00`));
  const app = await phone.open(start);
  // The request never reaches the server, so the sets must still count as unsent after 20 seconds.
  phone.fateOf = () => ({ lost: 'request' });
  sendSets(app, [1]);
  await phone.pass(20_000);
  expect(app.hasUnsentSets()).toBe(true);
  phone.fateOf = () => ({});
  await phone.pass(15_000);
  expect(app.hasUnsentSets()).toBe(false);
});

test.each([
  ['the clock of the phone was put back', phone => (phone.time -= 3_600_000)],
  ['the number of the last write was spoilt', phone => phone.storage.setItem('last_write', 'NaN')],
] satisfies [string, (phone: NodePhone<App>) => void][])('sets arrive also when %s', async (_, happen) => {
  const phone = new NodePhone<App>(Date.parse(`${day}T10:00`));
  let app = await phone.open(start);
  sendSets(app, [1]);
  await phone.pass(2000);
  // Happens between two openings. The second write must still rank as newer than the first, even
  // if the clock is an hour back or the stored number can't be read.
  happen(phone);
  app = await phone.open(start);
  sendSets(app, [1, 2]);
  await phone.pass(2000);
  expect(setsOf(phone.world.accounts[0]!, 3)).toEqual({ 1: { recorded: '1' }, 2: { recorded: '1' } });
});

test('answers after a log-out are those of another visitor, whom the phone may report later', async () => {
  const phone = new NodePhone<App>(Date.parse(`${day}T10:00`));
  const app = await phone.open(start);
  (await import('../common/device')).setKnown({ user_id: '0' });
  answer(app, 'goal', 'lean');
  await phone.pass(2000);
  // These stored values mark the log-out, so the goal is answered before it and the gender after
  // it.
  app.writeStored('deauthenticated_reload', 'YES');
  app.writeStored('pre_auth_identifier', '2');
  answer(app, 'gender', 'male');
  await phone.pass(2000);
  // Exactly one visitor with exactly one answer: the goal from before the log-out must not be
  // passed on to them.
  expect(phone.world.visitors.map(({ preferences }) => preferences)).toEqual([
    [expect.objectContaining({ type: 'gender' })],
  ]);
});

test('a weight that waits for a connection counts for the day on which it was taken', async () => {
  const phone = new NodePhone<App>(Date.parse(`${day}T20:00`));
  let app = await phone.open(start);
  phone.fateOf = () => ({ lost: 'request', cut: true });
  answer(app, 'weight', '166');
  answer(app, 'weight', '165');
  // A night's flight to where the first one would be of the next day
  phone.time += 8 * 3_600_000;
  moveTo('Asia/Tokyo');
  app = await phone.open(start);
  // The kept weights are taken up before the new one is given, as they would be after a real
  // start.
  app.readKeptWrites();
  answer(app, 'weight', '164');
  phone.fateOf = () => ({});
  await phone.pass(20_000);
  // Of the two weights on the first day the later one counts. Were the day worked out from the
  // time on sending, 165 would fall on the 10th, where 164 belongs.
  expect(phone.world.accounts[0]!.weights).toEqual({ [day]: 165, '2026-03-10': 164 });
});

test('a set that is ticked after the app died of an answer shows as done', async () => {
  const phone = new NodePhone<App>(Date.parse(`${day}T10:00`));
  let app = await phone.open(start);
  phone.fateOf = path =>
    path === 'workouts_exercise_search_add_mobile' ? { there: 1000, changes_before_death: 0 } : {};
  sendExercise(app, 187);
  await phone.pass(500);
  // Sent while the reply to the adding is still on its way, so the phone holds sets for an
  // exercise that isn't confirmed when the app dies.
  sendSets(app, [], 30);
  await phone.pass(2000);
  app = await phone.open(start);
  app.readKeptWrites();
  sendSets(app, [1], 30);
  // The list passed in is empty, so the exercise and its tick can come from the phone's own writes
  // alone.
  const [exercise] = app.withLocalChanges([], day, app.moment());
  expect(exercise?.protocol).toMatchObject({ 1: { recorded: '1' } });
});

test.each<[string, Fate]>([
  ['wants a login', { status: 403 }],
  ['has it, and its reply is lost', { lost: 'reply', cut: true }],
])('who does a set after all has not missed the workout, where the server %s', async (_what, fate) => {
  const phone = new NodePhone<App>(Date.parse(`${day}T10:00`));
  const app = await phone.open(start);
  phone.fateOf = () => fate;
  app.sendNewPlan(day, 'workouts_missed_reoptimize', {});
  await phone.pass(2000);
  expect(app.isPlanAwaited(day)).toBe(true);
  // Where the server already has the missed workout, forgetting the write on the phone is not
  // enough; the server has to hear that it is taken back.
  app.takeBackMissed(day);
  phone.fateOf = () => ({});
  await phone.pass(60_000);
  expect(phone.world.accounts[0]!.days[day]?.left_open).toBeFalsy();
});

test('an exercise that was ticked stays over a new plan that the server has made without it', async () => {
  const phone = new NodePhone<App>(Date.parse(`${day}T10:00`));
  const app = await phone.open(start);
  await phone.pass(2000);
  const exercise = app.exercises.find('ex_ord', 3)!.data();
  const { ex_ord, ex_id } = exercise;
  // Refuses the sets, so the tick exists on the phone alone when the new plan arrives.
  phone.fateOf = path => (path.startsWith('workouts_exercise_parameters') ? { status: 500 } : {});
  const protocol = { 1: { recorded: '1' } };
  app.exercises.find('ex_ord', 3)!.set({ protocol });
  app.sendSets({ ...exercise, date_holder: day, protocol });
  const account = phone.world.accounts[0]!;
  // Changes the server's day directly, so the phone learns of it by the refresh that follows.
  account.days[day] = { exercises: dayRecords(account, day, 'en').filter(each => each.ex_ord !== ex_ord) };
  app.plan.refreshDay();
  await phone.pass(2000);
  expect(app.exercises.find('ex_ord', ex_ord)?.data()).toMatchObject({
    ex_id,
    protocol: { 1: { recorded: '1' } },
  });
});

test('a user who adds a planned exercise once more without reception, and takes it back, keeps the planned one', async () => {
  const phone = new NodePhone<App>(Date.parse(`${day}T10:00`));
  const app = await phone.open(start);
  await phone.pass(2000);
  const exercises = () => dayRecords(phone.world.accounts[0]!, day, 'en').map(({ ex_id }) => ex_id);
  const planned = exercises();
  phone.fateOf = () => ({ lost: 'request', cut: true });
  // The same exercise is now in the day twice, under its planned number and under 30. A removal
  // that went by the id alone could take the planned one.
  sendExercise(app, planned[2]!);
  app.sendRemovedExercise(30, planned[2]!, day);
  await phone.pass(5000);
  phone.fateOf = () => ({});
  await phone.pass(60_000);
  // Compares the ids in their order, and makes sure that nothing is left waiting to be sent.
  expect([exercises(), app.unsentCount()]).toEqual([planned, 0]);
});

test('a further workout comes once, also when its first request arrives after it is done', async () => {
  const phone = new NodePhone<App>(Date.parse(`${day}T10:00`));
  const app = await phone.open(start);
  const script = 'workouts_mobile_exercise_more';
  // Delays requests only as long as none of this script has been sent, so a repeat can overtake
  // the first one.
  phone.fateOf = path => (path === script && !phone.sent(script).length ? { carried_out_after: 30_000 } : {});
  const asker = { user_id: '100001', current_lang: 'en', language: 'en-us' };
  app.sendNewPlan(day, script, dayForm(asker, day, { exercise_more_fired_exord: '3' }));
  await phone.pass(15_000);
  const planned = phone.world.accounts[0]!.days[day]!;
  // A copy, since the account's object may change in place and would then be compared with itself.
  const added = structuredClone(planned.extra);
  for (const exercise of planned.exercises!.filter(({ ex_ord }) => added?.[3]?.includes(ex_ord))) {
    const { ex_ord, ex_id, protocol_type } = exercise;
    const protocol = { 1: { recorded: '1' } };
    app.sendSets({ ex_ord, ex_id, protocol_type, protocol, date_holder: day, modified_by_user: 2 });
  }
  // Together with the 15 seconds before, this passes the 30 after which the first request is
  // carried out. By then the added exercises are done.
  await phone.pass(30_000);
  // Without an added exercise the comparison below would prove nothing.
  expect(added?.[3]).not.toHaveLength(0);
  expect(planned.extra).toEqual(added);
});

test('a further workout that is refused takes no other wish for the day along', async () => {
  const phone = new NodePhone<App>(Date.parse(`${day}T10:00`));
  const app = await phone.open(start);
  const script = 'workouts_mobile_exercise_more';
  phone.fateOf = path => (path === script ? { status: 500 } : {});
  const asker = { user_id: '100001', current_lang: 'en', language: 'en-us' };
  app.sendNewPlan(day, script, dayForm(asker, day));
  app.sendNewPlan(day, place_script, { gymOrHome: 'home' });
  await phone.pass(5000);
  expect(phone.world.accounts[0]!.days[day]?.location).toBe('home');
});

// `fates` are those of the replacement's requests in turn; later ones go undisturbed. One refusal
// is followed by another attempt, while a second one is final and is told to the user.
test.each<{ what: string; fates: Fate[]; told: string[]; found: number }>([
  {
    what: 'it is done',
    fates: [{ lost: 'reply', cut: true }, { status: 500 }],
    told: ['replaced'],
    found: 285,
  },
  {
    what: 'it is refused after that',
    fates: [{ lost: 'request', cut: true }, { status: 500 }, { status: 500 }],
    told: ['refused'],
    found: 187,
  },
  { what: 'it is refused once', fates: [{ status: 500 }], told: ['replaced'], found: 285 },
  { what: 'it is refused twice', fates: [{ status: 500 }, { status: 500 }], told: ['refused'], found: 187 },
])('after trouble with the line the user hears what has become of a replacement: $what', async each => {
  const phone = new NodePhone<App>(Date.parse(`${day}T10:00`));
  const app = await phone.open(start);
  const { after_changes } = await import('../shell/after_writes');
  const told: string[] = [];
  // The app's own handlers stay, apart from the two that are recorded here.
  app.followChanges({
    ...after_changes,
    exerciseReplaced: () => told.push('replaced'),
    replacementRefused: () => told.push('refused'),
  });
  sendSets(app, []);
  await phone.pass(2000);
  // Copied because `shift` empties the list, which belongs to the table.
  const fates = [...each.fates];
  phone.fateOf = path => (path.startsWith('workouts_substitute') && fates.shift()) || {};
  replace(app, 187, 285);
  await phone.pass(60_000);
  expect(told).toEqual(each.told);
  const { exercises } = phone.world.accounts[0]!.days[day]!;
  expect(exercises!.find(({ ex_ord }) => ex_ord === 3)!.ex_id).toBe(each.found);
});

test('what the server refuses to plan is told once, and asked no more', async () => {
  const phone = new NodePhone<App>(Date.parse(`${day}T10:00`));
  const app = await phone.open(start);
  const planRefused = vi.fn();
  const { after_changes } = await import('../shell/after_writes');
  app.followChanges({ ...after_changes, planRefused });
  phone.fateOf = () => ({ status: 500 });
  app.sendNewPlan(day, 'workouts_missed_reoptimize', {});
  app.sendNewPlan(day, 'workouts_build_new', { time_available: '20' });
  await phone.pass(60_000);
  expect(planRefused).toHaveBeenCalledOnce();
  expect(app.isPlanAwaited(day)).toBe(false);
  // The second wish for the day falls with the first and is never sent, unlike the change of place
  // after a refused further workout.
  expect(phone.sent('workouts_build_new')).toEqual([]);
});

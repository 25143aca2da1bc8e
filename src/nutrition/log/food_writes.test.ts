/*
 * Runs the food log's uploads against a simulated phone and server, and checks that what the user
 * did to a food arrives once and under the right day. The helpers do as the screens do: they
 * change the local log first, then tell the app, which makes a write of it. The tests delay, lose
 * or spoil requests through `phone.fateOf`, let time go by with `phone.pass`, and compare the log
 * with the server's rows. `phone` keeps its storage through a restart, while `reopen` puts a new
 * `app` in place of the old one.
 */
import { beforeEach, expect, test } from 'vitest';
import { type Fate, NodePhone } from '../../../tests/node_phone';
import { type NetApp, startNet } from '../../../tests/start_net';

interface Food {
  nutrition_record_id: number;
  NDB_no: number;
}

const day = '2026-03-09';
const add_path = 'nutrition_add_to_food_log';
const offline: Fate = { lost: 'request', cut: true };
let phone: NodePhone<NetApp>;
let app: NetApp;

beforeEach(async () => {
  phone = new NodePhone(new Date(`${day}T10:00`).getTime());
  await reopen();
});

/**
 * The log is loaded before the kept writes are read: the reply to an addition gives its id to the
 * entry it finds in the store, and leaves the log as it is when there is none.
 */
async function reopen(): Promise<void> {
  app = await phone.open(() => startNet(day));
  app.defineRecord<Food>('Food', { fields: { nutrition_record_id: 'int', NDB_no: 'int' } });
  app.createStore<Food>({ id: 'food_log', record: 'Food', persistence: 'food_log_local' });
  log().load();
  app.readKeptWrites();
}

function log() {
  return app.findStore<Food>('food_log')!;
}

/**
 * The entry has to be in the log first, since the provisional id goes to the place given here, the
 * last. The 50 grams are for one serving, so the server counts 1.5 * 50 = 75.
 */
function eat(NDB_no: number): void {
  log().add({ NDB_no });
  app.sendAddedFood({
    NDB_no,
    serving_number: 1.5,
    serving_type: 'cup',
    quantity_in_grams: 50,
    entry_source: 'usda',
    nutrition_search_term: 'app',
    nutrition_search_position: 2,
    food_log_position: log().count() - 1,
    meal_no: 3,
  });
}

/**
 * Here the weight is that of the servings together, and the meal is 5 where `eat` has 3, so that a
 * change shows in three columns of `serverFoods`.
 */
function edit(servings: number, place = 0): void {
  app.sendFoodQuantity(servings, servings * 50, log().at(place)!.get('nutrition_record_id'), 5);
}

function remove(place = 0): void {
  const food = log().at(place)!;
  log().remove(food);
  app.sendRemovedFood(food.get('nutrition_record_id'));
}

function serverFoods(date = day) {
  return (phone.world.accounts[0]!.food_log[date] ?? []).map(food => [
    food.NDB_no,
    food.serving_number,
    food.quantity_in_grams,
    food.meal_class_number,
  ]);
}

test('the id in the reply goes to the entry that was added, wherever it stands by then', async () => {
  // What was noted of earlier ones can't be read.
  phone.storage.setItem('food_log_server_ids', '[[-7,');
  eat(1001);
  eat(1002);
  // The second food moves from place 1 to place 0 before its reply comes, so an id given by place
  // would miss it.
  log().removeAt(0);
  await phone.pass(200);
  const [entry] = phone.world.accounts[0]!.food_log[day]!.filter(food => food.NDB_no === 1002);
  expect(log().at(0)!.get('nutrition_record_id')).toBe(entry!.nutrition_record_id);
  expect(phone.sent(add_path)[0]).toMatchObject({
    meal_of_day: '3',
    serving_number: '1.5',
    weight: '50',
    positionSelected: '2',
    date_holder: day,
  });
});

test('what is changed before the server has the food still reaches it', async () => {
  // The changes below are made while the additions are under way. The edit waits, as it has no
  // form to send until the server's id is known.
  phone.fateOf = path => (path === add_path ? { there: 1000, back: 1000 } : {});
  eat(1001);
  eat(1002);
  await phone.pass(500);
  edit(2);
  remove(1);
  await phone.pass(5000);
  expect(serverFoods()).toEqual([[1001, 2, 100, 5]]);
});

test('a food logged offline goes as it is in the end, under its own day', async () => {
  phone.fateOf = () => offline;
  eat(1001);
  eat(1002);
  await phone.pass(500);
  edit(2);
  remove(1);
  app.setViewedDay('2026-03-10');
  // The entry of 1001 is gone from the log when its reply comes, and the row with id 5 must not
  // get the id meant for it.
  log().replaceAll([{ NDB_no: 7, nutrition_record_id: 5 }]);
  phone.fateOf = () => ({});
  await phone.pass(6000);
  expect(serverFoods()).toEqual([[1001, 2, 100, 5]]);
  expect(serverFoods('2026-03-10')).toEqual([]);
  expect(log().at(0)!.get('nutrition_record_id')).toBe(5);
  expect(app.unsentCount()).toBe(0);
});

test.each<[string, Fate]>([
  ['its reply is lost', { lost: 'reply' }],
  ['a page comes in place of its reply', { page: 'taken' }],
  ['a page comes and the server has not taken it in', { page: 'refused' }],
  ['the app dies before it has read the reply', { changes_before_death: 0 }],
  ['the app dies when it has noted the id', { changes_before_death: 2 }],
])('a food is logged once, and then changed or removed, when %s', async (_, fate) => {
  for (const is_removed of [false, true]) {
    // A second helping of the same is another entry.
    eat(1001);
    await phone.pass(200);
    phone.fateOf = path => (path === add_path ? fate : {});
    eat(1001);
    await phone.pass(500);
    // The entry survives the death because giving it a provisional id saves the log.
    if (phone.is_dead) await reopen();
    if (is_removed) remove(1);
    else edit(2, 1);
    await reopen();
    phone.fateOf = () => ({});
    app.replayWrites();
    // What was out when the app closed may arrive within a minute.
    await phone.pass(90_000, 500);
    const first = [1001, 1.5, 75, 3];
    expect(serverFoods()).toEqual(is_removed ? [first] : [first, [1001, 2, 100, 5]]);
    expect(app.unsentCount()).toBe(0);
    // The stored log is emptied as well as the one in memory, because `reopen` loads it, and place
    // 1 has to be the second helping again.
    log().replaceAll();
    log().saveInPlaceOfAll();
    phone.world.accounts[0]!.food_log[day] = [];
  }
});

test.each<[string, 'before' | 'since' | 'after']>([
  ['had logged before', 'before'],
  ['has logged since the day came', 'since'],
  ['logs while this one has no connection', 'after'],
])('the same helping that another phone %s is not taken for one that was never sent', async (_, time) => {
  const { world } = phone;
  // The values are those that `eat` leads to at the server, so they can't tell the two helpings
  // apart. The day's list is overwritten, which is still empty in the three cases.
  const logElsewhere = () => {
    const log = world.accounts[0]!.food_log;
    const nutrition_record_id = ++world.last_food_record;
    const food = { nutrition_record_id, NDB_no: 1001, serving_number: 1.5, quantity_in_grams: 75 };
    log[day] = [{ ...food, meal_class_number: 3 } as (typeof log)[string][number]];
  };
  if (time === 'before') logElsewhere();
  const rows = world.accounts[0]!.food_log[day] ?? [];
  app.withLocalFoods([...rows] as object[] as Record<string, unknown>[], day, app.moment());
  if (time === 'since') logElsewhere();
  phone.fateOf = () => offline;
  if (time === 'after') void app.post('server_check', { rand: 1 });
  await phone.pass(500);
  eat(1001);
  await phone.pass(500);
  if (time === 'after') logElsewhere();
  phone.fateOf = () => ({});
  await phone.pass(10_000);
  expect(serverFoods()).toHaveLength(2);
});

test('a food log that comes from the server shows what the user did meanwhile', async () => {
  log().add([
    { NDB_no: 1, nutrition_record_id: 11 },
    { NDB_no: 2, nutrition_record_id: 12 },
  ]);
  const server_log = [
    { NDB_no: 1, nutrition_record_id: 11, quantity_in_grams: 50, nutrients: { 208: 100 } },
    { NDB_no: 2, nutrition_record_id: 12 },
    { calories_burned: 300 },
  ];
  // Taken before the changes, so that they count as later than the server's rows and are laid over
  // them.
  const asked_at = app.moment();
  edit(2);
  remove(1);
  phone.fateOf = () => offline;
  eat(1001);
  await phone.pass(100);
  const shown = app.withLocalFoods(server_log, day, asked_at);
  // Food 1 goes from 50 to 100 grams, a share of 2, so its nutrient goes from 100 to 200. The new
  // food stands before the row without an id, since foods are listed first.
  expect(shown).toMatchObject([
    { NDB_no: 1, quantity_in_grams: 100, nutrients: { 208: 200 }, meal_class_number: 5 },
    { NDB_no: 1001, serving_number: 1.5, nutrition_record_id: log().at(1)!.get('nutrition_record_id') },
    { calories_burned: 300 },
  ]);
  expect(app.withLocalFoods(server_log, '2026-03-10', asked_at)).toEqual(server_log);
});

test('a food whose reply was lost shows once in a log that comes before it is sent again', async () => {
  phone.fateOf = path => (path === add_path ? { lost: 'reply' } : {});
  eat(1001);
  await phone.pass(500);
  const server_log = phone.world.accounts[0]!.food_log[day]! as unknown as Record<string, unknown>[];
  const shown = app.withLocalFoods(server_log, day, app.moment());
  // The server's row tells by its `write_about` that it is the kept addition; otherwise the food
  // would show twice, once from each.
  expect(shown.map(food => food.NDB_no)).toEqual([1001]);
  log().replaceAll(shown);
  phone.fateOf = () => ({});
  await phone.pass(70_000);
  expect(serverFoods()).toHaveLength(1);
  expect(log().at(0)!.get('nutrition_record_id')).toBe(server_log[0]!.nutrition_record_id);
});

test('an app that dies of the reply to a food loses no change made to it before or after', async () => {
  phone.fateOf = path => (path === add_path ? { back: 100, changes_before_death: 2 } : {});
  eat(1001);
  await phone.pass(50);
  edit(2);
  await phone.pass(200);
  phone.fateOf = () => ({});
  await reopen();
  const rows = phone.world.accounts[0]!.food_log[day]!.map(food => ({ ...food }));
  expect(app.withLocalFoods(rows, day, app.moment()).map(food => food.serving_number)).toEqual([2]);
  // The entry may go by its provisional id or the server's now. `firstFoodId` leads both to the
  // same name, so this edit stays behind the earlier one and 3 * 50 = 150 grams is what remains.
  edit(3);
  app.replayWrites();
  await phone.pass(1000);
  expect(serverFoods()).toEqual([[1001, 3, 150, 5]]);
});

/*
 * Checks that a recipe eaten as one entry ends up as its ingredients, once, on the server and in
 * the phone's log. `eat` adds the entry and makes the write; the tests then lose, delay or refuse
 * the request through `phone.fateOf`, and `phone.pass` gives the app time to try again. Until a
 * reply is accepted the log holds the entry itself, afterwards the server's rows in its place.
 */
import { beforeEach, expect, test } from 'vitest';
import { type Fate, NodePhone } from '../../../tests/node_phone';
import { type NetApp, startNet } from '../../../tests/start_net';

interface Food {
  nutrition_record_id: number;
  food_name: string;
  serving_number: number;
  quantity_in_grams: number;
}

const day = '2026-03-09';
const path = 'nutrition_meal_add';
/**
 * The weight is that of one unit: 2 * 100 + 1 * 50 = 250 grams, as `eat` gives the entry. Changes
 * of quantity rest on that match, since their share is the new weight divided by that of the rows.
 */
const rice = { name: 'rice', serving_type: 'cup', serving_size: 2, serving_weight: 100, NDB_no: 20045 };
const beans = { name: 'beans', serving_type: 'cup', serving_size: 1, serving_weight: 50, NDB_no: 16015 };
let phone: NodePhone<NetApp>;
let app: NetApp;

beforeEach(async () => {
  phone = new NodePhone(new Date(`${day}T10:00`).getTime());
  await reopen();
});

async function reopen(): Promise<void> {
  app = await phone.open(() => startNet(day));
  app.defineRecord<Food>('Food', {
    fields: {
      nutrition_record_id: 'int',
      food_name: 'text',
      serving_number: 'number',
      quantity_in_grams: 'number',
    },
  });
  app.createStore<Food>({ id: 'food_log', record: 'Food', persistence: 'food_log_local' });
  log().load();
  app.readKeptWrites();
}

const log = () => app.findStore<Food>('food_log')!;
const shown = () =>
  log()
    .records()
    .map(food => `${food.get('serving_number')} ${food.get('food_name')}`);
const onServer = () =>
  (phone.world.accounts[0]!.food_log[day] ?? []).map(food => `${food.serving_number} of ${food.NDB_no}`);

function eat(meal_no = 3): Food {
  const [entry] = log().add({ food_name: 'Burrito', serving_number: 1, quantity_in_grams: 250 });
  log().save();
  const food_log_position = log().count() - 1;
  app.sendLoggedMeal({ meal_no, servings: 1, food_details: [rice, beans], food_log_position });
  // Read after the write is made, so that it has the provisional id by which the meal is named
  // later.
  return entry!.data();
}

/** As without a connection, when the day is filled from what the phone has. */
function readAnewBefore(asked: string): Fate {
  if (asked === path) return { lost: 'reply', cut: true };
  app.readKeptWrites();
  return {};
}

test.each<[string, (path: string) => Fate]>([
  ['its reply is lost', asked => (asked === path ? { lost: 'reply', cut: true } : {})],
  [
    'the question about it is lost, too',
    asked => ({ lost: asked === path ? 'reply' : 'request', cut: true }),
  ],
  ['it gets no answer for long', () => ({ lost: 'request' })],
  ['what is kept is read anew while the log is asked for', asked => readAnewBefore(asked)],
  ['another page comes in its place', asked => (asked === path ? { page: 'refused' } : {})],
  ['the app dies of its reply', asked => (asked === path ? { changes_before_death: 0 } : {})],
])('a meal is logged once when %s, and is in the log from the beginning', async (_, fate) => {
  phone.fateOf = fate;
  eat();
  await phone.pass(40_000);
  if (phone.is_dead) await reopen();
  expect(shown().length).toBeGreaterThan(0);
  // The same again is another one.
  eat();
  await phone.pass(500);
  if (phone.is_dead) await reopen();
  phone.fateOf = () => ({});
  app.replayWrites();
  await phone.pass(330_000, 500);
  const meal = ['2 of 20045', '1 of 16015'];
  expect(onServer()).toEqual([...meal, ...meal]);
  // A provisional id is below 0, so none may be left once the ingredients have taken the place of
  // their meal.
  expect(
    log()
      .records()
      .every(food => food.get('nutrition_record_id') > 0),
  ).toBe(true);
  expect(app.unsentCount()).toBe(0);
});

test('what is made of a meal before the server has answered reaches its ingredients', async () => {
  // The reply is slow, or it is lost though the server has the meals, or they don't get there at
  // all.
  const fates: Fate[] = [{ back: 1000 }, { lost: 'reply', cut: true }, { lost: 'request', cut: true }];
  for (const fate of fates) {
    phone.fateOf = asked => (asked === path ? fate : {});
    const [doubled, removed] = [eat(), eat()].map(entry => entry.nutrition_record_id);
    await phone.pass(500);
    log().remove(log().find('nutrition_record_id', removed)!);
    app.sendRemovedFood(removed!);
    app.sendFoodQuantity(2, 500, doubled!, 3);
    await phone.pass(5000);
    phone.fateOf = () => ({});
    app.replayWrites();
    await phone.pass(20_000);
    // The edit waited under the provisional id, and 500 / 250 grams is a share of 2: rice goes
    // from 2 to 4, beans from 1 to 2. The other meal leaves nothing behind.
    expect(onServer()).toEqual(['4 of 20045', '2 of 16015']);
    // Its sheet was open all the time.
    app.sendFoodQuantity(1, 250, doubled!, 3);
    await phone.pass(500);
    // The provisional id stands for both ingredients by now. They weigh 500 grams together, so 250
    // is a share of 0.5, which brings 4 back to 2 and 2 back to 1.
    expect(onServer()).toEqual(['2 of 20045', '1 of 16015']);
    app.sendRemovedFood(doubled!);
    await phone.pass(500);
    expect(onServer()).toEqual([]);
    // `sendRemovedFood` leaves the log alone, so the rows of the ingredients are cleared here
    // before the next fate.
    log().replaceAll();
  }
});

test('a meal that the server has trouble with stays in the log and waits for it', async () => {
  phone.fateOf = asked => (asked === path ? { status: 500 } : {});
  eat();
  await phone.pass(60_000);
  expect(shown()).toEqual(['1 Burrito']);
  phone.fateOf = () => ({});
  await phone.pass(60_000);
  expect(onServer()).toEqual(['2 of 20045', '1 of 16015']);
});

test('a meal that the server refuses holds up no other, and the same that was eaten later is not taken for it', async () => {
  phone.fateOf = (asked, { meal }) => (asked === path && meal === '1' ? { status: 400 } : {});
  eat(1);
  eat();
  await phone.pass(5000);
  const meal = ['2 of 20045', '1 of 16015'];
  expect(onServer()).toEqual(meal);
  phone.fateOf = () => ({});
  await phone.pass(330_000, 500);
  // The breakfast is sent again later and must be added, although the server holds the same
  // ingredients from the other meal.
  expect(onServer()).toEqual([...meal, ...meal]);
});

test('a food log that comes meanwhile shows a meal once, whether the server has it by then or not', async () => {
  phone.fateOf = asked => (asked === path ? { lost: 'request', cut: true } : {});
  eat();
  await phone.pass(500);
  const names = () => {
    const rows = (phone.world.accounts[0]!.food_log[day] ?? []).map(food => ({ ...food }));
    return app.withLocalFoods(rows, day, app.moment()).map(food => food.food_name);
  };
  expect(names()).toEqual(['Burrito']);
  phone.fateOf = asked => (asked === path ? { lost: 'reply', cut: true } : {});
  await phone.pass(10_000);
  // Now the server has the two ingredients; a third name would be the kept entry beside them.
  expect(names()).toHaveLength(2);
});

/*
 * Runs the saving of an own food against a simulated phone and server whose answers can be refused
 * or get lost. `start` builds the app, a `NodePhone` opens it before each test, and the tests
 * steer requests through `fateOf`, move time on with `pass` and then read the foods in
 * `phone.world`. They cover new foods that are sent again, the draft that ties two attempts
 * together, and changes to a food that the server already has.
 */
import { beforeEach, expect, test } from 'vitest';
import { type Fate, NodePhone } from '../../../tests/node_phone';
import { startNet } from '../../../tests/start_net';

/**
 * Runs at each `phone.open(start)`, so a second opening within a test goes through the kept writes
 * again. The kind `own_food` is defined before those are read and replayed.
 */
async function start() {
  const net = await startNet('2026-03-09');
  const { own_food } = await import('./custom_food_write');
  const { saveOwnFood } = await import('./custom_food_sending');
  net.defineWrites(own_food);
  net.readKeptWrites();
  net.replayWrites();
  return { ...net, saveOwnFood };
}

/**
 * With number 0 it goes to the create script, and draft 1 makes its subject "own food 1". It has
 * no `opened`, so all its fields count as changed.
 */
const bread = {
  fields: {
    custom_food_builder_name: 'Oat bread',
    custom_food_builder_measurement: 'slice',
    custom_food_builder_weight: '45',
  },
  number: 0,
  draft: 1,
};
let phone: NodePhone<Awaited<ReturnType<typeof start>>>;
const saved = () => phone.world.accounts[0]!.custom_foods.map(food => food.food_name);

beforeEach(async () => {
  phone = new NodePhone(Date.parse('2026-03-09T10:00'));
  await phone.open(start);
});

// A lost request leaves the server without the food, so it has to be sent again; after a lost
// reply the server has it already, and sending it again must not add a second one.
test.each<Fate>([{ lost: 'request' }, { lost: 'reply' }])(
  'a food that is being saved when the app is killed is there afterwards, once (%o)',
  async fate => {
    phone.fateOf = () => fate;
    void phone.app.saveOwnFood(bread);
    await phone.pass(100);
    // Set before the app opens again, so that the replayed write gets through.
    phone.fateOf = () => ({});
    await phone.open(start);
    await phone.pass(1000);
    expect(saved()).toEqual(['Oat bread']);
  },
);

test('a food that the next start is refused, too, is sent until the server has it', async () => {
  phone.fateOf = () => ({ status: 500 });
  void phone.app.saveOwnFood(bread);
  await phone.pass(100);
  // The server still answers 500 here, so the replay at the start fails as well and only a later
  // attempt can succeed.
  await phone.open(start);
  await phone.pass(20_000);
  phone.fateOf = () => ({});
  await phone.pass(60_000);
  expect(saved()).toEqual(['Oat bread']);
});

test('a food that could not be saved is left to its form', async () => {
  phone.fateOf = () => ({ lost: 'request', cut: true });
  const saving = phone.app.saveOwnFood(bread);
  await phone.pass(2000);
  expect(await saving).toBeUndefined();
  // The network works again from here: a write that was still kept would reach the server within
  // this time and fill the list.
  phone.fateOf = () => ({});
  await phone.pass(20_000);
  expect(saved()).toEqual([]);
});

// The name and the list decide together. Only a different name, with the first food known to be
// listed, gets a new draft id and so a second food; otherwise the id stays and the server's food
// is replaced or kept.
test.each([
  { next: 'Oat bread', is_listed: false, there: ['Oat bread'] },
  { next: 'Oat bread', is_listed: true, there: ['Oat bread'] },
  { next: 'Rye bread', is_listed: false, there: ['Rye bread'] },
  { next: 'Rye bread', is_listed: true, there: ['Oat bread', 'Rye bread'] },
])('a food whose reply got lost is there once when it is made anew (%o)', async each => {
  const { draftOf, keepDraft, leaveDraft, noteSent } = await import('./draft');
  const { createNutritionStores, customFoods } = await import('../records');
  createNutritionStores(() => true);
  async function make(name: string) {
    const draft = draftOf();
    const fields = { ...bread.fields, custom_food_builder_name: name };
    // Comes before `draft.id` is read below, because it may give the draft a new id.
    noteSent(draft, fields);
    const saving = phone.app.saveOwnFood({ fields, number: 0, draft: draft.id });
    await phone.pass(20_000);
    return { draft, number: await saving };
  }
  phone.fateOf = path => (path === 'nutrition_food_builder_create' ? { lost: 'reply', cut: true } : {});
  const { draft, number } = await make('Oat bread');
  // The app learns of no number although the server has made the food.
  expect([number, saved()]).toEqual([undefined, ['Oat bread']]);
  // `noteSent` has marked this draft as sent and its number is 0, so it is kept as left instead of
  // being forgotten.
  leaveDraft(draft);
  if (each.is_listed) customFoods()!.replaceAll(phone.world.accounts[0]!.custom_foods);
  phone.fateOf = () => ({});
  // Keeping and leaving the draft of another food must not disturb the one that was left: drafts
  // replace each other by number, and an unsent one is forgotten by its id.
  const other = { id: 900_009, number: 900_009, typed: [] };
  keepDraft(other);
  leaveDraft(other);
  await make(each.next);
  expect(saved()).toEqual(each.there);
  // Where the second attempt kept the id, this shows that its draft is gone after the success; a
  // kept one would be returned with the same id.
  expect(draftOf().id).not.toBe(draft.id);
});

test('a food that two devices change has what each of them has changed', async () => {
  const { own_food } = await import('./custom_food_write');
  phone.world.accounts[0]!.custom_foods = [
    {
      NDB_no: 900_001,
      food_name: 'Oat bread',
      default_measurement: 'slice',
      weight: 45,
      nutrients: { 203: 9, 208: 260 },
    },
  ];
  // The amounts in one serving of 45 g: 9 × 0.45 = 4.05 and 260 × 0.45 = 117.
  const opened = { ...bread.fields, nutrients_203: '4.05', nutrients_208: '117' };
  // The other device renames the food after this form was opened.
  Object.assign(phone.world.accounts[0]!.custom_foods[0]!, { food_name: 'Rye bread' });
  phone.app.makeWrite(own_food, {
    // As the form shows it: 4.05 and 117 were left as they are, the protein was typed.
    fields: { ...opened, nutrients_203: '9' },
    opened,
    number: 900_001,
    draft: 900_001,
  });
  await phone.pass(1000);
  const [food] = phone.world.accounts[0]!.custom_foods;
  // Only `nutrients_203` differs from `opened`, so the new name survives. The typed 9 in 45 g
  // becomes 9 / 45 × 100 = 20 in 100 g.
  expect(food).toMatchObject({ food_name: 'Rye bread', nutrients: { 203: 20, 208: 260 } });
});

test('a changed food reads the same before and after the server has it', async () => {
  const { own_food } = await import('./custom_food_write');
  const { createNutritionStores, customFoods } = await import('../records');
  const { downloadCustomFoods } = await import('../list_downloads');
  createNutritionStores(() => true);
  phone.world.accounts[0]!.custom_foods = [
    {
      NDB_no: 900_001,
      food_name: 'Oat bread',
      default_measurement: 'slice',
      weight: 45,
      nutrients: { 208: 260 },
    },
  ];
  const listed = async () => {
    void downloadCustomFoods();
    await phone.pass(500);
    const { food_name, weight, nutrients } = customFoods()!.at(0)!.data();
    return { food_name, weight, nutrients };
  };
  // The update doesn't arrive, so the server still has 45 g during the first reading.
  phone.fateOf = path => (path === 'nutrition_food_builder_update' ? { lost: 'request', cut: true } : {});
  const fields = { ...bread.fields, custom_food_builder_weight: '50', nutrients_208: '150' };
  phone.app.makeWrite(own_food, { fields, number: 900_001, draft: 900_001 });
  const waiting = await listed();
  phone.fateOf = () => ({});
  await phone.pass(20_000);
  expect(waiting).toEqual(await listed());
  // Equal readings alone would also fit a list that shows the old 45 g both times.
  expect(waiting.weight).toBe(50);
});

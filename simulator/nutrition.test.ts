/*
 * Drives the nutrition endpoints of a simulator server with requests like those of the app, and
 * calls the functions for targets, recommendations and food names directly where accounts or
 * tables built in the test are enough. A typical path is to search a food, log it or answer a
 * preference, and then read the log, the targets or the recommendations back to compare numbers.
 * One server serves the whole file, so tests that depend on a day or an hour set it with reset or
 * clock before they log anything.
 */
import { expect, test } from 'vitest';
import type { AnswerGroups, LoggedFood, NutrientTarget } from '../protocol';
import food_words from './data/food_words.json';
import { meantFood } from './food_names';
import { recommendedFoods } from './food_recommendations';
import { findFood, table_foods, usualAmount } from './food_table';
import { nutrientTargets } from './nutrient_targets';
import { weekdays } from './preferences';
import { mealsFor } from './recipes';
import { serverForTests } from './test_server';
import { readyAccount, setPreference } from './world';

/**
 * Sent with the requests. Tests that need a fixed today reset the server's clock to this same
 * date, so that entries logged for it count as eaten today.
 */
const user = { user_id: 100001, date_holder: '2026-01-05', language: 'en' };
const server = await serverForTests();

interface Meal {
  title: string;
  cuisine: string;
  breakfast: boolean;
  lunch: boolean;
  dinner: boolean;
  food_details: Record<string, { serving_size: number; serving_weight: number; NDB_no: number }>;
}
/**
 * One type for the rows of several endpoints. A row really has only the fields of its own kind, so
 * the compiler doesn't notice when a test reads a field that the endpoint never sends.
 */
type Row = LoggedFood & NutrientTarget & Meal;

/**
 * The fields come after the user's own and win over them, which is how a test asks for another day
 * or language.
 */
async function load(path: string, fields: Record<string, string | number> = {}): Promise<Row[]> {
  return JSON.parse(await server.text(path, { ...user, ...fields }));
}

const search = (food_find: string) => load('stringtest_nutrition_food_search_main', { food_find });
const foodLog = () => load('stringtest_nutrition_food_log');
const targets = () => load('stringtest_nutrition_targets_retrieve');
/**
 * Answers a question of the profile as the app does. Nutrient targets and refused food groups are
 * told from plain preferences by the category; without one it is sent empty.
 */
const answer = (field_name: string, selection_val: string, detail_val = '', category = '') =>
  server.text('stringtest_profile_preferences_update_mobile', {
    ...user,
    fieldName: field_name,
    selectionVal: selection_val,
    detailVal: detail_val,
    category,
  });

// Language, text typed, then the name, number and measure that must come back. The rows cover
// numbers as digits and as words, plurals, missing accents, a misspelling, and weights: "1 Liter
// Milch" becomes 1000 g and "halbes Kilo" 500 g. Foods without a name in the language, such as the
// gin and tonic, keep their English name and measure.
test.each([
  ['de', 'Brot', 'Weißbrot', 1, 'Scheibe(n)'],
  ['de', '2 scheiben vollkornbrot', 'Vollkornbrot', 2, 'Scheibe(n)'],
  ['de', '3 Äpfel', 'Apfel', 3, 'Stück'],
  ['de', '250 Gramm Quark', 'Magerquark', 250, 'g'],
  ['de', 'Kartofeln mit Quark', 'Kartoffeln mit Quark', 1, 'Teller'],
  ['de', 'Tomaten', 'Tomate', 1, 'Stück'],
  ['de', 'Gin Tonic', 'Gin and tonic', 1, 'glass'],
  ['de', 'Roggenbrot mit Leberwurst', 'Roggenbrot', 1, 'Scheibe(n)'],
  ['de', 'cashew butter', 'Nuts, cashew butter, plain, with salt added', 1, 'tbsp'],
  ['es', '2 raciones de lentejas', 'Lentejas', 2, 'raci(ón|ones)'],
  ['es', 'medio platano', 'Plátano', 0.5, 'unidad(es)'],
  ['es', 'café con leche', 'Café con leche', 1, 'taza(s)'],
  ['fr', 'un verre d’eau', 'Eau', 1, 'verre(s)'],
  ['fr', 'deux oeufs', 'Œuf dur', 2, 'pièce(s)'],
  ['it', '2 fette di pane', 'Pane bianco', 2, 'fett(a|e)'],
  ['pt', '150 gramas de frango', 'Peito de frango', 150, 'g'],
  ['de', '1 Liter Milch', 'Vollmilch', 1000, 'g'],
  ['de', 'halbes Kilo Kartoffeln', 'Salzkartoffeln', 500, 'g'],
  ['de', 'ein halbes Kilo Kartoffeln', 'Salzkartoffeln', 500, 'g'],
  ['de', 'Glas Milch', 'Vollmilch', 1, 'Tasse(n)'],
  ['de', 'Scheiben Brot', 'Weißbrot', 1, 'Scheibe(n)'],
  ['es', 'vasos de leche', 'Leche entera', 1, 'taza(s)'],
  ['it', 'fette di pane', 'Pane bianco', 1, 'fett(a|e)'],
  ['de', 'Gläser Milch', 'Vollmilch', 1, 'Tasse(n)'],
  ['it', 'tazzina di caffè', 'Caffè', 1, 'porzion(e|i)'],
  ['fr', 'cuillerée de miel', 'Miel', 1, 'cuillère(s) à soupe'],
  ['pt', 'colherada de mel', 'Mel', 1, 'colher(es) de sopa'],
  ['es', 'barritas de proteínas', 'Barrita de proteínas', 1, 'barrita(s)'],
  // The names of measures begin so.
  ['pt', 'porco assado', 'Lombo de porco', 1, 'porç(ão|ões)'],
  ['fr', 'potage de légumes', 'Soupe de légumes', 1, 'tasse(s)'],
])('in the language %s "%s" is %s', async (language, food_find, name, number, measure) => {
  // Only the first hit counts here; what follows it may change freely.
  const [food] = await load('stringtest_nutrition_food_search_main', { food_find, language });
  expect([food!.food_name, food!.serving_number, food!.serving_type]).toEqual([name, number, measure]);
});

// Text typed, name of the first hit and its whole weight in grams. A number multiplies the piece,
// so "3 scrambled eggs" are 3 times 61 g, thus 183, and "1½ cups milk" are 1.5 times 244 g, thus
// 366. In "3 bean salad" the number belongs to the name, and the weight stays that of one portion,
// 200 g.
test.each([
  ['milk', /^Milk, whole/, 244],
  ['eggs', /^Egg, whole, raw/, 50],
  ['bread', /^Bread, white/, 28],
  ['toast', /^Bread, white, toasted/, 25],
  ['honey', /^Honey/, 21],
  ['oatmeal', /^Oats, cooked/, 234],
  ['porr', /^Oats, cooked/, 234],
  ['cornflakes', /^Corn flakes/, 30],
  ['coffee', /^Coffee, brewed/, 237],
  ['orange', /^Oranges, raw/, 131],
  ['strawberry', /^Strawberries, raw/, 144],
  ['courgette', /^Zucchini, .*raw/, 196],
  ['Chicken  breast', /^Chicken.*breast, meat only/, 172],
  ['steak', /^Beef, steak/, 170],
  ['pasta', /^Spaghetti, cooked/, 140],
  ['fries', /^French fries/, 117],
  ['sandwiches', /^Sandwich/, 120],
  ['protein bar', /^Protein bar/, 60],
  ['yog', /^Yogurt, plain/, 170],
  ['chick', /^Chicken, breast, meat only/, 172],
  ['yoghrt', /^Yogurt, plain/, 170],
  ['bannana', /^Bananas, raw/, 118],
  ['chikcen breast', /^Chicken.*breast, meat only/, 172],
  ['brocolli', /^Broccoli, cooked/, 78],
  ['whole milk', /^Milk, whole/, 244],
  ['whole milk yogurt', /^Yogurt, plain, whole/, 170],
  ['chicken wings', /wing, meat and skin, cooked/, 85],
  ['chicken noodle soup', /^Soup, chicken noodle, .*prepared/, 248],
  ['pita bread', /^Bread, pita/, 60],
  ['corned beef', /^Beef, cured, corned beef/, 57],
  ['chai', /chai latte/, 350],
  ['pho', /^Pho/, 600],
  ['chick peas', /^Chickpeas.*cooked/, 123],
  ['soy milk', /^Soymilk.*calcium/, 243],
  ['corn on the cob', /^Corn, sweet.*cooked/, 103],
  ['mushroom risotto', /^Risotto/, 250],
  ['gnocchi with pesto', /^Gnocchi/, 190],
  ['boiled pork', /^Pork/, 113],
  ['chicken fried rice', /^Fried rice/, 300],
  ['magnum ice cream', /^Ice cream, bar/, 50],
  ['hake', /^Fish/, 120],
  ['tagliatelle carbonara', /^Spaghetti carbonara/, 300],
  ['hot choclate', /^Hot chocolate/, 250],
  ['eggs scrambled', /^Egg, .*scrambled/, 122],
  ['fat free greek yogurt', /^Yogurt, Greek, plain, nonfat/, 170],
  ['skinless chicken breast', /^Chicken, breast, meat only/, 172],
  ['fish and chips with mushy peas', /^Fish and chips/, 350],
  ['2 eggs', /^Egg, whole, raw/, 100],
  ['3 scrambled eggs', /scrambled/, 183],
  ['10 almonds', /^Nuts, almonds/, 12],
  ['Rice 200g', /^Rice, white/, 200],
  ['a pint of lager', /^Beer/, 568],
  ['4 ounces chicken breast', /^Chicken, breast/, 113.4],
  ['a litre of milk', /^Milk, whole/, 1000],
  ['half a kilo of potatoes', /^Potatoes, boiled/, 500],
  ['1/2 lb ground turkey', /^Ground turkey/, 226.8],
  ['1½ cups milk', /^Milk, whole/, 366],
  ['2 tablespoons peanut butter', /^Peanut butter/, 32],
  ['1/2 cup ice cream', /^Ice cream/, 66],
  ['1 teaspoon butter', /^Butter/, 4.7],
  ['6 fl oz orange juice', /^Orange juice/, 186],
  ['a piece of cake', /^Cake/, 80],
  ['3 bean salad', /^Salad, bean/, 200],
])('a search for "%s" brings the plain food first, as much as people eat', async (text, name, grams) => {
  // Tolerates misspelled, unfinished and reordered words; the pattern makes sure that the plain
  // food wins over dishes and products that contain the same word.
  const [found] = await search(text);
  expect(found).toMatchObject({ food_name: expect.stringMatching(name), quantity_in_grams: grams });
});

test.each([
  ['falafel', 333],
  ['tempeh', 192],
  ['french toast', 229],
  ['macaroni and cheese', 197],
  ['almond milk', 15],
])('100 g of %s, counted from its ingredients, hold about %i kcal', async (text, calories) => {
  const [found] = await search(text);
  // The hit comes with the nutrients of its usual amount, so they are brought to 100 g before they
  // are compared.
  const counted = (100 * found!.nutrients[208]!) / found!.quantity_in_grams;
  // Within 15 percent either way: for falafel, with 333 kcal, that is from about 283 to 383.
  expect(Math.abs(counted / calories - 1)).toBeLessThan(0.15);
});

// The opposite of "macaroni and cheese" above, which is one dish: here the words joined by "and"
// or "&" are two foods, and the first two hits must be these, in the order typed.
test.each([
  ['chicken and fries', /^Chicken, breast/, /^French fries/],
  ['burger & chips', /^Hamburger/, /^French fries/],
  ['sandwich and chips', /^Sandwich/, /^Potato chips/],
  ['coffee and a biscuit', /^Coffee/, /^Cookies/],
])('"%s" brings each of the two, and not what is made of both words', async (text, ...names) => {
  const found = await search(text);
  expect(found.slice(0, 2).map(food => food.food_name)).toEqual(
    names.map(name => expect.stringMatching(name)),
  );
});

test('what people count comes piece by piece, as many as are usual', async () => {
  // Two eggs of 61 g each make the 122 g.
  const [eggs] = await search('scrambled eggs');
  expect(eggs).toMatchObject({ serving_number: 2, serving_type: 'large', quantity_in_grams: 122 });
  // Finds foods whose first measure is a serving of several pieces, such as one that begins with
  // "serving (2 " or "serving (12 ". Servings counted in ounces or spoons are left out, as these
  // are measures and not pieces.
  const several = /^serving \(([2-9]|\d\d) (?!oz|tbsp|tsp|heaping)/;
  const counted = table_foods.filter(food => several.test(Object.keys(food.measurement_types)[0]!));
  // Keeps the next check from passing on an empty list, should the measures ever be written in
  // another way.
  expect(counted.length).toBeGreaterThan(99);
  // A food that is eaten by the piece must not begin with a single one. The names are listed so
  // that a failure shows which foods do.
  expect(counted.filter(food => usualAmount(food)[0] === 1).map(food => food.food_name)).toEqual([]);
});

test('each everyday name means one food', () => {
  const account = readyAccount(1, new Date());
  // The keys are lists of names with a comma and a blank between them, the values numbers of
  // foods.
  for (const [names, number] of Object.entries(food_words)) {
    // The number has to exist in the table, or the name would lead nowhere.
    expect(findFood(account, number), names).toBeDefined();
    // A name given to two foods fails here for at least one of them, since meantFood answers with
    // a single number.
    for (const name of names.split(', ')) expect(meantFood(name), name).toBe(number);
  }
});

// The empty text finds nothing for a user without a history; with one it brings their habits, as a
// later test shows. "(.*" must be taken as plain text and not break a pattern, and "sofa" mustn't
// pass for a misspelled "soda".
test.each(['', ' ', 'no such food', '(.*', 'sofa'])('nothing is found for "%s"', async text => {
  expect(await search(text)).toEqual([]);
});

test('a user who weighs in kilograms begins a food in grams, unless it is counted in pieces or they say so', async () => {
  await answer('measurement_system', 'metric');
  const amount = async (text: string) => {
    const [food] = await search(text);
    return [food!.serving_number, food!.serving_type];
  };
  // Not the 244 g of a cup, as in the table above, but a round number of grams.
  expect(await amount('milk')).toEqual([240, 'g']);
  expect(await amount('lemon')).toEqual([1, 'lemon']);
  // A number typed before a counted food stays a number of pieces.
  expect((await amount('2 eggs'))[0]).toBe(2);
});

test('what the user eats often comes first among foods that fit as well', async () => {
  const first = async (text: string) => (await search(text))[0]!.food_name;
  // What is logged on each round, one cup at a time; its name is the last one in the list below.
  const skimmed = { NDB_no: 1079, serving_number: 1, serving_type: 'cup', weight: 244 };
  // The search comes before the logging on each round. So with none, one and two cups logged whole
  // milk still leads, and only the third cup brings the reduced fat milk to the top.
  for (const name of ['Milk, whole', 'Milk, whole', 'Milk, whole', 'Milk, reduced fat']) {
    expect(await first('milk')).toContain(name);
    await server.text('nutrition_add_to_food_log', { ...user, ...skimmed });
  }
  // Habit decides only among foods that fit equally well: chocolate fits these words better than
  // the milk eaten so often.
  expect(await first('milk chocolate')).toMatch(/chocolate/i);
});

test('a food that the user has eaten comes with as much as the last time', async () => {
  const amount = async (text: string) => {
    const [food] = await search(text);
    return [food!.serving_number, food!.serving_type];
  };
  // The number is taken from a search, so the test holds whichever oats the table has.
  const oats = { NDB_no: (await search('rolled oats'))[0]!.NDB_no, serving_type: 'g' };
  for (const grams of [60, 80])
    await server.text('nutrition_add_to_food_log', {
      ...user,
      ...oats,
      serving_number: grams,
      weight: grams,
    });
  // The last amount counts, not the first one or the average, which would be 60 or 70.
  expect(await amount('rolled oats')).toEqual([80, 'g']);
  // An amount that is typed wins over the one remembered.
  expect(await amount('50 g rolled oats')).toEqual([50, 'g']);
  expect(await amount('1.5 oz rolled oats')).toEqual([1.5, 'oz']);
  // For a drink, ounces are taken as fluid ounces.
  expect(await amount('5 oz red wine')).toEqual([5, 'fl oz']);
});

/**
 * As the form sends it: the nutrients are for the whole bowl of 250 g and not for 100 g. A field
 * left empty, like the last one, is part of the form too.
 */
const soup = {
  custom_food_builder_name: 'Egg soup',
  custom_food_builder_measurement: 'bowl',
  custom_food_builder_weight: 250,
  nutrients_208: 200,
  nutrients_203: 12.5,
  nutrients_601: '',
};

test('an own food is found first, logged with its amounts, and changed', async () => {
  // The text in write_about marks the request, so that sending it again can be recognised.
  const made = { ...user, ...soup, write_about: 'own food 1' };
  const id = await server.text('nutrition_food_builder_create', made);
  expect(id).toBe('900001');
  // The same request sent twice must give the same id and make no second food.
  expect(await server.text('nutrition_food_builder_create', made)).toBe(id);
  // Kept per 100 g: 200 kcal in 250 g are 80, and 12.5 g of protein are 5. One row also proves
  // that the repeated request added nothing.
  expect(await load('nutrition_food_custom_display')).toMatchObject([{ nutrients: { 203: 5, 208: 80 } }]);
  expect((await search('egg'))[0]).toMatchObject({ food_name: 'Egg soup', serving_type: 'bowl' });
  // Half of what 100 g bring: 50 g times 80 kcal per 100 g are 40 kcal.
  expect((await search('50 g egg soup'))[0]).toMatchObject({ serving_number: 50, nutrients: { 208: 40 } });
  // The weight is that of one bowl; the server multiplies it by the number, which gives 500 g and
  // 400 kcal below.
  const eaten = { NDB_no: id, serving_number: 2, serving_type: 'bowl', weight: 250 };
  await server.text('nutrition_add_to_food_log', { ...user, ...eaten });
  // The log ends with two rows that are no foods, for calories and glycogen burned. Tests that
  // count foods have to cut them off.
  expect(await foodLog()).toMatchObject([
    { food_name: 'Egg soup', quantity_in_grams: 500, nutrients: { 203: 25, 208: 400 } },
    { calories_burned: null },
    { glycogen_burned: null },
  ]);
  // The hidden field with the id makes the form an update; the food keeps its number.
  const renamed = { ...soup, custom_food_builder_name: 'Broth', hidden_NDB_no_field: id };
  expect(await server.text('nutrition_food_builder_update', { ...user, ...renamed })).toBe(id);
  expect((await search('broth'))[0]).toMatchObject({ food_name: 'Broth' });
});

test('what was eaten of an own food today follows its correction, earlier days stay', async () => {
  // Sets the clock to the user's date, since the test depends on which of the two days is today.
  await server.simulator.reset({}, `${user.date_holder}T12:00:00`);
  // A bowl of 8.8 g with 20 kcal, the kind of slip that the user corrects later.
  const wrong = { ...user, ...soup, custom_food_builder_weight: 8.8, nutrients_208: 20 };
  const id = await server.text('nutrition_food_builder_create', wrong);
  const eaten = { NDB_no: id, serving_number: 1, serving_type: 'bowl', weight: 8.8 };
  const nutrition_record_id = await server.text('nutrition_add_to_food_log', { ...user, ...eaten });
  // The same food is logged on both days before the correction, so that the two entries differ in
  // nothing but their date.
  const yesterday = { ...user, date_holder: '2026-01-04' };
  await server.text('nutrition_add_to_food_log', { ...yesterday, ...eaten });
  await server.text('nutrition_food_builder_update', { ...user, ...soup, hidden_NDB_no_field: id });
  // The phone still counts with the old weight.
  const more = { nutrition_record_id, serv_num: 1.5, weight: 13.2 };
  // The weight sent is 1.5 times the old 8.8 g. The server must go by the corrected bowl instead:
  // 1.5 times 250 g are 375 g, and 1.5 times 200 kcal are 300.
  await server.text('nutrition_update_food_quantity', { ...user, ...more });
  expect((await foodLog())[0]).toMatchObject({ quantity_in_grams: 375, nutrients: { 208: 300 } });
  // "0.5" begins with a zero.
  for (const [serv_num, weight] of [
    [0, 0],
    [0.5, 125],
  ] as const)
    await server.text('nutrition_update_food_quantity', { ...user, nutrition_record_id, serv_num, weight });
  // The amount 0 sent on the way must not remove the entry or lose its food: half a bowl is 125 g
  // and 100 kcal.
  expect((await foodLog())[0]).toMatchObject({ quantity_in_grams: 125, nutrients: { 208: 100 } });
  // Yesterday still has the 20 kcal of the food as it was when it was eaten.
  expect((await load('stringtest_nutrition_food_log', yesterday))[0]).toMatchObject({
    nutrients: { 208: 20 },
  });
});

test('an own food keeps its calories when its guessed weight is corrected, also where people weigh in grams', async () => {
  await server.simulator.reset({}, `${user.date_holder}T12:00:00`);
  await answer('measurement_system', 'metric');
  const curry = {
    custom_food_builder_name: 'Canteen curry',
    custom_food_builder_measurement: 'serving',
    custom_food_builder_weight: 350,
    nutrients_208: 700,
  };
  const id = await server.text('nutrition_food_builder_create', { ...user, ...curry });
  const [found] = await search('canteen curry');
  // Logs exactly what the search offered, in whichever unit it begins for somebody who weighs in
  // grams.
  const { NDB_no, serving_number, serving_type, quantity_in_grams: weight } = found!;
  await server.text('nutrition_add_to_food_log', { ...user, NDB_no, serving_number, serving_type, weight });
  const corrected = { ...curry, custom_food_builder_weight: 500, hidden_NDB_no_field: id };
  await server.text('nutrition_food_builder_update', { ...user, ...corrected });
  // The portion eaten was the whole one, so it grows from 350 to 500 g with the food. Counting the
  // old 350 g at the new 140 kcal per 100 g would make 490 kcal of it.
  expect((await foodLog())[0]).toMatchObject({ quantity_in_grams: 500, nutrients: { 208: 700 } });
});

test('targets follow body, goal and the ranges of the user', async () => {
  const value = async (id: number) => (await targets()).find(each => each.nutrient_id === id);
  // The account's full need is 2720 kcal here, and its goal at the start takes 85 percent of that:
  // 2312.
  expect(await value(208)).toMatchObject({ target_value: 2312, unit: 'kcal', prescription_type: 'range' });
  await answer('goal', 'bulk');
  // 110 percent of the same 2720 kcal.
  expect(await value(208)).toMatchObject({ target_value: 2992 });
  // The goal changed on the fifth, so the day before keeps the target that it had.
  const [yesterday] = await load('stringtest_nutrition_targets_retrieve', { date_holder: '2026-01-04' });
  expect(yesterday).toMatchObject({ target_value: 2312 });
  await answer('203', '150', 'range_low', 'nutrient_target');
  await answer('401', '90', 'range_low', 'nutrient_target');
  // Own targets are stored at once but count only after the user has chosen to manage them.
  expect(await value(401)).toBeUndefined();
  await answer('nutrition_custom_targets', 'selfManage');
  // Only the low end was set, so the high one is empty. The name is the one that the advised
  // target has; vitamin C isn't among those and gets its name from the catalogue, and priority 2
  // because none was given.
  expect(await value(203)).toMatchObject({ nutrient_name: 'protein', target_value: 150, range_high: '' });
  expect(await value(401)).toMatchObject({ nutrient_name: 'Vitamin C', unit: 'mg', priority: 2 });
  await answer('208', '2000', 'range_high', 'nutrient_target');
  await answer('269', '30', 'range_high', 'nutrient_target');
  // With only an upper end the range begins at 90 percent of it, thus at 1800 of 2000 kcal.
  expect(await value(208)).toMatchObject({ target_value: 1800, range_high: '2000' });
  // Nutrient 269 is one that nobody has to reach, so its upper end alone becomes a plain limit and
  // no range begins below it.
  expect(await value(269)).toMatchObject({ target_value: 30, range_high: '30', prescription_type: 'max' });
});

// Own ranges as low and high end by nutrient, where 0 means that the end wasn't set. What the user
// leaves open has to be balanced around them.
test.each([
  ['energy and protein', { 208: [2100, 2300], 203: [170, 0] }],
  ['a range the wrong way round', { 208: [2300, 2100] }],
  ['a limit for energy alone', { 208: [0, 1800] }],
  ['much protein for little energy', { 208: [1500, 1600], 203: [200, 220] }],
  ['carbohydrates and fat', { 205: [300, 350], 204: [90, 100] }],
  ['all that brings energy', { 203: [100, 120], 205: [100, 150], 204: [40, 50] }],
])('who sets %s can reach all targets of the day at once', (_, own) => {
  const account = readyAccount(1, new Date());
  setPreference(account, 'nutrition_custom_targets', { text: 'selfManage' });
  // Goes past the endpoint and stores the range as the JSON text that the targets are read from.
  for (const [type, [range_low, range_high]] of Object.entries(own)) {
    const detail = JSON.stringify({ range_low, range_high });
    account.preferences.push({ type: type as '208', group: 'nutrient_target', detail });
  }
  const ends = nutrientTargets(account, '2026-01-05', 'en').map(each => {
    const { nutrient_id: id, target_value: low, range_high } = each;
    // A target of the type range has a single number, which is taken here as 5 percent either way.
    // The others have two ends, and a missing upper one becomes 0.
    const range = each.prescription_type === 'range' ? [0.95 * low, 1.05 * low] : [low, Number(range_high)];
    return [id, range] as const;
  });
  const [energy, protein, carbohydrate, fat] = [208, 203, 205, 204].map(id => new Map(ends).get(id)!);
  // Energy in kcal when protein, carbohydrate and fat are all eaten at their lower ends, or all at
  // their upper ends.
  const together = (end: 0 | 1) => 4 * protein![end]! + 4 * carbohydrate![end]! + 9 * fat![end]!;
  expect(energy![0]).toBeLessThanOrEqual(energy![1]!);
  // Reaching every lower end mustn't burst the energy. In the first case 170 g of protein, 200 g
  // of carbohydrate and 60.8 g of fat make about 2027 kcal, under the limit of 2300.
  expect(together(0)).toBeLessThan(energy![1]!);
  // Left out where protein has no upper end, since the sum would count it as 0.
  if (protein![1]) expect(together(1)).toBeGreaterThan(energy![0]!);
});

// Gender, age, pounds, inches, goal and minutes a day, then energy, both ends of protein, and
// fiber. The first woman weighs 49.9 kg: at rest she needs 1048 kcal, times 1.47 for 1.75 hours a
// week and 0.85 for her goal, which is 1310. The underweight woman and the boy also want to get
// lean, but their energy isn't cut. The heavy man's protein is counted for 87.8 kg and not for his
// 129.
test.each([
  ['a light woman of 58 who trains little', 'female', 58, 110, 63, 'lean', 15, [1310, 80, 110, 18]],
  ['the same in daily training', 'female', 58, 110, 63, 'healthy', 60, [1761, 60, 90, 25]],
  ['an underweight woman', 'female', 30, 100, 66, 'lean', 45, [1916, 54, 82, 27]],
  ['a boy of 16', 'male', 16, 150, 69, 'lean', 45, [3003, 109, 150, 42]],
  ['a heavy man', 'male', 40, 285, 71, 'lean', 60, [3177, 140, 193, 44]],
] as const)(
  '%s gets energy, protein and fiber that fit',
  (_, gender, age, weight, height, goal, minutes, fitting) => {
    const account = readyAccount(1, new Date());
    for (const [type, text] of Object.entries({ gender, age, weight, height, goal })) {
      setPreference(account, type as 'age', { text: String(text) });
    }
    // The same minutes on each day of the week, so the hours don't depend on where the week
    // begins.
    for (const day of weekdays) setPreference(account, day, { detail: String(minutes) });
    // Goes by the order of the targets: carbohydrate and fat are passed over between protein and
    // fiber.
    const [calories, protein, , , fiber] = nutrientTargets(account, '2026-01-05', 'en');
    const set = [
      calories!.target_value,
      protein!.target_value,
      Number(protein!.range_high),
      fiber!.target_value,
    ];
    expect(set).toEqual(fitting);
  },
);

test('names are in the language that the app spoke last', async () => {
  // The same request without a language, which must then answer in the French of the request
  // before it.
  const { language: _, ...unsaid } = user;
  await server.text('stringtest_nutrition_targets_retrieve', { ...user, language: 'fr' });
  const named = JSON.parse(await server.text('stringtest_nutrition_targets_retrieve', unsaid));
  expect(named[1]).toMatchObject({ nutrient_id: 203, nutrient_name: 'Protéines' });
});

/**
 * Logs a recipe as the app sends it, with its ingredients as one JSON text. Number and grams both
 * grow with the servings; an ingredient of 2 pieces of 50 g makes 4 pieces and 200 g for two
 * servings.
 */
async function eatMeal(meal: Meal, date: string, servings = 1): Promise<void> {
  const details = Object.values(meal.food_details).map(each => ({
    ...each,
    serving_number: each.serving_size * servings,
    quantity_in_grams: each.serving_size * each.serving_weight * servings,
  }));
  const sent = { user_id: 100001, date, meal: 1, meal_details: JSON.stringify(details) };
  await server.text('nutrition_meal_add', sent);
}

test('a recommended meal is logged whole, and refused foods are not recommended', async () => {
  // Five hours of preparation is enough for the whole collection of recipes.
  const meals = await load('nutrition_meal_recommendation_generate', { max_prep_time: 300 });
  expect(meals).toHaveLength(130);
  const [meal] = meals;
  await eatMeal(meal!, user.date_holder, 2);
  // Without the two rows for what was burned, which aren't foods.
  const logged = (await foodLog()).slice(0, -2);
  expect(logged).toHaveLength(Object.keys(meal!.food_details).length);
  const calories = logged.reduce((sum, food) => sum + food.nutrients[208]!, 0);
  // Two servings were logged, so the calories are twice those of the recipe, but for what rounding
  // changes.
  expect(Math.abs(calories - 2 * meal!.nutrients[208]!)).toBeLessThan(2);

  for (const group of ['meat', 'fish', 'shellfish', 'dairy', 'egg']) {
    await answer(group, '1', '', 'restricted_food_group');
  }
  const foods = await load('stringtest_nutrition_recommendations_foods');
  expect(foods).toHaveLength(9);
  expect(foods.filter(food => [100, 500, 1000, 1300, 1500, 1700].includes(food.food_group))).toEqual([]);
  // No limit of time is sent from here on, only the refusals narrow the list.
  const left = (await load('nutrition_meal_recommendation_generate')).map(each => each.title);
  expect(left.length).toBeGreaterThan(20);
  // Looks at the titles, where an ingredient that was refused would show.
  expect(left.filter(title => /\beggs?\b|chicken|fish|steak|yogurt|mozzarella/i.test(title))).toEqual([]);
});

test.each([
  ['no meat or fish', ['meat', 'fish', 'shellfish']],
  ['nothing of animals', ['meat', 'fish', 'shellfish', 'dairy', 'egg']],
  ['nothing of animals and no nuts', ['meat', 'fish', 'shellfish', 'dairy', 'egg', 'nuts', 'peanuts']],
  ['no grains', ['grains']],
  ['no dairy', ['dairy']],
  ['no legumes', ['legumes', 'peanuts']],
])('who eats %s finds three foods for each nutrient', async (_, refused) => {
  for (const group of refused) await answer(group, '1', '', 'restricted_food_group');
  // Refusals mustn't shorten the list: nine is also its length for a user who refuses nothing.
  expect(await load('stringtest_nutrition_recommendations_foods')).toHaveLength(9);
});

/**
 * Numbers of the nutrients that the tests below let run short one after the other. The last two
 * have no target of their own accord, so foodsFor sets one.
 */
const advised = [203, 204, 205, 291, 301, 304, 309];

/** What is recommended in a week to a user who lacks one nutrient alone. */
function foodsFor(missing: number, account = readyAccount(1, new Date())) {
  // Without this the targets pushed below would be ignored.
  setPreference(account, 'nutrition_custom_targets', { text: 'selfManage' });
  for (const type of ['304', '309'] as const) {
    account.preferences.push({ type, group: 'nutrient_target', detail: '{"range_low":11}' });
  }
  // Far more than any target asks, so that nothing but the missing nutrient is left to recommend
  // for.
  const plenty = Object.fromEntries(advised.map(id => [id, 9999]));
  return ['05', '06', '07', '08', '09', '10', '11'].flatMap(day => {
    const date = `2026-01-${day}`;
    // Stands for the whole day's food. It has nutrients only, hence the cast.
    const eaten = { nutrients: { ...plenty, [missing]: 0 } } as unknown as LoggedFood;
    // Replaces the account's log, so each day is judged alone. An account passed in is changed by
    // this and keeps the added targets.
    account.food_log = { [date]: [eaten] };
    return recommendedFoods(account, date, 'en');
  });
}

test.each(advised)('foods that are recommended for nutrient %i bring much of it, and take turns', missing => {
  const week = foodsFor(missing);
  const account = readyAccount(1, new Date());
  const target = nutrientTargets(account, '2026-01-04', 'en').find(each => each.nutrient_id === missing);
  // More than nine different foods in seven days, so the recommendations can't repeat the same few
  // daily.
  expect(new Set(week.map(food => food.food_name)).size).toBeGreaterThan(9);
  // This account has no targets of its own, so for 304 and 309 the 11 that foodsFor sets is used.
  const shares = week.map(food => food.nutrients[missing]! / (target?.target_value ?? 11));
  // Even the poorest food brings over 4 percent of the target; where that is 11 mg, it is more
  // than 0.44 mg.
  expect(Math.min(...shares)).toBeGreaterThan(0.04);
});

// A pattern of food names for each group that can be refused. The type demands all groups, so a
// new one can't be added without a pattern here.
test.each(
  Object.entries({
    dairy: /^(milk|cheese|yogurt|butter)\b/i,
    egg: /\begg\b|^mayonnaise/i,
    fish: /^fish\b|^sauce, fish/i,
    shellfish: /^(crab|shrimp)/i,
    grains: /^(bread|oats|quinoa|rice|spaghetti|tortillas|soy sauce)/i,
    legumes: /^(beans|chickpeas|edamame|lentils|peanut|peas|soy|tempeh|tofu)/i,
    meat: /^(beef|chicken|lamb|pork|turkey)/i,
    nuts: /^(nuts|seeds)|and nuts$/i,
    peanuts: /peanut/i,
  } satisfies Record<AnswerGroups['restricted_food_group'][0], RegExp>),
)('who refuses %s alone is recommended none of it, as a food or in a meal', async (refusal, names) => {
  const refusedAmong = async () => {
    const { accounts } = await server.simulator.state();
    // Taken before foodsFor runs, which overwrites the log and adds targets to the same account.
    const ingredients = mealsFor(accounts[0]!)
      .flatMap(meal => Object.values(meal.food_details))
      .map(({ NDB_no }) => findFood(accounts[0]!, NDB_no)!);
    const foods = advised.flatMap(missing => foodsFor(missing, accounts[0]));
    return [...foods, ...ingredients].map(food => food.food_name).filter(name => names.test(name));
  };
  // Proves first that the pattern finds something while nothing is refused; otherwise the check
  // after the refusal would show nothing.
  expect(await refusedAmong()).not.toEqual([]);
  await answer(refusal, '1', '', 'restricted_food_group');
  expect(await refusedAmong()).toEqual([]);
});

test('recommended foods heed what was eaten, and recommended meals the hour', async () => {
  const foods = () => load('stringtest_nutrition_recommendations_foods');
  expect(await foods()).toHaveLength(9);
  // 20 spoons of 13.5 g are 270 g of oil, at about 9 kcal a gram more than the energy of the whole
  // day, so there is no room for another food.
  const oil = { NDB_no: 4053, serving_number: 20, serving_type: 'tbsp', weight: 13.5 };
  await server.text('nutrition_add_to_food_log', { ...user, ...oil });
  expect(await foods()).toEqual([]);

  for (const [hour, meal] of [
    ['08', 'breakfast'],
    ['12', 'lunch'],
    ['19', 'dinner'],
  ] as const) {
    await server.simulator.reset({}, `${user.date_holder}T${hour}:00:00`);
    const meals = await load('nutrition_meal_recommendation_generate');
    const suits = meals.map(each => each[meal]);
    // Equal to its own sorted copy: the meals that suit the hour come first, and the others follow
    // instead of being dropped.
    expect(suits, hour).toEqual([...suits].sort((a, b) => Number(b) - Number(a)));
    expect(suits.filter(Boolean).length, hour).toBeGreaterThan(20);
  }
});

test('recommended meals fit what is left of each nutrient', async () => {
  // Starts from an empty day each time, so that only the one food given decides what is left.
  const mealsAfter = async (NDB_no: number, weight: number) => {
    await server.simulator.reset({}, `${user.date_holder}T12:00:00`);
    await server.text('nutrition_add_to_food_log', {
      ...user,
      NDB_no,
      serving_number: 1,
      serving_type: 'g',
      weight,
    });
    return load('nutrition_meal_recommendation_generate');
  };
  // 250 g of sugar and 113 g of oil both bring about 1000 kcal. The energy left is nearly the
  // same, and only the kind of food can make the difference. The two runs share the server and
  // have to come one after the other.
  const [after_sugar, after_oil] = [await mealsAfter(19335, 250), await mealsAfter(4053, 113)];
  // Sums up the first ten meals only, since what was eaten shows in the order of the list.
  const carbohydrate = (meals: Row[]) =>
    meals.slice(0, 10).reduce((sum, meal) => sum + meal.nutrients[205]!, 0);
  expect(carbohydrate(after_sugar)).toBeLessThan(carbohydrate(after_oil));
});

test('what the user has for breakfast each day is offered at once, as they had it last, until they have had it', async () => {
  // Logs by the gram: the number is the amount, and a single unit weighs 1 g. Breakfast is the
  // default meal.
  const eat = (date_holder: string, NDB_no: number, grams: number, meal_of_day = 1) => {
    const amount = { serving_number: grams, serving_type: 'g', weight: 1 };
    return server.text('nutrition_add_to_food_log', { ...user, date_holder, NDB_no, meal_of_day, ...amount });
  };
  const [oats, yogurt, berries, banana, beer] = [8120, 1256, 9050, 9040, 14003];
  await server.simulator.reset({}, '2026-01-02T08:00:00');
  for (const [date, grams] of [
    ['2026-01-02', 40],
    ['2026-01-03', 45],
  ] as const) {
    // Moves the clock to each day before logging, so that the food counts as logged when it was
    // eaten.
    await server.simulator.clock(`${date}T08:00:00`);
    await eat(date, oats, grams);
    await eat(date, yogurt, 170);
    await eat(date, berries, 80);
    // Beer comes in another meal on the same mornings, so it is a habit but not one of breakfast.
    await eat(date, beer, 330, 5);
  }
  await server.simulator.clock(`${user.date_holder}T08:00:00`);
  // A user who logs a whole day the next morning has had no beer for breakfast.
  for (const food of [oats, yogurt, banana, beer]) await eat('2026-01-04', food, 50);

  const usual = async () => (await load('nutrition_meal_recommendation_generate'))[0]!;
  const foods = async () => (await search('')).map(({ NDB_no }) => NDB_no);
  expect(await usual()).toMatchObject({ title: 'Your usual breakfast' });
  // Amounts of the third, when breakfast was last logged on its own day. The 50 g entered
  // afterwards for the fourth change neither the foods nor the amounts.
  expect(Object.values((await usual()).food_details)).toMatchObject([
    { NDB_no: oats, serving_size: 45 },
    { NDB_no: yogurt, serving_size: 170 },
    { NDB_no: berries, serving_size: 80 },
  ]);
  // An empty search lists habits: first the foods of the usual breakfast, then the others that
  // were eaten.
  expect(await foods()).toEqual([oats, yogurt, berries, beer, banana]);
  await eat(user.date_holder, oats, 45);
  const open = Object.values((await usual()).food_details);
  // What has been eaten this morning drops out, and the rest is still offered.
  expect(open.map(({ NDB_no }) => NDB_no)).toEqual([yogurt, berries]);
  await eat(user.date_holder, yogurt, 170);
  // With only the berries open, it is no longer offered as the usual breakfast.
  expect(await usual()).not.toMatchObject({ title: 'Your usual breakfast' });
  await eat(user.date_holder, 1123, 50);
  // Two foods with the same name, but different marks in write_about, so these aren't one request
  // sent twice.
  const built = [
    await server.text('nutrition_food_builder_create', { ...user, ...soup, write_about: 'own food 1' }),
    await server.text('nutrition_food_builder_create', { ...user, ...soup, write_about: 'own food 2' }),
  ].map(Number);
  // Own foods that were never eaten lead, the newest first. Then come those not eaten today, and
  // at the end the three that were.
  expect(await foods()).toEqual([...built.reverse(), berries, beer, banana, oats, yogurt, 1123]);
});

test('a recipe that the user makes again and again comes first, and its raw rice is no habit', async () => {
  await server.simulator.reset({}, '2026-01-02T12:00:00');
  const listed = () => load('nutrition_meal_recommendation_generate');
  // Takes the last lunch in the list that contains the raw rice, so it can't be in front by its
  // own rank.
  const made = (await listed()).findLast(
    meal => meal.lunch && Object.values((meal as Meal).food_details).some(each => each.NDB_no === 20444),
  )!;
  for (const date of ['2026-01-02', '2026-01-03', '2026-01-04']) await eatMeal(made, date);
  await server.simulator.clock(`${user.date_holder}T12:00:00`);
  // Three days in a row have moved it from far down to the top.
  expect((await listed())[0]).toEqual(made);
  // The ingredients were logged as foods, but they came with a recipe and don't become habits of
  // their own.
  expect(await search('')).toEqual([]);
  // Nor does the raw rice in the log push itself before the cooked one.
  expect((await search('rice'))[0]!.food_name).toContain('cooked');
  // Once it is eaten, others have their turn.
  await eatMeal(made, user.date_holder);
  expect((await listed())[0]).not.toEqual(made);
});

test('hostile texts come in every text of a food and leave no trace in what is logged', async () => {
  await server.simulator.hostile('texts');
  const [egg] = await search('egg');
  // The first measure is sent back just as the app received it, markup included.
  const [serving] = Object.keys(egg!.measurement_types);
  expect([egg!.food_name, serving, egg!.serving_type].every(text => text!.includes('<img'))).toBe(true);
  const eaten = { NDB_no: egg!.NDB_no, serving_number: 1, serving_type: serving!, weight: 50 };
  await server.text('nutrition_add_to_food_log', { ...user, ...eaten });
  const { accounts } = await server.simulator.state();
  // The server finds the measure again and stores its plain name.
  expect(accounts[0]!.food_log[user.date_holder]).toMatchObject([{ serving_type: 'large' }]);
});

test('pages show the account’s own data as text', async () => {
  const named = { ...soup, custom_food_builder_name: '<b>Soup' };
  await server.text('nutrition_food_builder_create', { ...user, ...named });
  const page = await fetch(`${server.address}/Food_Explorer_iphone_https.html?user_id=100001&food_id=900001`);
  expect(page.headers.get('content-type')).toContain('text/html');
  const html = await page.text();
  // The angle brackets of the name must come as character references, or the browser would read
  // them as a tag.
  expect(html).toContain('&#60;b&#62;Soup');
  // Strips the tags to see what a reader sees.
  expect(html.replace(/<[^>]*>/g, '')).toContain('200 kcal');
  // Of 200 kcal 50 are protein, and nobody has said what brings the others.
  expect(html.match(/flex:\d+/g)).toEqual(['flex:50', 'flex:150']);
});

test('what was eaten today so far makes no average day smaller', async () => {
  await server.simulator.reset({}, `${user.date_holder}T08:00:00`);
  // Logged by the gram; this rice has 130 kcal per 100 g.
  const rice = { ...user, NDB_no: 20045, serving_type: 'g', weight: 1 };
  await server.text('nutrition_add_to_food_log', {
    ...rice,
    serving_number: 1000,
    date_holder: '2026-01-04',
  });
  await server.text('nutrition_add_to_food_log', { ...rice, serving_number: 100 });
  const shown = async () => {
    const page = await fetch(`${server.address}/Nutrition_Over_Time_wenlotest.html?user_id=100001`);
    return (await page.text()).replace(/<[^>]*>/g, '');
  };
  // Yesterday's 1000 g alone. With the 130 kcal of this morning the average would drop to 715.
  expect(await shown()).toContain('Daily average1300 kcal');
  // Whoever comes back after a long break finds the days before it.
  await server.simulator.clock('2026-03-20T08:00:00');
  // Both days are over now and count fully: 1300 and 130 kcal make 715 on average. The weeks
  // without entries don't lower it.
  expect(await shown()).toContain('Daily average715 kcal');
});

test('each food on the explorer’s shelves has a picture of its own', async () => {
  const page = await fetch(`${server.address}/Food_Explorer_iphone_https.html?user_id=100001`);
  const html = await page.text();
  // As many different pictures as tiles: a picture used twice or missing makes the first number
  // smaller.
  expect(new Set(html.match(/\/foods\/\d+\.jpg/g)).size).toBe(html.match(/class="tile"/g)?.length);
});

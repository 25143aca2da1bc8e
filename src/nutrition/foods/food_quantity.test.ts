/*
 * Checks the arithmetic of food amounts: recounting a food in other servings, reading typed
 * numbers, and turning an own food's form into what is sent. The own-food cases run typed fields
 * through the guesses first, then read the serving and any excess from the same result.
 */
import { expect, test } from 'vitest';
import { foodNumber } from '../own_foods/custom_food_write';
import {
  sentFood,
  servingOf,
  shownFields,
  tooMuchIn,
  typedFood,
  withGuesses,
} from '../own_foods/own_amounts';
import { inServings, mealAt, measureOf, typedServings } from './food_quantity';

/**
 * Weight and nutrients belong to both servings together, so one weighs 50 g. An amount may be a
 * string or a number.
 */
const egg = {
  serving_number: 2,
  serving_type: 'large',
  quantity_in_grams: 100,
  nutrients: { 208: '143', 203: 12 },
  measurement_types: { cup: 240, large: 50 },
};

// One cup is half of the two servings times 240 / 50, a share of 2.4: 143 becomes 343.2. A serving
// number of 0 counts as 1, and without a weight only the number of servings scales the nutrients.
test.each([
  ['of its own', egg, 3, undefined, 150, 214.5],
  ['in another measure', egg, 1, { name: 'cup', grams: 240 }, 240, 343.2],
  ['after it was opened with none', { ...egg, serving_number: 0 }, 2, undefined, 200, 286],
  ['without a weight', { ...egg, quantity_in_grams: 0 }, 1, undefined, 0, 71.5],
] as const)('so many servings %s', (_, food, servings, measure, grams, calories) => {
  const counted = inServings(food, servings, measure);
  expect(counted.quantity_in_grams).toBeCloseTo(grams);
  expect(counted.nutrients![208]).toBeCloseTo(calories);
});

test('a food opens in its own measure, or in the first that there is', () => {
  expect(measureOf(egg)).toEqual({ name: 'large', grams: 50 });
  expect(measureOf({ ...egg, serving_type: 'dozen' })).toEqual({ name: 'cup', grams: 240 });
  expect(measureOf({ ...egg, measurement_types: null })).toBeUndefined();
});

// A typed 0 falls back to the 7 from before, whereas text without a number gives undefined.
test.each([
  ['1,5', 1.5],
  ['0.25', 0.25],
  ['9999', 9999],
  ['0', 7],
  ['', undefined],
  [',', undefined],
])('typed "%s" servings are %s', (typed, servings) => expect(typedServings(typed, 7)).toBe(servings));

test.each([
  [0, 1],
  [10, 1],
  [11, 3],
  [16, 3],
  [17, 5],
])('at %d h it is meal %d', (hour, meal) => expect(mealAt(hour)).toBe(meal));

// Nutrients are held per 100 g but shown for the food's weight: 43.5471 × 0.2835 is shown as 12.3.
// Sending that back would lose digits, so an untouched field returns its opened value.
test('amounts are shown short; those left alone are sent exactly', () => {
  const food = { weight: 28.35, nutrients: { 203: 43.5471, 204: 4000, 205: 0.0141, 208: 3.5238, 291: '' } };
  const opened = typedFood({ food_name: 'Bread', default_measurement: 'slice', ...food });
  const shown = shownFields(opened);
  expect(shown.map(([, value]) => value).join()).toBe('Bread,slice,28.35,12.3,1134,0.004,0.999,');
  expect(sentFood(shown, opened)).toEqual(opened);
  const typed = { custom_food_builder_weight: '28.4', nutrients_208: '1', nutrients_203: '' };
  expect(sentFood(Object.entries(typed), opened)).toEqual(typed);
});

// An excess means more than the weight can hold: 20 g and 20 g in a 30 g bar make 40. The rounded
// case adds up to 31 g in 30 and still passes.
test.each([
  [
    'what a label tells',
    { 208: '623', 203: '25', 204: '50', 205: '12' },
    '',
    '',
    { serving: 100 },
    undefined,
  ],
  ['a guessed meal', { 208: '1200' }, '', '', { serving: 127 }, undefined],
  ['all of a meal', { 208: '950', 203: '40', 204: '40', 205: '110' }, '', '', { serving: 189 }, undefined],
  ['its weight as its measure', { 208: '700' }, '350 g', '', { '350 g': 350 }, undefined],
  ['one in grams', { 208: '52' }, 'g', '100', { '100 g': 100 }, undefined],
  ['rounded amounts', { 208: '110', 203: '3', 204: '1', 205: '27' }, 'cup', '30', { cup: 30 }, undefined],
  [
    'too much in it',
    { 208: '200', 203: '20', 205: '20' },
    'bar',
    '30',
    { bar: 30 },
    { amount: 40, unit: 'gram' },
  ],
  ['ounces for grams', { 208: '200' }, 'bar', '2', { bar: 2 }, { amount: 200, unit: 'kcal' }],
])(
  'an own food with %s has its serving, and is asked about where it can not be',
  (_, amounts, measure, weight, serving, excess) => {
    const nutrients = Object.entries(amounts).map(([id, amount]) => [`nutrients_${id}`, amount]);
    const typed = {
      custom_food_builder_name: 'Lunch',
      custom_food_builder_measurement: measure,
      custom_food_builder_weight: weight,
      ...Object.fromEntries(nutrients),
    };
    const food = withGuesses(typed, 'serving');
    expect(servingOf(food).measurement_types).toEqual({ ...serving, g: 1, oz: 28.35 });
    expect(tooMuchIn(food)).toEqual(excess);
  },
);

// The whole reply has to be a positive number, though a line break may follow; a number inside a
// page of HTML does not count.
test.each([
  ['900001\n', 900001],
  ['0', undefined],
  ['-1', undefined],
  ['<html>900001</html>', undefined],
  ['', undefined],
])('the reply %j is the food %s', (reply, number) => expect(foodNumber(reply)).toBe(number));

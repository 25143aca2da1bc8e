/*
 * Pins down the figures of a target bar in tables of cases, each row giving a target, an eaten
 * amount and the expected result. Rows go through one helper that fills in a plain target and,
 * unless told otherwise, no training and no open food. The last test sums amounts over several
 * foods without it.
 */
import { expect, test } from 'vitest';
import type { NutrientTarget } from '../../../protocol';
import { type Burn, eatenNutrients, type FoodInSheet, progressOf } from './progress';

const rest: Burn = { calories: 0, glycogen: 0 };

function show(
  type: string,
  value: number,
  eaten: number,
  more: object = {},
  burn = rest,
  food?: FoodInSheet,
) {
  // `more` is spread last, so a row can replace any default, such as the priority or the nutrient.
  const target = {
    nutrient_id: 208,
    target_value: value,
    unit: 'g',
    priority: 1,
    prescription_type: type as NutrientTarget['prescription_type'],
    range_high: '',
    ...more,
  };
  return progressOf(target, eaten, burn, food);
}

// Ranges are judged by the rounded ends: 30 gives 28.5 to 31.5, both ends round to 30 in tens, so
// whole numbers 29 to 32 stand and 33 is bad. Minimums and maximums are judged by the exact value:
// 25.5 exceeds a maximum of 25 although 26 is shown.
test.each([
  ['range', 2000, 1899, {}, '1900 - 2100g', 'neutral'],
  ['range', 100, 111, { priority: 3 }, '90 - 110g', 'bad'],
  ['range', 60, 57, {}, '57 - 63g', 'good'],
  ['range', 5, 0, {}, '0 - 10g', 'good'],
  ['range', 30, 33, {}, '29 - 32g', 'bad'],
  ['range', 110, 0, {}, '100 - 120g', 'neutral'],
  ['range', 50, 53.4, {}, '48 - 53g', 'bad'],
  ['range', 50, 47.6, {}, '48 - 53g', 'neutral'],
  ['variable_range', 20, 35, { range_high: '35.4' }, '20 - 35g', 'good'],
  ['variable_range', 24, 19, { range_high: '36' }, '20 - 40g', 'neutral'],
  ['variable_range', 25, 27, { range_high: '26' }, '25 - 26g', 'bad'],
  ['variable_range', 25, 59, {}, 'min 25g', 'good'],
  ['min', 25, 26, {}, 'min 30g', 'good'],
  ['min', 10, 9.9, {}, 'min 10g', 'neutral'],
  ['min', 15, 0, {}, 'min 20g', 'neutral'],
  ['max', 25, 25.5, {}, '26g max ', 'bad'],
  ['max', 35, 0, {}, '40g max ', 'good'],
  ['max', 8, 8, {}, '8g max ', 'good'],
  ['max', 36, 37, { range_high: '36' }, '36g max ', 'bad'],
  ['unheard of', 8, 4, {}, '', 'neutral'],
])('%s of %d with %d eaten %j reads %j and is %s', (type, value, eaten, more, text, state) => {
  const { target, state: shown } = show(type, value, eaten, more);
  expect([target, shown]).toEqual([text, state]);
});

test('after training there is more to eat', () => {
  const burn = { calories: 350, glycogen: 45 };
  // The upper end is 2000 * 1.05 + 350 = 2450, so 2400 still counts as good.
  expect(show('range', 2000, 2400, {}, burn)).toMatchObject({ target: '1900 - 2450g', state: 'good' });
  const carbohydrate = { nutrient_id: 205, range_high: '300' };
  expect(show('variable_range', 200, 340, carbohydrate, burn).target).toBe('200 - 350g');
  expect(show('range', 2000, 0, { nutrient_id: 203 }, burn).target).toBe('1900 - 2100g');
});

// A reached range fills its bar, so 1950 of 2000 gives 100 and not 97.5. Nothing eaten gives 0
// even where the state is good, and a maximum of 0 divides to infinity, which is capped at 100.
test.each([
  ['range', 2000, 1000, 50],
  ['range', 2000, 1950, 100],
  ['range', 5, 0, 0],
  ['min', 20, 25, 100],
  ['max', 20, 0, 0],
  ['max', 20, 5, 25],
  ['max', 20, 21, 100],
  ['max', 0, 0, 0],
  ['max', 0, 4, 100],
])('%s of %d with %d eaten fills %d %% of its bar', (type, value, eaten, width) => {
  expect(show(type, value, eaten).width).toBe(width);
});

// An edited food is already in the logged amount: with 130 against 100, 30 lie beyond the target,
// so 20 of its 50 remain as the tentative share.
test.each([
  ['add', 900, 300, 2000, { eaten: 1200, width: 60, tentative: 25, change: '+300' }],
  ['add', 900, 0, 2000, { eaten: 900, width: 45, tentative: 0, change: '' }],
  ['add', 0, 0, 2000, { eaten: 0, tentative: 0, change: '' }],
  ['edit', 130, 50, 100, { eaten: 130, width: 100, tentative: 20, change: '50' }],
  ['edit', 130, 20, 100, { tentative: 0, change: '20' }],
  ['edit', 80, 20, 100, { width: 80, tentative: 25 }],
] as const)('a food to %s to %d, of %d, against %d', (mode, logged, amount, value, shown) => {
  const food = { mode, nutrients: { 208: String(amount) } };
  expect(show('range', value, logged, {}, rest, food)).toMatchObject(shown);
});

test('amounts that came as text are added as numbers', () => {
  expect(eatenNutrients([{ 208: '100', 203: 2 }, null, { 208: 50.5 }])).toEqual({ 208: 150.5, 203: 2 });
});

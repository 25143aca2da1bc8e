/*
 * Checks the recipe data itself: how many dishes there are, what is left for users who refuse
 * foods, and whether each recipe agrees with its own steps and with the food table. Meals come
 * from a fresh account that holds only the given refusals, so the filter of the simulator is
 * tested along with the data.
 */
import { expect, test } from 'vitest';
import type { AnswerGroups, Meal } from '../protocol';
import { foods_by_number } from './food_table';
import { mealsFor, recipes } from './recipes';
import { readyAccount, setPreference } from './world';

type Refusal = AnswerGroups['restricted_food_group'][0];
const no_meat: Refusal[] = ['meat', 'fish', 'shellfish'];
const no_animals: Refusal[] = [...no_meat, 'dairy', 'egg'];
const meal_names = ['breakfast', 'lunch', 'dinner'] as const;

/** What a user can eat who refuses these. */
function mealsWithout(refused: Refusal[]): Meal[] {
  const account = readyAccount(1, new Date());
  for (const type of refused) setPreference(account, type, { text: '1' });
  return mealsFor(account);
}
/**
 * Made once on loading and shared by the tests below, which must not change it.
 */
const all = mealsWithout([]);

test('there are 130 recipes, of every cuisine, for each meal and for users in a hurry', () => {
  // The order counts too: a new recipe goes to the end with the next number, and both totals here
  // rise with it.
  expect(all.map(({ meal_id }) => meal_id)).toEqual(Array.from({ length: 130 }, (_, i) => i + 1));
  expect(new Set(all.map(({ title }) => title)).size).toBe(130);
  const cuisines = [...new Set(all.map(({ cuisine }) => cuisine))];
  expect(cuisines).toHaveLength(7);
  for (const each of cuisines) {
    expect(all.filter(({ cuisine }) => cuisine === each).length, each).toBeGreaterThanOrEqual(15);
  }
  for (const meal of meal_names) expect(all.filter(each => each[meal]).length).toBeGreaterThanOrEqual(40);
  expect(all.filter(({ prep_time }) => prep_time <= 15).length).toBeGreaterThanOrEqual(40);
});

test.each<[string, Refusal[], least: number]>([
  ['no meat or fish', no_meat, 70],
  ['nothing of animals', no_animals, 40],
  ['nothing of animals and no nuts', [...no_animals, 'nuts', 'peanuts'], 24],
  ['no grains', ['grains'], 24],
  ['no dairy', ['dairy'], 24],
  ['no legumes', ['legumes', 'peanuts'], 24],
])('who eats %s finds eight dishes for each meal', (_, refused, least) => {
  const meals = mealsWithout(refused);
  expect(meals.length).toBeGreaterThanOrEqual(least);
  for (const meal of meal_names) expect(meals.filter(each => each[meal]).length).toBeGreaterThanOrEqual(8);
});

test.each(recipes.map(recipe => [recipe.title, recipe] as const))(
  '%s is a plateful, and its steps use all that is in its list',
  (_, { meal_id, ingredients, instructions }) => {
    // Energy in kcal, as computed from the ingredients.
    const energy = all.find(meal => meal.meal_id === meal_id)!.nutrients[208];
    expect(energy).toBeGreaterThanOrEqual(300);
    expect(energy).toBeLessThanOrEqual(800);
    const steps = instructions.join(' ').toLowerCase();
    for (const [, measure, grams, name, number] of ingredients) {
      const words = name.toLowerCase().split(/[ -]/);
      // One word of the name is enough. Cutting the plural lets "berries" become "berr", which
      // finds "berry" as well; the word's end stays open for that.
      const isUsed = (word: string) =>
        word.length > 2 && new RegExp(`\\b${word.replace(/(?:ies|es|s)$/, '')}`).test(steps);
      expect(words.some(isUsed), `${name} in: ${steps}`).toBe(true);
      const weights = Object.values(foods_by_number.get(number)!.measurement_types);
      // The nearest measure of the food table must be within 6% of the recipe's grams: a measure
      // of 100 passes for 95 but not for 94. A food without measures gives Infinity and fails.
      expect(
        Math.min(...weights.map(each => Math.abs(each / grams - 1))),
        `${measure} of ${name}`,
      ).toBeLessThan(0.06);
    }
  },
);

import type { Meal } from '../protocol';
import type { CallOf } from './call';
import rows from './data/recipes.json';
import { daysBetween } from './dates';
import { habitualMeals, habitualRecipes, mealAt } from './eating_habits';
import { foods_by_number, nutrientsOf, totalNutrients, wholeAmounts } from './food_table';
import { amountLeft, kcal_per_gram, nutrientTargets } from './nutrient_targets';
import { isAllowed } from './refused_foods';
import { type Account, timeWhereTheyAre } from './world';

/** Servings, their name, grams of one, what the cook calls it, and its number in the food table. */
type Ingredient = [number, string, number, string, number];

interface Recipe {
  meal_id: number;
  title: string;
  cuisine: string;
  prep_time: number;
  meals: string[];
  ingredients: Ingredient[];
  instructions: string[];
}

export const recipes = rows as unknown as Recipe[];

/** Each recipe as a meal, with the foods that are in it. */
const cookbook = recipes.map(({ ingredients, meals, ...recipe }) => {
  const meal_identifier = recipe.meal_id;
  const parts = ingredients.map(([serving_size, serving_type, serving_weight, name, NDB_no]) => ({
    food: foods_by_number.get(NDB_no)!,
    entry: { serving_size, serving_type, name, serving_weight, NDB_no, meal_identifier },
  }));
  const amounts = parts.map(({ food, entry }) => ({
    nutrients: nutrientsOf(food, entry.serving_size * entry.serving_weight),
  }));
  const meal: Meal = {
    ...recipe,
    breakfast: meals.includes('breakfast'),
    lunch: meals.includes('lunch'),
    dinner: meals.includes('dinner'),
    nutrients: wholeAmounts(totalNutrients(amounts)),
    food_details: Object.fromEntries(parts.map((part, index) => [String(index + 1), part.entry])),
  };
  return { meal, foods: parts.map(part => part.food) };
});

/** All meals without anything that the user refuses. */
export function mealsFor(account: Account): Meal[] {
  const fitting = cookbook.filter(({ foods }) => foods.every(food => isAllowed(account, food)));
  return fitting.map(({ meal }) => meal);
}

/**
 * What the user has at that hour again and again, and all recipes that they can eat: those first that suit the hour, then
 * those that they often make, and then what is left of the day.
 */
export function recommendedMeals(call: CallOf<'nutrition_meal_recommendation_generate'>): Meal[] {
  const { account } = call;
  const date = call.day();
  const longest = Number(call.text('max_prep_time')) || Number.POSITIVE_INFINITY;
  const next_meal = date === call.today && mealAt(timeWhereTheyAre(call.now, account));
  const isLater = (meal: Meal) => Number(next_meal && !meal[next_meal]);
  const often_made = habitualRecipes(account, date);
  const isNew = ({ meal_id }: Meal) => Number(!often_made.has(meal_id));
  const distance = distanceFromRest(account, date, next_meal === 'dinner' ? 1 : 1 / 2);
  const fitting = mealsFor(account)
    .filter(meal => meal.prep_time <= longest)
    .sort((a, b) => isLater(a) - isLater(b) || isNew(a) - isNew(b) || distance(a) - distance(b));
  const habitual = habitualMeals(account, date, call.language);
  return [...habitual.filter(meal => !isLater(meal)), ...fitting];
}

/** What a meal brings at most, in kcal, however much of the day is left. */
const large_meal = 800;
const kcal_per_unit = { 208: 1, ...kcal_per_gram };

/**
 * How far, in kcal, a meal is from its part of what the day still has room for, in energy and in what brings it. Each day
 * others count as a little nearer, so that they take turns: the less, the less room there is.
 */
function distanceFromRest(account: Account, date: string, part: number): (meal: Meal) => number {
  const targets = nutrientTargets(account, date, 'en');
  const leftOf = (nutrient: keyof typeof kcal_per_unit) => Math.max(0, amountLeft(targets, nutrient));
  const share = Math.min(part, large_meal / leftOf(208));
  const wanted = ([208, 203, 204, 205] as const).map(id => [id, share * leftOf(id)] as const);
  const nearer = (share * leftOf(208)) / 10;
  const day = daysBetween('1970-01-01', date);
  return ({ meal_id, nutrients }) =>
    wanted.reduce(
      (sum, [id, amount]) => sum + kcal_per_unit[id] * Math.abs((nutrients[id] ?? 0) - amount),
      nearer * ((meal_id + 3 * day) % 7),
    );
}

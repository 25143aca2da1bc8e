import type { Meal } from '../protocol';
import type { CallOf } from './call';
import rows from './data/recipes.json';
import { habitualMeals, mealAt } from './eating_habits';
import { findFood, nutrientsOf, totalNutrients, wholeAmounts } from './food_table';
import { energyLeft, nutrientTargets } from './nutrient_targets';
import { isAllowed } from './refused_foods';
import { timeWhereTheyAre } from './world';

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

/**
 * What the user has at that hour again and again, and the recipes that they can eat: those first that suit the hour, and
 * then what is left of the day.
 */
export function recommendedMeals(call: CallOf<'nutrition_meal_recommendation_generate'>): Meal[] {
  const { account } = call;
  const longest = Number(call.text('max_prep_time')) || Number.POSITIVE_INFINITY;
  const left = energyLeft(nutrientTargets(account, call.day(), 'en'));
  const wanted = Math.min(800, Math.max(300, left / 2));
  const next_meal = call.day() === call.today && mealAt(timeWhereTheyAre(call.now, account));
  const isLater = (meal: Meal) => Number(next_meal && !meal[next_meal]);
  const distance = (meal: { nutrients: Record<string, number> }) =>
    Math.abs((meal.nutrients[208] ?? 0) - wanted);
  const habitual = habitualMeals(account, call.day(), call.language);
  const fitting = recipes
    .filter(recipe => recipe.prep_time <= longest)
    .flatMap(({ ingredients, meals, ...recipe }) => {
      const parts = ingredients.map(([size, type, weight, name, number]) => ({
        food: findFood(account, number)!,
        entry: { serving_size: size, serving_type: type, name, serving_weight: weight, NDB_no: number },
      }));
      if (!parts.every(part => isAllowed(account, part.food))) return [];
      const amounts = parts.map(({ food, entry }) => ({
        nutrients: nutrientsOf(food, entry.serving_size * entry.serving_weight),
      }));
      return {
        ...recipe,
        breakfast: meals.includes('breakfast'),
        lunch: meals.includes('lunch'),
        dinner: meals.includes('dinner'),
        nutrients: wholeAmounts(totalNutrients(amounts)),
        food_details: Object.fromEntries(parts.map((part, index) => [String(index + 1), part.entry])),
      };
    })
    .sort((a, b) => isLater(a) - isLater(b) || distance(a) - distance(b));
  return [...habitual.filter(meal => !isLater(meal)), ...fitting];
}

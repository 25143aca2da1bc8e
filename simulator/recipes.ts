import type { Meal } from '../protocol';
import type { CallOf } from './call';
import rows from './data/recipes.json';
import { findFood, nutrientsOf, totalNutrients } from './food_table';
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

/** The recipes that the person can eat, those first that suit the hour, and then what is left of the day. */
export function recommendedMeals(call: CallOf<'nutrition_meal_recommendation_generate'>): Meal[] {
  const { account } = call;
  const longest = Number(call.text('max_prep_time')) || Number.POSITIVE_INFINITY;
  const left = energyLeft(nutrientTargets(account, call.day(), 'en'));
  const wanted = Math.min(800, Math.max(300, left / 2));
  const next_meal = call.day() === call.today && mealAt(timeWhereTheyAre(call.now, account));
  const isLater = (meal: Meal) => Number(next_meal && !meal[next_meal]);
  const distance = (meal: { nutrients: Record<string, number> }) =>
    Math.abs((meal.nutrients[208] ?? 0) - wanted);
  return recipes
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
      const nutrients = Object.entries(totalNutrients(amounts)).map(([number, amount]) => [
        number,
        Math.round(amount),
      ]);
      return {
        ...recipe,
        breakfast: meals.includes('breakfast'),
        lunch: meals.includes('lunch'),
        dinner: meals.includes('dinner'),
        nutrients: Object.fromEntries(nutrients) as Record<string, number>,
        food_details: Object.fromEntries(parts.map((part, index) => [String(index + 1), part.entry])),
      };
    })
    .sort((a, b) => isLater(a) - isLater(b) || distance(a) - distance(b));
}

/** What people eat next at a time like "2026-01-05 09:30:00". */
function mealAt(time: string): 'breakfast' | 'lunch' | 'dinner' {
  const hour = Number(time.slice(11, 13));
  if (hour < 11) return 'breakfast';
  return hour < 17 ? 'lunch' : 'dinner';
}

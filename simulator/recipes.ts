import type { Meal } from '../protocol';
import type { CallOf } from './call';
import rows from './data/recipes.json';
import { isAllowed } from './food_recommendations';
import { findFood, nutrientsOf, totalNutrients } from './food_table';
import { nutrientTargets } from './nutrient_targets';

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

/** The recipes that the person can eat, those first that suit what is left of the day. */
export function recommendedMeals(call: CallOf<'nutrition_meal_recommendation_generate'>): Meal[] {
  const { account } = call;
  const longest = Number(call.text('max_prep_time')) || Number.POSITIVE_INFINITY;
  const [energy] = nutrientTargets(account, call.day(), 'en');
  const left = energy!.target_value - energy!.current_value;
  const wanted = Math.min(800, Math.max(300, left / 2));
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
    .sort((a, b) => distance(a) - distance(b));
}

import { QVApp } from '../../app';
import { todays_date } from '../../common/days';
import { foodLog, type Ingredient, type Meal_Item } from '../records';
import { logged_meal } from './meal_write';

/** Logs so many servings of a recipe on the viewed day. */
export function addMealUpload(
  meal: number,
  { title, food_details }: Pick<Meal_Item, 'title' | 'food_details'>,
  servings: number,
): void {
  const meal_details = JSON.stringify(servedIngredients(food_details, servings));
  const known_ids = (foodLog()?.records() ?? []).map(entry => entry.get('nutrition_record_id'));
  QVApp.net.makeWrite(logged_meal, { date: todays_date, meal, meal_details, title, known_ids });
}

/** The ingredients with what they come to in so many servings, in the form in which the server sent them. */
export function servedIngredients(ingredients: Meal_Item['food_details'], servings: number): object {
  const serve = (each: Ingredient) => {
    const serving_number = each.serving_size * servings;
    return { ...each, serving_number, quantity_in_grams: each.serving_weight * serving_number };
  };
  if (Array.isArray(ingredients)) return ingredients.map(serve);
  const named = Object.entries(ingredients ?? {});
  return Object.fromEntries(named.map(([name, ingredient]) => [name, serve(ingredient)]));
}

import { QVApp } from '../../app';
import { todays_date } from '../../common/days';
import { showBasicError } from '../../common/dialogs';
import type { WriteKind } from '../../net';
import { foodLog, type Ingredient, type Meal_Item } from '../records';

interface LoggedMeal {
  date: string;
  /** 1 breakfast, 3 lunch, 5 dinner. */
  meal: number;
  /** The ingredients as JSON. */
  meal_details: string;
  /** For the word that it is logged. */
  title: string;
  /** The entries that the food log held before: they can't be this meal's. */
  known_ids: number[] | null;
}

/** A recipe that was eaten. The phone learns from the server what that puts into the food log. */
export const logged_meal: WriteKind<LoggedMeal> = {
  name: 'logged_meal',
  fields: { date: 'text', meal: 'int', meal_details: 'text', title: 'text', known_ids: 'value' },
  script: 'nutrition_meal_add.php',
  subject: ({ date }) => `meals of ${date}`,
  form: ({ date, meal, meal_details }) => ({ ...QVApp.net.commonFields(), date, meal_details, meal }),
  repeats: 1,
  patience: () => 'repeats',
  findLostReply: ({ date, meal_details, known_ids }) =>
    import('./logged_meals').then(meals => meals.askForMeal(date, JSON.parse(meal_details), known_ids ?? [])),
  afterwards: ({ title }) => void import('./logged_meals').then(meals => meals.showLoggedMeal(title)),
  dropped: showBasicError,
};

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

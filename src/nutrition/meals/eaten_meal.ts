import { QVApp } from '../../app';
import type { Insight } from '../../notifications';
import { findStore } from '../../platform/data';
import { text } from '../../res';
import { scaled } from '../foods/food_quantity';
import { sendLoggedMeal } from '../log/food_uploads';
import { foodLog, type MealItem } from '../records';

type Recipe = Pick<MealItem, 'meal_id' | 'title' | 'food_details' | 'nutrients'>;

/** Logs so many servings of a recipe on the viewed day. It is one entry until the server has made foods of it. */
export function sendEatenMeal(
  meal_no: number,
  { meal_id, title, food_details, nutrients }: Recipe,
  servings: number,
): void {
  const log = foodLog();
  if (!log) return;
  const grams = Object.values(food_details ?? {}).map(each => each.serving_size * each.serving_weight);
  const [entry] = log.add({
    food_name: title,
    meal_identifier: meal_id,
    serving_number: servings,
    serving_type: text('basic_words_food_serving'),
    quantity_in_grams: servings * grams.reduce((sum, weight) => sum + weight, 0),
    meal_class_number: meal_no,
    nutrients: scaled(nutrients, servings),
  });
  const food_log_position = log.indexOf(entry!);
  sendLoggedMeal({ meal_no, servings, food_details, food_log_position });
  tellLogged(title);
}

/** The list of recipes alone wouldn't tell. */
function tellLogged(title: string): void {
  findStore<Insight>('notification_single')?.replaceAll([
    { type: 'eat', icon: 'ion-checkmark', group_title: text('nutrition_menu_foodlog'), short_text: title },
  ]);
  QVApp.notifications.showBanner();
}

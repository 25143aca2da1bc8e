import { QVApp } from '../../app';
import { viewed_day } from '../../common/days';
import { firstFoodId, foodEntry, giveProvisionalId, type LogRow, logEntry, serverIds } from './food_ids';
import { type AddedFood, add_food, edit_food, remove_food } from './food_writes';
import { changeIngredients, type LoggedMeal, logged_meal, weightOf } from './meal_writes';

/* What the screens have changed in the food log of the viewed day goes to the server from here. */

type KeptForNow = 'date_holder' | 'provisional_id' | 'entry';

interface InLog {
  /** The place of its entry in the food log. */
  food_log_position: number;
}

/** Tells the server of a food that was logged on the viewed day. */
export function sendAddedFood({ food_log_position, ...food }: Omit<AddedFood, KeptForNow> & InLog): void {
  QVApp.net.makeWrite(add_food, { ...food, ...newEntry(food_log_position) });
}

/** Tells the server of a meal that was logged on the viewed day, with its ingredients for one serving. */
export function sendLoggedMeal({ food_log_position, ...meal }: Omit<LoggedMeal, KeptForNow> & InLog): void {
  QVApp.net.makeWrite(logged_meal, { ...meal, ...newEntry(food_log_position) });
}

function newEntry(food_log_position: number) {
  const provisional_id = giveProvisionalId(food_log_position);
  const entry = foodEntry(provisional_id);
  return { date_holder: viewed_day, provisional_id, entry };
}

/** Tells the server of a logged food's or meal's new number of servings and weight in grams. */
export function sendFoodQuantity(
  new_serving: number,
  weight: number,
  nutrition_record_id: number,
  meal_class_number: number,
): void {
  const ids = serverIds(nutrition_record_id);
  if (ids.length > 1) return editIngredients(ids, weight, meal_class_number);
  QVApp.net.makeWrite(edit_food, {
    serv_num: new_serving,
    weight,
    meal_class_number,
    nutrition_record_id: firstFoodId(nutrition_record_id),
    date_holder: viewed_day,
  });
}

/** A meal that has become its ingredients while its sheet was open. */
function editIngredients(ids: readonly number[], weight: number, meal_class_number: number): void {
  const rows = ids.flatMap(id => (foodEntry(id) ?? []) as LogRow[]);
  for (const row of changeIngredients(rows, weight / weightOf(rows), meal_class_number, viewed_day)) {
    logEntry(Number(row.nutrition_record_id))?.set(row);
  }
}

/** Tells the server of a food or meal that was taken out of the log. */
export function sendRemovedFood(nutrition_record_id: number): void {
  const isMeant = (eaten: { provisional_id: number }) => eaten.provisional_id === nutrition_record_id;
  QVApp.net.withdrawWrites(add_food, isMeant);
  QVApp.net.withdrawWrites(logged_meal, isMeant);
  const ids = serverIds(nutrition_record_id);
  for (const id of ids.length > 1 ? ids : [firstFoodId(nutrition_record_id)]) {
    QVApp.net.withdrawWrites(edit_food, food => food.nutrition_record_id === id);
    QVApp.net.makeWrite(remove_food, { nutrition_record_id: id, date_holder: viewed_day });
  }
}

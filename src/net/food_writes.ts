import { todays_date } from '../common/days';
import { giveProvisionalId, serverFoodId } from './food_ids';
import { makeWrite, sendNext, withdrawWrites } from './offline_queue';
import { offlineStore } from './offline_stores';

/*
 * The `_offline` arguments keep their places for the callers. The queue itself sends again what waits.
 */

/** Tells the server of a food that was logged on the viewed day. */
export function addFoodUpload(
  NDB_no: number,
  serving_number: number,
  serving_type: string,
  quantity_in_grams: number,
  entry_source: string,
  nutrition_search_term: string,
  nutrition_search_position: number,
  food_log_position: number,
  _offline: unknown,
  meal_no: number,
): void {
  makeWrite('add_food', {
    NDB_no,
    serving_number,
    serving_type,
    quantity_in_grams,
    entry_source,
    nutrition_search_term,
    nutrition_search_position,
    meal_no,
    date_holder: todays_date,
    provisional_id: giveProvisionalId(food_log_position),
  });
}

/** Tells the server of a logged food's new number of servings and weight in grams. */
export function editFoodUpload(
  new_serving: number,
  weight: number,
  nutrition_record_id: number,
  _offline: unknown,
  meal_class_number: number,
): void {
  const id = serverFoodId(nutrition_record_id);
  const addition = offlineStore('add_food').find('provisional_id', id);
  if (!addition) {
    makeWrite('edit_food', {
      serv_num: new_serving,
      weight,
      meal_class_number,
      nutrition_record_id: id,
      date_holder: todays_date,
    });
    return;
  }
  // The server doesn't know the food yet: it gets it as it is now.
  addition.set({
    serving_number: new_serving,
    quantity_in_grams: new_serving > 0 ? weight / new_serving : addition.get('quantity_in_grams'),
    meal_no: meal_class_number,
  });
  addition.store?.save();
  sendNext(`food ${id}`);
}

/** Tells the server of a food that was taken out of the log. */
export function removeFoodUpload(nutrition_record_id: number, _offline?: unknown): void {
  const id = serverFoodId(nutrition_record_id);
  withdrawWrites('add_food', food => food.provisional_id === id);
  makeWrite('remove_food', { nutrition_record_id: id, date_holder: todays_date });
}

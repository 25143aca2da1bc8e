import { QVApp } from '../../app';
import type { Moment } from '../../platform/moment';
import { type LogRow, noteServerIds, serverFoodId, serverIds } from './food_ids';
import type { AddedFood, EditedFood, RemovedFood } from './food_writes';
import { type LoggedMeal, withQuantity } from './meal_writes';

/**
 * A day's food log as the user left it. The server may have made the reply, asked for at `asked_at`,
 * before it heard of the latest foods, changes and removals.
 */
export function withLocalFoods(rows: readonly LogRow[], date_holder: string, asked_at: Moment): LogRow[] {
  const foods = new Map(rows.filter(isFood).map(row => [Number(row.nutrition_record_id), row]));
  for (const { kind, values } of QVApp.net.writesSince(asked_at)) {
    if ((values as { date_holder?: string }).date_holder !== date_holder) continue;
    if (kind.name === 'remove_food') removeFood(foods, (values as RemovedFood).nutrition_record_id);
    if (kind.name === 'add_food' || kind.name === 'logged_meal')
      addEntry(foods, values as AddedFood | LoggedMeal);
    if (kind.name === 'edit_food') {
      const { nutrition_record_id, serv_num, weight, meal_class_number } = values as EditedFood;
      const id = serverFoodId(nutrition_record_id);
      const food = foods.get(id);
      if (food) foods.set(id, withQuantity(food, serv_num, weight, meal_class_number));
    }
  }
  return [...foods.values(), ...rows.filter(row => !isFood(row))];
}

function isFood(row: LogRow): boolean {
  return row.nutrition_record_id !== undefined;
}

function removeFood(foods: Map<number, LogRow>, id: number): void {
  for (const [entry, { write_about }] of foods) {
    // One may have its id from the server, and the other not yet.
    const is_meant = entry === id || serverIds(id).includes(entry) || serverIds(entry).includes(id);
    if (is_meant || write_about === `food ${id}`) foods.delete(entry);
  }
}

/** A food, or a meal: that is one entry until the server's log has its ingredients. */
function addEntry(foods: Map<number, LogRow>, eaten: AddedFood | LoggedMeal): void {
  const { provisional_id, entry } = eaten;
  const isLogged = ([, row]: [number, LogRow]) => row.write_about === `food ${provisional_id}`;
  const logged = [...foods].filter(isLogged).map(([id]) => id);
  // The log tells what a lost reply would have.
  if (logged.length > 0) noteServerIds(provisional_id, logged);
  foods.delete(provisional_id);
  if (!entry || serverIds(provisional_id).some(id => foods.has(id))) return;
  const is_meal = !('NDB_no' in eaten);
  const nutrition_record_id = is_meal ? provisional_id : serverFoodId(provisional_id);
  const row = { ...entry, nutrition_record_id };
  if (is_meal) return void foods.set(nutrition_record_id, row);
  const { serving_number, quantity_in_grams, meal_no } = eaten;
  const weight = serving_number * quantity_in_grams;
  foods.set(nutrition_record_id, withQuantity(row, serving_number, weight, meal_no));
}

import type { Moment } from '../platform/moment';
import { findLoggedFood, type LogRow, serverFoodId } from './food_ids';
import type { AddedFood, EditedFood, RemovedFood } from './food_writes';
import { writesSince } from './offline_queue';

/**
 * A day's food log as the user left it. The server may have made the reply, asked for at `asked_at`,
 * before it heard of the latest foods, changes and removals.
 */
export function withLocalFoods(rows: readonly LogRow[], date_holder: string, asked_at: Moment): LogRow[] {
  const foods = new Map(rows.filter(isFood).map(row => [Number(row.nutrition_record_id), row]));
  for (const { kind, values } of writesSince(asked_at)) {
    if ((values as { date_holder?: string }).date_holder !== date_holder) continue;
    if (kind === 'remove_food') foods.delete((values as RemovedFood).nutrition_record_id);
    if (kind === 'add_food') addFood(foods, values as AddedFood);
    if (kind === 'edit_food') {
      const { nutrition_record_id: id, serv_num, weight, meal_class_number } = values as EditedFood;
      const food = foods.get(id);
      if (food) foods.set(id, withQuantity(food, serv_num, weight, meal_class_number));
    }
  }
  return [...foods.values(), ...rows.filter(row => !isFood(row))];
}

function isFood(row: LogRow): boolean {
  return row.nutrition_record_id !== undefined;
}

function addFood(foods: Map<number, LogRow>, food: AddedFood): void {
  const nutrition_record_id = serverFoodId(food.provisional_id);
  // The server has it already, as will turn out when it is sent again.
  const logged = food.last_sent && findLoggedFood([...foods.values()], food.last_sent);
  if (logged && nutrition_record_id < 0) foods.delete(Number(logged.nutrition_record_id));
  if (food.is_removed) foods.delete(nutrition_record_id);
  // Where the server has it, the user may have changed it since.
  const row = foods.get(nutrition_record_id) ?? food.entry;
  if (food.is_removed || !row) return;
  const weight = food.serving_number * food.quantity_in_grams;
  const entry = { ...row, nutrition_record_id };
  foods.set(nutrition_record_id, withQuantity(entry, food.serving_number, weight, food.meal_no));
}

/** The nutrients are those of the whole quantity, and change with it. */
function withQuantity(
  food: LogRow,
  serving_number: number,
  weight: number,
  meal_class_number: number,
): LogRow {
  const share = weight / (Number(food.quantity_in_grams) || weight || 1);
  const amounts = Object.entries((food.nutrients as Record<string, number> | null) ?? {});
  return {
    ...food,
    serving_number,
    quantity_in_grams: weight,
    meal_class_number,
    nutrients: Object.fromEntries(amounts.map(([nutrient, amount]) => [nutrient, amount * share])),
  };
}

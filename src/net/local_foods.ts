import type { Moment } from '../platform/moment';
import { type LogRow, noteLog, serverFoodId, serverIds } from './food_ids';
import type { AddedFood, EditedFood, RemovedFood } from './food_writes';
import { findLoggedFood, findLoggedMeal } from './lost_additions';
import type { LoggedMeal } from './meal_writes';
import { writesSince } from './offline_queue';

/**
 * A day's food log as the user left it. The server may have made the reply, asked for at `asked_at`,
 * before it heard of the latest foods, changes and removals.
 */
export function withLocalFoods(rows: readonly LogRow[], date_holder: string, asked_at: Moment): LogRow[] {
  noteLog(rows);
  const foods = new Map(rows.filter(isFood).map(row => [Number(row.nutrition_record_id), row]));
  for (const { kind, values } of writesSince(asked_at)) {
    if ((values as { date_holder?: string }).date_holder !== date_holder) continue;
    if (kind === 'remove_food') removeFood(foods, (values as RemovedFood).nutrition_record_id);
    if (kind === 'add_food') addFood(foods, values as AddedFood);
    if (kind === 'logged_meal') addMeal(foods, values as LoggedMeal);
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

function removeFood(foods: Map<number, LogRow>, id: number): void {
  foods.delete(id);
  // A meal that the log doesn't know by its ingredients yet.
  for (const entry of foods.keys()) if (entry < 0 && serverIds(entry).includes(id)) foods.delete(entry);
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

/** A meal is one entry until the server's log has its ingredients. */
function addMeal(foods: Map<number, LogRow>, meal: LoggedMeal): void {
  const { provisional_id, entry, last_sent, servings, is_removed } = meal;
  foods.delete(provisional_id);
  if (serverIds(provisional_id).some(id => foods.has(id))) return;
  // The server has it already, as will turn out when it is asked.
  const logged = last_sent ? findLoggedMeal([...foods.values()], last_sent) : [];
  if (logged.length > 0 && !is_removed && servings === last_sent!.servings) return;
  for (const row of logged) foods.delete(Number(row.nutrition_record_id));
  if (!is_removed && entry) foods.set(provisional_id, { ...entry });
}

/** The nutrients are those of the whole quantity, and change with it. */
export function withQuantity(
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

import type { LoggedFood } from '../../protocol';
import type { Reply } from '../platform/http';
import { isOfAnotherEntry, type LogRow, noteLog } from './food_ids';
import type { AddedFood } from './food_writes';
import { mayStillArrive } from './late_writes';
import type { LoggedMeal } from './meal_writes';
import { commonFields, decodeRows, post } from './request';
import { servedIngredients } from './served_ingredients';

/** What the server may have taken into its food log although no answer came. It is newer than all that was known then. */

/** The row of a server's log that holds a food as it was last sent. */
export function findLoggedFood(rows: readonly LogRow[], food: AddedFood): LogRow | undefined {
  const weight = food.serving_number * food.quantity_in_grams;
  return rowsSince(food, rows).find(
    row =>
      Number(row.NDB_no) === food.NDB_no &&
      Number(row.serving_number) === food.serving_number &&
      hasWeight(row, weight) &&
      Number(row.meal_class_number) === food.meal_no,
  );
}

/** The rows of a server's log that hold the ingredients of a meal as it was last sent; none unless all are there. */
export function findLoggedMeal(rows: readonly LogRow[], meal: LoggedMeal): LogRow[] {
  const newer = rowsSince(meal, rows);
  const ingredients = Object.values(servedIngredients(meal.food_details, meal.servings));
  const found = ingredients.flatMap(({ NDB_no, quantity_in_grams }) => {
    const place = newer.findIndex(
      row => hasWeight(row, quantity_in_grams) && (!NDB_no || Number(row.NDB_no) === Number(NDB_no)),
    );
    return place < 0 ? [] : newer.splice(place, 1);
  });
  return found.length === ingredients.length ? found : [];
}

/** What may have come into the log by this: it is newer than all that was known then, and of no other entry here. */
function rowsSince({ newest_id, provisional_id }: AddedFood | LoggedMeal, rows: readonly LogRow[]): LogRow[] {
  return rows.filter(row => {
    const id = Number(row.nutrition_record_id);
    return id > newest_id && !isOfAnotherEntry(id, provisional_id);
  });
}

function hasWeight(row: LogRow, grams: number): boolean {
  return Math.abs(Number(row.quantity_in_grams) - grams) < 0.01;
}

/**
 * Learns what stands in the log just before a food or a meal is first sent: the same that another device has logged is
 * not taken for it, should its reply get lost.
 */
export function learnNewest(date_holder: string): Promise<Reply> {
  return requestLog(date_holder, () => undefined);
}

/**
 * Looks for what was sent and got no answer. While it may still arrive nobody knows whether it will be there: sent again,
 * it would be there twice.
 */
export async function findSent(
  subject: string,
  date_holder: string,
  find: (rows: readonly LogRow[]) => string | undefined,
): Promise<Reply> {
  const may_arrive = mayStillArrive(subject);
  const reply = await requestLog(date_holder, find);
  return may_arrive && !reply.text ? { ...reply, ok: false } : reply;
}

/**
 * Asks the server for its log of a day. Gives what is to be found in it as the text of the reply, an empty one when it
 * isn't there. Without a list nobody knows, and the reply is a failure.
 */
async function requestLog(
  date_holder: string,
  find: (rows: readonly LogRow[]) => string | undefined,
): Promise<Reply> {
  const reply = await post('stringtest_nutrition_food_log', { ...commonFields(), date_holder });
  const rows = reply.ok && decodeRows<LoggedFood>(reply.text);
  if (!rows) return { ...reply, ok: false };
  noteLog(rows);
  return { ...reply, text: find(rows) ?? '' };
}

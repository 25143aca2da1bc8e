import type { FieldsOf } from '../platform/data';
import { parseList } from '../platform/json';
import { after_writes } from './followers';
import { type LogRow, newestFoodId, noteServerIds, replaceEntry } from './food_ids';
import { edit_food, of_eaten, remove_food } from './food_writes';
import { withQuantity } from './local_foods';
import { findLoggedMeal, findSent, learnNewest } from './lost_additions';
import { makeWrite } from './offline_queue';
import { commonFields } from './request';
import { type Ingredients, servedIngredients } from './served_ingredients';
import type { WriteKind } from './write_kind';

const meal = { ...of_eaten, servings: 'number', food_details: 'value' } as const;

export interface LoggedMeal extends FieldsOf<typeof meal> {
  food_details: Ingredients;
  /** The entry as the food log shows it. */
  entry: { food_name?: string } | null;
  last_sent: LoggedMeal | null;
}

/** A recipe that was eaten. The server logs its ingredients, each as a food of its own. */
export const logged_meal: WriteKind<LoggedMeal, 'nutrition_meal_add'> = {
  name: 'logged_meal',
  fields: meal,
  script: 'nutrition_meal_add',
  subject: ({ provisional_id }) => `meal ${provisional_id}`,
  // Its ingredients are found by what has come into the log since it was sent.
  one_at_a_time: true,
  form({ date_holder, meal_no, food_details, servings, is_removed }) {
    if (is_removed) return undefined;
    return {
      ...commonFields(),
      date: date_holder,
      meal_details: JSON.stringify(servedIngredients(food_details, servings)),
      meal: meal_no,
    };
  },
  repeats: 1,
  noted: () => ({ newest_id: newestFoodId() }),
  findLostReply(meal) {
    const { date_holder, is_removed, last_sent } = meal;
    if (!last_sent) return is_removed ? undefined : learnNewest(date_holder);
    return findSent(logged_meal.subject(meal), date_holder, rows => {
      const found = findLoggedMeal(rows, last_sent);
      return found.length > 0 ? JSON.stringify(found) : undefined;
    });
  },
  // It names no ids.
  asks_for_reply: true,
  accepted(sent, reply, latest) {
    const { provisional_id, date_holder } = sent;
    const rows = parseList(reply) as LogRow[];
    const ids = rows.map(row => Number(row.nutrition_record_id));
    noteServerIds(provisional_id, ids);
    if (latest?.is_removed) {
      for (const nutrition_record_id of ids) makeWrite(remove_food, { nutrition_record_id, date_holder });
      return;
    }
    const { servings, meal_no } = latest ?? sent;
    const is_same = servings === sent.servings && meal_no === sent.meal_no;
    const eaten = is_same ? rows : changeIngredients(rows, servings / sent.servings, meal_no, date_holder);
    replaceEntry(provisional_id, eaten);
    after_writes.mealLogged?.();
  },
};

/** Tells the server how much was eaten of a meal that it has logged already, and gives the ingredients as they are then. */
export function changeIngredients(
  rows: readonly LogRow[],
  share: number,
  meal_class_number: number,
  date_holder: string,
): LogRow[] {
  return rows.map(row => {
    const serv_num = Number(row.serving_number) * share;
    const weight = Number(row.quantity_in_grams) * share;
    const nutrition_record_id = Number(row.nutrition_record_id);
    makeWrite(edit_food, { serv_num, weight, meal_class_number, nutrition_record_id, date_holder });
    return withQuantity(row, serv_num, weight, meal_class_number);
  });
}

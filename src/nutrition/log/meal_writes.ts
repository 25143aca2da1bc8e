import { QVApp } from '../../app';
import type { WriteKind } from '../../net';
import type { FieldsOf } from '../../platform/data';
import { parseList } from '../../platform/json';
import { type LogRow, noteServerIds, replaceEntry } from './food_ids';
import { edit_food, of_eaten } from './food_writes';
import { type Ingredients, servedIngredients } from './served_ingredients';

const meal = { ...of_eaten, servings: 'number', food_details: 'value' } as const;

export interface LoggedMeal extends FieldsOf<typeof meal> {
  food_details: Ingredients;
  /** The entry as the food log shows it. */
  entry: { food_name?: string } | null;
}

/** A recipe that was eaten. The server logs its ingredients, each as a food of its own. */
export const logged_meal: WriteKind<LoggedMeal, 'nutrition_meal_add'> = {
  name: 'logged_meal',
  fields: meal,
  script: 'nutrition_meal_add',
  subject: ({ provisional_id }) => `food ${provisional_id}`,
  form: ({ date_holder, meal_no, food_details, servings }) => ({
    ...QVApp.net.commonFields(),
    date: date_holder,
    meal_details: JSON.stringify(servedIngredients(food_details, servings)),
    meal: meal_no,
  }),
  accepted({ provisional_id, date_holder }, reply) {
    let rows = parseList(reply) as LogRow[];
    noteServerIds(provisional_id, rows.map(idOf));
    // What was made of it meanwhile is told of each ingredient.
    const isMeant = (food: { nutrition_record_id: number }) => food.nutrition_record_id === provisional_id;
    for (const { weight, meal_class_number } of QVApp.net.waitingWrites(edit_food).filter(isMeant)) {
      rows = changeIngredients(rows, weight / weightOf(rows), meal_class_number, date_holder);
    }
    QVApp.net.withdrawWrites(edit_food, isMeant);
    replaceEntry(provisional_id, rows);
    QVApp.nutrition.downloadAfterMeal();
  },
};

const idOf = (row: LogRow) => Number(row.nutrition_record_id);

/** What they weigh together, in grams. */
export function weightOf(rows: readonly LogRow[]): number {
  return rows.reduce((sum, row) => sum + Number(row.quantity_in_grams), 0);
}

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
    QVApp.net.makeWrite(edit_food, { serv_num, weight, meal_class_number, nutrition_record_id, date_holder });
    return withQuantity(row, serv_num, weight, meal_class_number);
  });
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

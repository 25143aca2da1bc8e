import type { Call, Endpoint } from './call';
import table from './data/foods.json';
import type { FoodEntry } from './world';

/** Number, name, group, grams by serving, and the table's nutrients in 100 g. */
type FoodRow = [number, string, string, Record<string, number>, (number | null)[]];

const foods = new Map((table.foods as unknown as FoodRow[]).map(row => [row[0], row]));

/** What the user logs, changes and takes out again. */
export const foodEndpoints: Record<string, Endpoint> = {
  nutrition_add_to_food_log: call => {
    const { food_log } = call.account;
    const date = call.day();
    const entry = newEntry(call);
    food_log[date] = [...(food_log[date] ?? []), entry];
    return String(entry.nutrition_record_id);
  },
  nutrition_update_food_quantity: call => {
    const entry = Object.values(call.account.food_log)
      .flat()
      .find(each => each.nutrition_record_id === Number(call.text('nutrition_record_id')));
    if (!entry) return '';
    entry.serving_number = call.number('serv_num');
    entry.meal_class_number = Number(call.text('meal_class_number')) || 0;
    entry.quantity_in_grams = call.number('weight');
    entry.nutrients = nutrientsOf(entry.NDB_no, entry.quantity_in_grams);
    return '';
  },
  nutrition_food_log_remove: call => {
    const { food_log } = call.account;
    const record = Number(call.text('nutrition_record_id'));
    for (const [date, log] of Object.entries(food_log)) {
      food_log[date] = log.filter(entry => entry.nutrition_record_id !== record);
    }
    return '';
  },
};

function newEntry(call: Call): FoodEntry {
  const number = call.number('NDB_no');
  const servings = call.number('serving_number');
  const grams = call.number('weight') * servings;
  const [, name, group, servingWeights] = foods.get(number) ?? [number, `Food ${number}`, '0', {}];
  return {
    nutrition_record_id: ++call.world.last_food_record,
    meal_class_number: Number(call.text('meal_of_day')) || 0,
    NDB_no: number,
    food_name: name,
    food_group: Number(group),
    table_source: 'USDA',
    entry_source: call.text('entry_source'),
    serving_number: servings,
    serving_type: call.text('serving_type'),
    quantity_in_grams: grams,
    measurement_types: { ...servingWeights },
    nutrients: nutrientsOf(number, grams),
  };
}

/** Only what the table knows: an unknown amount is absent, not 0. */
function nutrientsOf(number: number, grams: number): Record<string, number> {
  const amounts = foods.get(number)?.[4] ?? [];
  return Object.fromEntries(
    amounts.flatMap((amount, index) =>
      amount === null ? [] : [[table.nutrients[index], Number(((amount * grams) / 100).toPrecision(5))]],
    ),
  );
}

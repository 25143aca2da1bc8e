/*
 * Keeps each account's food log, a list of entries by date that the handlers read and change in
 * place. New entries, single foods and the ingredients of a meal alike, go through logFood, which
 * numbers them and stores their nutrients as computed at that moment. Later changes therefore have
 * to bring grams and nutrients along themselves: a new quantity scales them, and correctEaten
 * computes them again from the corrected food.
 */
import type { LoggedFood, OwnFood } from '../protocol';
import { type CallOf, type Endpoints, Refusal } from './call';
import { caloriesBurned } from './calories';
import { foodIn } from './food_languages';
import { findFood, nutrientsOf, ownFood, timesAsMuch } from './food_table';
import type { Account, RememberedFood, World } from './world';

/** The food log: what the user eats, changes and takes out again. */
export const food_endpoints = {
  // The day's entries come first, then two objects with one field each. A burn of 0 goes out as
  // null, and so does glycogen that rounds to 0: 500 gives 65, but 3 gives 0.39 and thus null.
  stringtest_nutrition_food_log: call => {
    const calories = caloriesBurned(call.account, call.day());
    return [
      ...(call.account.food_log[call.day()] ?? []),
      { calories_burned: calories || null },
      { glycogen_burned: Math.round(calories * 0.13) || null },
    ];
  },
  // The weight sent is that of one serving, so 2 servings of 150 g are logged as 300 g.
  nutrition_add_to_food_log: call => {
    const servings = call.number('serving_number');
    const entry = logFood(call.world, call.account, call.day(), {
      NDB_no: call.number('NDB_no'),
      meal: call.text('meal_of_day'),
      servings,
      serving: call.text('serving_type'),
      grams: call.number('weight') * servings,
      source: call.text('entry_source'),
      is_late: call.day() < call.today,
      write_about: call.fields.write_about,
      language: call.language,
    });
    return String(entry.nutrition_record_id);
  },
  nutrition_meal_add: addMeal,
  // Finds the entry by its number on whatever day it stands; an unknown number changes nothing and
  // gets the same empty answer.
  nutrition_update_food_quantity: call => {
    const entry = Object.values(call.account.food_log)
      .flat()
      .find(each => each.nutrition_record_id === Number(call.text('nutrition_record_id')));
    if (!entry) return '';
    // The phone may not know yet that one serving weighs something else now. Of nothing there is no share.
    const times = call.number('serv_num') / entry.serving_number;
    // Overwritten only after the ratio is taken from the old count: from 2 servings to 3 is 1.5
    // times, so 300 g become 450 g.
    entry.serving_number = call.number('serv_num');
    entry.meal_class_number = Number(call.text('meal_class_number')) || 0;
    if (times > 0 && Number.isFinite(times)) {
      entry.quantity_in_grams *= times;
      entry.nutrients = timesAsMuch(entry.nutrients, times);
    } else {
      // A count of 0 before or after makes the ratio infinite, NaN or 0. Scaling by that would
      // spoil the entry for good, so its nutrients are computed anew from the food.
      entry.quantity_in_grams = call.number('weight');
      entry.nutrients = nutrientsOf(findFood(call.account, entry.NDB_no), entry.quantity_in_grams);
    }
    return '';
  },
  nutrition_food_log_remove: call => {
    const { food_log } = call.account;
    const record = Number(call.text('nutrition_record_id'));
    // Checked for being present before it is compared, as otherwise a request without it would
    // match every entry that has none.
    const { write_about } = call.fields;
    const isMeant = (entry: LoggedFood) =>
      entry.nutrition_record_id === record || (write_about && entry.write_about === write_about);
    for (const [date, log] of Object.entries(food_log)) {
      food_log[date] = log.filter(entry => !isMeant(entry));
    }
    return '';
  },
} satisfies Partial<Endpoints>;

/** What was eaten of an own food on that day follows its correction. */
export function correctEaten(account: Account, date: string, before: OwnFood, after: OwnFood): void {
  const food = ownFood(after);
  const [serving_before] = Object.keys(ownFood(before).measurement_types);
  const [serving] = Object.keys(food.measurement_types);
  for (const entry of account.food_log[date] ?? []) {
    if (entry.NDB_no !== food.NDB_no) continue;
    // Entries in the food's own serving keep their count and get new grams: 2 servings at a
    // corrected 50 g are 100 g. Those in other units keep their grams, and only their nutrients
    // change.
    if (entry.serving_type === serving_before) {
      entry.serving_type = serving!;
      entry.quantity_in_grams = entry.serving_number * after.weight;
    }
    const { food_name, measurement_types } = food;
    const nutrients = nutrientsOf(food, entry.quantity_in_grams);
    Object.assign(entry, { food_name, measurement_types, nutrients });
  }
}

/**
 * What logFood needs to know; the grams are those of all servings together.
 */
interface Eaten {
  NDB_no: number;
  meal: string;
  servings: number;
  serving: string;
  grams: number;
  source: string;
  /** The number of the one that it belongs to. */
  recipe?: number | undefined;
  is_late?: boolean;
  write_about?: string | undefined;
  /** The one in which it was read. */
  language?: string;
}

/** Adds a food to a day's log. */
export function logFood(world: World, account: Account, date: string, eaten: Eaten): LoggedFood {
  const { food_log } = account;
  const known = findFood(account, eaten.NDB_no);
  const food = known && foodIn(eaten.language ?? 'en', known);
  // The ingredients of recipes are counted in English.
  const counted = food && eaten.serving in food.measurement_types ? food : known;
  // The counter belongs to the world, so no two accounts share a record number. A food that is not
  // found is still logged, under a makeshift name and without nutrients.
  const entry: RememberedFood = {
    nutrition_record_id: ++world.last_food_record,
    meal_class_number: Number(eaten.meal) || 0,
    NDB_no: eaten.NDB_no,
    food_name: food?.food_name ?? `Food ${eaten.NDB_no}`,
    food_group: food?.food_group ?? 0,
    table_source: food?.table_source ?? 'USDA',
    entry_source: eaten.source,
    meal_identifier: eaten.recipe,
    serving_number: eaten.servings,
    serving_type: eaten.serving,
    quantity_in_grams: eaten.grams,
    measurement_types: { ...counted?.measurement_types },
    nutrients: nutrientsOf(food, eaten.grams),
    is_late: eaten.is_late,
    write_about: eaten.write_about,
  };
  food_log[date] = [...(food_log[date] ?? []), entry];
  return entry;
}

/** Logs each ingredient of a recipe, sent as a list or by name. */
function addMeal(call: CallOf<'nutrition_meal_add'>): LoggedFood[] {
  const sent = call.json('meal_details');
  const date = call.day('date');
  if (!sent || typeof sent !== 'object') throw new Refusal(400, 'meal_details holds no ingredients');
  const ingredients = Object.values(sent as Record<string, Record<string, unknown>>).map(each => ({
    NDB_no: Number(each.NDB_no),
    meal: call.text('meal'),
    servings: Number(each.serving_number),
    serving: String(each.serving_type),
    grams: Number(each.quantity_in_grams),
    source: 'meal',
    recipe: Number(each.meal_identifier) || undefined,
    is_late: date < call.today,
    write_about: call.fields.write_about,
    language: call.language,
  }));
  // Checked for all ingredients before the first is logged, so a refused meal leaves no part
  // behind. A missing quantity is NaN, which fails the comparison too.
  if (!ingredients.every(each => each.servings > 0 && each.grams > 0)) {
    throw new Refusal(400, 'An ingredient has no quantity');
  }
  return ingredients.map(each => logFood(call.world, call.account, date, each));
}

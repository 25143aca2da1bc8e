/*
 * Answers an account's nutrition calls: targets, food search, recommendations, the account's own
 * foods and its meal filters. Most handlers hand over to imported functions, while the own foods
 * are built and changed here, in the account's `custom_foods` list. Creating and updating both
 * pass the form through `sentFood`, which throws a `Refusal` before the list is touched, so a
 * refused form changes nothing. The form speaks of one serving, but nutrients are stored per 100
 * units of weight.
 */
import type { MealFilters, OwnFood } from '../protocol';
import { type CallOf, type Endpoints, Refusal } from './call';
import { habitualFoods } from './eating_habits';
import { eatenIn, servingsEaten } from './food_amounts';
import { amountFirst, countedIn, foodIn, foodsCalled } from './food_languages';
import { recommendedFoods } from './food_recommendations';
import { searchFoods } from './food_search';
import { type Food, foodRecord } from './food_table';
import { correctEaten } from './foods';
import { nutrientTargets } from './nutrient_targets';
import { recommendedMeals } from './recipes';
import { preference, setPreference } from './world';

const first_own_food = 900001;

/** What the day should bring, and where it can come from. */
export const nutrition_endpoints = {
  stringtest_nutrition_targets_retrieve: call => nutrientTargets(call.account, call.day(), call.language),
  stringtest_nutrition_food_search_main: call => {
    const { account, language } = call;
    // The typed text yields both an amount and the words in `what`. Only the words are searched
    // for; the amount sets the servings of each food found.
    const eaten = countedIn(language, eatenIn(amountFirst(language, call.text('food_find'))));
    const amountOf = (food: Food) => servingsEaten(account, food, eaten);
    // With no words left to search for, the answer is the foods this account habitually eats.
    const found = eaten.what.trim() ? foundFor(call, eaten.what) : habitualFoods(account, call.now);
    return found.map(food => foodIn(language, food)).map(food => foodRecord(food, amountOf(food)));
  },
  stringtest_nutrition_recommendations_foods: call =>
    recommendedFoods(call.account, call.day(), call.language),
  nutrition_meal_recommendation_generate: recommendedMeals,
  nutrition_food_custom_display: call => call.account.custom_foods,
  nutrition_food_builder_create: call => {
    const { custom_foods } = call.account;
    const { write_about } = call.fields;
    // Sending the same `write_about` again overwrites the earlier food under its old number
    // instead of adding a second. An empty or missing `write_about` matches nothing, so it adds a
    // food.
    const before = custom_foods.find(each => write_about && each.write_about === write_about);
    // One above the highest number in use: 900001 for an empty list, 900005 after 900001 and
    // 900004.
    const next = Math.max(first_own_food - 1, ...custom_foods.map(each => each.NDB_no)) + 1;
    const food = { ...sentFood(call, before?.NDB_no ?? next), write_about };
    if (before) Object.assign(before, food);
    else custom_foods.push(food);
    return String(food.NDB_no);
  },
  nutrition_food_builder_update: call => {
    const number = call.number('hidden_NDB_no_field');
    const known = call.account.custom_foods.find(each => each.NDB_no === number);
    if (!known) throw new Refusal(404, 'There is no such food.');
    // A copy, because `Object.assign` changes `known` in place and `correctEaten` needs the values
    // from both before and after.
    const before = { ...known };
    Object.assign(known, sentFood(call, number, known));
    correctEaten(call.account, call.today, before, known);
    return String(number);
  },
  profile_nutrition_preferences_update_mobile: saveFilter,
  // Answers with text, not a boolean; a weight or height that is not a positive number counts as
  // not recorded.
  body_data_recorded_check: call =>
    (['weight', 'height'] as const).every(type => Number(preference(call.account, type)) > 0)
      ? 'true'
      : 'false',
} satisfies Partial<Endpoints>;

/** Foods by what people of that language call them, else by their English names. */
function foundFor(
  { account, language }: CallOf<'stringtest_nutrition_food_search_main'>,
  what: string,
): Food[] {
  // English names are searched only if this finds nothing; the two results are never mixed.
  const called_so = foodsCalled(account, what, language);
  return called_so.length > 0 ? called_so : searchFoods(account, what);
}

/** The food of the form, whose amounts are those of one serving. */
function sentFood(
  { fields }: CallOf<'nutrition_food_builder_create'>,
  number: number,
  known?: OwnFood,
): OwnFood {
  // The later spread wins, so stored values replace what the form sent for fields it did not
  // change.
  const typed = { ...fields, ...(known && fieldsLeftAlone(known, fields.changed)) };
  const weight = Number(typed.custom_food_builder_weight);
  const name = typed.custom_food_builder_name?.trim();
  // Written as `!(weight > 0)` so that NaN is refused along with zero and negatives; the weight is
  // a divisor below.
  if (!name || !(weight > 0)) throw new Refusal(400, 'A food needs a name and a weight');
  // Empty amounts are dropped, so clearing a field removes that nutrient, while a typed "0" is
  // kept.
  const amounts = Object.entries(typed).filter(([field, amount]) => /^nutrients_\d+$/.test(field) && amount);
  if (amounts.some(([, amount]) => Number.isNaN(Number(amount))))
    throw new Refusal(400, 'An amount is no number');
  // An amount of 5 in a serving weighing 40 is stored as 12.5 per 100.
  return {
    NDB_no: number,
    food_name: name,
    default_measurement: typed.custom_food_builder_measurement ?? '',
    weight,
    nutrients: Object.fromEntries(
      amounts.map(([field, amount]) => [field.slice('nutrients_'.length), (Number(amount) / weight) * 100]),
    ),
  };
}

/** What the form has not changed stays as it is by now: another device may have changed that. */
function fieldsLeftAlone(
  { food_name, default_measurement, weight, nutrients }: OwnFood,
  changed?: string,
): Record<string, string> {
  // Without a list of changes, the whole form counts.
  if (!changed) return {};
  // Back to amounts per serving, using the stored weight: 12.5 per 100 at weight 40 gives 5 again.
  // If the form changes only the weight, to 50, the serving still holds 5, now stored as 10 per
  // 100.
  const amounts = Object.entries(nutrients).map(([id, amount]) => [
    `nutrients_${id}`,
    (amount / 100) * weight,
  ]);
  const fields = {
    custom_food_builder_name: food_name,
    custom_food_builder_measurement: default_measurement,
    custom_food_builder_weight: weight,
    ...Object.fromEntries(amounts),
  };
  const names = new Set(JSON.parse(changed) as string[]);
  const left_alone = Object.entries(fields).filter(([name]) => !names.has(name));
  return Object.fromEntries(left_alone.map(([name, value]) => [name, String(value)]));
}

function saveFilter(call: CallOf<'profile_nutrition_preferences_update_mobile'>): '' {
  const type = call.text('setting') as keyof MealFilters;
  if (!type) throw new Refusal(400, 'setting is missing');
  setPreference(call.account, type, { text: call.text('option') });
  return '';
}

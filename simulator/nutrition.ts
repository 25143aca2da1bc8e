import type { MealFilters, OwnFood } from '../protocol';
import { type CallOf, type Endpoints, Refusal } from './call';
import { recommendedFoods } from './food_recommendations';
import { searchFoods } from './food_search';
import { foodRecord } from './food_table';
import { nutrientTargets } from './nutrient_targets';
import { recommendedMeals } from './recipes';
import { preference, setPreference } from './world';

const first_own_food = 900001;

/** What the day should bring, and where it can come from. */
export const nutrition_endpoints = {
  stringtest_nutrition_targets_retrieve: call => nutrientTargets(call.account, call.day(), call.language),
  stringtest_nutrition_food_search_main: call =>
    searchFoods(call.account, call.text('food_find')).map(foodRecord),
  stringtest_nutrition_recommendations_foods: call => recommendedFoods(call.account, call.day()),
  nutrition_meal_recommendation_generate: recommendedMeals,
  nutrition_food_custom_display: call => call.account.custom_foods,
  nutrition_food_builder_create: call => {
    const { custom_foods } = call.account;
    const food = sentFood(call, Math.max(first_own_food - 1, ...custom_foods.map(each => each.NDB_no)) + 1);
    // Sent again after a lost reply, it is the same food.
    const same = custom_foods.find(
      each => JSON.stringify({ ...food, NDB_no: each.NDB_no }) === JSON.stringify(each),
    );
    if (!same) custom_foods.push(food);
    return String((same ?? food).NDB_no);
  },
  nutrition_food_builder_update: call => {
    const food = sentFood(call, call.number('hidden_NDB_no_field'));
    const known = call.account.custom_foods.find(each => each.NDB_no === food.NDB_no);
    if (!known) throw new Refusal(404, 'There is no such food.');
    Object.assign(known, food);
    return String(food.NDB_no);
  },
  profile_nutrition_preferences_update_mobile: saveFilter,
  body_data_recorded_check: call =>
    (['weight', 'height'] as const).every(type => Number(preference(call.account, type)) > 0)
      ? 'true'
      : 'false',
} satisfies Partial<Endpoints>;

/** The food of the form, whose amounts are those of one serving. */
function sentFood(call: CallOf<'nutrition_food_builder_create'>, number: number): OwnFood {
  const weight = call.number('custom_food_builder_weight');
  const name = call.text('custom_food_builder_name').trim();
  if (!name || weight <= 0) throw new Refusal(400, 'A food needs a name and a weight');
  const isAmount = (field: string): field is `nutrients_${number}` => /^nutrients_\d+$/.test(field);
  const fields = Object.keys(call.fields)
    .filter(isAmount)
    .filter(field => call.text(field));
  return {
    NDB_no: number,
    food_name: name,
    default_measurement: call.text('custom_food_builder_measurement'),
    weight,
    nutrients: Object.fromEntries(
      fields.map(field => [field.slice('nutrients_'.length), (call.number(field) / weight) * 100]),
    ),
  };
}

function saveFilter(call: CallOf<'profile_nutrition_preferences_update_mobile'>): '' {
  const type = call.text('setting') as keyof MealFilters;
  if (!type) throw new Refusal(400, 'setting is missing');
  setPreference(call.account, type, { text: call.text('option') });
  return '';
}

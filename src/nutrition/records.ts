import type { Ingredient, LoggedFood, Meal, NutrientTarget, OwnFood, RecommendedFood } from '../../protocol';
import { isTodayViewed } from '../common/days';
import {
  createStore,
  defineRecord,
  type FieldsOf,
  findStore,
  type KindsFor,
  type Store,
} from '../platform/data';

/** Amounts by the nutrient's number in the USDA database: 208 energy in kcal, 203 protein, and so on. */
export type Nutrients = Record<string, number | string>;

const food_fields = {
  /** The log entry's number at the server; below 0 until the server has given one. */
  nutrition_record_id: 'int',
  food_name: 'text',
  /** The food's number; see `create_food_row`. */
  NDB_no: 'int',
  food_group: 'int',
  /** 1 breakfast, 3 lunch, 5 dinner, 0 snacks. */
  meal_class_number: 'int',
  /** "USDA" marks a food of the database. */
  table_source: 'text',
  serving_number: 'number',
  serving_type: 'text',
  /** Of all servings together. */
  quantity_in_grams: 'number',
  meal_identifier: 'int',
  instance_within_meal: 'int',
  /** Goes back to the server as it came. */
  entry_source: 'text',
  nutrients: 'value',
  measurement_types: 'value',
  recommendation_target: 'value',
} as const satisfies KindsFor<LoggedFood & RecommendedFood>;

/** A food as it is logged, found or recommended. */
export interface FoodItem extends FieldsOf<typeof food_fields> {
  /** In the whole quantity. */
  nutrients: Nutrients | null;
  /** The grams of one serving by its name. */
  measurement_types: Record<string, number> | null;
  recommendation_target: string | null;
}

const custom_food_fields = {
  food_name: 'text',
  default_measurement: 'text',
  /** Grams of one serving. */
  weight: 'number',
  nutrients: 'value',
  NDB_no: 'int',
  write_about: 'text',
} as const satisfies KindsFor<OwnFood>;

/** A food that the user has built. */
export interface CustomFoodItem extends FieldsOf<typeof custom_food_fields> {
  /** In 100 g. */
  nutrients: Nutrients | null;
}

const meal_fields = {
  title: 'text',
  meal_id: 'int',
  /** In minutes. */
  prep_time: 'int',
  cuisine: 'text',
  breakfast: 'flag',
  lunch: 'flag',
  dinner: 'flag',
  nutrients: 'value',
  instructions: 'value',
  food_details: 'value',
} as const satisfies KindsFor<Meal>;

/** A recipe. */
export interface MealItem extends FieldsOf<typeof meal_fields> {
  /** In one serving. */
  nutrients: Nutrients | null;
  /** In order. */
  instructions: string[] | Record<string, string> | null;
  /** For one serving. */
  food_details: Ingredient[] | Record<string, Ingredient> | null;
}

const target_fields = {
  nutrient_name: 'text',
  nutrient_id: 'int',
  target_value: 'int',
  current_value: 'int',
  unit: 'text',
  /** 1 to 3: how large its bar is. */
  priority: 'int',
  upper_limit: 'int',
  prescription_type: 'text',
  range_high: 'text',
} as const satisfies KindsFor<NutrientTarget>;

/** What a day should bring of one nutrient. */
export interface NutritionTarget extends FieldsOf<typeof target_fields> {
  prescription_type: NutrientTarget['prescription_type'];
}

/** The `NDB_no` of the row that ends a list of foods and leads to the making of a new one. */
export const create_food_row = -1;

/**
 * Creates the stores of the nutrition, empty; what is on the phone stays. That is today's, whichever day is looked at: there may
 * be no connection on the way back.
 */
export function createNutritionStores(isLogKept: () => boolean): void {
  defineRecord<FoodItem>('Food_Item', { fields: food_fields });
  defineRecord<CustomFoodItem>('Custom_Food_Item', { fields: custom_food_fields });
  defineRecord<MealItem>('Meal_Item', { fields: meal_fields });
  defineRecord<NutritionTarget>('Nutrition_Targets', { fields: target_fields });
  const food = { record: 'Food_Item' };
  createStore<FoodItem>({
    id: 'food_log',
    persistence: 'food_log_local',
    gives_way: 'late',
    isKept: isLogKept,
    ...food,
  });
  createStore<FoodItem>({ id: 'food_search_store', ...food });
  createStore<FoodItem>({
    id: 'food_recommendations_store',
    persistence: 'food_recommendations_store_local',
    isKept: isTodayViewed,
    group: { by: record => String(record.get('recommendation_target') ?? '') },
    ...food,
  });
  createStore<CustomFoodItem>({ id: 'custom_foods_store', record: 'Custom_Food_Item' });
  createStore<MealItem>({ id: 'recommended_meals_store', record: 'Meal_Item' });
  createStore<NutritionTarget>({
    id: 'nutrition_targets',
    record: 'Nutrition_Targets',
    persistence: 'nutrition_targets_local',
    gives_way: 'late',
    isKept: isTodayViewed,
    group: { by: 'priority' },
  });
}

/** The stores; undefined before the nutrition was first opened. */
export const foodLog = (): Store<FoodItem> | undefined => findStore('food_log');
export const foundFoods = (): Store<FoodItem> | undefined => findStore('food_search_store');
export const recommendedFoods = (): Store<FoodItem> | undefined => findStore('food_recommendations_store');
export const customFoods = (): Store<CustomFoodItem> | undefined => findStore('custom_foods_store');
export const recommendedMeals = (): Store<MealItem> | undefined => findStore('recommended_meals_store');
export const nutritionTargets = (): Store<NutritionTarget> | undefined => findStore('nutrition_targets');

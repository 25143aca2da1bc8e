import { createStore, defineRecord, findStore, type Store } from '../platform/data';

/** Amounts by the nutrient's number in the USDA database: 208 energy in kcal, 203 protein, and so on. */
export type Nutrients = Record<string, number | string>;

/** A food as it is logged, found or recommended. */
export interface Food_Item {
  /** The log entry's number at the server; below 0 until the server has given one. */
  nutrition_record_id: number;
  food_name: string;
  /** The food's number; see `create_food_row`. */
  NDB_no: number;
  food_group: number;
  /** 1 breakfast, 3 lunch, 5 dinner, 0 snacks. */
  meal_class_number: number;
  /** "USDA" marks a food of the database. */
  table_source: string;
  serving_number: number;
  serving_type: string;
  /** Of all servings together. */
  quantity_in_grams: number;
  meal_identifier: number;
  instance_within_meal: number;
  /** Goes back to the server as it came. */
  entry_source: string;
  /** In the whole quantity. */
  nutrients: Nutrients | null;
  /** The grams of one serving by its name. */
  measurement_types: Record<string, number> | null;
  recommendation_target: string | null;
}

/** A food that the user has built. */
export interface Custom_Food_Item {
  food_name: string;
  default_measurement: string;
  /** Grams of one serving. */
  weight: number;
  /** In 100 g. */
  nutrients: Nutrients | null;
  NDB_no: number;
}

export interface Ingredient {
  serving_size: number;
  serving_type: string;
  name: string;
  serving_weight: number;
}

/** A recipe. */
export interface Meal_Item {
  title: string;
  meal_id: number;
  /** In minutes. */
  prep_time: number;
  cuisine: string;
  breakfast: boolean;
  lunch: boolean;
  dinner: boolean;
  /** In one serving. */
  nutrients: Nutrients | null;
  /** In order. */
  instructions: string[] | Record<string, string> | null;
  /** For one serving. */
  food_details: Ingredient[] | Record<string, Ingredient> | null;
}

/** What a day should bring of one nutrient. */
export interface Nutrition_Targets {
  nutrient_name: string;
  nutrient_id: number;
  target_value: number;
  current_value: number;
  unit: string;
  /** 1 to 3: how large its bar is. */
  priority: number;
  upper_limit: number;
  prescription_type: string;
  range_high: string;
}

/** The `NDB_no` of the row that ends a list of foods and leads to the making of a new one. */
export const create_food_row = -1;

function defineRecords(): void {
  defineRecord<Food_Item>('Food_Item', {
    fields: {
      nutrition_record_id: 'int',
      food_name: 'text',
      NDB_no: 'int',
      food_group: 'int',
      meal_class_number: 'int',
      table_source: 'text',
      serving_number: 'number',
      serving_type: 'text',
      quantity_in_grams: 'number',
      meal_identifier: 'int',
      instance_within_meal: 'int',
      entry_source: 'text',
      nutrients: 'value',
      measurement_types: 'value',
      recommendation_target: 'value',
    },
  });
  defineRecord<Custom_Food_Item>('Custom_Food_Item', {
    fields: {
      food_name: 'text',
      default_measurement: 'text',
      weight: 'number',
      nutrients: 'value',
      NDB_no: 'int',
    },
  });
  defineRecord<Meal_Item>('Meal_Item', {
    fields: {
      title: 'text',
      meal_id: 'int',
      prep_time: 'int',
      cuisine: 'text',
      breakfast: 'flag',
      lunch: 'flag',
      dinner: 'flag',
      nutrients: 'value',
      instructions: 'value',
      food_details: 'value',
    },
  });
  defineRecord<Nutrition_Targets>('Nutrition_Targets', {
    fields: {
      nutrient_name: 'text',
      nutrient_id: 'int',
      target_value: 'int',
      current_value: 'int',
      unit: 'text',
      priority: 'int',
      upper_limit: 'int',
      prescription_type: 'text',
      range_high: 'text',
    },
  });
}

/** Creates the stores of the nutrition, empty; what is on the phone stays. */
export function createNutritionStores(beforeLogIsSaved: () => void): void {
  defineRecords();
  const food = { record: 'Food_Item' };
  createStore<Food_Item>({
    id: 'food_log',
    persistence: 'food_log_local',
    gives_way: 'late',
    before_save: beforeLogIsSaved,
    ...food,
  });
  createStore<Food_Item>({ id: 'food_search_store', ...food });
  createStore<Food_Item>({
    id: 'food_recommendations_store',
    persistence: 'food_recommendations_store_local',
    group: { by: record => String(record.get('recommendation_target') ?? '') },
    ...food,
  });
  createStore<Custom_Food_Item>({ id: 'custom_foods_store', record: 'Custom_Food_Item' });
  createStore<Meal_Item>({ id: 'recommended_meals_store', record: 'Meal_Item' });
  createStore<Nutrition_Targets>({
    id: 'nutrition_targets',
    record: 'Nutrition_Targets',
    persistence: 'nutrition_targets_local',
    gives_way: 'late',
    group: { by: 'priority' },
  });
}

/** The stores; undefined before the nutrition was first opened. */
export const foodLog = (): Store<Food_Item> | undefined => findStore('food_log');
export const foundFoods = (): Store<Food_Item> | undefined => findStore('food_search_store');
export const recommendedFoods = (): Store<Food_Item> | undefined => findStore('food_recommendations_store');
export const customFoods = (): Store<Custom_Food_Item> | undefined => findStore('custom_foods_store');
export const recommendedMeals = (): Store<Meal_Item> | undefined => findStore('recommended_meals_store');
export const nutritionTargets = (): Store<Nutrition_Targets> | undefined => findStore('nutrition_targets');

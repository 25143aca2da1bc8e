import type { Day, Json, Language, Minutes, Noted, Nothing, OfDay, UserOfVersion } from './fields';

/**
 * Amounts by the nutrient's number in the public food database: `{"208":52,"203":0.26}` are 52 kcal of energy and 0.26 g of
 * protein. Each nutrient has one unit, which `src/common/amounts/nutrients.ts` lists.
 */
export type Nutrients = Record<string, number>;

/** What kitchen scales show, in grams. */
export const scale_units = { g: 1, oz: 28.35 };

/** How people write gram, ounce and millilitre. */
const units = /^(?:(g|gr|gram\p{L}*|oz|г|гр|грамм\p{L}*|克|グラム|그램)|(ml))\.?$/iu;

/**
 * The servings of a food that the user has built, first their own one. "g" is no name for 100 g of it: that serving is called
 * "100 g".
 */
export function ownServings(measurement: string, weight: number): Record<string, number> {
  const [is_unit, , ml] = units.exec(measurement.trim()) ?? [];
  const name = is_unit ? `${weight} ${ml ? 'ml' : 'g'}` : measurement;
  return { [name]: weight, ...scale_units };
}

/** A food as it can be eaten. */
export interface Food {
  /** Its number in the public database; a food that the user has built has one of its own. */
  NDB_no: number;
  /** In the user's language, as far as people have a word for it there. */
  food_name: string;
  /** The database's number of its group, such as 900 for fruit. Where a food has no picture, its group's stands for it. */
  food_group: number;
  /** "USDA" marks a food of the public database. */
  table_source: string;
  /** As many as are usual of what people count: two eggs, and not one serving of two. */
  serving_number: number;
  /** The name of the serving, one of `measurement_types`. */
  serving_type: string;
  /** Of all servings together. */
  quantity_in_grams: number;
  /**
   * The grams of one serving by its name, `{"slice":28,"g":1,"oz":28.35}`. Those of `scale_units` are always among them, for
   * users who weigh their food. In other languages than English a name says itself what it has more for several:
   * "Scheibe(n)".
   */
  measurement_types: Record<string, number>;
  /** In the whole quantity. */
  nutrients: Nutrients;
  /** Any text: it goes back to the server as it came. */
  entry_source: string;
  /** The `meal_id` of the recipe that it belongs to. */
  meal_identifier?: number;
  instance_within_meal?: number;
}

export interface RecommendedFood extends Food {
  /** The nutrient that it is recommended for, in English, such as "protein". */
  recommendation_target: string;
}

/** A food that was eaten. */
export interface LoggedFood extends Food {
  nutrition_record_id: number;
  /** 1 breakfast, 3 lunch, 5 dinner, 0 snacks. */
  meal_class_number: number;
  /** That of the write which logged it, such as "food -78894923": by it the phone knows the food when the reply got lost. */
  write_about?: string | undefined;
}

/** What a day's training has burned; null stands for nothing. */
export interface Burned {
  /** In kcal. */
  calories_burned: number | null;
  /** In grams of carbohydrate. */
  glycogen_burned: number | null;
}

/** A food that the user has built, with its amounts in 100 g. */
export interface OwnFood {
  NDB_no: number;
  food_name: string;
  /** The name of a serving, as the user has typed it. */
  default_measurement: string;
  /** Grams of one serving. */
  weight: number;
  nutrients: Nutrients;
  /** That of the write which made it. */
  write_about?: string | undefined;
}

/**
 * What a day should bring of one nutrient, from `target_value`:
 *
 * - `range`: about so much, to 5 % with a priority of 1 or 2, to 15 % with 3
 * - `variable_range`: from there to `range_high`, or at least so much where that is less
 * - `min`, `max`: at least, or at most so much; a limit that the user has set stands in `range_high`, too
 */
export interface NutrientTarget {
  /** Such as "saturated_fat". */
  nutrient_name: string;
  /** As in `Nutrients`. */
  nutrient_id: number;
  target_value: number;
  /** What was eaten of it that day. The app counts it by itself. */
  current_value: number;
  /** As the user reads it: "kcal", "g", "mg". */
  unit: string;
  /**
   * How large its bar is: 1 across the screen, as for calories, 2 beside up to three others, 3 small. Without one of these
   * there is no bar, nor for 3 where more than four have 2.
   */
  priority: number;
  /** The app has no use for it. */
  upper_limit: number;
  prescription_type: 'range' | 'variable_range' | 'min' | 'max';
  /** A number, or empty for none. */
  range_high: string;
}

export interface Ingredient {
  /** How many servings of the ingredient are in one of the meal. */
  serving_size: number;
  serving_type: string;
  name: string;
  /** Of one serving of the ingredient, in grams. */
  serving_weight: number;
  NDB_no: number;
  /** The `meal_id` of the recipe. What the user has again and again is none. */
  meal_identifier?: number;
}

/** A recipe, for one serving. */
export interface Meal {
  meal_id: number;
  title: string;
  prep_time: Minutes;
  /** In English, as the filters name it: "Global", "American", "Mexican", "Italian", "Greek", "Asian" or "South_American". */
  cuisine: string;
  breakfast: boolean;
  lunch: boolean;
  dinner: boolean;
  nutrients: Nutrients;
  instructions: string[];
  /** By their place, from "1" on. */
  food_details: Record<string, Ingredient>;
}

/** An ingredient that was eaten, with the fields of a `Food`. */
export interface ServedIngredient {
  NDB_no: number;
  serving_number: number;
  serving_type: string;
  quantity_in_grams: number;
  meal_identifier?: number;
}

interface AskedDay extends OfDay, Language {}

/** A food of the user's as its form has it. Numbers have a point, whatever the user types. */
export interface TypedFood {
  custom_food_builder_name: string;
  /** The name of a serving. */
  custom_food_builder_measurement: string;
  /** The grams of one serving, such as "30". */
  custom_food_builder_weight: string;
  /** The amount in one serving, such as "4.05"; empty where it isn't known. */
  [nutrients: `nutrients_${number}`]: string;
}

interface SentFood extends UserOfVersion, TypedFood {
  /** The number of the food that is changed; empty for a new one. */
  hidden_NDB_no_field: number | '';
  /** The names of the fields that were changed; what another device has made of the others meanwhile stays. */
  changed: Json<string[]>;
}

/** Targets, foods and recipes, and what was eaten. */
export interface NutritionScripts {
  /**
   * The targets of a day: what it should bring of each nutrient. A day that is over keeps those of the goal that the user had
   * then.
   */
  stringtest_nutrition_targets_retrieve: {
    sent: AskedDay & { external_load?: Noted<'yes'> };
    answer: NutrientTarget[];
  };
  /** The foods of a day, and behind them what was burned. */
  stringtest_nutrition_food_log: {
    sent: OfDay;
    answer: [...LoggedFood[], Pick<Burned, 'calories_burned'>, Pick<Burned, 'glycogen_burned'>];
  };
  /** Logs a food on a day, and answers with its `nutrition_record_id`. */
  nutrition_add_to_food_log: {
    sent: OfDay & {
      NDB_no: number;
      /** As `meal_class_number`. */
      meal_of_day: number;
      serving_number: number;
      serving_type: string;
      /** The grams of one serving. */
      weight: number;
      entry_source: string;
      /** What the user typed to find it, and its place among the foods that were found, from 0 on. */
      searchTermCleaned: Noted;
      positionSelected: Noted<number>;
    };
    answer: string;
  };
  /** Changes how much of a logged food was eaten, or at which meal. */
  nutrition_update_food_quantity: {
    sent: OfDay & {
      nutrition_record_id: number;
      /** How many servings. */
      serv_num: number;
      /** The grams of all servings together. */
      weight: number;
      meal_class_number: number;
    };
    answer: Nothing;
  };
  /** Takes out the food with that id, and what was logged about the same thing: the phone may not have got its id. */
  nutrition_food_log_remove: { sent: OfDay & { nutrition_record_id: number }; answer: Nothing };
  /** Logs each ingredient of a recipe as a food of its own, and answers with these. */
  nutrition_meal_add: {
    sent: UserOfVersion & {
      date: Day;
      /** As `meal_class_number`. */
      meal: number;
      /** The ingredients, as a list or by their place. */
      meal_details: Json<ServedIngredient[] | Record<string, ServedIngredient>>;
    };
    answer: LoggedFood[];
  };
  /**
   * Finds foods by what the user types, such as "2 eggs". Those that fit best come first, and among equals what the user eats
   * often. For no text, foods that the user has built of late, then those that they log again and again or have had last,
   * that of the present meal first.
   */
  stringtest_nutrition_food_search_main: {
    /** `food_find` is the text. `searching` is always "yes", and `page_number` 1: all come at once. */
    sent: UserOfVersion & Language & { food_find: string; searching: Noted; page_number: Noted<number> };
    answer: Food[];
  };
  /** All foods that the user has built. */
  nutrition_food_custom_display: { sent: AskedDay; answer: OwnFood[] };
  /**
   * Makes a food of the user's, and answers with its `NDB_no`. A new one about the same thing takes the place of the one
   * before.
   */
  nutrition_food_builder_create: { sent: SentFood; answer: string };
  /** The same for a correction. What was eaten of that food today follows it; days that are over stay as they are. */
  nutrition_food_builder_update: { sent: SentFood; answer: string };
  /** Foods for what the day still lacks, as long as it has room for any. */
  stringtest_nutrition_recommendations_foods: {
    sent: AskedDay;
    answer: RecommendedFood[];
  };
  /**
   * Recommends recipes, in the order in which they suit the hour and the day. First comes what the user has at that meal
   * again and again, as they had it last, so that they log it at once.
   */
  nutrition_meal_recommendation_generate: {
    /** The longest time to cook. */
    sent: AskedDay & { max_prep_time: Minutes };
    answer: Meal[];
  };
  /** Whether weight and height are known. */
  body_data_recorded_check: { sent: UserOfVersion; answer: 'true' | 'false' };
}

import type { Day, Json, Moment } from './fields';

/** What a night, the steps or a workout changed on a day. */
export interface Adaptation {
  /** How many kilocalories more may be eaten, 120 or "+120". */
  calories?: number | string;
  /** The same in grams of carbohydrate. */
  carbs?: number | string;
  /** Which way the workout changed, such as "sleep_dep". */
  value?: string;
}

export interface DayRecord {
  value: number | string;
  sleep?: Adaptation;
  steps?: Adaptation;
  workout?: Adaptation;
}

/** How fast the heart beat on a day, as percentiles, in thousandths: 64000 are 64 beats a minute. */
export interface HeartRate {
  date: Moment;
  pct05: number;
  pct25: number;
  pct50: number;
  pct75: number;
  pct95: number;
}

/** Nutrients by their groups. Those at the ends have a size, which says only how they compare. */
export interface NutrientTree {
  name: string;
  size?: number;
  children?: NutrientTree[];
}

/** Exercises by their kinds, in the same way, with minutes as sizes. An `id` is that of the parent and the own name. */
export interface ExerciseTree {
  id: string;
  name: string;
  size?: number;
  children?: ExerciseTree[];
}

/** What all charts are drawn from; each member may be missing, or hold nothing. */
export interface Charts {
  /** Minutes trained and asleep, steps and kilocalories by day, the oldest first. */
  train?: Record<Day, DayRecord> | null;
  sleep?: Record<Day, DayRecord> | null;
  steps?: Record<Day, DayRecord> | null;
  calories?: Record<Day, DayRecord> | null;
  /** How much is trained of each kind, such as "strength"; the most is 100. */
  radar_data?: { area: string; value: number | string }[] | '' | null;
  /** How much each `MuscleGroup` and each plane is trained, from 0 to 1. */
  muscle_grades?: Record<string, number> | object[] | null;
  planar_vol?: Partial<Record<'saggital' | 'frontal' | 'transverse', number>> | null;
  /** For each day its minutes by kind: `{"Date":"2026-12-27","strength":20}`. */
  exercise_types?: Json<object[]> | null;
  /** Kilocalories by macronutrient, as a list without its brackets: `{"label":"Carbs","value":900},{"label":…`. */
  nutrition_pie?: Json<object[]> | null;
  /** The same for each day: `{"Date":"2026-12-27","carbs":900,"fats":600,"protein":400}`. */
  nutrition_stacked?: object[] | null;
  /** The newest weight first, in kilograms or pounds as the user has chosen. */
  weight_and_body_fat?: { dataByTopic?: { dates?: { date: Day; value: number | string }[] }[] } | null;
  heart_rate?: { raw_data?: HeartRate[] } | null;
  sleep_cycles?: { asleep: Moment; awake: Moment }[] | null;
  nutrition_probable_starburst?: Json<NutrientTree> | null;
  exercise_types_hierarchical?: Json<ExerciseTree> | null;
  /** By the id of a node with children, and by exercise id: `{name, size, image_exists}`, the last one "yes" or "no". */
  exercise_totals_by_class?: Json<object> | null;
  /** By exercise id its recorded sets: `{date, prot_type, primaryValue, secondaryValue, …}` with the set's own values. */
  time_series_pure_json?: Json<object> | null;
  /** By exercise id the name of each exercise that has a history. */
  name_values_all_ex_array?: Record<string, string> | null;
  /** By nutrient number, and by food: `{name, size}`. */
  nutrient_totals_by_food?: Json<object> | null;
}

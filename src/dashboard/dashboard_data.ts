import type { Bar, Bars } from './history_bars';

/** What a night, the steps or a workout changed on a day. Amounts may be texts with a sign. */
export interface Adaptation {
  calories?: number | string;
  carbs?: number | string;
  /** Which way the workout changed, such as "sleep_dep". */
  value?: string;
  /** Made up, for a user without a past. */
  sample?: boolean;
}

export interface DayRecord {
  value: number | string;
  sleep?: Adaptation;
  steps?: Adaptation;
  workout?: Adaptation;
}

/** By day, "2026-03-09", the oldest first. */
export type DailySeries = Record<string, DayRecord>;

export type HistoryCategory = 'train' | 'sleep' | 'steps' | 'calories';

/** A text that holds JSON: the chart that reads it decodes it. */
export type JsonText = string;

/** What all charts are drawn from, as the server sends it; each key may be missing, or hold nothing. */
export interface DashboardData extends Partial<Record<HistoryCategory, DailySeries | null>> {
  /** How much is trained of each kind; the most is 100. */
  radar_data?: { area: string; value: number | string }[] | '' | null;
  /** From 0 to 1. */
  muscle_grades?: Record<string, number> | object[] | null;
  planar_vol?: Partial<Record<'saggital' | 'frontal' | 'transverse', number>> | null;
  /** For each day `Date` and the minutes of each kind. */
  exercise_types?: JsonText | null;
  /** `{label, value}` of each macronutrient, without the brackets of a list. */
  nutrition_pie?: JsonText | null;
  /** For each day `Date` and the grams of each macronutrient. */
  nutrition_stacked?: object[] | null;
  weight_and_body_fat?: { dataByTopic?: { dates?: { date: string; value: number | string }[] }[] } | null;
  heart_rate?: { raw_data?: HeartRate[] } | null;
  sleep_cycles?: { asleep: string; awake: string }[] | null;
  /** A tree of `{name, children}` with `{name, size}` at its ends. */
  nutrition_probable_starburst?: JsonText | null;
  /** The same with an `id` for each node: that of its parent and its own name. */
  exercise_types_hierarchical?: JsonText | null;
  /** By the id of a node with children, and by exercise id: `{name, size, image_exists}`. */
  exercise_totals_by_class?: JsonText | null;
  /** By exercise id the recorded sets: `{date, prot_type, primaryValue, secondaryValue, …}`. */
  time_series_pure_json?: JsonText | null;
  /** By exercise id the name of each exercise that has a history. */
  name_values_all_ex_array?: Record<string, string> | null;
  /** By nutrient number, and by food: `{name, size}`. */
  nutrient_totals_by_food?: JsonText | null;
  /** The hours of sleep as the app counts them. */
  nights?: Bar[];
  /** With the samples alone: the histories on the screen, which they follow. */
  history?: Bars;
}

/** Percentiles of a day, in thousandths. */
export interface HeartRate {
  date: string;
  pct05: number;
  pct25: number;
  pct50: number;
  pct75: number;
  pct95: number;
}

export let chart_data: DashboardData = {};
/** The bars of each category's history. */
export let histories: Bars = { train: [], sleep: [], steps: [], calories: [] };
/** A download has arrived since the start. */
export let has_charts = false;

export function takeInCharts(data: DashboardData): void {
  chart_data = data;
  has_charts = true;
}

export function takeBars(bars: Bars): void {
  histories = bars;
}

import type { Charts, Adaptation as SentAdaptation, DayRecord as SentDay } from '../../protocol';
import type { Bar, Bars } from './history_bars';

/** What a night, the steps or a workout changed on a day. */
export interface Adaptation extends SentAdaptation {
  /** Made up, for a user without a past. */
  sample?: boolean;
}

export type DayRecord = Pick<SentDay, 'value'> & Partial<Record<keyof Omit<SentDay, 'value'>, Adaptation>>;

/** By day, "2026-03-09", the oldest first. */
export type DailySeries = Record<string, DayRecord>;

export type HistoryCategory = 'train' | 'sleep' | 'steps' | 'calories';

/** What all charts are drawn from. */
export interface DashboardData extends Charts {
  /** The hours of sleep as the app counts them. */
  nights?: Bar[];
  /** With the samples alone: the histories on the screen, which they follow. */
  history?: Bars;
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

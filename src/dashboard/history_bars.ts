import { addDays } from '../platform/dates';
import type { Adaptation, DailySeries, DashboardData, DayRecord, HistoryCategory } from './dashboard_data';

/** A day of a history. */
export interface Bar {
  day: string;
  /** Minutes trained, hours asleep, steps, or kilocalories. */
  value: number;
  is_sample: boolean;
  /** The changes of the day; none on a day without a value. */
  adaptations: Partial<Record<Cause, Adaptation>>;
}

export type Bars = Record<HistoryCategory, Bar[]>;

export const causes = ['sleep', 'steps', 'workout'] as const;
export type Cause = (typeof causes)[number];

interface Surroundings {
  /** The last day that has a bar. */
  today: string;
  is_first_day: boolean;
  /** The latest plan, which made-up days resemble. */
  workout_minutes?: number;
  calories?: number;
}

const categories: HistoryCategory[] = ['train', 'sleep', 'steps', 'calories'];

/** The bars of each history. One without any value is made up, and all are on the user's first day. */
export function historyBars(data: DashboardData, around: Surroundings): Bars {
  return Object.fromEntries(
    categories.map(category => [category, barsOf(category, data[category] ?? {}, around)]),
  ) as Bars;
}

function barsOf(category: HistoryCategory, series: DailySeries, around: Surroundings): Bar[] {
  const total = Object.values(series).reduce((sum, record) => sum + Number(record.value), 0);
  const is_sample = total === 0 || around.is_first_day;
  const sampleDay = sampleDays(around)[category];
  return Object.entries(series)
    .filter(([day]) => day <= around.today)
    .map(([day, real], place) => {
      const record = is_sample ? sampleDay(place) : real;
      // A day may come without a value.
      const value = (Number(record.value) || 0) / (category === 'sleep' && !is_sample ? 60 : 1);
      const known = value > 0 ? causes.filter(cause => record[cause]) : [];
      const adaptations = Object.fromEntries(known.map(cause => [cause, record[cause]]));
      return { day, value, is_sample, adaptations };
    });
}

const between = (min: number, max: number): number => min + Math.random() * (max - min);

/** Days as they might have been, by their places: which ones are high, low or changed is the same each time. */
function sampleDays({
  workout_minutes,
  calories,
}: Surroundings): Record<HistoryCategory, (place: number) => DayRecord> {
  let marks = 0;
  /** True but for the second time. */
  const mark = () => marks++ !== 1;
  const minutesOf = (place: number) => {
    if (place % 3 === 1) return (workout_minutes || 45) * between(0.8, 1.2);
    return place % 4 === 2 ? 15 * between(0.5, 2) : 0;
  };
  return {
    train(place) {
      const activity = place % 2 === 1 ? 'high_activity' : 'chronic_inactivity';
      return {
        value: minutesOf(place),
        ...(place % 4 === 3 && { sleep: { value: 'sleep_good', sample: true } }),
        ...(place % 3 === 1 && mark() && { steps: { value: activity, sample: true } }),
      };
    },
    calories(place) {
      const minutes = minutesOf(place);
      const burned = Math.ceil(Math.round(between(20, 200)) / 10) * 10;
      return {
        value: (calories || 2000) * between(0.8, 1.2),
        ...(minutes > 0 && { workout: { calories: minutes * 2.2, carbs: minutes * 0.47, sample: true } }),
        ...(place % 3 === 1 && mark() && { steps: { calories: place % 2 === 0 ? -burned : burned } }),
      };
    },
    steps(place) {
      const value = 10_000 * between(0.8, 1.2);
      if (place % 3 === 1 || !mark()) return { value };
      return { value: value * 0.3 * (place % 2 === 1 ? 2 : 1) };
    },
    sleep: place => ({ value: 7 * between(0.9, 1.1) * (place % 4 === 3 ? 1.3 : 1) }),
  };
}

/** The days of a series as it was sent; none when it is something else. */
export function daysOf(sent: unknown): DailySeries {
  const days = Object.entries(sent ?? {});
  return Object.fromEntries(days.filter(([, record]) => typeof record === 'object' && record !== null));
}

/**
 * The series with the days that the phone itself knows better, no older than the server's. Where there are days between that
 * neither knows, the phone's begin it: each bar is a day after the one before.
 */
export function withPhoneDays(
  series: DailySeries,
  phone_days: Record<string, number>,
  today: string,
): DailySeries {
  const oldest = Object.keys(series)[0] ?? addDays(today, -14);
  const known = Object.entries(phone_days)
    .filter(([day]) => day >= oldest)
    .sort(([a], [b]) => (a < b ? -1 : 1));
  const first = known[0]?.[0];
  const is_apart = first !== undefined && !(addDays(first, -1) in series) && !(first in series);
  const phone_series = Object.fromEntries(known.map(([day, value]) => [day, { value }]));
  const merged = { ...(is_apart ? {} : series), ...phone_series };
  return Object.fromEntries(Object.entries(merged).sort(([a], [b]) => (a < b ? -1 : 1)));
}

import type { DayValues } from './series';

interface Bucket {
  startDate: string;
  endDate: string;
  value: unknown;
}

const sleep_names = ['sleep', 'sleep.rem', 'sleep.light', 'sleep.deep'];

/** The steps of each day from the health platform's answer. */
export function stepsByDay(json: string): DayValues {
  return Object.fromEntries((JSON.parse(json) as Bucket[]).map(day => [day.startDate, Number(day.value)]));
}

/** The minutes asleep from its answer about activities. A night belongs to the day on which it ends. */
export function sleepByDay(json: string): DayValues {
  const minutes: DayValues = {};
  for (const { endDate, value } of JSON.parse(json) as Bucket[]) {
    const activities = value as Record<string, { duration: number } | undefined>;
    const phases = sleep_names.flatMap(name => activities[name] ?? []);
    if (phases.length) minutes[endDate] = phases.reduce((sum, { duration }) => sum + duration, 0) / 60_000;
  }
  return minutes;
}

import type { Charts, HeartRate } from '../protocol';
import { addDays } from './dates';
import { type Account, isMetric } from './world';

const heart_days = 39;
const nights = 14;

/** The charts of weight, heart and sleep, each without data where the account has none. */
export function bodyCharts(account: Account, today: string): Charts {
  return {
    weight_and_body_fat: weightChart(account),
    heart_rate: heartRate(account, today),
    sleep_cycles: sleepCycles(account, today),
  };
}

/** The newest weight first, in the user's unit. */
function weightChart(account: Account): object {
  const factor = isMetric(account) ? 0.45359237 : 1;
  const dates = Object.entries(account.weights ?? {})
    .sort(([a], [b]) => b.localeCompare(a))
    .map(([date, pounds]) => ({ date, value: (pounds * factor).toFixed(1) }));
  return { dataByTopic: dates.length > 0 ? [{ topicName: 'weight', topic: 1, dates }] : [] };
}

/** A heart beats faster on a day with many steps and after a short night. */
function heartRate(account: Account, today: string): object | null {
  const isKnown = (date: string) => Boolean(account.steps[date] && account.sleep[date]);
  const known = latestDays(today, heart_days, Object.keys(account.steps).filter(isKnown)).filter(isKnown);
  if (known.length === 0) return null;
  const raw_data = known.map((date): HeartRate => {
    const active = account.steps[date]! / 1000;
    const tired = Math.max(0, 480 - account.sleep[date]!) / 60;
    const thousandths = (rest: number, per_step: number) =>
      Math.round(1000 * (rest + active * per_step + tired));
    return {
      date: `${date} 12:00:00`,
      pct05: thousandths(50, 0.2),
      pct25: thousandths(57, 0.4),
      pct50: thousandths(64, 0.7),
      pct75: thousandths(74, 1.5),
      pct95: thousandths(98, 4),
    };
  });
  return { raw_data, marker_data: [] };
}

/** The nights of a user who gets up at seven. */
function sleepCycles(account: Account, today: string): Charts['sleep_cycles'] {
  return latestDays(today, nights, daysWith(account.sleep, Boolean)).flatMap(date => {
    const minutes = account.sleep[date];
    if (!minutes) return [];
    const awake = Date.parse(`${date}T07:00:00Z`);
    const text = (time: number) => new Date(time).toISOString().slice(0, 19).replace('T', ' ');
    return [{ asleep: text(awake - minutes * 60_000), awake: text(awake) }];
  });
}

/** So many days up to today; after a longer break, up to the latest one of which something is known. */
export function latestDays(today: string, count: number, known: string[]): string[] {
  const days = lastDays(today, count);
  const latest = known.reduce((newest, day) => (day <= today && day > newest ? day : newest), '');
  return latest && latest < days[0]! ? lastDays(latest, count) : days;
}

/** The days whose value counts. */
export function daysWith<Value>(values: Record<string, Value>, counts: (value: Value) => boolean): string[] {
  return Object.keys(values).filter(day => counts(values[day]!));
}

/** So many days up to the given one, the oldest first. */
export function lastDays(today: string, count: number): string[] {
  return Array.from({ length: count }, (_, index) => addDays(today, index - count + 1));
}

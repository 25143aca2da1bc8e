/*
 * Answers one request with all the charts of an account. The endpoint first picks two windows of
 * 15 days, one for training and one for food, each of which moves back when the newest entry lies
 * before it. The sets and dates then go to the chart builders, whose results are spread into one
 * object, so their keys must not collide. Sleep and steps pick windows of their own.
 */
import { minutesOfWorkout } from '../protocol/sets';
import type { Endpoints } from './call';
import { caloriesBurned } from './calories';
import { bodyCharts, daysWith, lastDays, latestDays } from './dashboard_body';
import { nutritionCharts } from './dashboard_nutrition';
import { trainingCharts } from './dashboard_training';
import { doneSets } from './done_sets';
import { totalNutrients } from './food_table';
import type { Account } from './world';

const history_days = 15;
const chart_days = 84;

/** All charts at once, counted from what the account holds. */
export const dashboard_endpoints = {
  dashboard_data_wenlo: call => {
    const { account, today } = call;
    const sets = doneSets(account, '', today);
    const trained = latestDays(
      today,
      history_days,
      sets.map(({ date }) => date),
    );
    const eaten = latestDays(
      today,
      history_days,
      daysWith(account.food_log, foods => foods.length > 0),
    );
    // Days are "Y-m-d" texts, so comparing them as text is comparing them by date.
    const setsSince = (day: string) => sets.filter(({ date }) => date >= day);
    return {
      dashboard_data: {
        ...dailySeries(account, today, trained, eaten),
        ...trainingCharts(
          setsSince(lastDays(trained.at(-1)!, chart_days)[0]!),
          setsSince(trained[0]!),
          trained,
        ),
        ...nutritionCharts(account.food_log, eaten),
        ...bodyCharts(account, today),
      },
    };
  },
} satisfies Partial<Endpoints>;

/** The bars of each day; a series without any value stays empty. */
function dailySeries(
  account: Account,
  today: string,
  trained: string[],
  eaten: string[],
): Record<string, object> {
  const series = (
    dates: string[],
    amountOn: (date: string) => number,
    extra: (date: string) => object = () => ({}),
  ) => {
    // Rounding comes before the check for emptiness, so a series whose amounts all lie below 0.5
    // counts as empty.
    const days = dates.map(date => [date, { value: Math.round(amountOn(date)), ...extra(date) }] as const);
    return days.some(([, day]) => day.value > 0) ? Object.fromEntries(days) : {};
  };
  // Boolean drops days with a 0, so that they can't hold the window in place.
  const measured = (values: Record<string, number>) =>
    series(latestDays(today, history_days, daysWith(values, Boolean)), date => values[date] ?? 0);
  return {
    train: series(
      trained,
      date => minutesOfWorkout(account.days[date]?.exercises ?? []),
      date => adaptations(account, date),
    ),
    sleep: measured(account.sleep),
    steps: measured(account.steps),
    calories: series(
      eaten,
      date => totalNutrients(account.food_log[date] ?? [])[208] ?? 0,
      date => {
        const burned = caloriesBurned(account, date);
        // Burning 300 kcal gives 39 for carbs; a day that burned nothing gets no workout key.
        return burned > 0 ? { workout: { calories: burned, carbs: Math.round(burned * 0.13) } } : {};
      },
    ),
  };
}

/** What the night and the steps did to a workout. */
function adaptations(account: Account, date: string): object {
  const slept = account.sleep[date] ?? 0;
  // A 0 means that nothing is known of the night, so it isn't a short one. From 300 to 480
  // minutes, both included, there is no mark.
  const night = slept > 480 ? 'sleep_good' : slept > 0 && slept < 300 ? 'sleep_dep' : undefined;
  return {
    ...(night && { sleep: { value: night } }),
    ...((account.steps[date] ?? 0) > 12000 && { steps: { value: 'high_activity' } }),
  };
}

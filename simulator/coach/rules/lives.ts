import { addDays } from '../../dates';
import type { Account } from '../../world';
import { rateSet } from '../rating';
import { accountOf, type Who } from './people';
import { finish, first_monday, type Period, sign_up_day, together, type Workout, workoutOn } from './plans';
import { effortOf } from './rule';

/** Half a year of training, week by week, each workout as it was planned after all that had been done before. */
export interface Life {
  who: Who;
  account: Account;
  weeks: Period[];
}

export const weeks_of_life = 26;
/** The first week of ten without training, and the first one after them, for those who stop for a while. */
export const pause = { from: 8, to: 18 };

export function lifeOf(who: Who): Life {
  const account = accountOf(who, sign_up_day);
  let planned = 0;
  const limits = new Map<number, number>();
  const weeks = Array.from({ length: weeks_of_life }, (_, week) => {
    if (who.habit === 'interrupted' && week >= pause.from && week < pause.to) return together([]);
    const days = [0, 1, 2, 3, 4, 5, 6].map(day => addDays(first_monday, 7 * week + day));
    return together(
      days.flatMap(date => {
        account.today = date;
        const workout = workoutOn(account, date);
        if (workout.all.length === 0) return [];
        // Who does half of a workout also skips two of five, so that no session is always left out.
        if (who.habit !== 'half' || [0, 2, 3].includes(planned++ % 5)) train(account, workout, who, limits);
        return [workout];
      }),
    );
  });
  return { who, account, weeks };
}

function train(account: Account, workout: Workout, { habit }: Who, limits: Map<number, number>): void {
  if (habit === 'half') return finish(account, workout, 'half');
  finish(account, workout);
  if (habit === 'overtaxed') findTooMuch(account, workout);
  if (habit === 'at_ease') rateAll(account, workout, '1');
  if (habit !== 'limited') return;
  for (const entry of workout.lifts) {
    const { ex_id } = entry.record;
    const limit = limits.get(ex_id) ?? 1.1 * effortOf(entry);
    limits.set(ex_id, limit);
    if (effortOf(entry) > limit) findTooMuch(account, workout, ex_id);
  }
}

/** Each set that was done, or those of one exercise, are said to be too much, so that the next one is lighter. */
export function findTooMuch(account: Account, workout: Workout, ex_id?: number): void {
  rateAll(account, workout, '5', ex_id);
}

function rateAll(account: Account, workout: Workout, rating: string, ex_id?: number): void {
  for (const exercise of account.days[workout.date]!.exercises!) {
    if (ex_id && exercise.ex_id !== ex_id) continue;
    const sets = Object.entries(exercise.protocol);
    for (const [, set] of sets) set.recorded = '0';
    for (const [number, set] of sets) {
      set.recorded = '1';
      rateSet(account, workout.date, exercise, Number(number), rating);
    }
  }
}

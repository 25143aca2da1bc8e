import type { Exercise } from '../protocol';
import { bodyOf, kilograms_in_pound } from './body';
import { planDay } from './coach/plan';
import foods from './data/past_foods.json';
import { addDays, weekdayIndex, weekdayOf } from './dates';
import { toExercises } from './day';
import { findFood } from './food_table';
import { logFood } from './foods';
import { type Account, isMetric, localDate, preference, setPreference, type World } from './world';

const weeks = 12;
const days_with_foods = 30;

/** Goals in turn, three weeks each, so that every kind of exercise was done; the last one is today's. */
const earlier_goals = ['soccer', 'lifting', 'bulk'];

/** Grams, a name for readers, and the number of the food. */
type Portion = [number, string, number];

/** Twelve weeks of workouts, foods, steps, sleep and weight before today; the same account always gets the same. */
export function givePast(world: World, account: Account, now: Date): void {
  const today = localDate(now);
  for (let back = weeks * 7; back > 0; back--) {
    const date = addDays(today, -back);
    const week = weeks - Math.ceil(back / 7);
    account.steps[date] ??= Math.round(between(4000, 14000, date, 'steps'));
    account.sleep[date] ??= sleepOf(date);
    if (back % 5 !== 3) train(account, date, week, addDays(today, -weeks * 7));
    if (back <= days_with_foods && !account.food_log[date]) eat(world, account, date);
  }
  const pounds = bodyOf(account).kilograms / kilograms_in_pound;
  for (let back = weeks; back > 0; back--) {
    const date = addDays(today, -7 * back);
    const weight = pounds + 0.6 * back + between(-0.4, 0.4, date, 'weight');
    account.weights = { ...account.weights, [date]: Math.round(weight * 10) / 10 };
  }
}

/** The plan of that day as it was then, done from the first set to the last. */
function train(account: Account, date: string, week: number, first_day: string): void {
  if (account.days[date]) return;
  const goal = earlier_goals[Math.floor(week / 3)] ?? preference(account, 'goal');
  const person = {
    ...account,
    preferences: account.preferences.map(each => ({ ...each })),
    days: {},
    today: first_day,
  };
  setPreference(person, 'goal', { text: goal });
  // Nobody new jumps.
  setPreference(person, 'experience_level', { text: '3' });
  setPreference(person, 'cardio_day_sat', { text: 'intervals' });
  const exercises = toExercises(planDay(person, date));
  if (exercises.length === 0) return;
  const step = isMetric(account) ? 2.5 : 5;
  for (const exercise of exercises) finish(exercise, week, step);
  account.days[date] = { exercises, completed: true };
}

/** Weights go up every other week; one week in four is a light one. */
function finish(exercise: Exercise, week: number, step: number): void {
  const share = (0.85 + 0.04 * Math.floor(week / 2)) * (week % 4 === 1 ? 0.85 : 1);
  for (const set of Object.values(exercise.protocol)) {
    set.recorded = '1';
    if (Number(set.weight)) {
      set.weight = String(Math.max(step, Math.round((Number(set.weight) * share) / step) * step));
    }
  }
  exercise.modified_by_user = 2;
}

/** One of the plates for each meal of that day. */
function eat(world: World, account: Account, date: string): void {
  const has = (meal: number, kind: keyof typeof foods) => {
    for (const [grams, , NDB_no] of pick(foods[kind] as Portion[][], date, kind)) {
      const [serving = '', weight = 100] =
        Object.entries(findFood(account, NDB_no)!.measurement_types)[0] ?? [];
      const servings = Math.max(1, Math.round((2 * grams) / weight)) / 2;
      const eaten = { meal: String(meal), servings, serving, grams: servings * weight };
      logFood(world, account, date, { NDB_no, source: 'usda', ...eaten });
    }
  };
  has(1, 'breakfast');
  has(3, 'lunch');
  has(5, 'dinner');
  has(0, 'snacks');
  if (weekdayIndex(date) >= 5) has(0, 'weekend_treats');
}

/** Five to eight and a half hours, and one short night a week. */
function sleepOf(date: string): number {
  const short = weekdayOf(date) === 'thu';
  return Math.round(short ? between(250, 295, date, 'sleep') : between(330, 510, date, 'sleep'));
}

function pick<Item>(items: Item[], date: string, topic: string): Item {
  return items[Math.floor(chance(date, topic) * items.length)]!;
}

function between(low: number, high: number, date: string, topic: string): number {
  return low + (high - low) * chance(date, topic);
}

/** A number from 0 to 1 that looks like chance and is the same for the same day and topic. */
function chance(date: string, topic: string): number {
  let hash = 2166136261;
  for (const letter of date + topic) hash = Math.imul(hash ^ letter.charCodeAt(0), 16777619);
  hash = Math.imul(hash ^ (hash >>> 15), 2246822507);
  return ((hash ^ (hash >>> 13)) >>> 0) / 2 ** 32;
}

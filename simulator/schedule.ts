import type { Exercise, Muscle, Weekday } from '../protocol';
import { usualMinutes } from '../protocol/sets';
import { goalOf } from './body';
import { hasRecordedSet, mainPart, wasWorkoutDone } from './coach/history';
import { most_days } from './coach/limits';
import { programmes } from './coach/programmes';
import { addDays, weekdayOf } from './dates';
import { weekdays } from './preferences';
import { type Day, isOn, levelOf, type Person, type Planner, preference } from './world';

/** How many times as long as the others the day of the long run is, where the coach spreads the time of a week. */
const long_day = 1.5;
/** Less than this share of a workout isn't worth a day of its own. */
const worth_a_day = 0.5;

/** The weekly minutes that suit an experience and a difficulty. */
export function optimalMinutes(experience: number, difficulty: number): number {
  return 109.5 + 30 * (experience - 2) + 20 * (difficulty - 2);
}

/** The weekdays on which the person trains. */
export function trainingDays(person: Person): Weekday[] {
  if (preference(person, 'quorva_managed_schedule') === '0') {
    return weekdays.filter(day => preference(person, day) === '1');
  }
  const days: Weekday[] = ['mon', 'wed', 'fri'];
  return levelOf(person, 'experience_level') >= 4 ? [...days, 'sat'] : days;
}

/** Whether a date is a training day of the person's. Everybody begins on the day of the sign-up. */
export function isTrainingDay(person: Planner, date: string): boolean {
  return trainingDays(person).includes(weekdayOf(date)) || person.sign_up_date.startsWith(date);
}

function hasWorkout(person: Planner, date: string): boolean {
  return person.days[date]?.minutes !== undefined || isTrainingDay(person, date);
}

/** The day whose workout a date has: its own, or one that was missed on a weekday of training, at most a week before. */
export function workoutDayOf(person: Planner, date: string): string | undefined {
  if (person.days[date]?.left_open) return undefined;
  if (hasWorkout(person, date)) return date;
  const taken = new Set<string>();
  for (let back = 14; back > 0; back--) {
    const missed = addDays(date, -back);
    const day = person.days[missed];
    if (!day?.left_open || !shareLeft(day) || !trainingDays(person).includes(weekdayOf(missed))) continue;
    const week = [1, 2, 3, 4, 5, 6, 7].map(days => addDays(missed, days));
    const free = week.find(each => !taken.has(each) && !hasWorkout(person, each));
    if (free === date) return missed;
    if (free) taken.add(free);
  }
  return undefined;
}

/** How much of a workout comes on another day, if it was missed: what was open, unless most of it was done. */
export function shareLeft(day: Day = {}): number {
  if (!day.left_open) return 1;
  const minutesIn = (exercises: Exercise[]) =>
    exercises
      .flatMap(each => Object.values(each.protocol).map(set => usualMinutes(each, set)))
      .reduce((total, minutes) => total + minutes, 0);
  const main = mainPart(day);
  const left = minutesIn(main.filter(each => !hasRecordedSet(each))) / Math.max(1, minutesIn(main));
  return wasWorkoutDone(day) || left < worth_a_day ? 0 : left;
}

/** How long a day's workout is. */
export function minutesOf(person: Person, date: string, day: Day): number {
  if (day.minutes !== undefined) return day.minutes;
  const weekday = weekdayOf(date);
  const own = ownMinutes(person, weekday);
  if (own) return own;
  const self_managed = preference(person, 'quorva_managed_schedule') === '0';
  const chosen = self_managed ? Number(preference(person, 'total_time_available')) : 0;
  const week =
    chosen > 0
      ? chosen
      : optimalMinutes(levelOf(person, 'experience_level'), levelOf(person, 'difficulty_level'));
  const days = trainingDays(person).length;
  const long_run = longRunDay(person);
  if (!long_run) return week / Math.max(1, days);
  return (week * (weekday === long_run ? long_day : 1)) / (days - 1 + long_day);
}

/** What the user has said that they can train on a weekday, if they say so of each. */
function ownMinutes(person: Person, weekday: Weekday): number | undefined {
  const are_own = preference(person, 'quorva_managed_schedule') === '0' && isOn(person, 'self_mng_time');
  if (!are_own) return undefined;
  return Number(person.preferences.find(({ type }) => type === weekday)?.detail) || 30;
}

/** Whether the user has given a day more time than each other one. */
export function isLongByWish(person: Person, date: string): boolean {
  const minutesOn = (day: Weekday) => ownMinutes(person, day) ?? 0;
  const weekday = weekdayOf(date);
  return trainingDays(person).every(day => day === weekday || minutesOn(day) < minutesOn(weekday));
}

/** The cardio that the user has chosen for a day of the week. */
export function chosenCardio(person: Person, weekday: Weekday): string {
  const chosen = preference(person, `cardio_day_${weekday}`);
  return chosen === 'not_selected' ? '' : chosen;
}

/** The muscles that the user has chosen for a day of the week. */
export function musclesOf({ muscles_schedule }: Person, weekday: Weekday): Muscle[] {
  const day_of_week = weekdays.indexOf(weekday) + 1;
  return muscles_schedule.filter(pair => pair.day_of_week === day_of_week).map(({ type }) => type);
}

/**
 * The weekday that is easy for a user who trains on all of them: one without chosen muscles, if possible without chosen
 * cardio, and far from that of the long run.
 */
export function easyDay(person: Person): Weekday | undefined {
  if (trainingDays(person).length <= most_days) return undefined;
  const long_run = longRunDay(person);
  const longest = weekdays.indexOf(long_run ?? 'sun');
  const far_first = [4, 3, 5, 2, 6, 1, 0].map(days => weekdays[(longest + days) % 7]!);
  const able = far_first.filter(day => day !== long_run && musclesOf(person, day).length === 0);
  return able.find(day => !chosenCardio(person, day)) ?? able[0];
}

/** The weekday with the most time, for the long run of a user who trains for a race; of days alike the last one. */
export function longRunDay(person: Person): Weekday | undefined {
  const days = trainingDays(person);
  if (programmes[goalOf(person)].focus !== 'race' || days.length < 2) return undefined;
  const minutesOn = (day: Weekday) => ownMinutes(person, day) ?? 0;
  return days.toSorted((a, b) => minutesOn(a) - minutesOn(b)).at(-1);
}

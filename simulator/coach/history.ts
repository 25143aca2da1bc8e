import type { Exercise, SetEntry } from '../../protocol';
import { isRecorded } from '../../protocol/sets';
import { daysBetween } from '../dates';
import { type Day, levelOf, type Planner } from '../world';
import { careFor } from './care';

export { isRecorded, isSlip } from '../../protocol/sets';

type Days = Planner['days'];

/** What sets are like by a value, whichever of them has ended early. */
export function usual(sets: SetEntry[], name: string): number {
  const values = sets.map(set => Number(set[name]) || 0).sort((one, other) => one - other);
  return values[Math.floor((values.length - 1) / 2)] ?? 0;
}

/** Whether any set of the exercise was done. */
export function hasRecordedSet(exercise: Pick<Exercise, 'protocol'>): boolean {
  return Object.values(exercise.protocol).some(isRecorded);
}

/** Whether all of its sets were done. */
export function isDone(exercise: Exercise): boolean {
  return Object.values(exercise.protocol).every(isRecorded);
}

/** Whether the user couldn't do the last rated set of an exercise that day. */
export function failedOn({ ratings }: Day, ex_id: number): boolean {
  return ratings?.[ex_id] === '5';
}

const latestFirst = (days: Days, before: string) =>
  Object.keys(days)
    .filter(date => date < before)
    .sort()
    .reverse();

/** Exercises that were done on a day. */
export interface Time {
  date: string;
  exercises: Exercise[];
}

/** The last times before a day that any of these exercises was done, the latest first. A circuit has it several times. */
export function lastTimes(days: Days, ex_ids: number[], before: string, count: number): Time[] {
  const found: Time[] = [];
  for (const date of latestFirst(days, before)) {
    if (found.length === count) break;
    const exercises = (days[date]?.exercises ?? []).filter(each => ex_ids.includes(each.ex_id));
    if (exercises.some(hasRecordedSet)) found.push({ date, exercises });
  }
  return found;
}

/** Each exercise as it stood on the last day before another on which it was done, by its number. */
export function latestTimes(days: Days, before: string): Map<number, Time> {
  const found = new Map<number, Time>();
  for (const date of latestFirst(days, before)) {
    const day = days[date]!.exercises ?? [];
    for (const each of day) {
      const { ex_id } = each;
      if (found.has(ex_id) || !hasRecordedSet(each)) continue;
      found.set(ex_id, { date, exercises: day.filter(other => other.ex_id === ex_id) });
    }
  }
  return found;
}

/** The days from one to before another on which anything was done, the latest first. */
export function trainedDays(days: Days, from: string, before: string): string[] {
  return latestFirst(days, before).filter(
    date => date >= from && days[date]!.exercises?.some(hasRecordedSet),
  );
}

/** Experience as it was told, from 1 to 5; it grows to the middle, with days that went well. */
export function experienceOn(person: Planner, date: string): number {
  const told = levelOf(person, 'experience_level');
  if (told > 2 || !careFor(person).gains_experience) return told;
  const managed = trainedDays(person.days, '', date).map(day => managedOn(person.days[day]!));
  const days = managed.reduce((total, each) => total + each, 0);
  return Math.min(3, told + Math.floor(days / 40));
}

/** What a day counts for: nothing if any of it was too much, and half if much of it was left out. */
function managedOn({ exercises = [], taken_out = [], ratings = {} }: Day): number {
  const planned = [...exercises, ...taken_out.filter(each => each.left_out)];
  const sets = planned.flatMap(({ protocol }) => Object.values(protocol));
  if (Object.values(ratings).includes('5')) return 0;
  return sets.filter(isRecorded).length >= 0.7 * sets.length ? 1 : 0.5;
}

/** What was done in the main part of a day, but for mobility and stretches. */
export function strainingPart(day: Day = {}): Exercise[] {
  return mainPart(day).filter(each => each.ex_type !== 'mobility_flexibility' && hasRecordedSet(each));
}

/** The main part of a day, with what was left out of it, or was open when it was said to be missed. */
export function mainPart({ exercises = [], left_open = [], taken_out = [] }: Day): Exercise[] {
  const left_out = taken_out.filter(each => each.left_out);
  return [...exercises, ...left_open, ...left_out].filter(each => each.ex_phase_class === 'main_workout');
}

export const hasLifts = (day: Day) => mainPart(day).some(each => each.ex_type === 'power');

/**
 * Whether half or more of a day's lifts were done, if only a set of each; without lifts half of the main part. Once the user has
 * left out the rest, what they did is all of it, with what they added.
 */
export function wasWorkoutDone(day: Day): boolean {
  if (day.taken_out?.some(each => each.left_out)) return !!day.exercises?.some(hasRecordedSet);
  const main = mainPart(day);
  const lifts = main.filter(each => each.ex_type === 'power');
  const counted = lifts.length > 0 ? lifts : main;
  return counted.length > 0 && counted.filter(hasRecordedSet).length >= counted.length / 2;
}

/** Whether half or more of the main part was too much on each of the last three days that had more than mobility. */
export function wasTooMuch(days: Days, before: string): boolean {
  let count = 0;
  for (const date of latestFirst(days, before)) {
    const main = strainingPart(days[date]);
    const too_much = main.filter(each => failedOn(days[date]!, each.ex_id));
    if (too_much.length < main.length / 2) return false;
    if (main.length > 0 && ++count === 3) return true;
  }
  return false;
}

/** The longest time without training, in days, between one day of training and another that is to come. */
export function longestBreak(days: Days, from: string, to: string): number {
  const trained = [to, ...trainedDays(days, from, to)];
  return Math.max(...trained.slice(1).map((date, at) => daysBetween(date, trained[at]!)));
}

/** The day on which the user trains again after the latest break of so many days; that may be the one to come. */
export function returnAfter(break_days: number, days: Days, to: string): string {
  const trained = [to, ...trainedDays(days, '', to)];
  return trained.find((day, at) => trained[at + 1] && daysBetween(trained[at + 1]!, day) >= break_days) ?? '';
}

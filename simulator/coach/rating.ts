import type { Exercise, SetEntry } from '../../protocol';
import { findExercise } from '../exercises';
import type { Account, Day, Person } from '../world';
import { weightsFor } from './first_weights';
import { isRecorded } from './history';

/** Steps up or down after a set that was very easy, easy, moderate, hard or too much. */
const steps_by_rating: Record<string, number> = { 1: 2, 2: 1, 4: -1, 5: -2 };

/** Keeps in mind for the next time what was too much, and adapts the rest of today. */
export function rateSet(
  account: Account,
  date: string,
  exercise: Exercise,
  rated: number,
  rating: string,
  sent?: SetEntry,
): string {
  const day = account.days[date]!;
  const others = (day.maxed_out ?? []).filter(ex_id => ex_id !== exercise.ex_id);
  day.maxed_out = rating === '5' ? [...others, exercise.ex_id] : others;
  if (rating === '5') keepAsPlanned(day, exercise, rated);
  return adaptSets(account, exercise, rated, rating, sent);
}

/** What follows gets lighter at once. So the next time needs to know what was too much, unless only the end of it was. */
function keepAsPlanned(day: Day, { ex_id, protocol }: Exercise, rated: number): void {
  const sets = Object.values(protocol);
  if (sets.length === 1 || rated < sets.length)
    day.overdone = { [ex_id]: { ...sets.at(-1)! }, ...day.overdone };
}

/**
 * Changes the open sets of an exercise after one that was rated, by what was done in it; tells which message says so. They
 * are counted from the rated set, so that a rating that arrives twice changes nothing more. A set that was planned heavier
 * than an easy one, or lighter than a hard one, stays.
 */
function adaptSets(
  person: Person,
  { ex_id, protocol, protocol_type }: Exercise,
  rated: number,
  rating: string,
  sent: SetEntry = {},
): string {
  const steps = steps_by_rating[rating] ?? 0;
  const planned = protocol[rated];
  if (!steps || !planned) return '';
  const open = Object.entries(protocol).flatMap(([number, set]) =>
    Number(number) > rated && !isRecorded(set) ? [set] : [],
  );
  const { lightest, step } = weightsFor(person, findExercise(ex_id)!);
  const in_minutes = ['sets_time_pace', 'time_distance'].includes(protocol_type);
  const measures: ['weight' | 'reps' | 'duration' | 'time', number, number, string][] = [
    ['weight', step, lightest, 'weight'],
    ['reps', 1, 1, 'reps'],
    ['duration', 5, 5, 'time'],
    ['time', in_minutes ? 1 : 5, in_minutes ? 1 : 5, 'time'],
  ];
  for (const [name, by, least, word] of measures) {
    const value = Number(sent[name] || planned[name]);
    // Two steps at once are too many for what is light.
    const change = Math.abs(steps * by) > 0.2 * value ? Math.sign(steps) * by : steps * by;
    // Somebody may have a lighter bar.
    const next = Math.max(Math.min(least, value), value + change);
    if (!(name in planned && value > 0) || next === value) continue;
    for (const set of open) {
      const own = Number(set[name]);
      const changed = steps > 0 ? Math.max(own, next) : Math.min(own, next);
      set[name] = String(changed);
      // Who has less time for the same way would have to be faster.
      if (name === 'time' && own > 0 && set.distance)
        set.distance = String(Math.round((10 * Number(set.distance) * changed) / own) / 10);
    }
    const has_changed = open.some(set => Number(set[name]) === next);
    return has_changed ? `${steps > 0 ? 'increased' : 'decreased'}_${word}` : '';
  }
  return '';
}

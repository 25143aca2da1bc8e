import type { Exercise, SetEntry } from '../../protocol';
import { plannedName } from '../../protocol/sets';
import { addDays } from '../dates';
import { findExercise } from '../exercises';
import type { Account, Day } from '../world';
import { earlier, effortOf } from './earlier';
import { noviceWeight, weightsFor } from './first_weights';
import { isRecorded } from './history';

/** Steps up or down after a set that was very easy, easy, moderate, hard or too much. */
const steps_by_rating: Record<string, number> = { 1: 2, 2: 1, 4: -1, 5: -2 };

/** What is easy gets heavier up to so many times what a beginner lifts. */
const strongest = 4;

/**
 * Keeps in mind for the next time how a set went, and changes the open sets after it by what was done in it; tells which message
 * says so. They are counted from the rated set, so that a rating that arrives twice changes nothing more.
 */
export function rateSet(
  account: Account,
  date: string,
  { ex_id, protocol, protocol_type }: Exercise,
  rated: number,
  rating: string,
  sent: SetEntry = {},
): string {
  const day = account.days[date]!;
  day.ratings = { ...day.ratings, [ex_id]: rating };
  if (rating === '5') keepAsPlanned(day, ex_id, Object.values(protocol), rated);
  const steps = steps_by_rating[rating];
  if (!steps) return '';
  const done = { ...protocol[rated], ...sent };
  const open = Object.values(protocol).filter((set, at) => at >= rated && !isRecorded(set));
  const facts = findExercise(ex_id)!;
  const { lightest, step } = weightsFor(account, facts);
  const most = protocol_type === 'set_rep' ? strongest * noviceWeight(account, facts, 0) : Infinity;
  const limit = Math.min(most, earlier(account, addDays(date, 1), ex_id)?.limit ?? Infinity);
  const by_time = ['sets_time_pace', 'time_distance'].includes(protocol_type) ? 1 : 5;
  const measures = { weight: step, reps: 1, duration: 5, time: by_time };
  for (const [name, by] of Object.entries(measures)) {
    const value = Number(protocol[rated]?.[name] && done[name]);
    // Where a step of weight is a lot, there are more repetitions, or fewer.
    if (!value || (name === 'weight' && by > 0.2 * value)) continue;
    // Two steps at once are too many for what is light. Somebody may have a lighter bar.
    const change = Math.abs(steps * by) > 0.2 * value ? Math.sign(steps) * by : steps * by;
    // What was typed may lie between the weights that there are.
    const nearest = Math.round((value + change) / by) * by;
    const next = Math.max(Math.min(name === 'weight' ? lightest : by, value), nearest);
    if (next === value) continue;
    if (steps > 0 && effortOf({ ...done, [name]: `${next}` }) >= limit) return '';
    if (!changeSets(open, name, next, steps > 0)) return '';
    return `${steps > 0 ? 'increased' : 'decreased'}_${name === 'duration' ? 'time' : name}`;
  }
  return '';
}

/** What follows gets lighter at once. So the next time needs to know what was too much, unless only the end of it was. */
function keepAsPlanned(day: Day, ex_id: number, sets: SetEntry[], rated: number): void {
  const [done, planned] = [sets[rated - 1], { ...sets.at(-1)! }];
  // Who gave up early has told how much it can be.
  for (const name of ['reps', 'duration'])
    if (Number(done?.[name]) < Number(planned[name])) planned[name] = done![name]!;
  if (sets.length === 1 || rated < sets.length) day.overdone = { [ex_id]: planned, ...day.overdone };
}

/** A set that was planned heavier than an easy one, or lighter than a hard one, stays. */
function changeSets(sets: SetEntry[], name: string, next: number, is_more: boolean): boolean {
  for (const set of sets) {
    const own = Number(set[name]);
    const changed = is_more ? Math.max(own, next) : Math.min(own, next);
    set[name] = String(changed);
    // That is its plan from now on: it has nothing in common any more with those planned like it.
    delete set[plannedName(name)];
    // Who has less time for the same way would have to be faster.
    if (name === 'time' && own > 0 && set.distance)
      set.distance = String(Math.round((10 * Number(set.distance) * changed) / own) / 10);
  }
  return sets.some(set => Number(set[name]) === next);
}

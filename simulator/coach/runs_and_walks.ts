import type { SetEntry } from '../../protocol';
import { bodyOf } from '../body';
import { canDo } from '../fitness_tests';
import { levelOf, type Planner } from '../world';
import { careFor } from './care';
import { keptAfter, long_break } from './earlier';
import { isRecorded, usual } from './history';
import { whole_squat } from './limits';

/** Seconds of a first run, and of the walk after it. */
const first_runs = { active_rest: '90', recorded: '0', time: '60' };
/** A user who is past fifty or begins anew has some minutes at first, since tendons are slower than lungs. */
const first_runs_back = { active_rest: '45', recorded: '0', time: '180' };
/** A user who always does half of it gets further, too, after so many times. */
const times_of_half = 6;

/** What has happened since the last run. */
interface Since {
  days_off: number;
  was_too_much: boolean;
  /** So is all else, or that was too long ago to tell anything. */
  begins_anew: boolean;
}

/** Users who are new to running or not strong enough yet walk in between, as do heavy ones, and old ones of little experience. */
export function isNewRunner(person: Planner): boolean {
  const is_weak = canDo(person, whole_squat.ex_id) === false;
  const has_experience = levelOf(person, 'experience_level') >= careFor(person).experience_to_run;
  return is_weak || !has_experience || bodyOf(person).mass_index > 30;
}

/**
 * Seconds of running and of walking in turn. After each second time the runs get longer and the walks shorter, until they
 * run all the way; after a break or what was too much it is the other way round.
 */
export function runsAndWalks(
  person: Planner,
  times: SetEntry[][],
  { days_off, was_too_much, begins_anew }: Since,
): SetEntry | undefined {
  const is_careful = careFor(person).runs_less || begins_anew;
  const first = isNewRunner(person) ? first_runs : is_careful ? first_runs_back : undefined;
  const [last] = times;
  if (!last) return first;
  const done = last.filter(isRecorded);
  // A user who has also run all the way that day can do so.
  if (done.length === 0 || done.some(set => !set.active_rest)) return begins_anew ? first : undefined;
  const is_due = keptAfter(days_off) === 1 && isNextDue(times, 2);
  const steps = days_off >= long_break ? -2 : was_too_much ? -1 : is_due ? 1 : 0;
  const walk = Math.min(90, usual(done, 'active_rest') - 5 * steps);
  if (walk < 30) return undefined;
  return { active_rest: `${walk}`, recorded: '0', time: `${Math.max(60, usual(done, 'time') + 15 * steps)}` };
}

/** Whether as much was done so many times, or more often in part: pieces of the same length, if not told otherwise. */
export function isNextDue(
  times: SetEntry[][],
  enough: number,
  amountOf = (sets: SetEntry[]) => usual(sets, 'time'),
): boolean {
  const [last] = times;
  if (!last) return false;
  const changed = times.findIndex(sets => amountOf(sets) !== amountOf(last));
  const repeated = changed < 0 ? times.length : changed;
  const done = last.filter(isRecorded).length;
  const is_half = done >= Math.floor(last.length / 2);
  return (repeated >= enough && done === last.length) || (repeated >= times_of_half && is_half);
}

import type { SetEntry } from '../../protocol';
import { bodyOf } from '../body';
import type { ExerciseFacts } from '../exercises';
import { canDo } from '../fitness_tests';
import { trainingDays } from '../schedule';
import { isPastFifty, levelOf, type Planner } from '../world';
import { isRecorded } from './history';
import { whole_squat } from './limits';

/** Seconds of a first run, and of the walk after it. */
const first_runs = { active_rest: '90', recorded: '0', time: '60' };
/** Whoever is past fifty or begins anew has some minutes at first, since tendons are slower than lungs. */
const first_runs_back = { active_rest: '45', recorded: '0', time: '180' };
/** Boxing and jumping rope come in rounds from so many minutes on. */
export const shortest_rounds = 6;
const old_from = 70;
/** Seconds of a round, at first and in the end; after what was too much down to the least. */
const shortest_round = 60;
const rounds: Record<string, Record<'first' | 'last' | 'last_of_old', number>> = {
  box: { first: 120, last: 180, last_of_old: 140 },
  jump_rope: { first: 60, last: 120, last_of_old: 60 },
};
export const isInRounds = ({ movement }: ExerciseFacts): boolean => movement in rounds;
/** Who always does half of it gets further, too, after so many times. */
const times_of_half = 6;

/** Whether somebody has run no longer than that at a time. */
export const isShortestRun = ({ active_rest, time }: SetEntry) => !!active_rest && time === first_runs.time;

/** What has happened since the last run. */
interface Since {
  was_away: boolean;
  was_too_much: boolean;
  /** After a very long break. */
  begins_anew: boolean;
  /** So is all else. */
  is_overtaxed: boolean;
}

/** Who is new to running or not strong enough yet walks in between, and so do heavy people, and old ones without much experience. */
export function isNewRunner(person: Planner): boolean {
  const { age, mass_index } = bodyOf(person);
  const is_weak = canDo(person, whole_squat.ex_id) === false;
  const experience = levelOf(person, 'experience_level');
  return is_weak || experience === 1 || (age > 60 && experience < 4) || age > 70 || mass_index > 30;
}

/**
 * Seconds of running and of walking in turn. After each second time the runs get longer and the walks shorter, until they
 * run all the way; after a break or what was too much it is the other way round.
 */
export function runsAndWalks(
  person: Planner,
  times: SetEntry[][],
  { was_away, was_too_much, begins_anew, is_overtaxed }: Since,
): SetEntry | undefined {
  const is_new = isNewRunner(person);
  const [last] = times;
  const first = is_new ? first_runs : isPastFifty(person) ? first_runs_back : undefined;
  if (!last) return first;
  const before = last.find(isRecorded);
  if (begins_anew) return is_new ? first_runs : first_runs_back;
  if (!before?.active_rest) return is_overtaxed ? first_runs_back : undefined;
  // Who only runs now and then needs to be careful once.
  if (was_away && !is_new) return first;
  // Who has run before gets on each time, where that is on few days.
  const enough = is_new || trainingDays(person).length > 3 ? 2 : 1;
  const steps = was_away ? -2 : was_too_much ? -1 : isNextDue(times, enough) ? 1 : 0;
  const walk = Math.min(90, Number(before.active_rest) - 5 * steps);
  if (walk < 30) return undefined;
  return { active_rest: `${walk}`, recorded: '0', time: `${Math.max(60, Number(before.time) + 15 * steps)}` };
}

/** A round with an easy minute after it, which gets shorter as the rounds get longer. */
export function nextRound(
  person: Planner,
  { movement }: ExerciseFacts,
  times: SetEntry[][],
  { was_away, was_too_much }: Pick<Since, 'was_away' | 'was_too_much'>,
): SetEntry {
  const { first, last_of_old, ...usual } = rounds[movement]!;
  const last = bodyOf(person).age < old_from ? usual.last : last_of_old;
  const in_rounds = times.filter(sets => sets[0]!.active_rest);
  const before = Number(in_rounds[0]?.[0]?.time ?? first);
  const steps = was_away ? -4 : was_too_much ? -2 : isNextDue(in_rounds, times_of_half) ? 1 : 0;
  const time = Math.max(shortest_round, Math.min(last, before + 5 * steps));
  return { active_rest: `${60 - 5 * Math.floor((time - first) / 10)}`, recorded: '0', time: `${time}` };
}

/** Whether as much was done so many times, or more often in part: pieces of the same length, if not told otherwise. */
export function isNextDue(
  times: SetEntry[][],
  enough: number,
  amountOf = (sets: SetEntry[]) => Number(sets[0]!.time),
): boolean {
  const [last] = times;
  if (!last) return false;
  const changed = times.findIndex(sets => amountOf(sets) !== amountOf(last));
  const repeated = changed < 0 ? times.length : changed;
  const done = last.filter(isRecorded).length;
  const is_half = done >= Math.floor(last.length / 2);
  return (repeated >= enough && done === last.length) || (repeated >= times_of_half && is_half);
}

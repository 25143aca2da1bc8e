import type { Exercise, SetEntry } from '../../protocol';
import { daysBetween } from '../dates';
import { levelOf, type Planner } from '../world';
import { careFor } from './care';
import { asHard } from './first_weights';
import { isRecorded, isSlip, lastTimes, longestBreak, returnAfter, type Time, trainedDays } from './history';

/** How an exercise went the last time, and what that says for the next one. */
export interface Earlier {
  /** Those that tell how it went: none that were lighter at the beginning, or mistyped. */
  sets: SetEntry[];
  /** Whether all of it was done, or for some time a part each time, and none of it was too much. */
  is_done: boolean;
  /** For how many days it has been done like that. */
  days: number;
  /** For how many days it hasn't been done. */
  away: number;
  /** How much of it is enough now: all, if there was no break since. */
  kept: number;
  /** Whether more was done before a long break, or a bad day: it comes back quickly. */
  is_returning: boolean;
  /** The most that was done: the weight that would be as hard to lift at all, or repetitions, or seconds. */
  best: number;
  /** As much, measured like that, was too much twice lately. */
  limit: number;
}

/** After so many days without training, so much of what was done before is enough to begin with. */
const kept_after_break = [
  [70, 0.65],
  [42, 0.75],
  [21, 0.85],
  [10, 0.92],
] as const;
export const long_break = 21;
const very_long_break = 42;
const days_until_back = 28;
/** A user who always leaves out some sets gets on, too: each day counts as this part of one, and so many of them are enough. */
const done_in_part = { share: 0.5, days: 7 };
/** What was too much twice within so many days isn't asked for again. */
const days_to_forget = 28;
/** What is enough after some of it was too much. */
const kept_after_too_much = 0.9;

/** How much is enough after so many days without training. */
export function keptAfter(days: number): number {
  return kept_after_break.find(([least]) => days >= least)?.[1] ?? 1;
}

/** For how many weeks the user has trained without a long break. */
export function weeksOfTraining({ days }: Planner, date: string): number {
  const first = returnAfter(long_break, days, date) || trainedDays(days, '', date).at(-1) || date;
  return Math.floor(daysBetween(first, date) / 7);
}

/** Users with little experience or past fifty train for a month before anything fast; those who want it easy have none. */
export function isReadyForSpeed(person: Planner, date: string): boolean {
  const is_new = levelOf(person, 'experience_level') < 3 || careFor(person).runs_less;
  return levelOf(person, 'difficulty_level') > 1 && (!is_new || weeksOfTraining(person, date) >= 4);
}

/** Whether the tendons still need time after six weeks without training, for anything fast, heavy or daily. */
export function isJustBack(days: Planner['days'], date: string): boolean {
  const returned = returnAfter(very_long_break, days, date);
  return !!returned && daysBetween(returned, date) < days_until_back;
}

/** One time that an exercise was done, and how it went. */
export interface Attempt {
  date: string;
  /** Those that tell how it went; what was overdone stands there as it had been planned. */
  sets: SetEntry[];
  /** That of the easiest set. */
  effort: number;
  /** Undefined where nobody has said. */
  was_too_much: boolean | undefined;
  /** Whether it was too much before the last set. */
  was_overdone: boolean;
}

export function earlier(person: Planner, date: string, ex_id: number): Earlier | undefined {
  const { days } = person;
  const attempts = lastTimes(days, [ex_id], date, 40).map(time => attemptOf(days, time, ex_id));
  const [latest] = attempts;
  if (!latest) return undefined;
  const limit = limitAfter(attempts, date);
  const wasMore = ({ effort, was_too_much }: Attempt) => !was_too_much && effort > 1.02 * latest.effort;
  const more_at = attempts.findIndex(wasMore);
  const is_returning =
    more_at >= 0 &&
    (longestBreak(days, attempts[more_at]!.date, date) >= long_break ||
      attempts.slice(0, more_at).some(each => each.was_too_much));

  // What was done before it became too much says nothing of how long it has been like that.
  const isAlike = (each: Attempt) => each.effort >= 0.99 * latest.effort && !(is_returning && wasMore(each));
  const changed_at = attempts.findIndex(each => !isAlike(each));
  const first_alike = (changed_at > 0 ? attempts[changed_at - 1] : attempts.at(-1))!;
  const is_whole = latest.sets.every(isRecorded);
  const pause = longestBreak(days, latest.date, date);
  const pause_before = attempts[1] ? longestBreak(days, attempts[1].date, latest.date) : 0;
  const days_alike = daysBetween(first_alike.date, date) * (is_whole ? 1 : done_in_part.share);
  return {
    sets: latest.sets,
    is_done: !latest.was_too_much && (is_whole || days_alike >= done_in_part.days),
    days: days_alike,
    away: daysBetween(latest.date, date),
    // A user who always rests for so long has lost it before, and not once more.
    kept: Math.min(latest.was_too_much ? kept_after_too_much : 1, keptAfter(pause) / keptAfter(pause_before)),
    is_returning: is_returning && careFor(person).regains_quickly,
    best: Math.max(...attempts.map(each => (each.was_too_much ? 0 : each.effort))),
    limit,
  };
}

export function attemptOf(days: Planner['days'], { date, exercises }: Time, ex_id: number): Attempt {
  const { ratings, overdone } = days[date]!;
  const rating = Number(ratings?.[ex_id]);
  const too_much = overdone?.[ex_id];
  const sets = too_much ? [{ ...too_much, recorded: '1' }] : workingSets(exercises, rating <= 3);
  return {
    date,
    sets,
    effort: Math.min(...sets.map(effortOf)),
    was_too_much: too_much || rating === 5 ? true : rating ? false : undefined,
    was_overdone: !!too_much,
  };
}

/** What was too much twice lately. */
function limitAfter(attempts: Attempt[], date: string): number {
  const lately = attempts.filter(each => each.was_too_much && daysBetween(each.date, date) < days_to_forget);
  return lately.map(({ effort }) => effort).sort((a, b) => a - b)[1] ?? Infinity;
}

/** All sets but mistyped ones, lighter ones at the beginning, and those that were cut short though they went well. */
function workingSets(exercises: Exercise[], went_well: boolean): SetEntry[] {
  const all = exercises.flatMap(each => Object.values(each.protocol));
  const by_weight = all.map(({ weight }) => Number(weight)).sort((a, b) => a - b);
  const usual = by_weight[Math.floor((all.length - 1) / 2)]!;
  const typed = all.filter(({ weight }) => !isSlip(Number(weight), usual));
  const most = Math.max(...typed.filter(isRecorded).map(effortOf));
  const isCutShort = (set: SetEntry) => isRecorded(set) && !!set.reps && effortOf(set) < most;
  const sets = typed.filter(set => !went_well || !isCutShort(set));
  const isLighter = (set: SetEntry, at: number) => Number(set.weight) < 0.8 * Number(sets[at + 1]?.weight);
  return sets.slice(sets.findIndex((set, at) => !isLighter(set, at)));
}

/** The weight that would be as hard to lift at all, or the band; else repetitions or seconds. */
export function effortOf({ weight, tension, reps, duration }: SetEntry): number {
  const load = Number(weight ?? tension);
  return load > 0 ? asHard(load, Number(reps), 0) : Number(reps ?? duration);
}

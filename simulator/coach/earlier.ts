import type { Exercise, Modality, SetEntry } from '../../protocol';
import { daysBetween } from '../dates';
import { isPastFifty, levelOf, type Planner } from '../world';
import { careFor } from './care';
import { asHard } from './first_weights';
import { isRecorded, lastTimes, longestBreak, returnAfter, type Time, trainedDays } from './history';

/** How an exercise went the last time, and what that says for the next one. */
export interface Earlier {
  /** Without the lighter ones at the beginning. */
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
/** Who always leaves out some sets gets on, too: each day counts as this part of one, and so many of them are enough. */
const done_in_part = { share: 0.5, days: 7 };
/** What is enough after more than the last set was too much. */
const kept_after_too_much = 0.9;

/** How much is enough after so many days without training. */
export function keptAfter(days: number): number {
  return kept_after_break.find(([least]) => days >= least)?.[1] ?? 1;
}

/** For how many weeks somebody has trained without a long break. */
export function weeksOfTraining({ days }: Planner, date: string): number {
  const first = returnAfter(long_break, days, date) || trainedDays(days, '', date).at(-1) || date;
  return Math.floor(daysBetween(first, date) / 7);
}

/** Who has little experience or is past fifty trains for a month before anything fast; who wants it easy has nothing of it. */
export function isReadyForSpeed(person: Planner, date: string): boolean {
  const is_new = levelOf(person, 'experience_level') < 3 || isPastFifty(person);
  return levelOf(person, 'difficulty_level') > 1 && (!is_new || weeksOfTraining(person, date) >= 4);
}

/** Whether somebody has trained for less than so many days after six weeks without. */
export function isJustBack(days: Planner['days'], date: string, for_days: number): boolean {
  const returned = returnAfter(very_long_break, days, date);
  return !!returned && daysBetween(returned, date) < for_days;
}

/** One time that an exercise was done. */
interface Attempt {
  date: string;
  kind: Modality;
  /** Without the lighter ones at the beginning. */
  sets: SetEntry[];
  /** That of the easiest set. */
  effort: number;
  /** A set that was too much, as it had been planned. */
  overdone?: SetEntry;
}

/** Where sets of few and of many repetitions take turns, the last time of the wanted kind counts. */
export function earlier(person: Planner, date: string, ex_id: number, kind?: Modality): Earlier | undefined {
  const { days } = person;
  const attempts = lastTimes(days, [ex_id], date, 40).map(time => attemptOf(days, time, ex_id));
  const [newest] = attempts;
  if (!newest) return undefined;
  if (newest.overdone) return afterTooMuch(newest, keptAfter(longestBreak(days, newest.date, date)));

  const was_too_much = !!days[newest.date]!.maxed_out?.includes(ex_id);
  const of_kind = attempts.slice(0, 4).find(each => each.kind === kind);
  const latest = (!was_too_much && of_kind) || newest;
  const since = attempts.slice(attempts.indexOf(latest));
  const wasMore = ({ effort, overdone }: Attempt) => !overdone && effort > 1.02 * latest.effort;
  const more_at = since.findIndex(wasMore);
  const is_returning =
    more_at >= 0 &&
    (longestBreak(days, since[more_at]!.date, date) >= long_break ||
      since.slice(0, more_at).some(each => each.overdone));

  // What was done before it became too much says nothing of how long it has been like that.
  const isAlike = (each: Attempt) => each.effort >= 0.99 * latest.effort && !(is_returning && wasMore(each));
  const changed_at = since.findIndex(each => !isAlike(each));
  const first_alike = (changed_at > 0 ? since[changed_at - 1] : since.at(-1))!;
  const is_whole = latest.sets.every(isRecorded);
  const pause = longestBreak(days, latest.date, date);
  const pause_before = since[1] ? longestBreak(days, since[1].date, latest.date) : 0;
  const days_alike = daysBetween(first_alike.date, date) * (is_whole ? 1 : done_in_part.share);
  return {
    sets: latest.sets,
    is_done: !was_too_much && (is_whole || days_alike >= done_in_part.days),
    days: days_alike,
    away: daysBetween(newest.date, date),
    // Who always rests for so long has lost it before, and not once more.
    kept: Math.min(1, keptAfter(pause) / keptAfter(pause_before)),
    is_returning: is_returning && careFor(person).regains_quickly,
    best: Math.max(...since.map(({ effort }) => effort)),
  };
}

function attemptOf(days: Planner['days'], { date, exercises }: Time, ex_id: number): Attempt {
  const sets = workingSets(exercises);
  const effort = Math.min(...sets.map(effortOf));
  return { date, kind: exercises[0]!.prescribed_mod, sets, effort, overdone: days[date]!.overdone?.[ex_id] };
}

/** The next time begins with less than what was planned, as if it had been done. */
function afterTooMuch({ sets, overdone }: Attempt, kept: number): Earlier {
  return {
    sets: sets.map(() => ({ ...overdone, recorded: '1' })),
    is_done: false,
    days: 0,
    away: 0,
    kept: Math.min(kept, kept_after_too_much),
    is_returning: false,
    best: 0,
  };
}

/** All sets but the lighter ones at the beginning. */
function workingSets(exercises: Exercise[]): SetEntry[] {
  const sets = exercises.flatMap(each => Object.values(each.protocol));
  const isLighter = (set: SetEntry, at: number) => Number(set.weight) < 0.8 * Number(sets[at + 1]?.weight);
  return sets.slice(sets.findIndex((set, at) => !isLighter(set, at)));
}

/** The weight that would be as hard to lift at all, or the band; else repetitions or seconds. */
function effortOf({ weight, tension, reps, duration }: SetEntry): number {
  const load = Number(weight ?? tension);
  return load > 0 ? asHard(load, Number(reps), 0) : Number(reps ?? duration);
}

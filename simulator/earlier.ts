import type { Exercise, Modality, SetEntry } from '../protocol';
import { daysBetween } from './dates';
import { isRecorded, lastTimes, longestBreak, returnAfter, type Time, trainedDays } from './history';
import type { Planner } from './world';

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
  /** The most that was done, as `effortOf` counts it. */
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

/** Whether somebody has trained for less than so many days after six weeks without. */
export function isJustBack(days: Planner['days'], date: string, for_days: number): boolean {
  const returned = returnAfter(very_long_break, days, date);
  return !!returned && daysBetween(returned, date) < for_days;
}

/** Where sets of few and of many repetitions take turns, the last time of the wanted kind counts. */
export function earlier(person: Planner, date: string, ex_id: number, kind?: Modality): Earlier | undefined {
  const times = lastTimes(person.days, [ex_id], date, 40);
  const [newest] = times;
  if (!newest) return undefined;
  const overdoneOn = ({ date: day }: Time) => person.days[day]!.overdone?.[ex_id];
  const overdone = overdoneOn(newest);
  if (overdone) {
    const sets = workingSets(newest.exercises).map(() => ({ ...overdone, recorded: '1' }));
    const kept = Math.min(keptAfter(longestBreak(person.days, newest.date, date)), kept_after_too_much);
    return { sets, is_done: false, days: 0, away: 0, kept, is_returning: false, best: 0 };
  }
  const was_too_much = !!person.days[newest.date]!.maxed_out?.includes(ex_id);
  const isOfKind = ({ exercises }: Time) => exercises[0]!.prescribed_mod === kind;
  const latest = (was_too_much ? undefined : times.slice(0, 4).find(isOfKind)) ?? newest;
  const sets = workingSets(latest.exercises);
  const effort = Math.min(...sets.map(effortOf));
  const since = times.slice(times.indexOf(latest));
  const wasMore = (time: Time) =>
    !overdoneOn(time) && workingSets(time.exercises).every(set => effortOf(set) > 1.02 * effort);
  const has_paused = longestBreak(person.days, since.at(-1)!.date, date) >= long_break;
  const is_returning = since.some(wasMore) && (has_paused || since.some(overdoneOn));
  const isAsHard = (time: Time) => workingSets(time.exercises).every(set => effortOf(set) >= 0.99 * effort);
  // What was done before it became too much says nothing of how long it has been like that.
  const easier = since.findIndex(time => !isAsHard(time) || (is_returning && wasMore(time)));
  const first = (easier > 0 ? since[easier - 1] : since.at(-1))!;
  const pause = longestBreak(person.days, latest.date, date);
  const is_whole = sets.every(isRecorded);
  const days = daysBetween(first.date, date) * (is_whole ? 1 : done_in_part.share);
  return {
    sets,
    is_done: !was_too_much && (is_whole || days >= done_in_part.days),
    days,
    away: daysBetween(newest.date, date),
    kept: keptAfter(pause),
    is_returning,
    best: Math.max(...since.map(time => Math.min(...workingSets(time.exercises).map(effortOf)))),
  };
}

/** All sets but the lighter ones at the beginning. */
function workingSets(exercises: Exercise[]): SetEntry[] {
  const sets = exercises.flatMap(each => Object.values(each.protocol));
  const isLighter = (set: SetEntry, at: number) => Number(set.weight) < 0.8 * Number(sets[at + 1]?.weight);
  return sets.slice(sets.findIndex((set, at) => !isLighter(set, at)));
}

/** Grows with the weight that could be lifted once, or with the band; else with repetitions or seconds. */
function effortOf({ weight, tension, reps, duration }: SetEntry): number {
  const load = Number(weight ?? tension);
  return load > 0 ? load * (30 + Number(reps)) : Number(reps ?? duration);
}

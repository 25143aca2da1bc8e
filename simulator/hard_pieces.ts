import type { Modality, SetEntry } from '../protocol';
import { cardioSet, hard_efforts, running } from './cardio_doses';
import { daysBetween, weekNumber } from './dates';
import { keptAfter } from './earlier';
import type { ExerciseFacts } from './exercises';
import { isDone, lastTimes, longestBreak, returnAfter, wasTooMuch } from './history';
import { named, type Programme } from './programmes';
import { levelOf, type Planner } from './world';

/** Seconds that are hard and easy in turn, how often somebody begins with them, and the most by experience. */
interface Pieces {
  time: number;
  active_rest: number;
  first: number;
  most: number[];
  effort: Modality;
}
const sprints: Pieces = {
  time: 30,
  active_rest: 90,
  first: 4,
  most: [6, 7, 8, 9, 10],
  effort: hard_efforts.sprint,
};
/** For who shouldn't sprint, and for all that isn't made for sprints. */
const brisk: Pieces = { ...sprints, time: 60, effort: hard_efforts.brisk };
/** For a race, every other week. */
const long: Pieces = {
  time: 300,
  active_rest: 120,
  first: 2,
  most: [2, 2, 3, 3, 3],
  effort: hard_efforts.brisk,
};

/** What they are done with, by the kind of cardio. Who is too old, too heavy or too new for the first one takes the next. */
const exercises_by_kind: Record<string, ExerciseFacts[]> = {
  run: named('Sprint Intervals, Running, Jogging'),
  rower: named('Rowing Intervals, Rowing Machine'),
  cycle: named('Stationary Cycling, Cycling'),
  elliptical: named('Elliptical'),
  walk: named('Power Walking'),
};

/** They come after so many easy minutes. */
export const easy_minutes = 5;
/** They may end so much later. */
const spare_seconds = 30;
/** After six weeks without training tendons need a fortnight before anything fast. */
const back = { break_days: 42, easy_days: 14 };

export interface HardPart {
  facts: ExerciseFacts;
  effort: Modality;
  sets: SetEntry[];
}

/** The hard pieces that fit into some minutes, one more each time; none for who is overtaxed or just back. */
export function hardPart(
  person: Planner,
  date: string,
  { kinds, focus }: Pick<Programme, 'kinds' | 'focus'>,
  possible: ExerciseFacts[],
  minutes: number,
): HardPart | undefined {
  const returned = returnAfter(back.break_days, person.days, date);
  if (wasTooMuch(person.days, date) || daysBetween(returned, date) < back.easy_days) return undefined;
  const able = [...kinds, 'cycle', 'walk'].flatMap(kind => exercises_by_kind[kind] ?? []);
  const first = able.find(row => possible.includes(row));
  // Walks between runs make them hard enough.
  if (!first || (first.movement === 'run' && cardioSet(person, date, running, minutes).active_rest))
    return undefined;
  const can_sprint = first.protocol_type === 'cardio_intervals';
  const is_long_due = can_sprint && focus === 'cardio' && weekNumber(date) % 2 === 1;
  const facts = is_long_due ? running : first;
  const pieces = is_long_due ? long : can_sprint ? sprints : brisk;
  const { time, active_rest, effort } = pieces;
  const fitting = Math.floor((60 * minutes + spare_seconds) / (time + active_rest));
  const count = Math.min(countOf(person, date, facts, pieces), fitting);
  const set = { active_rest: `${active_rest}`, recorded: '0', time: `${time}` };
  return count > 1 ? { facts, effort, sets: Array.from({ length: count }, () => ({ ...set })) } : undefined;
}

/** The minutes that hard and easy pieces take together. */
export function minutesOfPieces(sets: SetEntry[]): number {
  return sets.reduce((total, set) => total + Number(set.time) + Number(set.active_rest), 0) / 60;
}

/** One more than the last time, or fewer after a break or what was too much. */
function countOf(person: Planner, date: string, { ex_id }: ExerciseFacts, pieces: Pieces): number {
  const { first, most, effort } = pieces;
  for (const { date: day, exercises } of lastTimes(person.days, [ex_id], date, 20)) {
    const last = exercises.find(each => each.prescribed_mod === effort);
    if (!last) continue;
    const kept = keptAfter(longestBreak(person.days, day, date));
    const change = person.days[day]!.maxed_out?.includes(ex_id) ? -2 : kept === 1 && isDone(last) ? 1 : 0;
    const next = Math.floor(kept * last.tot_inst) + change;
    return Math.max(first, Math.min(next, most[levelOf(person, 'experience_level') - 1]!));
  }
  return first;
}

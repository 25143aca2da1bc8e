import type { Modality, SetEntry } from '../../protocol';
import { weekNumber } from '../dates';
import type { ExerciseFacts } from '../exercises';
import { levelOf, type Planner } from '../world';
import { cardioSet, hard_efforts, longest_minutes, running } from './cardio_doses';
import { type Choice, repeated } from './choice';
import { isJustBack, keptAfter } from './earlier';
import { failedOn, lastTimes, longestBreak, wasTooMuch } from './history';
import { named } from './programmes';
import { isNextDue } from './runs_and_walks';

/** Seconds that are hard and easy in turn: where there is no room for more pieces, denser or longer ones come. */
interface Pieces {
  seconds: [hard: number, easy: number][];
  /** How often somebody begins with them. */
  first: number;
  /** The most of them by experience. */
  most: number[];
  effort: Modality;
}
const sprints: Pieces = {
  seconds: [
    [30, 90],
    [30, 60],
  ],
  first: 4,
  most: [6, 7, 8, 9, 10],
  effort: hard_efforts.sprint,
};
/** For a race every other week, for who shouldn't sprint, and for all that isn't made for sprints. */
const brisk: Pieces = {
  ...sprints,
  seconds: [
    [60, 90],
    [60, 60],
    [120, 90],
    [120, 60],
    [180, 120],
    [180, 60],
  ],
  effort: hard_efforts.brisk,
};

/** What they are done with, by the kind of cardio. Who is too old, too heavy or too new for the first one takes the next. */
const exercises_by_kind: Record<string, ExerciseFacts[]> = {
  run: named('Sprint Intervals, Running, Jogging'),
  rower: named('Rowing Intervals, Rowing Machine'),
  cycle: named('Stationary Cycling, Cycling'),
  elliptical: named('Elliptical'),
  walk: named('Power Walking'),
  box: named('Shadow Boxing'),
};

/** The most hard seconds of a day. */
const most_work = 900;
/** They come after so many easy minutes. */
export const easy_minutes = 5;
/** They may end so much later. */
const spare_seconds = 30;
/** After a very long break tendons need a fortnight before anything fast. */
const easy_days = 14;

interface HardPart {
  facts: ExerciseFacts;
  effort: Modality;
  /** None where the easy part of the same kind is hard enough by itself. */
  sets: SetEntry[];
}

/** The hard pieces that fit into some minutes, one more each time; none for who is overtaxed or just back. */
export function hardPart(
  { person, date, goal }: Pick<Choice, 'person' | 'date' | 'goal'>,
  kinds: string[],
  able: ExerciseFacts[],
  minutes: number,
): HardPart | undefined {
  if (wasTooMuch(person.days, date) || isJustBack(person.days, date, easy_days)) return undefined;
  const wanted = [...kinds, 'cycle', 'walk', 'box'].flatMap(kind => exercises_by_kind[kind] ?? []);
  const first = wanted.find(row => able.includes(row));
  if (!first) return undefined;
  const room = Math.min(minutes, (longest_minutes[first.movement]?.[1] ?? Infinity) - easy_minutes);
  // Walks between runs make them hard enough.
  if (first.movement === 'run' && cardioSet(person, date, running, minutes).active_rest)
    return { facts: running, effort: brisk.effort, sets: [] };
  const can_sprint = first.protocol_type === 'cardio_intervals';
  const is_brisk = !can_sprint || (goal.focus === 'race' && weekNumber(date) % 2 === 1);
  const facts = can_sprint && is_brisk ? running : first;
  const pieces = is_brisk ? brisk : sprints;
  const sets = nextPieces(person, date, facts.ex_id, pieces, 60 * room + spare_seconds);
  return sets.length > 0 ? { facts, effort: pieces.effort, sets } : undefined;
}

/** The minutes that hard and easy pieces take together. */
export function minutesOfPieces(sets: SetEntry[]): number {
  return sets.reduce((total, set) => total + Number(set.time) + Number(set.active_rest), 0) / 60;
}

/** From few short pieces to many, and on to denser or longer ones where they are more in all. */
function stepsFor(person: Planner, { seconds, most }: Pieces, room: number) {
  const counts = [2, 3, 4, 5, 6, 7, 8, 9, 10].slice(0, most[levelOf(person, 'experience_level') - 1]! - 1);
  const all = seconds.flatMap(([hard, easy]) =>
    counts.map(count => ({ hard, easy, count, work: workOf(hard, easy, count) })),
  );
  const fitting = all.filter(
    ({ hard, easy, count }) => count * hard <= most_work && count * (hard + easy) <= room,
  );
  return fitting.filter(({ work }, at) => fitting.slice(0, at).every(each => each.work < work));
}

/** Hard seconds, and a little more of them where the breaks are short. */
const workOf = (hard: number, easy: number, count: number) => count * (hard - easy / 10);

/** A step more than the last time, or fewer after a break or what was too much. */
function nextPieces(person: Planner, date: string, ex_id: number, pieces: Pieces, room: number): SetEntry[] {
  const steps = stepsFor(person, pieces, room);
  const [hard, easy] = pieces.seconds[0]!;
  const first = steps.findLastIndex(
    each => each.hard === hard && each.easy === easy && each.count <= pieces.first,
  );
  const last = lastPieces(person, date, ex_id, pieces.effort);
  const before = last ? steps.findLastIndex(({ work }) => work <= last.work) + last.change : first;
  const next = Math.min(before, steps.length - 1);
  const step = steps[Math.max(first, next)];
  if (!step) return [];
  return repeated({ active_rest: `${step.easy}`, recorded: '0', time: `${step.hard}` }, step.count);
}

/** The work of the last time, or what is left of them after a break, and how many steps more are due. */
function lastPieces({ days }: Planner, date: string, ex_id: number, effort: Modality) {
  const times = lastTimes(days, [ex_id], date, 40).flatMap(({ date: day, exercises }) => {
    const hard = exercises.find(each => each.prescribed_mod === effort);
    return hard ? [{ day, sets: Object.values(hard.protocol) }] : [];
  });
  const [last] = times;
  if (!last) return undefined;
  const workDone = (sets: SetEntry[]) =>
    workOf(Number(sets[0]!.time), Number(sets[0]!.active_rest), sets.length);
  const kept = keptAfter(longestBreak(days, last.day, date));
  const all = times.map(({ sets }) => sets);
  // With long pieces people get further more slowly.
  const is_due = isNextDue(all, Number(last.sets[0]!.time) > 60 ? 3 : 1, workDone);
  const change = failedOn(days[last.day]!, ex_id) ? -2 : kept === 1 && is_due ? 1 : 0;
  return { work: kept * workDone(last.sets), change };
}

import type { Modality, SetEntry } from '../../protocol';
import { daysBetween, weekNumber } from '../dates';
import { minutesOfCardio } from '../done_sets';
import type { ExerciseFacts } from '../exercises';
import { levelOf, type Planner } from '../world';
import { cardioSet, four_weeks, hard_efforts, longest_minutes, running } from './cardio_doses';
import { type Choice, type PlannedExercise, repeated } from './choice';
import { isJustBack, keptAfter, long_break } from './earlier';
import { failedOn, lastTimes, longestBreak, usual, wasTooMuch } from './history';
import { named } from './programmes';
import { isNextDue } from './runs_and_walks';

/** Hard pieces with easy seconds after each: how often they come, by how long they are. Each step has more hard seconds. */
interface Pieces {
  easy: number;
  counts: Record<number, number[]>;
  effort: Modality;
}
const sprints: Pieces = {
  easy: 90,
  counts: { 30: [2, 3, 4, 5, 6, 7, 8, 9, 10] },
  effort: hard_efforts.sprint,
};
/** For a race every other week, for users who shouldn't sprint, and for all that isn't made for sprints. */
const brisk: Pieces = {
  easy: 60,
  counts: { 60: [2, 3, 4], 90: [3], 120: [3, 4], 180: [3, 4, 5] },
  effort: hard_efforts.brisk,
};
/** Users begin with the third step. */
const first_step = 2;

/** What they are done with, by the kind of cardio. Users too old, too heavy or too new for the first one take the next. */
const exercises_by_kind: Record<string, ExerciseFacts[]> = {
  run: named('Sprint Intervals, Running, Jogging'),
  rower: named('Rowing Intervals, Rowing Machine'),
  cycle: named('Stationary Cycling, Cycling'),
  elliptical: named('Elliptical'),
  walk: named('Power Walking'),
  box: named('Shadow Boxing'),
};

/** They come after so many easy minutes. */
export const easy_minutes = 5;
/** They may end so much later. */
const spare_seconds = 30;

/** It has no sets where the easy part of the same kind is hard enough by itself. */
type HardPart = Pick<PlannedExercise, 'facts' | 'sets'> & Pick<Pieces, 'effort'>;

/** The hard pieces that fit into some minutes, one more each time; none for a user who is overtaxed or just back. */
export function hardPart(
  { person, date, goal }: Pick<Choice, 'person' | 'date' | 'goal'>,
  kinds: string[],
  able: ExerciseFacts[],
  minutes: number,
): HardPart | undefined {
  if (wasTooMuch(person.days, date) || isJustBack(person.days, date)) return undefined;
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

/** A step more than the last time, or fewer after a break or what was too much. */
function nextPieces(person: Planner, date: string, ex_id: number, pieces: Pieces, room: number): SetEntry[] {
  const { easy, counts, effort } = pieces;
  const most = 5 + levelOf(person, 'experience_level');
  const all = Object.entries(counts).flatMap(([hard, some]) =>
    some.map(count => repeated({ active_rest: `${easy}`, recorded: '0', time: hard }, count)),
  );
  const steps = all.filter(sets => sets.length <= most && 60 * minutesOfCardio(sets) <= room);
  const first = Math.min(first_step, steps.length - 1);
  const times = lastTimes(person.days, [ex_id], date, 40).flatMap(({ date: day, exercises }) => {
    const hard = exercises.find(each => each.prescribed_mod === effort);
    return hard ? [{ day, sets: Object.values(hard.protocol) }] : [];
  });
  const [last] = times;
  if (!last || daysBetween(last.day, date) > four_weeks) return steps[first] ?? [];
  const pause = longestBreak(person.days, last.day, date);
  const was_too_much = failedOn(person.days[last.day]!, ex_id);
  // With long pieces people get further more slowly.
  const enough = usual(last.sets, 'time') > 60 ? 3 : 1;
  const all_sets = times.map(({ sets }) => sets);
  const is_due = isNextDue(all_sets, enough, hardSeconds);
  const change = pause >= long_break ? -4 : was_too_much || keptAfter(pause) < 1 ? -2 : is_due ? 1 : 0;
  const before = steps.findLastIndex(sets => hardSeconds(sets) <= hardSeconds(last.sets));
  return steps[Math.max(first, Math.min(before + change, steps.length - 1))] ?? [];
}

const hardSeconds = (sets: SetEntry[]) => sets.length * usual(sets, 'time');

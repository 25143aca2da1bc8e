import type { Modality, SetEntry } from '../../protocol';
import type { ExerciseFacts } from '../exercises';
import { levelOf, type Planner } from '../world';
import { careFor } from './care';
import { type Earlier, earlier } from './earlier';
import { isRecorded, usual, wasTooMuch } from './history';
import { first_steps, growth_of_loads } from './limits';
import { hasLoad, nextLoad } from './loads';

const days_before_repetition = 4;
/** So many days longer it takes at each level that an exercise without weight is harder. */
const days_by_level = 3;
/** A user who has nothing harder to go on to gets more after so many days with the most of what has no weight. */
const days_before_more = 21;
/** After so many days without it an exercise is as new to a user who finds all of it too much. */
const days_until_new = 14;
/** The least and the most of what has no weight. Then something harder is due; where nothing is, it grows to the last number. */
type Range = [least: number, most: number, ever: number];
const without_weight = {
  reps: [5, 20, 20],
  reps_of_arms: [5, 15, 20],
  hard_reps: [3, 12, 15],
  reps_of_first_steps: [5, 12, 20],
} satisfies Record<string, Range>;

const least_seconds = 10;

/** After the most of it, and so many days in which others had its turn, an exercise begins with a part and can grow again. */
export const left_alone = { days: 42, kept: 0.75 };

const lifted_by_arms = ['push_up', 'inverted_row', 'pull_up', 'dip'];

/** The repetitions of an exercise without weight. */
export function repetitionsOf(facts: ExerciseFacts): Range {
  const { level, movement } = facts;
  if (first_steps.includes(facts)) return without_weight.reps_of_first_steps;
  if (level >= 3) return without_weight.hard_reps;
  return lifted_by_arms.includes(movement) ? without_weight.reps_of_arms : without_weight.reps;
}

/** What sets of so many repetitions train. */
export function modalityOf(reps: number): Modality {
  return reps <= 6 ? 'strength' : reps <= 10 ? 'controlled_range' : 'strength_endurance';
}

/**
 * A set as it comes next. What has a weight grows as `nextLoad` tells; all else by a repetition or five seconds, once it has
 * been done like that for some days: four, and three more for each level.
 */
export function nextSet(person: Planner, date: string, facts: ExerciseFacts, reps: number): SetEntry {
  const last = earlier(person, date, facts.ex_id);
  if (hasLoad(facts)) return nextLoad(person, date, facts, reps, last);
  const days = days_before_repetition + days_by_level * (facts.level - 1);
  const is_least = wasTooMuch(person.days, date) && (last?.away ?? Infinity) >= days_until_new;
  if (facts.protocol_type === 'isometric_hold') {
    const { most_seconds: most } = careFor(person);
    const range: Range = [least_seconds, most, most];
    const usual = facts.level >= 3 ? 20 : 20 + 5 * levelOf(person, 'experience_level');
    const first = 5 * Math.floor(Math.min(usual, 0.75 * most) / 5);
    const duration = is_least ? least_seconds : grown(last, 'duration', first, 5, range, days);
    return { recorded: '0', duration: `${duration}` };
  }
  const range = repetitionsOf(facts);
  return { recorded: '0', reps: `${is_least ? range[0] : grown(last, 'reps', reps, 1, range, days)}` };
}

/** Whether a set is the most that there is of an exercise without weight. */
export function isMost(person: Planner, facts: ExerciseFacts, { reps, duration }: SetEntry): boolean {
  return Number(duration) >= careFor(person).most_seconds || Number(reps) >= repetitionsOf(facts)[1];
}

/** What to begin with, or the least of the last time, and a step more after some days. */
function grown(
  last: Earlier | undefined,
  name: 'reps' | 'duration',
  first: number,
  step: number,
  [least, most, ever]: Range,
  days: number,
): number {
  const done = last?.sets.filter(isRecorded) ?? [];
  if (!last || done.length === 0) return first;
  // A hold that was left early says less than the others.
  const before =
    name === 'duration' ? usual(done, name) : Math.min(...done.map(set => Number(set[name]) || 0));
  const kept =
    before >= most && last.away >= left_alone.days ? Math.min(left_alone.kept, last.kept) : last.kept;
  if (kept < 1) return Math.max(least, Math.min(most, step * Math.floor((kept * before) / step)));
  const is_back = last.is_returning && last.is_done && last.days >= Math.min(growth_of_loads.days, days);
  if (is_back) return Math.min(last.best, before + 2 * step);
  const next = before + (last.is_done && last.days >= days ? step : 0);
  // Where nothing harder has come meanwhile, there is more of the same.
  const has_stayed = before > most || (before === most && last.days >= days_before_more);
  return Math.max(least, Math.min(has_stayed ? ever : most, next, last.limit - step));
}

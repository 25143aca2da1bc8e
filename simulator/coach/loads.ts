import type { SetEntry } from '../../protocol';
import type { ExerciseFacts } from '../exercises';
import { canDo } from '../fitness_tests';
import { levelOf, type Planner } from '../world';
import { isSparing } from './care';
import { type Earlier, earlier } from './earlier';
import { areRelated, asHard, firstWeight, noviceWeight, weightsFor } from './first_weights';
import { experienceOn, hasRecordedSet, isRecorded, lastTimes, wasTooMuch } from './history';
import { heavy_only, whole_squat } from './limits';
import { in_order, places } from './programmes';

/** The stronger somebody is, beside a beginner of the same body, the more days they stay at a load before it grows. */
const days_before_load = [
  [1.25, 0],
  [1.5, 6],
  [1.8, 10],
  [2.2, 14],
  [Infinity, 24],
] as const;
/** No lift gets heavier that is so far ahead of those related to it; what was done less often says nothing yet. */
const most_ahead = 1.2;
const times_to_know = 12;
/** What somebody has done before comes back by such steps, each after so many days. */
export const returning = { step: 1.1, days: 6 };
/** Who finds all of it too much begins anything new with this share of what is usual, as do weights after the first squats and for a joint to spare. */
const careful_share = 0.6;
/** The least repetitions that are worth a set. */
const fewest = 5;
const weighted = in_order.filter(row => row.protocol_type === 'set_rep');

/** What makes an exercise heavier: a weight, or a band. */
interface Load {
  measure: 'weight' | 'tension';
  /** What it is beside the weight that somebody would lift. */
  share: number;
  step: number;
  /** The least there is. */
  lightest: number;
  /** So many repetitions more than wanted make it ready for the next step. */
  more: (reps: number, load: number) => number;
  /** The days that a step takes at least and at most. */
  days: readonly [number, number];
}

export const hasLoad = ({ protocol_type }: ExerciseFacts): boolean =>
  ['set_rep', 'set_rep_bands'].includes(protocol_type);

function loadOf(person: Planner, facts: ExerciseFacts): Load {
  if (facts.protocol_type === 'set_rep_bands') {
    // Bands have few strengths, so that there are many repetitions between them.
    return {
      measure: 'tension',
      share: 0.5,
      step: 1,
      lightest: 4,
      more: reps => Math.round(reps / 2),
      days: [4, 10],
    };
  }
  const { lightest, step } = weightsFor(person, facts);
  const limit = heavy_only.exercises.includes(facts) ? heavy_only.reps - 1 : Infinity;
  return {
    measure: 'weight',
    share: 1,
    step,
    lightest,
    // The lighter the weight and the more experienced the person, the more repetitions it takes.
    more: (reps, weight) => {
      const more = Math.max((reps * step) / weight, levelOf(person, 'experience_level') / 2 - 1);
      return Math.min(limit - reps, Math.round(Math.min(more, reps / 2)));
    },
    days: [0, Infinity],
  };
}

/** As much as the last time; if all of that was done for some days, with more repetitions, and then with more load. */
export function nextLoad(
  person: Planner,
  date: string,
  facts: ExerciseFacts,
  reps: number,
  last?: Earlier,
): SetEntry {
  const kind = loadOf(person, facts);
  const { measure, share, step, lightest } = kind;
  const done = last?.sets.filter(isRecorded) ?? [];
  // Who has done only the lighter sets tries the others again.
  const load = Number((done.at(-1) ?? last?.sets[0])?.[measure]);
  // Somebody may have a lighter bar.
  const rounded = (wanted: number) =>
    Math.max(Math.min(lightest, load || Infinity), Math.round(wanted / step) * step);
  const setOf = (times: number, wanted: number) => ({
    recorded: '0',
    reps: `${times}`,
    [measure]: `${rounded(wanted)}`,
  });
  // At first
  if (!last || !load) return setOf(reps, share * beginWith(person, date, facts, reps));

  const times = Math.min(...(done.length > 0 ? done : last.sets).map(set => Number(set.reps) || reps));
  const as_hard = last.kept * asHard(load, times, reps);
  // After a break, or what was too much
  if (last.kept < 1) {
    // After what was too much it is a step less, however light it was.
    const less = rounded(last.is_done ? as_hard : as_hard - step / 2);
    // Where a step is a lot, or there is none below, it is fewer repetitions.
    const fewer = Math.max(fewest, Math.floor(Math.min(last.kept * times, 1.5 * reps)));
    const is_light = less >= load || (load < 7 * step && fewer >= reps && fewer < times);
    return is_light ? setOf(fewer, load) : setOf(reps, less);
  }
  if (times < 0.75 * reps) return setOf(reps, as_hard);

  // What has been there before comes back quickly
  const is_back = last.is_returning && last.is_done && last.days >= returning.days;
  // Of what is light a step is more than that.
  const back = Math.min(Math.max(returning.step * as_hard, load + step), asHard(last.best, 0, reps));
  const sooner = step * Math.floor(back / step);
  if (is_back && sooner > load) return setOf(reps, sooner);

  // All else grows slowly
  const strength = load / share / noviceWeight(person, facts, times);
  const is_ready =
    is_back ||
    (last.is_done &&
      last.days >= daysAt(kind, load, strength) &&
      strength <= most_ahead * usualStrength(person, date, facts));
  const most = reps + kind.more(reps, load);
  if (times > most && !is_ready) return setOf(reps, as_hard);
  if (times >= most && is_ready) return setOf(reps, Math.max(load + step, as_hard));
  return setOf(Math.max(reps, times + (is_ready ? 1 : 0)), load);
}

/** For how many days somebody stays at a load. */
function daysAt({ days: [least, most], step }: Load, load: number, strength: number): number {
  const usual = days_before_load.find(([up_to]) => strength <= up_to)![1];
  // Beside a heavy load a step is little.
  return Math.max(least, Math.min(most, usual * Math.min(1, (20 * step) / load)));
}

/** What somebody shows in what is related and as well known to them. */
function usualStrength(person: Planner, date: string, facts: ExerciseFacts): number {
  const isKnown = (row: ExerciseFacts) =>
    lastTimes(person.days, [row.ex_id], date, times_to_know).length === times_to_know;
  // Some learn to squat late.
  const related = weighted.filter(row => areRelated(row, facts) && row.movement !== 'squat');
  const others = related.filter(row => row !== facts && isKnown(row));
  return others.length > 0 ? Math.max(...strengthsShown(person, date, others)) : Infinity;
}

/** By body and experience; who has lately shown less strength with something like it begins with a tenth less than that. */
export function beginWith(person: Planner, date: string, facts: ExerciseFacts, reps: number): number {
  const has_learnt_it = facts.movement === 'squat' && canDo(person, whole_squat.ex_id) === false;
  const is_careful = has_learnt_it || isSparing(person, facts) || wasTooMuch(person.days, date);
  const share = is_careful ? careful_share : 1;
  const usual = share * firstWeight(person, facts, reps, experienceOn(person, date));
  const steps = Object.values(places).filter(each => each.some(step => step.includes(facts)));
  const alike = steps.flat(2).filter(row => row.protocol_type === 'set_rep');
  const related = weighted.filter(row => areRelated(row, facts));
  const of_alike = strengthsShown(person, date, alike);
  const shown =
    of_alike.length > 0 ? Math.min(...of_alike) : Math.max(...strengthsShown(person, date, related));
  const lifted = shown * noviceWeight(person, facts, reps);
  return Number.isFinite(lifted) && lifted < 0.9 * usual ? 0.9 * lifted : usual;
}

/** What somebody has lifted the last times, beside who is new to it. */
function strengthsShown(person: Planner, date: string, rows: ExerciseFacts[]): number[] {
  const ids = rows.map(row => row.ex_id);
  const done = lastTimes(person.days, ids, date, 3).flatMap(each => each.exercises.filter(hasRecordedSet));
  const lately = rows.filter(row => done.some(({ ex_id }) => ex_id === row.ex_id));
  return lately.map(row => {
    const { sets, kept } = earlier(person, date, row.ex_id)!;
    const { weight, reps } = sets.findLast(isRecorded) ?? sets[0]!;
    return (kept * Number(weight)) / noviceWeight(person, row, Number(reps));
  });
}

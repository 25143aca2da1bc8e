import type { SetEntry } from '../../protocol';
import type { ExerciseFacts } from '../exercises';
import { canDo } from '../fitness_tests';
import { levelOf, type Planner } from '../world';
import { isSparing } from './care';
import { type Earlier, earlier, effortOf } from './earlier';
import { areRelated, asHard, firstWeight, noviceWeight, weightsFor } from './first_weights';
import { experienceOn, hasRecordedSet, isRecorded, lastTimes, wasTooMuch } from './history';
import { growth_of_loads, heavy_only, whole_squat } from './limits';
import { in_order, places } from './programmes';

/** Users who lift twice as much as a beginner of their body stay at a load for so many days; the stronger, the longer. */
const days_by_strength = 12;
/** What is new begins with this share for users who find all of it too much, after the first squats, and for a joint to spare. */
const careful_share = 0.6;
/** The least repetitions that are worth a set. */
const fewest = 5;
const weighted = in_order.filter(row => row.protocol_type === 'set_rep');

/** What makes an exercise heavier: a weight, or a band. */
interface Load {
  measure: 'weight' | 'tension';
  /** What it is beside the weight that the user would lift. */
  share: number;
  step: number;
  /** The least there is. */
  lightest: number;
  /** So many repetitions make it ready for the next step, where others are wanted. */
  most: (reps: number, load: number) => number;
}

export const hasLoad = ({ protocol_type }: ExerciseFacts): boolean =>
  ['set_rep', 'set_rep_bands'].includes(protocol_type);

/** Bands have few strengths, so that there are many repetitions between them. */
const band = { measure: 'tension', share: 0.5, step: 1, lightest: 4 } as const;

function loadOf(person: Planner, facts: ExerciseFacts): Load {
  if (facts.protocol_type === 'set_rep_bands') return { ...band, most: reps => Math.ceil(1.5 * reps) };
  const { lightest, step } = weightsFor(person, facts);
  const ever = heavy_only.exercises.includes(facts) ? heavy_only.reps - 1 : Infinity;
  return {
    measure: 'weight',
    share: 1,
    step,
    lightest,
    // The lighter the weight and the more experienced the person, the more repetitions it takes.
    most: (reps, weight) => {
      const more = Math.max((reps * step) / weight, levelOf(person, 'experience_level') / 2 - 1);
      return Math.min(ever, reps + Math.round(Math.min(more, reps / 2)));
    },
  };
}

/** What is lifted in a set, and how often. */
type Work = Record<'load' | 'reps', number>;

/** What comes next of an exercise with a weight or a band, where the user is to do so many repetitions of it. */
export function nextLoad(
  person: Planner,
  date: string,
  facts: ExerciseFacts,
  reps: number,
  last?: Earlier,
): SetEntry {
  const kind = loadOf(person, facts);
  const done = last && workDone(last, kind, reps);
  const setOf = (next: Work) => ({
    recorded: '0',
    reps: `${next.reps}`,
    [kind.measure]: `${nearest(kind, next.load, done?.load)}`,
  });
  if (!done) return setOf({ reps, load: kind.share * beginWith(person, date, facts, reps) });
  if (last.kept < 1) return setOf(lessThan(done, last, reps, kind));
  const strength = done.load / noviceWeight(person, facts, done.reps);
  const days = Math.max(growth_of_loads.days, days_by_strength * (strength - 1));
  const is_due = last.is_done && last.days >= days;
  const next = setOf(moreThan(done, last, reps, kind, is_due));
  if (effortOf(next) < last.limit) return next;
  return setOf({ load: done.load, reps: Math.min(done.reps, kind.most(reps, done.load)) });
}

/** The nearest load that there is; the user may have a lighter bar. */
function nearest({ lightest, step }: Load, wanted: number, before = Infinity): number {
  return Math.max(Math.min(lightest, before), Math.round(wanted / step) * step);
}

/** The last time; a user who has done only the lighter sets tries the others again. */
function workDone({ sets }: Earlier, kind: Load, reps: number): Work | undefined {
  const done = sets.filter(isRecorded);
  const lifted = Number((done.at(-1) ?? sets[0])?.[kind.measure]);
  // After a change of units it is a little more or less than there is.
  const load = lifted && nearest(kind, lifted, lifted);
  const times = (done.length > 0 ? done : sets).map(set => Number(set.reps) || reps);
  return load ? { load, reps: Math.min(...times) } : undefined;
}

/** After a break, or what was too much: that is a step less, however light it was. */
function lessThan(done: Work, { kept, is_done }: Earlier, reps: number, kind: Load): Work {
  const as_hard = kept * asHard(done.load, done.reps, reps);
  const load = nearest(kind, is_done ? as_hard : as_hard - kind.step / 2, done.load);
  // Where a step is a lot, or there is none below, it is fewer repetitions.
  const fewer = Math.max(fewest, Math.floor(Math.min(kept * done.reps, 1.5 * reps)));
  const is_light = load >= done.load || (done.load < 7 * kind.step && fewer >= reps && fewer < done.reps);
  return is_light ? { load: done.load, reps: fewer } : { load, reps };
}

/** More repetitions if it is due, and then more load; what has been there before comes back quickly. */
function moreThan(done: Work, last: Earlier, reps: number, kind: Load, is_due: boolean): Work {
  const { step } = kind;
  const more = Math.max(done.load + step, step * Math.floor((growth_of_loads.most * done.load) / step));
  const heaviest = last.days < growth_of_loads.days ? done.load : more;
  const as_hard = Math.min(heaviest, asHard(done.load, done.reps, reps));
  const most = kind.most(reps, done.load);
  const did_few = done.reps < 0.6 * reps && nearest(kind, as_hard, done.load) < done.load;
  const is_back = last.is_returning && last.is_done && last.days >= growth_of_loads.days && !did_few;
  const back = Math.min(heaviest, asHard(last.best, 0, reps));
  const sooner = step * Math.floor(back / step);
  if (is_back && sooner > done.load) return { load: sooner, reps };
  const next = done.reps + (is_due || is_back ? 1 : 0);
  // Where a step is a lot, there are fewer repetitions at first.
  const first = step > 0.3 * done.load ? Math.round(0.7 * reps) : reps;
  if (next > Math.max(most, done.reps)) return { load: Math.max(done.load + step, as_hard), reps: first };
  if (done.reps > most && as_hard < done.load + step / 2) return { load: done.load, reps: most };
  if (did_few || done.reps > most) return { load: as_hard, reps };
  // A user who has once shown that they can do all of them needn't begin with fewer.
  const shown = Math.floor((30 * last.best) / done.load - 30);
  return { load: done.load, reps: Math.max(fewest, next, Math.min(reps, shown)) };
}

/** By body and experience; users who have lately shown less strength with something like it begin a tenth below that. */
export function beginWith(
  person: Planner,
  date: string,
  facts: ExerciseFacts,
  reps: number,
  experience = experienceOn(person, date),
): number {
  const has_learnt_it = facts.movement === 'squat' && canDo(person, whole_squat.ex_id) === false;
  const is_careful = has_learnt_it || isSparing(person, facts) || wasTooMuch(person.days, date);
  const share = is_careful ? careful_share : 1;
  const usual = share * firstWeight(person, facts, reps, experience);
  const steps = Object.values(places).filter(each => each.some(step => step.includes(facts)));
  const alike = steps.flat(2).filter(row => row.protocol_type === 'set_rep');
  const related = weighted.filter(row => areRelated(row, facts));
  const of_alike = strengthsShown(person, date, alike);
  const shown =
    of_alike.length > 0 ? Math.min(...of_alike) : Math.max(...strengthsShown(person, date, related));
  const lifted = shown * noviceWeight(person, facts, reps);
  return Number.isFinite(lifted) && lifted < 0.9 * usual ? 0.9 * lifted : usual;
}

/** What the user has lifted the last times, beside a user who is new to it. */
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

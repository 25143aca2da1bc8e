import type { Exercise, SetEntry } from '../../protocol';
import { plannedName, typedNames } from '../../protocol/sets';
import { addDays } from '../dates';
import { type ExerciseFacts, findExercise } from '../exercises';
import type { Account, Day } from '../world';
import { earlier, effortOf } from './earlier';
import { asHard, noviceWeight, weightsFor } from './first_weights';
import { isRecorded, isSlip, lastTimes } from './history';
import { growth_of_loads, heavy_only } from './limits';

/** Steps up or down after a set that was very easy, easy, moderate, hard or too much. */
const steps_by_rating: Record<string, number> = { 1: 2, 2: 1, 4: -1, 5: -2 };

/**
 * Keeps in mind for the next time how a set went, and changes the open sets after it by what was done in it; tells which message
 * says so. They are counted from the rated set, so that a rating that arrives twice changes nothing more.
 */
export function rateSet(
  account: Account,
  date: string,
  { ex_id, protocol, protocol_type }: Exercise,
  rated: number,
  rating: string,
  sent: SetEntry = {},
): string {
  const day = account.days[date]!;
  day.ratings = { ...day.ratings, [ex_id]: rating };
  const steps = steps_by_rating[rating];
  // Runs with walks, and hard pieces, get longer from one time to the next.
  if (!steps || (steps > 0 && protocol_type === 'cardio_intervals')) return '';
  const done = { ...protocol[rated], ...sent };
  const open = Object.values(protocol).filter((set, at) => at >= rated && !isRecorded(set));
  // Where a light set was hard, the heavier ones that are planned behind it are too much.
  const was_light = rating === '4' && isLight(Number(done.weight), open);
  if (rating === '5' || was_light) keepAsPlanned(day, ex_id, Object.values(protocol), rated);
  // Any other that was done as planned is meant to be hard.
  const isLess = (name: string) => Number(done[name]) < Number(open[0]?.[name]);
  const was_as_planned = !open[0]?.time && !isLess('reps') && !isLess('duration');
  if (rating === '4' && !was_light && was_as_planned) return '';
  const facts = findExercise(ex_id)!;
  const { lightest, step } = weightsFor(account, facts);
  const limit = earlier(account, addDays(date, 1), ex_id)?.limit ?? Infinity;
  // A user who gave up in the middle has told what they can lift as often as planned.
  const could = asHard(Number(done.weight), Number(done.reps), Number(open[0]?.reps));
  const heaviest = steps > 0 ? heaviestOn(account, date, facts) : could;
  // With a weight it is only a few more than in the first set: many would make the next weight seem due.
  const few_more = heavy_only.exercises.includes(facts) ? heavy_only.reps - 1 : Number(protocol[1]?.reps) + 2;
  const most_reps = done.weight ? few_more : Infinity;
  const by_time = ['sets_time_pace', 'time_distance'].includes(protocol_type) ? 1 : 5;
  const measures = { weight: step, reps: 1, duration: 5, time: by_time };
  for (const [name, by] of Object.entries(measures)) {
    const value = Number(protocol[rated]?.[name] && done[name]);
    // Where a step of weight is a lot, there are more repetitions, or fewer.
    if (!value || (name === 'weight' && by > 0.2 * value && !was_light)) continue;
    // Two steps at once are too many for what is light. The user may have a lighter bar.
    const change = Math.abs(steps * by) > 0.2 * value ? Math.sign(steps) * by : steps * by;
    // What was typed may lie between the weights that there are.
    const nearest = Math.round((value + change) / by) * by;
    const [least, most] = name === 'weight' ? [lightest, by * Math.floor(heaviest / by)] : [by, most_reps];
    const next = Math.max(Math.min(least, value), Math.min(most, nearest));
    if (steps > 0 && (value > most || effortOf({ ...done, [name]: `${next}` }) >= limit)) return '';
    // Where the weight is as much as it may be, there are more repetitions.
    if (steps > 0 ? next <= value : next === value && open.every(set => Number(set[name]) <= next)) continue;
    if (!changeSets(open, name, next, steps > 0)) return '';
    return `${steps > 0 ? 'increased' : 'decreased'}_${name === 'duration' ? 'time' : name}`;
  }
  return '';
}

/** Whether a weight is to grow in the open sets. What the user has typed there is no plan, and a mistyped weight isn't light. */
function isLight(weight: number, open: SetEntry[]): boolean {
  const planned = open.filter(set => !typedNames(set).includes('weight')).map(set => Number(set.weight));
  return planned.some(heavier => heavier > weight && !isSlip(weight, heavier));
}

/** What may be lifted after sets that were easy: at first a little more each time, then a tenth or a step in a week. */
function heaviestOn(account: Account, date: string, facts: ExerciseFacts): number {
  const { days, most, first_times, at_first, ever } = growth_of_loads;
  const is_new = lastTimes(account.days, [facts.ex_id], date, first_times).length < first_times;
  const a_week_before = is_new ? undefined : earlier(account, addDays(date, 1 - days), facts.ex_id);
  const last = a_week_before ?? earlier(account, date, facts.ex_id);
  const before = Math.max(...(last?.sets.map(({ weight }) => Number(weight)) ?? [Infinity]));
  const more = Math.max(before + weightsFor(account, facts).step, (is_new ? at_first : most) * before);
  return Math.min(more, ever * noviceWeight(account, facts, 10));
}

/** What follows gets lighter at once. So the next time needs to know what was too much, unless only the end of it was. */
function keepAsPlanned(day: Day, ex_id: number, sets: SetEntry[], rated: number): void {
  const done = sets[rated - 1]!;
  const planned = { ...sets.findLast((set, at) => at < rated || !set.typed)! };
  const [lifted, weight] = [Number(done.weight), Number(done[plannedName('weight')])];
  const is_slip = weight > 0 && isSlip(lifted, weight);
  // Several times the planned weight says nothing but that it was too much; a small part of it says how much is.
  if (is_slip) planned.weight = `${Math.min(weight, lifted)}`;
  // A user who gave up early has told how much it can be.
  if (!is_slip || lifted < weight)
    for (const name of ['reps', 'duration'])
      if (Number(done[name]) < Number(planned[name])) planned[name] = done[name]!;
  if (sets.length === 1 || rated < sets.length) day.overdone = { [ex_id]: planned, ...day.overdone };
}

/** A set that was planned heavier than an easy one, or lighter than a hard one, stays, and so does what the user has typed. */
function changeSets(sets: SetEntry[], name: string, next: number, is_more: boolean): boolean {
  const planned = sets.filter(set => !typedNames(set).includes(name));
  for (const set of planned) {
    const own = Number(set[name]);
    const changed = is_more ? Math.max(own, next) : Math.min(own, next);
    set[name] = String(changed);
    // That is its plan from now on: it has nothing in common any more with those planned like it.
    delete set[plannedName(name)];
    // A user who has less time for the same distance would have to be faster.
    if (name === 'time' && own > 0 && set.distance)
      set.distance = String(Math.round((10 * Number(set.distance) * changed) / own) / 10);
  }
  return planned.some(set => Number(set[name]) === next);
}

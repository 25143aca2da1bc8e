import { addDays } from '../dates';
import { type ExerciseFacts, findExercise } from '../exercises';
import type { Planner } from '../world';
import { isMost, repetitionsOf } from './doses';
import { type Attempt, attemptOf, earlier } from './earlier';
import { noviceWeight, weightsFor } from './first_weights';
import { isRecorded, lastTimes, latestTimes } from './history';
import { dip, jumps } from './limits';
import { big, by_arms, in_order, places } from './programmes';

/** What was too hard is tried again after so many days, and after more of them the next times. */
const days_until_tried = [28, 56] as const;

/** Exercises with the day on which they were done last. */
type Found = Map<ExerciseFacts, string>;

/** How the exercises of the coach's page went the last time. */
export interface Results {
  /** Done so often that something harder is due. */
  mastered: Found;
  /** Rated as too much. */
  too_much: Found;
  /** They hardly went at all: with the day from which they may be tried again. */
  too_hard: Found;
}

export function resultsBefore(person: Planner, date: string): Results {
  const { days } = person;
  const results: Results = { mastered: new Map(), too_much: new Map(), too_hard: new Map() };
  for (const [ex_id, time] of latestTimes(days, date)) {
    const facts = findExercise(ex_id);
    if (!facts || !in_order.includes(facts)) continue;
    const last = attemptOf(days, time, ex_id);
    if (last.was_too_much) results.too_much.set(facts, last.date);
    if (isMastered(person, date, facts, last)) results.mastered.set(facts, last.date);
    if (!isTooHard(person, facts, last)) continue;
    const [before] = lastTimes(days, [ex_id], last.date, 1);
    const was_before = before && isTooHard(person, facts, attemptOf(days, before, ex_id));
    results.too_hard.set(facts, addDays(last.date, days_until_tried[was_before ? 1 : 0]));
  }
  return results;
}

function isMastered(person: Planner, date: string, facts: ExerciseFacts, { sets }: Attempt): boolean {
  if (facts.protocol_type === 'set_rep') return false;
  const is_most = sets.filter(isRecorded).every(set => isMost(person, facts, set));
  return is_most && !!earlier(person, date, facts.ex_id)?.is_done;
}

/** Whether it was too much with far less than a beginner's weight, or went only a few times with the least that there is. */
function isTooHard(person: Planner, facts: ExerciseFacts, last: Attempt): boolean {
  const set = last.sets.findLast(isRecorded);
  const [weight, reps] = [Number(set?.weight ?? 0), Number(set?.reps)];
  const { lightest } = weightsFor(person, facts);
  const [fewest] = repetitionsOf(facts);
  if (jumps.includes(facts.movement)) return last.was_too_much === true;
  if (!last.was_overdone) return last.was_too_much !== false && weight <= lightest && reps < fewest;
  return weight ? weight <= Math.max(lightest, 0.6 * noviceWeight(person, facts, reps)) : reps <= fewest;
}

/** What is too hard gives way to what comes later on the coach's page, and asks for no more experience. */
export function notEasierThan(too_hard: Found): Set<ExerciseFacts> {
  const found = new Set(too_hard.keys());
  for (const [place, steps] of Object.entries(places)) {
    const has_equals = ['power', ...big].includes(place);
    const hard = steps.findLastIndex(step => step.some(row => too_hard.has(row)));
    const level = Math.min(...(steps[hard]?.filter(row => too_hard.has(row)) ?? []).map(row => row.level));
    for (const [at, step] of steps.entries()) {
      // What takes turns with a big lift or a jump is as hard.
      const is_as_hard = at < hard || (at === hard && has_equals);
      for (const row of step) if (is_as_hard || row.level > level) found.add(row);
    }
  }
  return found;
}

/** A user who finds a weight in the hands too much doesn't lift the body with the arms instead, nor dips it after any push. */
export function heavierThan(too_hard: Found): Set<ExerciseFacts> {
  const rows = by_arms.map(place => places[place].flat());
  const hard = rows.filter(row => row.some(each => each.protocol_type === 'set_rep' && too_hard.has(each)));
  const can_push = !places.push.flat().some(each => too_hard.has(each));
  const lifts = hard.flat().filter(each => each.protocol_type === 'set_rep_bw');
  return new Set(can_push ? lifts : [...lifts, dip]);
}

/** The exercises on the coach's page that come after those that the user has mastered. */
export function nextSteps(
  date: string,
  mastered: Found,
  too_hard: Found,
  isAllowed: (row: ExerciseFacts) => boolean,
): Set<ExerciseFacts> {
  const found = new Set<ExerciseFacts>();
  for (const steps of Object.values(places)) {
    const known = steps.findIndex(step => step.some(row => mastered.has(row)));
    const row = steps[known]?.find(each => mastered.has(each));
    const harder = steps.slice(0, Math.max(0, known)).findLast(step => step.some(isAllowed)) ?? [];
    // What lies behind a step that isn't possible is hardly harder.
    const highest = row && row.level + (harder === steps[known - 1] ? 2 : 1);
    for (const each of harder)
      if (each.level <= highest! && date >= (too_hard.get(each) ?? '')) found.add(each);
  }
  return found;
}

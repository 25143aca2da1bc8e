import type { Exercise, SetEntry } from '../../protocol';
import { type ExerciseFacts, findExercise } from '../exercises';
import type { Planner } from '../world';
import { isMost, repetitionsOf } from './doses';
import { earlier } from './earlier';
import { noviceWeight, weightsFor } from './first_weights';
import { isRecorded, latestTimes } from './history';
import { dip } from './limits';
import { big, by_arms, in_order, places } from './programmes';

/** Exercises with the day on which they were done last. */
type Found = Map<ExerciseFacts, string>;

/** How the exercises of the coach's page went the last time. */
export interface Results {
  /** Done so often that something harder is due. */
  mastered: Found;
  /** Rated as too much. */
  too_much: Found;
  /** They hardly went at all. */
  too_hard: Found;
}

export function resultsBefore(person: Planner, date: string): Results {
  const results: Results = { mastered: new Map(), too_much: new Map(), too_hard: new Map() };
  for (const [ex_id, { date: day, exercises: done }] of latestTimes(person.days, date)) {
    const facts = findExercise(ex_id);
    if (!facts || !in_order.includes(facts)) continue;
    if (person.days[day]!.maxed_out?.includes(ex_id)) results.too_much.set(facts, day);
    if (isMastered(person, date, facts, done)) results.mastered.set(facts, day);
    if (isTooHard(person, facts, done, person.days[day]!.overdone?.[ex_id])) results.too_hard.set(facts, day);
  }
  return results;
}

function isMastered(person: Planner, date: string, facts: ExerciseFacts, done: Exercise[]): boolean {
  if (facts.protocol_type === 'set_rep') return false;
  const sets = done.flatMap(({ protocol }) => Object.values(protocol)).filter(isRecorded);
  return sets.every(set => isMost(person, facts, set)) && !!earlier(person, date, facts.ex_id)?.is_done;
}

/** Whether it went only a few times with the least weight that there is, or was too much with far less than a beginner's. */
function isTooHard(person: Planner, facts: ExerciseFacts, done: Exercise[], overdone?: SetEntry): boolean {
  const { lightest } = weightsFor(person, facts);
  if (overdone?.weight) {
    const light = 0.6 * noviceWeight(person, facts, Number(overdone.reps));
    if (Number(overdone.weight) <= Math.max(light, lightest)) return true;
  }
  const last = overdone ?? done.flatMap(({ protocol }) => Object.values(protocol)).findLast(isRecorded)!;
  const [fewest] = repetitionsOf(facts);
  const is_least = (Number(last.weight) || 0) <= lightest && Number(last.reps) <= fewest;
  return is_least && (!!overdone || Number(last.reps) < fewest);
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

/** Who finds a weight in the hands too much doesn't lift the body with the arms instead, nor dips it after any push. */
export function heavierThan(too_hard: Found): Set<ExerciseFacts> {
  const rows = by_arms.map(place => places[place].flat());
  const hard = rows.filter(row => row.some(each => each.protocol_type === 'set_rep' && too_hard.has(each)));
  const can_push = !places.push.flat().some(each => too_hard.has(each));
  const lifts = hard.flat().filter(each => each.protocol_type === 'set_rep_bw');
  return new Set(can_push ? lifts : [...lifts, dip]);
}

/** The exercises on the coach's page that come after those that somebody has mastered. */
export function nextSteps(
  mastered: Found,
  too_hard: Found,
  isAllowed: (row: ExerciseFacts) => boolean,
): Set<ExerciseFacts> {
  const found = new Set<ExerciseFacts>();
  for (const steps of Object.values(places)) {
    const known = steps.findIndex(step => step.some(row => mastered.has(row)));
    const row = steps[known]?.find(each => mastered.has(each));
    const harder = steps.slice(0, Math.max(0, known)).findLast(step => step.some(isAllowed)) ?? [];
    for (const each of harder) {
      const was_tried_since = (too_hard.get(each) ?? '') > mastered.get(row!)!;
      if (each.level <= row!.level + 2 && !was_tried_since) found.add(each);
    }
  }
  return found;
}

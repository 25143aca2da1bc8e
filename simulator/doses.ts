import type { SetEntry } from '../protocol';
import { type ExerciseFacts, firstLoad } from './exercises';
import { isRecorded, lastTime } from './history';
import { isMetric, isPastFifty, levelOf, type Planner, preference } from './world';

/** Kilometres in an hour of who has some experience; other cardio leads nowhere. */
const speeds: Record<string, number> = { run: 9, walk: 5.2, cycle: 19, elliptical: 8, rower: 8.5, swim: 2 };
/** The least that a weight can change by, in kilograms or pounds. */
export const weightStep = (metric: boolean): number => (metric ? 2.5 : 5);

/** A set as it comes next: if all of the last time was done, with more repetitions, and then with more weight. */
export function nextSet(person: Planner, date: string, facts: ExerciseFacts, reps: number): SetEntry {
  const last = lastTime(person.days, facts.ex_id, date).flatMap(each => Object.values(each.protocol));
  if (facts.protocol_type === 'set_rep') return nextLift(person, facts, reps, last);
  if (facts.protocol_type !== 'isometric_hold')
    return { recorded: '0', reps: `${grown(last, 'reps', reps, 1, 30)}` };
  const first = 20 + 5 * levelOf(person, 'experience_level');
  return { recorded: '0', duration: `${grown(last, 'duration', first, 5, 60)}` };
}

/** What to begin with, or the least of the last time, and a step more if no set was left out. */
function grown(last: SetEntry[], name: string, first: number, step: number, most = Infinity): number {
  const done = last.filter(isRecorded).map(set => Number(set[name]) || 0);
  if (done.length === 0) return first;
  return Math.min(most, Math.min(...done) + (done.length === last.length ? step : 0));
}

function nextLift(person: Planner, facts: ExerciseFacts, reps: number, last: SetEntry[]): SetEntry {
  const step = weightStep(isMetric(person));
  const weight = Number(last.findLast(isRecorded)?.weight);
  // Somebody may have a lighter bar.
  const lightest = Math.min(emptyBar(person, facts) || step, weight || Infinity);
  const rounded = (wanted: number) => Math.max(lightest, Math.round(wanted / step) * step);
  const setOf = (times: number, load: number) => ({ recorded: '0', reps: `${times}`, weight: `${load}` });
  if (!weight) return setOf(reps, rounded(firstWeight(person, facts, reps)));
  const least = grown(last, 'reps', reps, 0);
  const as_hard = rounded((weight * (30 + least)) / (30 + reps));
  if (least < 0.75 * reps) return setOf(reps, as_hard);
  // The lighter the weight and the more experienced the person, the more repetitions it takes to be ready for the next.
  const more = Math.max((reps * step) / weight, levelOf(person, 'experience_level') / 2 - 1);
  const ready = Math.round(reps + more);
  if (least < ready || !last.every(isRecorded))
    return setOf(Math.max(reps, grown(last, 'reps', reps, 1, ready)), weight);
  return setOf(reps, Math.max(rounded(weight + step), least > ready ? as_hard : 0));
}

/** What to begin with, by body, sex, age and experience. */
export function firstWeight(person: Planner, facts: ExerciseFacts, reps: number): number {
  const body = (Number(preference(person, 'weight')) || 165) * (isMetric(person) ? 0.45359237 : 1);
  const by_experience = 0.6 + 0.4 * levelOf(person, 'experience_level');
  const by_sex = preference(person, 'gender') === 'female' ? 0.62 : 1;
  const by_age = isPastFifty(person) ? 0.85 : 1;
  return (body * firstLoad(facts) * by_experience * by_sex * by_age * 32) / (30 + reps);
}

/** What a long bar weighs without plates; others come in every weight. */
export function emptyBar(person: Planner, { equipment, movement }: ExerciseFacts): number {
  const is_long = equipment.includes(1) && !['curl', 'triceps_extension'].includes(movement);
  return is_long ? (isMetric(person) ? 20 : 45) : 0;
}

/** So many minutes of cardio, as fast as the last time or as experience and age let expect. */
export function cardioSet(person: Planner, date: string, facts: ExerciseFacts, minutes: number): SetEntry {
  const last = lastTime(person.days, facts.ex_id, date).flatMap(each => Object.values(each.protocol));
  const experience = levelOf(person, 'experience_level');
  // Who is new to running walks in between: the runs get longer and the walks shorter, until they run all the way.
  const walk = experience === 1 && facts.movement === 'run' ? grown(last, 'active_rest', 90, -5) : 0;
  if (walk >= 30) return { active_rest: `${walk}`, recorded: '0', time: `${grown(last, 'time', 60, 15)}` };
  const set: SetEntry = { recorded: '0', time: String(minutes) };
  const speed = speeds[facts.movement];
  if (!speed) return set;
  const by_age = isPastFifty(person) ? 0.88 : 1;
  const expected = (speed * (0.79 + 0.07 * experience) * by_age) / (isMetric(person) ? 60 : 96.56);
  const pace = Number(last[0]?.distance) / Number(last[0]?.time) || expected;
  return { ...set, distance: (minutes * pace).toFixed(1) };
}

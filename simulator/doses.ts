import type { SetEntry } from '../protocol';
import { type ExerciseFacts, firstLoad } from './exercises';
import { isRecorded, lastTime } from './history';
import { speeds } from './programmes';
import { isMetric, levelOf, type Planner, preference } from './world';

/** The least that a weight can change by, in kilograms or pounds. */
export const weightStep = (metric: boolean): number => (metric ? 2.5 : 5);

/** A set as it comes next: if all of the last time was done, with more repetitions, and then with more weight. */
export function nextSet(person: Planner, date: string, facts: ExerciseFacts, reps: number): SetEntry {
  const last = lastTime(person.days, facts.ex_id, date).flatMap(each => Object.values(each.protocol));
  const done = last.filter(isRecorded);
  const grows = done.length === last.length ? 1 : 0;
  const least = Math.min(...done.map(set => Number(set.reps ?? set.duration) || 0));
  if (facts.protocol_type === 'isometric_hold') {
    const first = 20 + 5 * levelOf(person, 'experience_level');
    return { recorded: '0', duration: String(done.length > 0 ? Math.min(60, least + 5 * grows) : first) };
  }
  if (facts.protocol_type !== 'set_rep')
    return { recorded: '0', reps: String(done.length > 0 ? Math.min(30, least + grows) : reps) };
  const step = weightStep(isMetric(person));
  const weight = Number(done.at(-1)?.weight);
  // Somebody may have a lighter bar.
  const lightest = Math.min(emptyBar(person, facts) || step, weight || 100);
  const rounded = (wanted: number) => Math.max(lightest, Math.round(wanted / step) * step);
  const setOf = (times: number, load: number) => ({ recorded: '0', reps: `${times}`, weight: `${load}` });
  if (!weight) return setOf(reps, rounded(firstWeight(person, facts, reps)));
  const as_hard = rounded((weight * (30 + least)) / (30 + reps));
  if (least < 0.75 * reps) return setOf(reps, as_hard);
  // The lighter the weight, the more repetitions it takes to be ready for the next one.
  const ready = Math.round(reps * (1 + step / weight));
  if (grows && least >= ready) return setOf(reps, Math.max(as_hard, rounded(weight + step)));
  return setOf(Math.max(reps, Math.min(ready, least + grows)), weight);
}

/** What to begin with, by body, sex, age and experience. */
export function firstWeight(person: Planner, facts: ExerciseFacts, reps: number): number {
  const body = (Number(preference(person, 'weight')) || 165) * (isMetric(person) ? 0.45359237 : 1);
  const by_experience = 0.6 + 0.4 * levelOf(person, 'experience_level');
  const by_sex = preference(person, 'gender') === 'female' ? 0.62 : 1;
  const by_age = Number(preference(person, 'age')) > 50 ? 0.85 : 1;
  return (body * firstLoad(facts) * by_experience * by_sex * by_age * 32) / (30 + reps);
}

/** What a long bar weighs without plates; others come in every weight. */
export function emptyBar(person: Planner, { equipment, movement }: ExerciseFacts): number {
  const is_long = equipment.includes(1) && !['curl', 'triceps_extension'].includes(movement);
  return is_long ? (isMetric(person) ? 20 : 45) : 0;
}

/** So many minutes of cardio, as fast as the last time or as experience and age let expect. */
export function cardioSet(person: Planner, date: string, facts: ExerciseFacts, minutes: number): SetEntry {
  const set: SetEntry = { recorded: '0', time: String(minutes) };
  const speed = speeds[facts.movement];
  if (!speed) return set;
  const last = lastTime(person.days, facts.ex_id, date)[0]?.protocol['1'];
  const by_age = Number(preference(person, 'age')) > 50 ? 0.88 : 1;
  const by_experience = 0.79 + 0.07 * levelOf(person, 'experience_level');
  const expected = (speed * by_experience * by_age) / (isMetric(person) ? 60 : 96.56);
  const pace = Number(last?.distance) / Number(last?.time) || expected;
  return { ...set, distance: (minutes * pace).toFixed(1) };
}

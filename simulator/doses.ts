import type { ProtocolType, SetEntry } from '../protocol';
import { type ExerciseFacts, firstLoad, mainMuscles } from './exercises';
import { isRecorded, setsOfLastTime } from './history';
import { big, by_experience, type Dose, first_loads, lower_body, type Place, speeds } from './programmes';
import { isMetric, levelOf, type Planner, preference } from './world';

const barbell = 1;

/** The least that a weight can change by, in kilograms or pounds. */
export function weightStep(metric: boolean): number {
  return metric ? 2.5 : 5;
}

/** How much of an exercise is done at a place. The goal's own dose is for the big lifts with weights. */
export function doseAt(place: Place, facts: ExerciseFacts, dose: Dose): Dose {
  if (place === 'power') return { modality: 'dynamic', sets: 3, reps: 6, rest: 60 };
  const is_weighted = facts.protocol_type === 'set_rep';
  if (is_weighted && big.includes(place)) return dose;
  const modality = dose.modality === 'strength' ? 'controlled_range' : dose.modality;
  const hard = facts.movement === 'pull_up' ? 6 : 8;
  const reps = is_weighted ? Math.max(10, dose.reps) : facts.level >= 3 ? hard : 12;
  return { ...dose, modality, reps, rest: Math.min(45, dose.rest) };
}

/** A set as it comes next: a bit more than the last time if all of that was done, else the same again. */
export function nextSet(person: Planner, date: string, facts: ExerciseFacts, reps: number): SetEntry {
  const last = setsOfLastTime(person.days, facts.ex_id, date);
  const done = last.filter(isRecorded);
  const least = (measure: 'reps' | 'duration') => Math.min(...done.map(set => Number(set[measure]) || 0));
  const more = (planned: number, measure: 'reps' | 'duration', step: number, most: number) => {
    if (done.length === 0) return String(planned);
    const next = least(measure) + (done.length === last.length ? step : 0);
    return String(Math.max(planned, Math.min(next, most)));
  };
  if (facts.protocol_type === 'isometric_hold') {
    const seconds = 20 + 5 * levelOf(person, 'experience_level');
    return { recorded: '0', duration: more(seconds, 'duration', 5, 60) };
  }
  if (facts.protocol_type !== 'set_rep') return { recorded: '0', reps: more(reps, 'reps', 1, 20) };

  const weight = Number(done.at(-1)?.weight);
  if (!weight) return { recorded: '0', reps: String(reps), weight: firstWeight(person, facts, reps) };
  const step = weightStep(isMetric(person));
  // The lighter the weight, the more repetitions it takes to be ready for a step.
  const ready = Math.round(reps * (1 + step / weight));
  const lifted = least('reps');
  const is_other_effort = lifted < 0.75 * reps || lifted > ready;
  if (is_other_effort) {
    const as_hard = (weight * (30 + lifted)) / (30 + reps);
    return { recorded: '0', reps: String(reps), weight: rounded(as_hard, step) };
  }
  const grows = done.length === last.length && lifted >= ready;
  return {
    recorded: '0',
    reps: grows ? String(reps) : more(reps, 'reps', 1, ready),
    weight: String(grows ? weight + step : weight),
  };
}

/** What to begin with, by body, sex, age and experience. */
function firstWeight(person: Planner, facts: ExerciseFacts, reps: number): string {
  const metric = isMetric(person);
  const step = weightStep(metric);
  const least = facts.equipment.includes(barbell) && facts.movement !== 'curl' ? 8 * step : step;
  const kilograms = firstKilograms(person, facts, reps);
  return rounded(metric ? kilograms : kilograms / 0.45359237, step, metric ? least : least + step);
}

function rounded(weight: number, step: number, least = step): string {
  return String(Math.max(least, Math.round(weight / step) * step));
}

function firstKilograms(person: Planner, facts: ExerciseFacts, reps: number): number {
  const body = (Number(preference(person, 'weight')) || 165) * 0.45359237;
  const is_for_legs = mainMuscles(facts).some(muscle => lower_body.includes(muscle));
  const by_sex = preference(person, 'gender') === 'female' ? (is_for_legs ? 0.7 : 0.55) : 1;
  const by_age = Number(preference(person, 'age')) > 50 ? 0.85 : 1;
  const by_reps = 32 / (30 + reps);
  const share = first_loads[facts.movement] ?? firstLoad({ ...facts, equipment: [] });
  const in_each_hand = facts.equipment.includes(2) || facts.equipment.includes(19) ? 0.5 : 1;
  const experience = by_experience[levelOf(person, 'experience_level') - 1]!;
  return body * share * in_each_hand * experience * by_sex * by_age * by_reps;
}

/** Whether somebody is strong enough for the empty bar. */
export function canLift(person: Planner, facts: ExerciseFacts): boolean {
  return !facts.equipment.includes(barbell) || firstKilograms(person, facts, 8) > 14;
}

/** The sets of so many minutes: as fast as the last time, or as experience and age let expect. */
export function cardioEffort(
  person: Planner,
  date: string,
  facts: ExerciseFacts,
  minutes: number,
  type: ProtocolType,
): { protocol_type: ProtocolType; sets: SetEntry[] } {
  const level = levelOf(person, 'experience_level');
  if (type === 'cardio_intervals' || (level === 1 && facts.movement === 'run')) {
    // Who is new to running walks between the runs.
    const [time, active_rest] = type === 'cardio_intervals' ? [30, 30] : [60, 90];
    const sets = Array.from({ length: Math.round((60 * minutes) / (time + active_rest)) }, () => ({
      active_rest: String(active_rest),
      recorded: '0',
      time: String(time),
    }));
    return { protocol_type: 'cardio_intervals', sets };
  }
  const speed = speeds[facts.movement];
  const set = { recorded: '0', time: String(minutes) };
  if (type === 'sets_time_pace' || !speed) return { protocol_type: 'sets_time_pace', sets: [set] };
  const [last] = setsOfLastTime(person.days, facts.ex_id, date);
  const by_age = Number(preference(person, 'age')) > 50 ? 0.88 : 1;
  const expected = (speed * (0.79 + 0.07 * level) * by_age) / (isMetric(person) ? 1 : 1.609344);
  const pace =
    last?.distance && Number(last.time) ? (60 * Number(last.distance)) / Number(last.time) : expected;
  return { protocol_type: 'time_distance', sets: [{ ...set, distance: ((minutes * pace) / 60).toFixed(1) }] };
}

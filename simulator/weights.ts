import type { Modality } from '../protocol';
import { type ExerciseFacts, firstLoad } from './exercises';
import { lastRecordedSet } from './history';
import { isMetric, levelOf, type Planner, preference } from './world';

/** How heavy a weight is, where the one to start with is 1: for few repetitions, for many, and for fast ones. */
const heaviness: Partial<Record<Modality, number>> = { strength: 1.45, controlled_range: 1.2, dynamic: 0.8 };

/**
 * The weight of an exercise's sets: as the last time, else by what the person weighs and has done before. Another kind
 * of effort changes it.
 */
export function startingWeight(
  person: Planner,
  facts: ExerciseFacts,
  date: string,
  modality: Modality,
): string {
  const metric = isMetric(person);
  const step = weightStep(metric);
  const rounded = (weight: number) => String(Math.max(step, Math.round(weight / step) * step));
  const heavy = heaviness[modality] ?? 1;
  const last = lastRecordedSet(person.days, facts.ex_id, date);
  const weight = Number(last?.set.weight);
  if (last && weight > 0) {
    const { prescribed_mod } = last.exercise;
    const was_heavy = prescribed_mod === '-1' ? heavy : (heaviness[prescribed_mod] ?? 1);
    return was_heavy === heavy ? last.set.weight! : rounded((weight * heavy) / was_heavy);
  }
  const pounds = Number(preference(person, 'weight')) || 75 / 0.45359237;
  const body = metric ? pounds * 0.45359237 : pounds;
  return rounded(body * firstLoad(facts) * heavy * (0.7 + 0.1 * levelOf(person, 'experience_level')));
}

/** The least that a weight can change by, in kilograms or pounds. */
export function weightStep(metric: boolean): number {
  return metric ? 2.5 : 5;
}

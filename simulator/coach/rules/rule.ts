import type { Entry, Plan } from './plans';

/** Something that a good coach would never sign otherwise, of a fortnight or of half a year. */
export interface Rule<Subject = Plan> {
  name: string;
  /** Whether it has something to say about this plan; about every one, if absent. */
  concerns?: (plan: Subject) => boolean;
  /** What is wrong with the plan, if anything is. */
  fault: (plan: Subject) => string | undefined;
  /** Not even one plan may break it. */
  is_strict?: true;
}

export function sum(amounts: number[]): number {
  return amounts.reduce((total, each) => total + each, 0);
}

export function minutesOf(entries: Entry[]): number {
  return sum(entries.map(({ minutes }) => minutes));
}

export function namesOf(entries: Entry[]): string {
  return entries.map(({ name }) => name).join(', ');
}

/** Such as "Deadlift 4 x 5 x 60 kg". */
export function doseOf({ name, sets, reps, weight, tension, record }: Entry): string {
  const { duration, time, active_rest } = record.protocol['1']!;
  const timed = active_rest ? `${time} s / ${active_rest} s` : `${time} min`;
  const done = reps || (duration ? `${duration} s` : timed);
  const load = weight || tension;
  return `${name} ${sets} x ${done}${load ? ` x ${load} kg` : ''}`;
}

/** The weight or the band that it would be for one repetition; without them the repetitions or seconds. */
export function effortOf({ weight, tension, reps, record }: Entry): number {
  const load = weight || tension;
  if (load > 0) return load * (1 + reps / 30);
  return reps || Number(record.protocol['1']!.duration);
}

import type { Exercise, SetEntry } from '../protocol';
import { measuredMinutes, usualMinutes } from '../protocol/sets';
import { isRecorded } from './coach/history';
import type { Account } from './world';

export const modalities = [
  'mobility',
  'flexibility',
  'aerobic',
  'glycolytic',
  'strength_endurance',
  'hypertrophy',
  'strength',
  'plyometric',
] as const;
export type Modality = (typeof modalities)[number];

/** A set that was done, with the kind of training it was. */
export interface DoneSet {
  date: string;
  exercise: Exercise;
  set: SetEntry;
  minutes: number;
  modality: Modality;
}

const by_plan: Partial<Record<Exercise['prescribed_mod'], Modality>> = {
  controlled_range: 'hypertrophy',
  dynamic: 'plyometric',
  strength: 'strength',
  strength_endurance: 'strength_endurance',
  passive_stretch: 'flexibility',
  challenging_aerobic: 'glycolytic',
  below_maximum_effort_anaerobic: 'glycolytic',
};
/** For all others, and for exercises that no plan has chosen. */
const by_type: Record<Exercise['ex_type'], Modality> = {
  power: 'strength_endurance',
  endurance: 'aerobic',
  mobility_flexibility: 'mobility',
};

/** Every recorded set from one day to another, in order of date. */
export function doneSets(account: Account, from: string, to: string): DoneSet[] {
  const dates = Object.keys(account.days).filter(date => date >= from && date <= to);
  return dates.sort().flatMap(date =>
    (account.days[date]!.exercises ?? []).flatMap(exercise =>
      Object.values(exercise.protocol)
        .filter(isRecorded)
        .map(set => ({
          date,
          exercise,
          set,
          minutes: usualMinutes(exercise, set),
          modality: modalityOf(exercise),
        })),
    ),
  );
}

/** How long sets of cardio take together. Those that have an easy part after them are counted in seconds. */
export function minutesOfCardio(sets: SetEntry[]): number {
  const minutes = sets.map(set =>
    measuredMinutes(set.active_rest ? 'cardio_intervals' : 'time_distance', set),
  );
  return minutes.reduce((total, each) => total + each, 0);
}

function modalityOf(exercise: Exercise): Modality {
  if (exercise.ex_phase_class === 'warm_up') return 'mobility';
  return by_plan[exercise.prescribed_mod] ?? by_type[exercise.ex_type] ?? 'strength_endurance';
}

/** Sums by a key of each item. */
export function sumBy<Item>(
  items: Item[],
  keyOf: (item: Item) => string,
  amountOf: (item: Item) => number,
): Record<string, number> {
  const sums: Record<string, number> = {};
  for (const item of items) sums[keyOf(item)] = (sums[keyOf(item)] ?? 0) + amountOf(item);
  return sums;
}

/** The same amounts as shares of the largest one. */
export function sharesOfLargest(amounts: Record<string, number>, of = 1): Record<string, number> {
  const largest = Math.max(...Object.values(amounts)) || 1;
  const share = (amount: number) => Number(((amount / largest) * of).toPrecision(3));
  return Object.fromEntries(Object.entries(amounts).map(([name, amount]) => [name, share(amount)]));
}

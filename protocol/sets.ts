/** What the phone and the coaching server make of sets by the same rules. */

import type { ProtocolType } from './workout';

/** One set, as either of them holds it. */
type SetValues = Record<string, string | number>;

const planned = 'planned_';

/** Whether a name in a set stands for a value that is entered, such as "weight". */
export const isMeasurement = (name: string): boolean =>
  name !== 'recorded' && name !== 'done_at' && !name.startsWith(planned);

/** The values of a set, for another one that is still to be done. */
export function openLike<Value extends string | number>(set: Record<string, Value>): Record<string, Value> {
  return Object.fromEntries(Object.entries(set).filter(([name]) => isMeasurement(name)));
}

export const isRecorded = (set: SetValues | undefined): boolean => Number(set?.recorded) === 1;

/** The name under which an open set keeps what was planned where the user has typed something else. */
export const plannedName = (name: string): string => planned + name;

/** Whether the user has typed into a set before it was done. */
export const isTyped = (set: SetValues): boolean => Object.keys(set).some(name => name.startsWith(planned));

/** A set whose values count as planned, whoever has typed them. */
export function asTyped<Entry extends SetValues>(set: Entry): Entry {
  return Object.fromEntries(Object.entries(set).filter(([name]) => !name.startsWith(planned))) as Entry;
}

/** A set as it was planned. */
export function asPlanned<Entry extends SetValues>(set: Entry): Entry {
  const values = Object.keys(set).map(name => [name, set[plannedName(name)] ?? set[name]]);
  return Object.fromEntries(values) as Entry;
}

/** Whether a weight was mistyped, such as 475 for 47.5: it is several times as heavy, or as light, as another. */
export function isSlip(weight: number, other: number): boolean {
  return weight > 3 * other || other > 3 * weight;
}

/**
 * An open set behind one that was done in another way than `before`. A weight that was planned alike becomes the one that
 * was lifted, unless the user has typed one here, or that one looks mistyped. Where nothing was planned, all that was done
 * holds here, too.
 */
export function afterDone<Entry extends SetValues>(open: Entry, done: SetValues, before: SetValues): Entry {
  if (isRecorded(open)) return open;
  const holds = (name: string) => {
    if (!isMeasurement(name) || plannedName(name) in open) return false;
    const [now, was, here] = [Number(done[name]), Number(before[name]), Number(open[name])];
    if (here === 0) return now > 0 && (now !== was || plannedName(name) in done);
    return now !== was && here === was && ['weight', 'tension'].includes(name) && !isSlip(now, was);
  };
  const names = Object.keys(done).filter(holds);
  return names.length === 0
    ? open
    : { ...open, ...Object.fromEntries(names.map(name => [name, done[name]])) };
}

/** An exercise as far as its time goes. */
interface TimedExercise {
  readonly protocol_type: ProtocolType;
  readonly protocol: Readonly<Record<string, SetValues>>;
  /** In seconds. */
  readonly rest: number;
}

/** The minutes that were measured in a set, 0 where it is counted otherwise. */
export function measuredMinutes(protocol_type: ProtocolType, set: SetValues): number {
  const time = Number(set.time) || 0;
  if (protocol_type === 'cardio_intervals') return (time + (Number(set.active_rest) || 0)) / 60;
  return protocol_type === 'sprinting_time_distance' ? time / 60 : time;
}

const seconds_per_set = 40;

/** How long such a set takes, with the rest after it. */
export function usualMinutes(
  { protocol_type, rest }: Omit<TimedExercise, 'protocol'>,
  set: SetValues,
): number {
  return measuredMinutes(protocol_type, set) || (seconds_per_set + rest) / 60;
}

/** Who does nothing for longer between two sets doesn't train meanwhile. */
const longest_pause = 5;

/**
 * How many minutes a workout took: from each set to the next, without long pauses, and what was measured in full. Sets that
 * were entered on a later day count as long as such sets take.
 */
export function minutesOfWorkout(exercises: readonly TimedExercise[]): number {
  const done = exercises.flatMap(exercise =>
    Object.values(exercise.protocol)
      .filter(isRecorded)
      .map(set => ({
        end: Number(set.done_at) / 60_000,
        measured: measuredMinutes(exercise.protocol_type, set),
        usual: usualMinutes(exercise, set),
      })),
  );
  const followed = done.filter(({ end }) => end > 0).sort((one, other) => one.end - other.end);
  const entered = done.filter(({ end }) => !(end > 0));
  const minutes = [
    ...entered.map(({ usual }) => usual),
    ...followed.map(({ end, measured }, place) => {
      const pause = end - measured - (followed[place - 1]?.end ?? end - measured);
      return measured + Math.min(Math.max(pause, 0), longest_pause);
    }),
  ];
  return Math.round(minutes.reduce((sum, each) => sum + each, 0));
}

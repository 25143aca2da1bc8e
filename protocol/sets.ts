/** What the phone and the coaching server make of sets by the same rules. */

import type { ProtocolType } from './workout';

/** One set, as either of them holds it. */
type SetValues = Record<string, string | number>;
/** By their numbers. */
type Sets<Entry> = Readonly<Record<string, Entry>>;

/*
 * Beside its values a set keeps what was planned for it where that was another value, as `planned_weight`, and the names of
 * those that the user has typed, as `typed`.
 */

/** The name under which a set keeps what was planned. */
export const plannedName = (name: string): string => `planned_${name}`;

/** Whether a name in a set stands for a value that is entered, such as "weight". */
export const isMeasurement = (name: string): boolean =>
  !['recorded', 'done_at', 'typed'].includes(name) && !name.startsWith(plannedName(''));

/** The values of a set, for another exercise. */
export function valuesOf<Value extends string | number>(set: Record<string, Value>): Record<string, Value> {
  return Object.fromEntries(Object.entries(set).filter(([name]) => isMeasurement(name)));
}

export const isRecorded = (set: SetValues | undefined): boolean => Number(set?.recorded) === 1;

/** The names of the values that the user has typed into a set. */
export const typedNames = (set: SetValues): string[] =>
  String(set.typed ?? '')
    .split(' ')
    .filter(Boolean);

/** A set with another value, which knows what was planned. */
export function withOther<Entry extends SetValues>(set: Entry, name: string, value: string | number): Entry {
  return { [plannedName(name)]: set[name] ?? '', ...set, [name]: value };
}

/** What holds for the sets behind one, too. */
const lifted_names = ['weight', 'tension'];

/**
 * The same, where the user has typed that value: nothing but their own hand changes it any more. Of a set that is done
 * already, only what was lifted says anything of the others.
 */
export function withTypedValue<Entry extends SetValues>(set: Entry, name: string, value: string): Entry {
  const changed = withOther(set, name, value);
  if (isRecorded(set) && !lifted_names.includes(name)) return changed;
  return { ...changed, typed: [...new Set([...typedNames(set), name])].join(' ') };
}

/** Whether a weight was mistyped, such as 475 for 47.5: it is several times as heavy, or as light, as another. */
export function isSlip(weight: number, other: number): boolean {
  return weight / other >= 3 || other / weight > 3;
}

/** What was typed into a set that is done now, and holds for those behind it. */
function lifted(set: SetValues): string[] {
  return typedNames(set).filter(name => {
    const [now, planned] = [Number(set[name]), plannedIn(set, name)];
    if (planned === 0) return now > 0;
    return lifted_names.includes(name) && !isSlip(now, planned);
  });
}

const plannedIn = (set: SetValues, name: string): number => Number(set[plannedName(name)] ?? set[name]);

/**
 * The rounds of an exercise, from the one on in which a set was done with other values than planned. The open sets behind it
 * that were planned like it follow it, up to the next one that is done already, but for what the user has typed there.
 */
export function withFollowing<Entry extends SetValues>(rounds: Sets<Entry>[], done: number): Sets<Entry>[] {
  const changed = rounds.map(sets => ({ ...sets }));
  const behind = changed.flatMap((sets, round) =>
    Object.keys(sets).flatMap(number => (round > 0 || Number(number) > done ? [{ sets, number }] : [])),
  );
  const from = rounds[0]![done]!;
  for (const name of lifted(from)) {
    // Where nothing was planned, the user may have entered other repetitions for each set.
    const isAlike = (set: Entry) =>
      plannedIn(set, name) === plannedIn(from, name) &&
      (lifted_names.includes(name) || Number(set[name]) === 0);
    const alike = behind.filter(({ sets, number }) => name in sets[number]! && isAlike(sets[number]!));
    const next_done = alike.findIndex(({ sets, number }) => isRecorded(sets[number]));
    for (const { sets, number } of next_done < 0 ? alike : alike.slice(0, next_done)) {
      const set = sets[number]!;
      if (!typedNames(set).includes(name) && String(set[name]) !== String(from[name]))
        sets[number] = withOther(set, name, from[name]!);
    }
  }
  return changed;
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

/** In minutes. A longer pause between two sets doesn't count as training. */
const longest_pause = 5;

/**
 * How many minutes a workout took: from each set to the next, without long pauses, and what was measured in full. Sets that
 * were entered on a later day count as long as such sets take. After `since`, in ms, another workout of that day counts alone.
 */
export function minutesOfWorkout(exercises: readonly TimedExercise[], since = 0): number {
  const done = exercises.flatMap(exercise =>
    Object.values(exercise.protocol)
      .filter(set => isRecorded(set) && (since === 0 || Number(set.done_at) > since))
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
      const before = followed[place - 1]?.end;
      // The first one was done before its tick, too.
      if (before === undefined) return measured || seconds_per_set / 60;
      return measured + Math.min(Math.max(end - measured - before, 0), longest_pause);
    }),
  ];
  return Math.round(minutes.reduce((sum, each) => sum + each, 0));
}

/** A set as its card shows it. */
export interface SeenSet {
  readonly ex_ord: number;
  readonly ex_id: number;
  readonly instance: number;
  readonly values: SetEntry;
  /** By the clock of touches. */
  readonly since: number;
  /** What was seen there until then. */
  readonly before?: SeenSet | undefined;
}

/** A set as its card shows it from now on, in place of what it has shown. */
export function showSet(
  { ex_ord, ex_id, protocol }: ExerciseInfo,
  instance: number,
  shown?: SeenSet,
): SeenSet {
  const values = protocol[instance]!;
  const is_same =
    shown?.ex_ord === ex_ord &&
    shown.ex_id === ex_id &&
    shown.instance === instance &&
    JSON.stringify(shown.values) === JSON.stringify(values);
  if (is_same) return shown;
  const before = shown && { ...shown, before: undefined };
  return { ex_ord, ex_id, instance, values, since: performance.now(), before };
}

/** The set that was seen at a moment, on a card that shows this one now. A busy phone hears late of a finger. */
export function seenAt(time: number, shown: SeenSet): SeenSet {
  return shown.before && time < shown.since ? shown.before : shown;
}

import type { ExerciseInfo, SetEntry } from '../../session/exercises';

import { afterPainting, longest_delay } from '../../../platform/screen';
import type { ExerciseInfo, SetEntry } from '../../session/exercises';

/** A set as the exercise in front shows it. */
export interface SeenSet {
  readonly ex_ord: number;
  readonly ex_id: number;
  readonly instance: number;
  readonly values: SetEntry;
}

/** What could be ticked in the last moments, and since when by the clock of touches; the newest is the last. */
let seen: { readonly set: SeenSet; since: number }[] = [];

/** From then on, or else once it is painted, the user sees this set in front. */
export function noteSeenSet(
  { ex_ord, ex_id, protocol }: ExerciseInfo,
  instance: number,
  turned_at?: number,
): void {
  const since = turned_at ?? performance.now();
  const values = protocol[instance];
  if (!values) return;
  const set = { ex_ord, ex_id, instance, values };
  if (JSON.stringify(seen.at(-1)?.set) === JSON.stringify(set)) return;
  const still_needed = seen.findLastIndex(each => each.since < since - longest_delay);
  const latest = { set, since };
  seen = [...seen.slice(Math.max(0, still_needed)).filter(each => each.since < since), latest];
  if (turned_at !== undefined) return;
  afterPainting(() => {
    latest.since = performance.now();
  });
}

/** The set that a finger meant which came down then. */
export function setSeenAt(time: number): SeenSet | undefined {
  return (seen.findLast(({ since }) => since <= time) ?? seen[0])?.set;
}

/** A user who has typed the latest values means them, also with a tap that has only brought them there. */
export function forgetEarlierSets(): void {
  seen = seen.slice(-1);
}

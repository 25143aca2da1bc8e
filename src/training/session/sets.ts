import { isRecorded, withOther } from '../../../protocol/sets';
import type { ExerciseInfo, SetEntry, Sets } from './exercises';

export { isRecorded } from '../../../protocol/sets';

/** A value that the user has typed into a set. */
export interface TypedValue {
  set: number;
  name: string;
  value: string;
}

/** The numbers of the sets in rising order, however the server sent them. */
export function setNumbers(sets: Sets): number[] {
  return Object.keys(sets)
    .filter(key => /^[1-9]\d*$/.test(key))
    .map(Number)
    .sort((one, other) => one - other);
}

/** Whether the last set of an exercise is done, and with it the exercise. */
export function isExerciseDone({ protocol, tot_inst }: Pick<ExerciseInfo, 'protocol' | 'tot_inst'>): boolean {
  return isRecorded(protocol[tot_inst]);
}

/** The number of the set to log next; one more than there are when all are done. */
export function nextSet(sets: Sets): number {
  const numbers = setNumbers(sets);
  return numbers.find(number => !isRecorded(sets[number])) ?? numbers.length + 1;
}

/** The number of the set that a card shows: the first one that isn't done, else the last. */
export function shownSet(sets: Sets): number {
  return Math.max(1, Math.min(nextSet(sets), setNumbers(sets).length));
}

/** The sets with these ones done. */
export function withRecorded(sets: Sets, numbers: readonly number[]): Sets {
  const changed = { ...sets };
  for (const number of numbers) changed[number] = { ...changed[number], recorded: 1 };
  return changed;
}

/**
 * The sets with those that were done elsewhere, but for the numbers in `known`. What was `typed` here stays as it is. One
 * that was removed here and done there follows the others.
 */
export function withDoneSets(
  sets: Sets,
  elsewhere: Sets,
  known: readonly number[] = [],
  typed: readonly TypedValue[] = [],
): Sets {
  const isNews = (number: number) =>
    isRecorded(elsewhere[number]) && !isRecorded(sets[number]) && !known.includes(number);
  const done = setNumbers(elsewhere).filter(isNews);
  if (done.length === 0) return sets;
  const doneSet = (number: number): SetEntry => {
    const own = typed.filter(({ set }) => set === number).map(({ name, value }) => [name, value]);
    return { ...elsewhere[number], ...Object.fromEntries(own) };
  };
  const all = { ...sets, ...Object.fromEntries(done.map(number => [number, doneSet(number)])) };
  return Object.fromEntries(setNumbers(all).map((number, place) => [place + 1, all[number]!]));
}

/** The sets with the values that were typed into them; the same ones where they have these. */
export function withTyped(sets: Sets, typed: readonly TypedValue[]): Sets {
  let changed = sets;
  for (const { set, name, value } of typed) {
    if (changed[set] && String(changed[set][name]) !== value)
      changed = { ...changed, [set]: { ...changed[set], [name]: value } };
  }
  return changed;
}

/** The numbers of the sets that are done. */
export function doneSets(sets: Sets): number[] {
  return setNumbers(sets).filter(number => isRecorded(sets[number]));
}

/** The sets with these ones done at that time, in ms. Without one they are entered long after they were done. */
export function withTimes(sets: Sets, numbers: readonly number[], done_at: number | undefined): Sets {
  if (done_at === undefined || numbers.length === 0) return sets;
  const timed = numbers.map(number => [number, { ...sets[number], done_at: String(done_at) }]);
  return { ...sets, ...Object.fromEntries(timed) };
}

/** A timed set that ended after this time: the way is as much shorter. */
export function withPart(set: SetEntry, name: string, done: number): SetEntry {
  const inTenths = (value: number) => String(Math.max(0.1, Math.round(value * 10) / 10));
  const part = { ...set, [name]: inTenths(done) };
  if (!Number(set.distance)) return part;
  return { ...part, distance: inTenths((Number(set.distance) * done) / Number(set[name])) };
}

/** The sets as a plan to follow, without the marks of what was typed. */
export function asPlan(sets: Sets): Sets {
  return Object.fromEntries(Object.entries(sets).map(([number, { typed: _typed, ...set }]) => [number, set]));
}

/**
 * The sets with the value of a field in one of them. Later sets that have none yet take it over; while the sets of a new
 * exercise are first entered, a "0" counts as none.
 */
export function withValue(
  sets: Sets,
  number: number,
  name: string,
  value: string,
  zero_is_none: boolean,
): Sets {
  const isNone = (set: SetEntry) => !set[name] || (zero_is_none && set[name] === '0');
  const changed = { ...sets };
  for (const other of setNumbers(sets)) {
    const set = sets[other]!;
    if (other === number) changed[other] = { ...set, [name]: value };
    else if (other > number && isNone(set)) changed[other] = withOther(set, name, value);
  }
  return changed;
}

/** The sets with one more: a copy of the last one, still to be done. */
export function withSetAdded(sets: Sets): Sets {
  const last = setNumbers(sets).length;
  const { done_at: _done_at, typed: _typed, ...like } = sets[last] ?? {};
  return { ...sets, [last + 1]: { ...like, recorded: 0 } };
}

/** The sets without that one; later ones move down, so that no number is missing. */
export function withoutSet(sets: Sets, removed: number): Sets {
  const kept = setNumbers(sets).filter(number => number !== removed);
  return Object.fromEntries(kept.map((number, place) => [place + 1, sets[number]!]));
}

/** A workout is complete when it has exercises and no set of any is still to be done. */
export function isComplete(all_sets: readonly Sets[]): boolean {
  const isOpen = (sets: Sets) => Object.values(sets).some(set => Number(set.recorded) === 0);
  return all_sets.length > 0 && !all_sets.some(isOpen);
}

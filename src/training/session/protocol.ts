import type { ExerciseInfo, Protocol, SetEntry } from './exercises';

/** The numbers of the sets in rising order, however the server sent them. */
export function setNumbers(protocol: Protocol): number[] {
  return Object.keys(protocol)
    .filter(key => /^[1-9]\d*$/.test(key))
    .map(Number)
    .sort((one, other) => one - other);
}

/** Whether the set is done. */
export function isRecorded(set: SetEntry | undefined): boolean {
  return Number(set?.recorded) === 1;
}

/** Whether the last set of an exercise is done, and with it the exercise. */
export function isExerciseDone({ protocol, tot_inst }: Pick<ExerciseInfo, 'protocol' | 'tot_inst'>): boolean {
  return isRecorded(protocol[tot_inst]);
}

/** The number of the set to log next; one more than there are when all are done. */
export function nextSet(protocol: Protocol): number {
  const numbers = setNumbers(protocol);
  return numbers.find(number => !isRecorded(protocol[number])) ?? numbers.length + 1;
}

/** The number of the set that a card shows: the first one that isn't done, else the last. */
export function shownSet(protocol: Protocol): number {
  return Math.max(1, Math.min(nextSet(protocol), setNumbers(protocol).length));
}

/** The sets with these ones done. */
export function withRecorded(protocol: Protocol, numbers: readonly number[]): Protocol {
  const changed = { ...protocol };
  for (const number of numbers) changed[number] = { ...changed[number], recorded: 1 };
  return changed;
}

/**
 * The sets with another value in one of them. Later sets that have none yet take it over; while the sets of a
 * new exercise are first entered, a "0" counts as none.
 */
export function withValue(
  protocol: Protocol,
  number: number,
  name: string,
  value: string,
  zero_is_none: boolean,
): Protocol {
  const isNone = (set: SetEntry) => !set[name] || (zero_is_none && set[name] === '0');
  const changed = { ...protocol };
  for (const other of setNumbers(protocol)) {
    const set = protocol[other]!;
    if (other === number || (other > number && isNone(set))) changed[other] = { ...set, [name]: value };
  }
  return changed;
}

/** The sets with one more: a copy of the last one, still to be done. */
export function withSetAdded(protocol: Protocol): Protocol {
  const last = setNumbers(protocol).length;
  return { ...protocol, [last + 1]: { ...protocol[last], recorded: 0 } };
}

/** The sets without that one; later ones move down, so that no number is missing. */
export function withoutSet(protocol: Protocol, removed: number): Protocol {
  const kept = setNumbers(protocol).filter(number => number !== removed);
  return Object.fromEntries(kept.map((number, place) => [place + 1, protocol[number]!]));
}

/** A workout is complete when it has exercises and no set of any is still to be done. */
export function isComplete(protocols: readonly Protocol[]): boolean {
  const isOpen = (protocol: Protocol) => Object.values(protocol).some(set => Number(set.recorded) === 0);
  return protocols.length > 0 && !protocols.some(isOpen);
}

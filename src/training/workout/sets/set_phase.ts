import { readStored, removeStored, writeStored } from '../../../platform/storage';

const key = 'two_sided_counter';

/** The phase of the set under way; undefined when the set has none, or no set is under way. */
export function phaseUnderWay(): number | undefined {
  const phase = Number.parseInt(readStored(key) ?? '', 10);
  return Number.isNaN(phase) ? undefined : phase;
}

/** Keeps the phase that begins, so that it outlives the app; false for a set without phases. */
export function keepPhase(phase: number | false): void {
  writeStored(key, String(phase));
}

/** No set is under way any more. */
export function forgetPhase(): void {
  removeStored(key);
}

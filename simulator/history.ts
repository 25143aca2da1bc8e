import type { Exercise, SetEntry } from '../protocol';
import type { Day } from './world';

/** Whether a set was done. */
export function isRecorded(set: SetEntry): boolean {
  return Number(set.recorded) === 1;
}

/** Whether any set of the exercise was done. */
export function hasRecordedSet(exercise: Exercise): boolean {
  return Object.values(exercise.protocol).some(isRecorded);
}

/** Whether all of its sets were done. */
export function isDone(exercise: Exercise): boolean {
  return Object.values(exercise.protocol).every(isRecorded);
}

/** An exercise as it stood on the last day before another on which it was done. A circuit has it several times. */
export function lastTime(days: Record<string, Day>, ex_id: number, before: string): Exercise[] {
  const earlier = Object.keys(days).filter(date => date < before);
  for (const date of earlier.sort().reverse()) {
    const same = (days[date]?.exercises ?? []).filter(each => each.ex_id === ex_id);
    if (same.some(hasRecordedSet)) return same;
  }
  return [];
}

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

/** The last set of an exercise that was done before a day, with the exercise as it stood then. */
export function lastRecordedSet(
  days: Record<string, Day>,
  ex_id: number,
  before: string,
): { exercise: Exercise; set: SetEntry } | undefined {
  const earlier = Object.keys(days).filter(date => date < before);
  for (const date of earlier.sort().reverse()) {
    for (const exercise of days[date]?.exercises ?? []) {
      if (exercise.ex_id !== ex_id) continue;
      const set = Object.values(exercise.protocol).filter(isRecorded).at(-1);
      if (set) return { exercise, set };
    }
  }
  return undefined;
}

/** All sets of an exercise on the last day before the given one on which some of them were done. */
export function setsOfLastTime(days: Record<string, Day>, ex_id: number, before: string): SetEntry[] {
  const earlier = Object.keys(days).filter(date => date < before);
  for (const date of earlier.sort().reverse()) {
    const same = days[date]?.exercises?.filter(each => each.ex_id === ex_id) ?? [];
    const sets = same.flatMap(each => Object.values(each.protocol));
    if (sets.some(isRecorded)) return sets;
  }
  return [];
}

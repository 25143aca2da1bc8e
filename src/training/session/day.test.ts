import { expect, test } from 'vitest';
import { createStore } from '../../platform/data';
import { nextExercise } from './day';
import { defineExerciseInfo, type ExerciseInfo } from './exercises';

/** A day as "10 11 00": the sets of each exercise, in the order on screen, with a 1 for those that are done. */
function openDay(day: string): void {
  const records = day.split(' ').map((sets, place) => ({
    ex_ord: 9 - place,
    protocol: Object.fromEntries([...sets].map((recorded, set) => [set + 1, { recorded }])),
  }));
  defineExerciseInfo();
  createStore<ExerciseInfo>({ id: 'exercises_store', record: 'Exercise_Info', records });
}

test.each([
  ['00 00 00', 1, 2],
  ['00 11 00', 1, 3],
  ['00 11 11', 3, 1],
  ['11 01 11', 3, 2],
  ['11 00 11', 2, undefined],
  ['11 11 11', 1, undefined],
  ['11 10 00', undefined, 2],
])('of %s, after number %s comes number %s', (day, from, next) => {
  openDay(day);
  expect(nextExercise(from && 10 - from)?.ex_ord).toBe(next && 10 - next);
});

/*
 * Merges a day on the phone with the same day on the watch and compares the result. Both days and
 * the outcome are written in a short notation, which day turns into exercises and written turns
 * back.
 */
import { expect, test } from 'vitest';
import type { Sets } from '../session/exercises';
import type { ExerciseData } from './day_reply';
import { withWatch } from './watch_day';

/** A day as "1:187 10 12!": the place and the number of an exercise, then its sets; a done one has an exclamation mark. */
const day = (...exercises: string[]) =>
  exercises.map(text => {
    const [name, ...sets] = text.split(' ');
    const [ex_ord, ex_id] = name!.split(':').map(Number);
    const entries = sets.map((set, place) => [
      place + 1,
      { reps: Number.parseInt(set, 10), recorded: set.endsWith('!') ? 1 : '0' },
    ]);
    // Without sets the protocol is a list with one empty text, not an empty object.
    return { ex_ord, ex_id, protocol: sets.length > 0 ? Object.fromEntries(entries) : [''] } as ExerciseData;
  });

const written = (exercises: readonly ExerciseData[]) =>
  exercises.map(({ ex_ord, ex_id, protocol }) => {
    const sets = Object.values(protocol as Sets).map(
      ({ reps, recorded }) => `${reps}${Number(recorded) === 1 ? '!' : ''}`,
    );
    return [`${ex_ord}:${ex_id}`, ...sets].join(' ');
  });

// A set done on the watch wins over the phone's, and an open one stays as the phone has it: '12
// 12' and '10! 10' give '10! 12'. Exercises are matched by their number, not their place, and one
// begun only on the watch goes to the end.
test.each([
  ['a set done on each', ['1:187 10 10!'], ['1:187 10! 10'], ['1:187 10! 10!']],
  [
    'what was typed on the phone, and what was lifted with the watch',
    ['1:187 12 12'],
    ['1:187 10! 10'],
    ['1:187 10! 12'],
  ],
  [
    'an exercise and a set that were added on the phone',
    ['1:187 10 10', '2:5 8'],
    ['1:187 10!'],
    ['1:187 10! 10', '2:5 8'],
  ],
  [
    'an exercise and sets that were removed on the phone',
    ['1:187 10'],
    ['1:187 10 10 10!', '2:5 8'],
    ['1:187 10 10!'],
  ],
  ['an exercise that a new plan numbers anew', ['1:5 8', '2:187 10'], ['1:187 10!'], ['1:5 8', '2:187 10!']],
  [
    'an exercise begun on the watch that a new plan lacks',
    ['1:5 8'],
    ['1:187 10! 10'],
    ['1:5 8', '2:187 10! 10'],
  ],
  ['an exercise without sets on the phone', ['1:187'], ['1:187 10!'], ['1:187 10!']],
])('%s', (_, on_phone, on_watch, both) => {
  expect(written(withWatch(day(...on_phone), day(...on_watch)))).toEqual(both);
});

/*
 * Compares pairs of weeks written in a short notation: both sides are parsed into groups,
 * planChanges runs on them, and its changes are turned back into words, so that a case reads as
 * group, kind and place.
 */
import { expect, test } from 'vitest';
import { planChanges } from './plan_changes';

/** "mon 1 2, wed 3": days with the ids of their exercises; a name of its own follows a colon. */
function week(text: string) {
  return text.split(', ').map(day => {
    // Spaces in a row give exercises with an empty id, which stand for emptied rows: "mon 1  "
    // becomes 1 and two of these. Against "mon 1 5" the first takes in 5; the second, with nothing
    // planned there, yields no change.
    const [id = '', ...exercises] = day.split(' ');
    return {
      id,
      exercises: exercises.map(exercise => {
        const [ex_id = '', name = ''] = exercise.split(':');
        return { ex_id, name };
      }),
    };
  });
}

test.each([
  ['an equal plan', 'mon 1 2, wed 3', 'mon 1 2, wed 3', []],
  ['other exercises and names', 'mon 1 2:3x8, wed 3', 'mon 4 2:3x12, wed 3', ['0 exercise 0', '0 name 1']],
  ['a day that moves', 'mon 1, wed 2', 'mon 1, thu 2', ['1 title']],
  ['a day that loses exercises', 'mon 1 2 3, wed 4', 'mon 1, wed 4', ['0 gone 1', '0 gone 2']],
  ['a day that gains exercises', 'mon 1, wed 4', 'mon 1 2 3, wed 4', ['0 added 1', '0 added 2']],
  ['a shorter week', 'mon 1, wed 2 3', 'mon 1', ['1 gone 0', '1 gone 1']],
  ['a longer week, whose end comes later', 'mon 1, wed 2', 'mon 1, wed 2 3, fri 4', []],
  ['rows that an earlier plan emptied', 'mon 1  , wed 4', 'mon 1 5, wed 4', ['0 exercise 1']],
])('%s', (_, before, now, changes) => {
  const described = planChanges(week(before), week(now)).map(change =>
    [change.group, change.kind, 'place' in change ? change.place : ''].join(' ').trim(),
  );
  expect(described).toEqual(changes);
});

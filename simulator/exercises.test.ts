import { expect, test } from 'vitest';
import movements from './data/movements.json';
import { exercises, mainMuscles } from './exercises';

test('each row has an id and a name of its own, a known movement and muscles that a map shows', () => {
  expect(new Set(exercises.map(row => row.ex_id)).size).toBe(exercises.length);
  expect(new Set(exercises.map(row => row.ex_name)).size).toBe(exercises.length);
  const odd = exercises.filter(row => !(row.movement in movements) || mainMuscles(row).length === 0);
  expect(odd).toEqual([]);
});

import { readdirSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import movements from './data/movements.json';
import { exerciseLibrary } from './exercise_library';
import { exercises, mainMuscles } from './exercises';

test('the app ships the list as it stands, in each language: else run `node scripts/run.mjs exercise_library`', () => {
  const folder = 'public/resources/textfiles/datastores/all_exercises/';
  for (const file of readdirSync(folder)) {
    expect(readFileSync(folder + file, 'utf8')).toBe(exerciseLibrary(file.replace('.txt', '')));
  }
});

test('each row has an id and a name of its own, a known movement and muscles that a map shows', () => {
  expect(new Set(exercises.map(row => row.ex_id)).size).toBe(exercises.length);
  expect(new Set(exercises.map(row => row.ex_name)).size).toBe(exercises.length);
  const odd = exercises.filter(row => !(row.movement in movements) || mainMuscles(row).length === 0);
  expect(odd).toEqual([]);
});

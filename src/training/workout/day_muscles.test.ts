/*
 * Checks how levels and set counts turn into grades.
 */
import { expect, test } from 'vitest';
import { muscleGrades } from './day_muscles';

test('the muscle with most to do in all sets has the grade 1; an exercise for none changes nothing', () => {
  const exercises = [
    { muscle_group_array: { quadriceps: 1, glutes: 2 }, tot_inst: 3 },
    { muscle_group_array: { glutes: 1 }, tot_inst: 2 },
    { muscle_group_array: [''], tot_inst: 4 },
  ];
  // Quadriceps get (5 - 1) * 3 = 12, glutes (5 - 2) * 3 + (5 - 1) * 2 = 17, the most.
  expect(muscleGrades(exercises)).toEqual({ quadriceps: 12 / 17, glutes: 1 });
  expect(muscleGrades([])).toEqual({});
});

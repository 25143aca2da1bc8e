import { beforeEach, expect, test } from 'vitest';
import { MemoryStorage } from '../../../tests/memory_storage';
import { exercisesStore } from '../session/day';
import { createDayStores } from './day_stores';

beforeEach(() => {
  MemoryStorage.install();
  createDayStores();
});

test('the day is ordered by phase, then by place', () => {
  const rows = [
    ['cool_down', 1],
    ['added_exercises', 2],
    ['main_workout', 12],
    ['main_workout', 9],
    ['warm_up', 20],
  ] as const;
  exercisesStore()!.add(rows.map(([ex_phase_class, ex_index]) => ({ ex_index, ex_phase_class })));
  expect(
    exercisesStore()!
      .records()
      .map(record => record.get('ex_index')),
  ).toEqual([20, 9, 12, 1, 2]);
});

import { beforeEach, expect, test } from 'vitest';
import { MemoryStorage } from '../../../tests/memory_storage';
import { standIn } from '../../../tests/neighbours';
import { addDays, formatYmd } from '../../platform/dates';
import { moment } from '../../platform/moment';
import { today } from '../../platform/tasks';
import { exercisesStore } from '../session/day';
import { createDayStores, isDayStored, keepNextDay, storeDay } from './day_stores';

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

test('the next workout is there before anybody has looked at it, but not in place of the one in view', () => {
  const withLocalChanges = <Row>(rows: readonly Row[]) => [...rows];
  standIn({ exercises: { addPictureNames: () => {} }, net: { withLocalChanges } });
  const days = [0, 1, 2, 5].map(count => addDays(formatYmd(today()), count));
  const week = days.filter((_, place) => place !== 1).map(workout_date => ({ workout_date, ex_id: 1 }));
  const stored = () => days.map(isDayStored);
  storeDay([{ ex_id: 1 }], days[0]!);
  keepNextDay(week, moment());
  expect(stored()).toEqual([true, false, true, false]);
  storeDay([{ ex_id: 1 }], days[3]!);
  keepNextDay(week, moment());
  expect(stored()).toEqual([true, false, false, true]);
});

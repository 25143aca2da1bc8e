/*
 * Checks how workouts lie on the phone by date and how the single store in view changes between
 * them. A fresh storage, a stopped clock and an empty day store precede each test. The long test
 * is one continuous story, so each step builds on what the earlier ones left in storage and in
 * view.
 */
import { beforeEach, expect, test } from 'vitest';
import { MemoryStorage } from '../../../tests/memory_storage';
import { standIn } from '../../../tests/neighbours';
import { addDays, formatYmd } from '../../platform/dates';
import { moment } from '../../platform/moment';
import { writeStored } from '../../platform/storage';
import { moveClock, stopClock, today } from '../../platform/tasks';
import { dayExercises, exercisesStore } from '../session/day';
import {
  createDayStores,
  isDayStored,
  isForeseen,
  keepComingDays,
  readStoredDay,
  storeDay,
} from './day_stores';
import { createFormatStore } from './protocol_formats';

let storage: MemoryStorage;

beforeEach(() => {
  storage = MemoryStorage.install();
  stopClock('2026-03-09T10:00:00');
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
  // The phase outranks the place: the warm-up comes first although its index, 20, is the highest.
  exercisesStore()!.add(rows.map(([ex_phase_class, ex_index]) => ({ ex_index, ex_phase_class })));
  expect(
    exercisesStore()!
      .records()
      .map(record => record.get('ex_index')),
  ).toEqual([20, 9, 12, 1, 2]);
});

test('each coming workout lies under its own date, whatever is in view, and gives way to the plan of its day', () => {
  const withLocalChanges = <Row>(rows: readonly Row[]) => [...rows];
  standIn({
    exercises: { addPictureNames: () => {} },
    changes: { withLocalChanges },
    net: { readKeptWrites: () => {} },
  });
  // `readStoredDay` refuses a day while `hasFormats()` is false, so a format has to be there
  // first.
  createFormatStore().replaceAll([{ protocol_type: 'set_rep' }]);
  const days = [0, 1, 2, 3].map(count => addDays(formatYmd(today()), count)) as [
    string,
    string,
    string,
    string,
  ];
  const plan = (ex_id: number) => [{ ex_id, ex_ord: 1, protocol: { 1: { recorded: '0' } } }];
  const week = (ex_id: number) =>
    [days[1], days[3]].map(workout_date => ({ ...plan(ex_id)[0], workout_date }));
  // Looking at a day also brings it into view, so the last one shown is the one `keepComingDays`
  // passes over.
  const shown = (day: string) => readStoredDay(day) && dayExercises().map(({ ex_id }) => ex_id);
  storeDay(plan(10), days[0]);
  keepComingDays(week(11), days[0], moment());
  // The third day gives [] and not false, because a coming day without rows is stored as an empty
  // workout.
  expect(days.map(shown)).toEqual([[10], [11], [], [11]]);

  // Tomorrow is in view, and the user trains ahead.
  readStoredDay(days[1]);
  exercisesStore()!
    .at(0)!
    .set({ protocol: { 1: { recorded: 1 } } });
  exercisesStore()!.save();
  keepComingDays(week(12), days[0], moment());
  expect(days.map(shown)).toEqual([[10], [11], [], [12]]);

  // The next morning, without reception.
  moveClock(86_400_000);
  // Forgets which day is in view, so that the next reads come from storage.
  createDayStores();
  // `isForeseen` asks whether the workout in the store is begun, so each day must be shown just
  // before it is asked about.
  expect([shown(days[1]), isForeseen(days[1]), shown(days[3]), isForeseen(days[3])]).toEqual([
    [11],
    false,
    [12],
    true,
  ]);
  // In a full storage the day that is trained stays longest.
  readStoredDay(days[1]);
  // No room is left, so the next write has to push something out.
  storage.room = storage.used;
  writeStored('sets_of_user', '1'.repeat(99));
  const isOnPhone = (day: string) => storage.getItem(`exercises_to_come_${day}`) !== null;
  expect([isOnPhone(days[1]), isOnPhone(days[3])]).toEqual([true, false]);
  storage.room = Number.POSITIVE_INFINITY;
  // Today's plan takes over the place of `days[0]` and removes the dated copy of `days[1]`.
  storeDay(plan(13), days[1]);
  expect([shown(days[1]), isForeseen(days[1]), isDayStored(days[0])]).toEqual([[13], false, false]);
});

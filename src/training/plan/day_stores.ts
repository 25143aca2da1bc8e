import { QVApp } from '../../app';
import { isSignedOut } from '../../common/device';
import * as stored from '../../common/stored';
import { isStored } from '../../common/stored/stored_by_name';
import { createStore, type Store } from '../../platform/data';
import { addDays, formatYmd } from '../../platform/dates';
import { type Moment, moment } from '../../platform/moment';
import { storedKeys, writeTogether } from '../../platform/storage';
import { today } from '../../platform/tasks';
import { isWorkoutBegun } from '../session/day';
import { defineExerciseInfo, type ExerciseInfo, phases } from '../session/exercises';
import type { ExerciseData } from './day_reply';
import { readPhase } from './phase';
import { hasFormats } from './protocol_formats';

/*
 * Where workouts lie on the phone. The server's plan for today has a place of its own: the first picture of the app depends
 * on it. Each coming workout lies under its date, as the server foresees it. It is written by the reply that holds it and by
 * what the user does on that day, and serves on the day itself until the server's plan for that is here.
 */

const today_key = stored.exercises_local.key;
const keyOfComing = (day: string) => `${stored.exercises_to_come.key}_${day}`;
const realDay = () => formatYmd(today());

/** Where a day's workout lies, if it does. */
function keyOf(day: string): string | undefined {
  const key = stored.stored_exercise_date.isOf(day) ? today_key : keyOfComing(day);
  // The day itself may have given way to the user's writes in a full storage.
  return isStored(key) ? key : undefined;
}

/** Creates the store of the viewed day, empty; what is on the phone stays. */
export function createDayStores(): void {
  defineExerciseInfo();
  createDayStore(today_key);
  stored.downloaded_exercise_date.forget();
}

/** One that lies under no key is over, and stays at the server. */
function createDayStore(persistence: string | undefined): Store<ExerciseInfo> {
  // Without reception today's workout is what was foreseen for it.
  const is_today = persistence === today_key || persistence === keyOfComing(realDay());
  const store = createStore<ExerciseInfo>({
    id: 'exercises_store',
    persistence,
    gives_way: is_today ? 'late' : 'early',
    record: 'Exercise_Info',
    group: { by: 'ex_phase_class', order: phases },
    sorters: [{ by: 'ex_index' }],
  });
  store.on('before_save', () => stored.exercises_store_length.set(store.count()));
  return store;
}

/** Puts a day's workout in place of the one in the store. */
export function storeDay(exercises: readonly ExerciseData[], day: string): void {
  QVApp.exercises.addPictureNames(exercises);
  const is_today = day === realDay();
  const store = createDayStore(is_today ? today_key : day > realDay() ? keyOfComing(day) : undefined);
  store.replaceAll(exercises);
  stored.downloaded_exercise_date.set(day);
  // Without room for it, the phone keeps the day it had.
  store.saveInPlaceOfAll(is_today ? { [stored.stored_exercise_date.key]: day } : {});
  // Today's own plan is here: what was foreseen for it is over.
  if (is_today) forgetComing(date => date <= day);
}

/** Keeps the coming days of a week that begins with `first_day`, as the server had it at `asked_at`: the gym may have no reception. */
export function keepComingDays(
  week: readonly (ExerciseData & { workout_date?: string })[],
  first_day: string,
  asked_at: Moment,
): void {
  const days = Array.from({ length: 7 }, (_, count) => addDays(first_day, count));
  // The one in view has a reply of its own, and the user may be changing it.
  for (const day of days.filter(each => each > realDay() && !holdsDay(each))) {
    const planned = week.filter(({ workout_date }) => workout_date === day);
    const exercises = QVApp.net.withLocalChanges(planned, day, asked_at);
    QVApp.exercises.addPictureNames(exercises);
    const persistence = keyOfComing(day);
    createStore<ExerciseInfo>({
      record: 'Exercise_Info',
      persistence,
      records: exercises,
    }).saveInPlaceOfAll();
  }
}

/** Takes what was foreseen of such days off the phone. */
function forgetComing(isMeant: (day: string) => boolean): void {
  const start = stored.exercises_to_come.key;
  const keys = storedKeys().filter(
    key => key.startsWith(start) && isMeant(key.slice(start.length + 1, start.length + 11)),
  );
  writeTogether(start, new Map(keys.map(key => [key, null])));
}

/** Whether a day's workout on the phone is only what the server once foresaw for it. */
export function isForeseen(day: string): boolean {
  return isStored(keyOfComing(day)) && !isWorkoutBegun();
}

/** Whether the store holds this day's workout. */
export function holdsDay(day: string): boolean {
  return stored.downloaded_exercise_date.isOf(day);
}

/** Whether a day's workout can be shown without a connection. */
export function isDayStored(day: string): boolean {
  return holdsDay(day) || keyOf(day) !== undefined;
}

/** The next start waits for the server. */
export function forgetKeptDays(): void {
  stored.stored_exercise_date.forget();
  forgetComing(() => true);
}

/** After a change of units the sets on the phone are in the old ones. */
export function followAnswers(): void {
  QVApp.preferences.followAnswers({
    unitsChanged() {
      if (isSignedOut()) return stored.library_version.set('switched_measurement_system');
      forgetKeptDays();
      // So that the formats of the sets come anew, too.
      stored.library_version.forget();
    },
  });
}

/** Brings a day's workout from the phone into the store, and tells whether it can be shown. */
export function readStoredDay(day: string): boolean {
  if (!isDayStored(day) || !hasFormats()) return false;
  if (!holdsDay(day)) {
    const store = createDayStore(keyOf(day));
    store.load();
    // A full storage may have refused the day's latest state; the writes about it come first.
    QVApp.net.readKeptWrites();
    const exercises = store.records().map(record => ({ ...record.data(), ...readPhase(record.data()) }));
    store.replaceAll(QVApp.net.withLocalChanges(exercises, day, moment()));
    stored.downloaded_exercise_date.set(day);
  }
  return true;
}

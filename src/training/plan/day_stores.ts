import { QVApp } from '../../app';
import { createStore, findStore, type Store } from '../../platform/data';
import { formatYmd } from '../../platform/dates';
import { readStored, removeStored, writeStored } from '../../platform/storage';
import { now, today } from '../../platform/tasks';
import type { ExerciseData } from './day_reply';
import { defineExerciseInfo, type Exercise_Info } from './exercise_record';
import { phases, readPhase } from './phase';

/** The day whose workout the store holds, and the one whose workout is on the phone. */
const day_key = 'downloaded_exercise_date';
const phone_key = 'stored_exercise_date';
const kept_day = 'exercises_local';

/** Creates the store of the viewed day, empty; what is on the phone stays. */
export function createDayStores(): void {
  defineExerciseInfo();
  createDayStore(true);
  removeStored(day_key);
}

/** Today's workout alone is kept on the phone: a look at tomorrow must not cost it where nobody is online. */
function createDayStore(is_kept: boolean): Store<Exercise_Info> {
  const persistence = is_kept ? kept_day : undefined;
  return createStore<Exercise_Info>({
    id: 'exercises_store',
    persistence,
    gives_way: 'late',
    record: 'Exercise_Info',
    group: { by: 'ex_phase_class', order: phases },
    sorters: [{ by: 'ex_index' }],
  });
}

/** The viewed day's exercises in their order on screen; undefined before training was first opened. */
export function dayStore(): Store<Exercise_Info> | undefined {
  return findStore<Exercise_Info>('exercises_store');
}

/** Puts a day's workout in place of the one in the store. */
export function storeDay(exercises: readonly ExerciseData[], day: string): void {
  const is_today = day === formatYmd(today());
  QVApp.exercises.checkExImagesFromArray(exercises);
  const store = createDayStore(is_today);
  store.replaceAll(exercises);
  writeStored('exercises_store_length', String(store.count()));
  writeStored(day_key, day);
  // Without room for it, the phone keeps the day it had.
  store.saveInPlaceOfAll(is_today ? { [phone_key]: day } : {});
}

/** Whether the store holds this day's workout. */
export function holdsDay(day: string): boolean {
  return readStored(day_key) === day;
}

/** Whether a day's workout can be shown without a connection. */
export function isDayStored(day: string): boolean {
  // The day itself may have given way to the user's writes in a full storage.
  return holdsDay(day) || (readStored(phone_key) === day && readStored(kept_day) !== null);
}

/** After a change of units the next start waits for the server: the sets on the phone are in the old ones. */
export function forgetStoredDay(): void {
  removeStored(phone_key);
  // So that the formats of the sets come anew, too.
  removeStored('library_version');
}

/** Brings a day's workout from the phone into the store, and tells whether it can be shown. */
export function openStoredDay(day: string): boolean {
  if (!isDayStored(day) || !hasFormats()) return false;
  if (!holdsDay(day)) {
    const store = createDayStore(true);
    store.load();
    // A full storage may have refused the day's latest state; the writes about it come first.
    QVApp.net.loadStoredData();
    const stored = store.records().map(record => ({ ...record.data(), ...readPhase(record.data()) }));
    store.replaceAll(QVApp.net.withLocalChanges(stored, day, now()));
    writeStored(day_key, day);
  }
  return true;
}

/** Whether the formats of the sets are there, without which no card can be drawn. */
export function hasFormats(): boolean {
  const formats = findStore('protocol_formats');
  if (!formats?.count()) formats?.load();
  return Boolean(formats?.count());
}

import { QVApp } from '../../app';
import { isSignedOut } from '../../common/device';
import * as stored from '../../common/stored';
import { createStore, findStore, type Store } from '../../platform/data';
import { formatYmd } from '../../platform/dates';
import { moment } from '../../platform/moment';
import { today } from '../../platform/tasks';
import { defineExerciseInfo, type ExerciseInfo, phases } from '../session/exercises';
import type { ExerciseData } from './day_reply';
import { noteLibraryVersion } from './library_version';
import { readPhase } from './phase';

/** Creates the store of the viewed day, empty; what is on the phone stays. */
export function createDayStores(): void {
  defineExerciseInfo();
  createDayStore(true);
  stored.downloaded_exercise_date.forget();
}

/** Today's workout alone is kept on the phone: a look at tomorrow must not cost it where nobody is online. */
function createDayStore(is_kept: boolean): Store<ExerciseInfo> {
  const persistence = is_kept ? stored.exercises_local.key : undefined;
  return createStore<ExerciseInfo>({
    id: 'exercises_store',
    persistence,
    gives_way: 'late',
    record: 'Exercise_Info',
    group: { by: 'ex_phase_class', order: phases },
    sorters: [{ by: 'ex_index' }],
  });
}

/** Puts a day's workout in place of the one in the store. */
export function storeDay(exercises: readonly ExerciseData[], day: string): void {
  const is_today = day === formatYmd(today());
  QVApp.exercises.addPictureNames(exercises);
  const store = createDayStore(is_today);
  store.replaceAll(exercises);
  stored.exercises_store_length.set(store.count());
  stored.downloaded_exercise_date.set(day);
  // Without room for it, the phone keeps the day it had.
  store.saveInPlaceOfAll(is_today ? { [stored.stored_exercise_date.key]: day } : {});
}

/** Whether the store holds this day's workout. */
export function holdsDay(day: string): boolean {
  return stored.downloaded_exercise_date.isOf(day);
}

/** Whether a day's workout can be shown without a connection. */
export function isDayStored(day: string): boolean {
  // The day itself may have given way to the user's writes in a full storage.
  return (
    holdsDay(day) || (stored.stored_exercise_date.isOf(day) && stored.exercises_local.get() !== undefined)
  );
}

/** After a change of units the next start waits for the server: the sets on the phone are in the old ones. */
export function followAnswers(): void {
  QVApp.preferences.followAnswers({
    unitsChanged() {
      if (isSignedOut()) return noteLibraryVersion('switched_measurement_system');
      stored.stored_exercise_date.forget();
      // So that the formats of the sets come anew, too.
      noteLibraryVersion();
    },
  });
}

/** Brings a day's workout from the phone into the store, and tells whether it can be shown. */
export function readStoredDay(day: string): boolean {
  if (!isDayStored(day) || !hasFormats()) return false;
  if (!holdsDay(day)) {
    const store = createDayStore(true);
    store.load();
    // A full storage may have refused the day's latest state; the writes about it come first.
    QVApp.net.readKeptWrites();
    const exercises = store.records().map(record => ({ ...record.data(), ...readPhase(record.data()) }));
    store.replaceAll(QVApp.net.withLocalChanges(exercises, day, moment()));
    stored.downloaded_exercise_date.set(day);
  }
  return true;
}

/** Whether the formats of the sets are there, without which no card can be drawn. */
export function hasFormats(): boolean {
  const formats = findStore('protocol_formats');
  if (!formats?.count()) formats?.load();
  return Boolean(formats?.count());
}

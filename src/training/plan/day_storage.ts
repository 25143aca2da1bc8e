import { QVApp } from '../../app';
import { dataStoreToJson } from '../../platform/data';
import { formatYmd } from '../../platform/dates';
import { readStored, removeStored, writeStored } from '../../platform/storage';
import { today } from '../../platform/tasks';
import type { ExerciseData } from './day_reply';
import { dayStore } from './day_stores';

/** The day whose workout the store holds, and the last real day whose workout is on the phone. */
const day_key = 'downloaded_exercise_date';
const today_key = 'stored_exercise_date';
/** Today's workout, while the store holds another day: a look at tomorrow must not cost it where nobody is online. */
const kept_key = 'exercises_of_today';

/** Puts a day's workout in place of the stored one. */
export function storeDay(exercises: readonly ExerciseData[], day: string): void {
  const store = dayStore();
  if (!store) return;
  const real_today = formatYmd(today());
  if (day === real_today) removeStored(kept_key);
  else if (holdsDay(real_today)) keepToday();
  QVApp.exercises.checkExImagesFromArray(exercises);
  // Nobody copies the day to menu and watch before it is whole.
  store.clearListeners();
  store.clearPersisted();
  store.replaceAll(exercises);
  writeStored('exercises_store_length', String(store.count()));
  writeStored(day_key, day);
  if (day === real_today) writeStored(today_key, real_today);
  store.save();
}

function keepToday(): void {
  if (!dayStore()?.count()) dayStore()?.load();
  const exercises = dataStoreToJson('exercises_store');
  if (exercises) writeStored(kept_key, exercises);
}

/** Whether the store holds this day's workout. */
export function holdsDay(day: string): boolean {
  return readStored(day_key) === day;
}

/** Whether a day's workout can be shown without a connection. */
export function isDayStored(day: string): boolean {
  return holdsDay(day) || (readStored(today_key) === day && readStored(kept_key) !== null);
}

/** Brings a stored day back into the store. */
export function loadStoredDay(day: string): void {
  if (holdsDay(day)) dayStore()?.load();
  else storeDay(JSON.parse(readStored(kept_key) ?? '[]'), day);
}

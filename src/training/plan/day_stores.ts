import { QVApp } from '../../app';
import { isSignedOut } from '../../common/device';
import * as stored from '../../common/stored';
import { isStored } from '../../common/stored_by_name';
import { createStore, type Store } from '../../platform/data';
import { formatYmd } from '../../platform/dates';
import { type Moment, moment } from '../../platform/moment';
import { today } from '../../platform/tasks';
import { defineExerciseInfo, type ExerciseInfo, phases } from '../session/exercises';
import type { ExerciseData } from './day_reply';
import { readPhase } from './phase';
import { hasFormats } from './protocol_formats';

/**
 * The workouts that are there without a connection: today's, and the next one, or another that was looked at since. So a
 * look at tomorrow costs nobody today's.
 */
const kept_days = {
  today: { date: stored.stored_exercise_date, persistence: stored.exercises_local.key },
  to_come: { date: stored.date_to_come, persistence: stored.exercises_to_come.key },
} as const;

type KeptDay = (typeof kept_days)[keyof typeof kept_days];

/** Creates the store of the viewed day, empty; what is on the phone stays. */
export function createDayStores(): void {
  defineExerciseInfo();
  createDayStore(kept_days.today);
  stored.downloaded_exercise_date.forget();
}

function createDayStore(kept: KeptDay | undefined): Store<ExerciseInfo> {
  const store = createStore<ExerciseInfo>({
    id: 'exercises_store',
    persistence: kept?.persistence,
    gives_way: kept === kept_days.today ? 'late' : 'early',
    record: 'Exercise_Info',
    group: { by: 'ex_phase_class', order: phases },
    sorters: [{ by: 'ex_index' }],
  });
  store.on('before_save', () => stored.exercises_store_length.set(store.count()));
  return store;
}

/** Puts a day's workout in place of the one in the store. */
export function storeDay(exercises: readonly ExerciseData[], day: string): void {
  const real_day = formatYmd(today());
  const kept = day === real_day ? kept_days.today : day > real_day ? kept_days.to_come : undefined;
  QVApp.exercises.addPictureNames(exercises);
  const store = createDayStore(kept);
  store.replaceAll(exercises);
  stored.downloaded_exercise_date.set(day);
  // Without room for it, the phone keeps the day it had.
  store.saveInPlaceOfAll(kept ? { [kept.date.key]: day } : {});
}

/** Keeps the next workout of a week, as the server had it at `asked_at`: the gym may have no reception. */
export function keepNextDay(
  week: readonly (ExerciseData & { workout_date?: string })[],
  asked_at: Moment,
): void {
  const { to_come } = kept_days;
  const real_day = formatYmd(today());
  const next = week
    .flatMap(({ workout_date = '' }) => (workout_date > real_day ? workout_date : []))
    .sort()[0];
  // The user may be changing the one in view.
  if (!next || (stored.downloaded_exercise_date.get() ?? '') > real_day) return;
  const planned = week.filter(each => each.workout_date === next);
  const exercises = QVApp.net.withLocalChanges(planned, next, asked_at);
  QVApp.exercises.addPictureNames(exercises);
  const { persistence } = to_come;
  const store = createStore<ExerciseInfo>({ record: 'Exercise_Info', persistence, records: exercises });
  store.saveInPlaceOfAll({ [to_come.date.key]: next });
}

/** Whether the store holds this day's workout. */
export function holdsDay(day: string): boolean {
  return stored.downloaded_exercise_date.isOf(day);
}

/** Whether a day's workout can be shown without a connection. */
export function isDayStored(day: string): boolean {
  return holdsDay(day) || findKept(day) !== undefined;
}

function findKept(day: string): KeptDay | undefined {
  // The day itself may have given way to the user's writes in a full storage.
  return Object.values(kept_days).find(({ date, persistence }) => date.isOf(day) && isStored(persistence));
}

/** The next start waits for the server. */
export function forgetKeptDays(): void {
  for (const { date } of Object.values(kept_days)) date.forget();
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
    const store = createDayStore(findKept(day));
    store.load();
    // A full storage may have refused the day's latest state; the writes about it come first.
    QVApp.net.readKeptWrites();
    const exercises = store.records().map(record => ({ ...record.data(), ...readPhase(record.data()) }));
    store.replaceAll(QVApp.net.withLocalChanges(exercises, day, moment()));
    stored.downloaded_exercise_date.set(day);
  }
  return true;
}

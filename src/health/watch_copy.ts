import { dataStoreToJson } from '../platform/data';

/** Hands the viewed day's workout to the watch, where there is one. */
export function copyDayToWatch(): void {
  if (watchkit.has_watch) watchkit.saveCurrentWorkout(dataStoreToJson('exercises_store'), 'reload_interface');
}

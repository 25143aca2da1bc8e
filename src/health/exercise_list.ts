import { QVApp } from '../app';
import { loadingStopped } from '../common/busy_mask';
import { findStore } from '../platform/data';
import type { Exercise_Info } from '../training/plan';

let stopFollowing = (): void => {};

/**
 * Hands a day that was just put into the store to the menu and the watch, and from then on each change of it
 * that is saved. A day from the phone is shown too.
 */
export function setExerciseListStoreData(source: 'hard' | 'fillTrainingCardOffline'): void {
  loadingStopped('training_carousel');
  handOver();
  stopFollowing();
  stopFollowing = findStore<Exercise_Info>('exercises_store')?.on('before_save', handOver) ?? stopFollowing;
  if (source === 'fillTrainingCardOffline') QVApp.workout.fillTrainingCard();
}

function handOver(): void {
  QVApp.workout.setLocationToggleButtonState();
  QVApp.workout.copyExercisesStoreData();
}

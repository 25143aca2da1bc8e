import { QVApp } from '../app';
import { findStore } from '../platform/data';
import { RestartableTask } from '../platform/tasks';
import type { Exercise_Info } from '../training/plan';

let stopFollowing = (): void => {};

/** A new day reaches menu and watch in one piece; some time later each save of it does. */
const follow = new RestartableTask(() => {
  stopFollowing();
  const store = findStore<Exercise_Info>('exercises_store');
  if (store) stopFollowing = store.on('before_save', handOver);
}, 2000);

function handOver(): void {
  QVApp.plan.setLocationToggleButtonState();
  QVApp.workout.copyExercisesStoreData();
}

/** Hands a day that was just put into the store to the menu and the watch; one from storage is shown too. */
export function setExerciseListStoreData(source: string, _force_copytowatch?: boolean): void {
  QVApp.shell.loadingStopped('training_carousel');
  handOver();
  follow.start();
  if (source === 'fillTrainingCardOffline') QVApp.plan.fillTrainingCard();
}

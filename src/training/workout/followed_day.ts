import { QVApp } from '../../app';
import { loadingStopped } from '../../common/busy_mask';
import { exercisesStore } from './day';
import { colourDayMuscles } from './day_muscles';
import { copyExercisesStoreData } from './list/menu_rows';
import { setLocationToggleButtonState } from './pages/workout_location';

let stopFollowing = (): void => {};

/** Lets list and header follow a day that was just put into the store, and from then on each change that is saved. */
export function followDay(): void {
  loadingStopped('training_carousel');
  dayChanged();
  stopFollowing();
  stopFollowing = exercisesStore()?.on('before_save', dayChanged) ?? stopFollowing;
}

function dayChanged(): void {
  setLocationToggleButtonState();
  colourDayMuscles();
  copyExercisesStoreData();
  QVApp.health.copyDayToWatch();
}

import { minutesOfWorkout } from '../../../protocol/sets';
import { QVApp } from '../../app';
import { endBusy } from '../../common/screen/busy_mask';
import * as stored from '../../common/stored';
import { dayExercises, dayOfExercises, exercisesStore, isWorkoutDone } from '../session/day';
import { keepDone } from '../session/kept';
import { colourDayMuscles } from './day_muscles';
import { refreshList } from './list/menu_rows';
import { refreshLocationToggle } from './pages/workout_location';

let stopFollowing = (): void => {};

/** Lets list and header follow a day that was just put into the store, and from then on each change that is saved. */
export function followDay(): void {
  endBusy('training_carousel');
  dayChanged();
  stopFollowing();
  stopFollowing = exercisesStore()?.on('before_save', dayChanged) ?? stopFollowing;
}

function dayChanged(): void {
  const since = stored.completed_workout_timestamp.get();
  keepDone(dayOfExercises(), isWorkoutDone(), minutesOfWorkout(dayExercises(), since));
  refreshLocationToggle();
  colourDayMuscles();
  refreshList();
  QVApp.completion.refreshFigures();
  QVApp.health.copyDayToWatch();
}

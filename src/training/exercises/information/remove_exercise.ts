import { QVApp } from '../../../app';
import * as stored from '../../../common/stored';
import { dayOfExercises, exerciseOf } from '../../session/day';

/** Removes an exercise from the day, on the screen and on the server. */
export function removeExercise(ex_ord: number): void {
  const { workout, net } = QVApp;
  if (!exerciseOf(ex_ord)) return;
  // Known before it is gone, so that no reply brings it back.
  net.sendRemovedExercise(ex_ord, dayOfExercises());
  const left = workout.takeOutExercise(ex_ord);
  stored.exercises_store_length.set(left);
  net.reportUsage('exercise_details', 'remove');
}

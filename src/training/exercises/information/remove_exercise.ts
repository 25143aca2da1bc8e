import { QVApp } from '../../../app';
import * as stored from '../../../common/stored';
import { say } from '../../../platform/screen';
import { text } from '../../../res';
import { dayOfExercises, exerciseOf } from '../../session/day';
import { session } from '../../session/session';

/** Removes an exercise from the day, on the screen and on the server. */
export function removeExercise(ex_ord: number): void {
  const { workout, net } = QVApp;
  const exercise = exerciseOf(ex_ord);
  if (!exercise) return;
  // Known before it is gone, so that no reply brings it back.
  net.sendRemovedExercise(ex_ord, exercise.get('ex_id'), dayOfExercises());
  const left = workout.takeOutExercise(ex_ord);
  stored.exercises_store_length.set(left);
  net.reportUsage('exercise_details', 'remove');
  const shown = exerciseOf(session.in_front);
  if (shown) say(`${text('spoken_now')} ${shown.get('ex_name')}`);
}

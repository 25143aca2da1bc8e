import { QVApp } from '../../../app';
import { say } from '../../../platform/screen';
import { text } from '../../../res';
import { dayOfExercises, exerciseOf, exercisesStore, otherRounds, sameExercise } from '../../session/day';
import type { ExerciseInfo } from '../../session/exercises';
import { session } from '../../session/session';
import { doneSets } from '../../session/sets';

/** Removes an exercise from the day, on the screen and on the server. The next one comes in front, or the one that is wanted. */
export function removeExercise(ex_ord: number, wanted?: number): void {
  const { workout, changes, net } = QVApp;
  const exercise = exerciseOf(ex_ord);
  if (!exercise) return;
  // Known before it is gone, so that no reply brings it back.
  changes.sendRemovedExercise(ex_ord, exercise.get('ex_id'), dayOfExercises());
  workout.takeOutExercise(ex_ord, wanted);
  net.reportUsage('exercise_details', 'remove');
  const shown = exerciseOf(session.in_front);
  if (shown) say(`${text('spoken_now')} ${shown.get('ex_name')}`);
}

/** Removes the exercise that the user was asked about, with all its rounds that are still to come. */
export function removeAllRounds(asked: Pick<ExerciseInfo, 'ex_ord' | 'ex_id'>): void {
  const removed = sameExercise(asked)?.data();
  if (!removed) return;
  for (const round of otherRounds(removed)) {
    if (doneSets(round.get('protocol')).length > 0) continue;
    QVApp.changes.sendRemovedExercise(round.get('ex_ord'), removed.ex_id, dayOfExercises());
    exercisesStore()!.remove(round);
  }
  removeExercise(removed.ex_ord);
}

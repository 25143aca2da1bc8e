import { QVApp } from '../../../app';
import { say } from '../../../platform/screen';
import { text } from '../../../res';
import { dayExercises, dayOfExercises, exerciseOf, exercisesStore, placeOf } from '../../session/day';
import { session } from '../../session/session';
import { doneSets } from '../../session/sets';

/** Removes an exercise from the day, on the screen and on the server. */
export function removeExercise(ex_ord: number): void {
  const { workout, net } = QVApp;
  const exercise = exerciseOf(ex_ord);
  if (!exercise) return;
  // Known before it is gone, so that no reply brings it back.
  net.sendRemovedExercise(ex_ord, exercise.get('ex_id'), dayOfExercises());
  workout.takeOutExercise(ex_ord);
  net.reportUsage('exercise_details', 'remove');
  const shown = exerciseOf(session.in_front);
  if (shown) say(`${text('spoken_now')} ${shown.get('ex_name')}`);
}

/** Removes an exercise with all its rounds that are still to come: in supersets and circuits each stands by itself. */
export function removeAllRounds(ex_ord: number): void {
  const removed = exerciseOf(ex_ord)?.data();
  if (!removed) return;
  const isRound = (phase: string) => phase !== 'added_exercises' && phase === removed.ex_phase_class;
  for (const each of dayExercises()) {
    if (each.ex_ord === ex_ord || each.ex_id !== removed.ex_id || !isRound(each.ex_phase_class)) continue;
    if (doneSets(each.protocol).length > 0) continue;
    QVApp.net.sendRemovedExercise(each.ex_ord, each.ex_id, dayOfExercises());
    exercisesStore()!.removeAt(placeOf(each.ex_ord));
  }
  removeExercise(ex_ord);
}

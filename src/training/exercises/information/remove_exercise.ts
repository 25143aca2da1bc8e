import { QVApp } from '../../../app';
import { say } from '../../../platform/screen';
import { text } from '../../../res';
import { dayOfExercises, exerciseOf, hasOpenSet, otherRounds, sameExercise } from '../../session/day';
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

/**
 * Removes the exercise that the user was asked about, with all its rounds that are still to come. What was done of it stays. Only
 * where nothing else is left to remove from that day does the user mean that.
 */
export function removeAllRounds(asked: Pick<ExerciseInfo, 'ex_ord' | 'ex_id'>, is_for_good = false): void {
  const { workout, net } = QVApp;
  const removed = sameExercise(asked)?.data();
  if (!removed) return;
  const rounds = otherRounds(removed);
  const stays = is_for_good || [removed, ...rounds.map(round => round.data())].some(hasOpenSet);
  workout.keepDoneSets(rounds);
  if (!stays || doneSets(removed.protocol).length === 0) return removeExercise(removed.ex_ord);
  workout.endExercise(removed.ex_ord);
  net.reportUsage('exercise_details', 'remove');
}

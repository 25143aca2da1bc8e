/*
 * Hands the net the write kinds for exercises, plans and ratings in one call, and passes on the
 * functions that make, query and withdraw such writes. What a reply to a plan, replacement or
 * rating leads to comes back through the followers given to `followChanges`.
 */
import { QVApp } from '../../app';
import {
  add_exercise,
  delete_exercise,
  exclude_exercise,
  protocol_edited,
  workout_completed,
} from './exercise_writes';
import { new_plan, replaced_exercise } from './plan_writes';
import { rated_set } from './rating_writes';

export {
  hasUnsentSets,
  isExerciseRemoved,
  numbersAdded,
  sendAddedExercise,
  sendExcludedExercise,
  sendFinishedWorkout,
  sendRemovedExercise,
  sendSets,
} from './exercise_writes';
export { followChanges } from './followers';
export { isOfOtherPlan, withLocalChanges } from './local_changes';
export {
  isPlanAwaited,
  isReplacementAwaited,
  type NewPlan,
  type Replacement,
  sendNewPlan,
  sendReplacement,
  takeBackMissed,
} from './plan_writes';
export { type RatedSet, sendRating } from './rating_writes';

/** Makes known what the user changes about workouts, which may wait since an earlier start. */
export function defineTrainingWrites(): void {
  // A further kind of training write belongs in this list too.
  QVApp.net.defineWrites(
    exclude_exercise,
    delete_exercise,
    protocol_edited,
    workout_completed,
    add_exercise,
    replaced_exercise,
    new_plan,
    rated_set,
  );
}

/*
 * Fetches a workout from the watch in three nested reads, so all parts are there before the plan
 * is asked to take them in. Only if it agrees is the watch told that its command is completed.
 */
import { QVApp } from '../app';
import { afterEditing } from '../training/session/session';
import { takeHeldCommand } from './watch';

/** Asks the watch for its workout, the day that this belongs to, and the exercise that it is at. */
export function requestWorkout(): void {
  watchkit.syncWorkoutFromWatch(workout =>
    watchkit.getDataPoint(
      day =>
        watchkit.getDataPoint(
          exercise => afterEditing(() => void takeIn(workout, day, exercise)),
          'trainingLocationExercise',
        ),
      'trainingLocationDate',
    ),
  );
}

async function takeIn(workout: string, day: string, exercise: string): Promise<void> {
  const command = takeHeldCommand();
  const has_trained = command === 'set_completed' || command === 'sync_workout';
  // For other commands the plan gets no place, whatever exercise the watch named.
  const place = has_trained ? Number(exercise) : undefined;
  if (!(await QVApp.plan.takeInWatchDay(workout, day, place))) return;
  if (has_trained) {
    if (QVApp.workout.isTrainingOpen()) QVApp.workout.fillTraining();
    QVApp.workout.sendSetsOfDay();
  }
  watchkit.sendCommandToWatch(`completed ${command}`);
}

import { QVApp } from '../app';
import { afterEditing } from '../training/session/session';
import { takeHeldCommand } from './watch';

/** Asks the watch for its workout, the day that this belongs to, and the exercise that it is at. */
export function requestWorkout(): void {
  watchkit.syncWorkoutFromWatch(workout =>
    watchkit.getDataPoint(
      day =>
        watchkit.getDataPoint(
          exercise => afterEditing(() => takeIn(workout, day, exercise)),
          'trainingLocationExercise',
        ),
      'trainingLocationDate',
    ),
  );
}

function takeIn(workout: string, day: string, exercise: string): void {
  const command = takeHeldCommand();
  const has_trained = command === 'set_completed' || command === 'sync_workout';
  if (!QVApp.plan.takeInWatchDay(workout, day, has_trained ? Number(exercise) : undefined)) return;
  if (has_trained) {
    if (QVApp.workout.isTrainingOpen()) QVApp.workout.fillTraining();
    QVApp.workout.sendSetsOfDay();
  }
  watchkit.sendCommandToWatch(`completed ${command}`);
}

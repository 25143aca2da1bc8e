import { QVApp } from '../../app';
import { dayInWords } from '../../common/days/day_title';
import { richText } from '../../platform/markup';
import { showConfirm } from '../../platform/screen';
import { dayOfExercises, exerciseToGoOnWith } from '../session/day';
import { dropWorkout, workoutLeftOpen } from '../session/kept';
import { whenSession } from '../session/session';
import { goToDay } from './day_change';
import { showExercise } from './exercise_cards';

/** Leads a user who trains past midnight back to the workout that they are in the middle of. */
export function offerToGoOn(): void {
  QVApp.ui.whenUserIsFree(['exercise_list'], () => {
    const day = workoutLeftOpen();
    if (!day) return;
    showConfirm(dayInWords(day), richText('workout_unfinished'), answer => {
      if (answer !== 'yes') return dropWorkout(day);
      goToDay(day);
      whenSession(
        ({ in_front }) => in_front !== undefined,
        () => goOn(day),
      );
    });
  });
}

/** To the set that was being timed, or else to what is left of the workout. */
function goOn(day: string): void {
  const exercise = exerciseToGoOnWith();
  if (dayOfExercises() === day && exercise) showExercise(exercise.ex_ord);
}

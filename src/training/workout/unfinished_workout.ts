import { QVApp } from '../../app';
import { dayInWords } from '../../common/day_title';
import { richText } from '../../platform/markup';
import { showConfirm } from '../../platform/screen';
import { dropWorkout, workoutLeftOpen } from '../session/kept';
import { changeDay } from './day_change';

/** Leads who trains past midnight back to the workout that they are in the middle of. */
export function offerToGoOn(): void {
  QVApp.ui.whenUserIsFree(['exercise_list'], () => {
    const day = workoutLeftOpen();
    if (!day) return;
    showConfirm(dayInWords(day), richText('workout_unfinished'), answer => {
      if (answer === 'yes') changeDay('backward');
      else dropWorkout(day);
    });
  });
}

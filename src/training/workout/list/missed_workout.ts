import { QVApp } from '../../../app';
import { viewed_day } from '../../../common/days';
import { isBusy } from '../../../common/screen/busy_mask';
import { dialogPicture } from '../../../common/screen/constants';
import { markup, richText } from '../../../platform/markup';
import { withPoint } from '../../../platform/numbers';
import { KeypadField, showConfirm, the } from '../../../platform/screen';
import { noteOwnPlan } from '../../session/kept';
import { awaitPlan } from '../new_plans';
import { leaveOutRest } from './left_out_rest';

const usual_minutes = '30';

/** Asks whether today's workout is to count as missed, and has the plan made anew. */
export function askWhetherMissed(): void {
  noteOwnPlan();
  if (!QVApp.ui.requireConnection()) return;
  const title = markup`${dialogPicture('remove')}${richText('workout_missed_workout_dialog_header')}`;
  showConfirm(title, richText('workout_missed_workout_dialog_body'), answer => {
    if (answer === 'yes') countAsMissed();
  });
}

/** Asks whether what was done is to be all of the viewed day's workout. */
export function askWhetherToLeaveOut(): void {
  const title = markup`${dialogPicture('remove')}${richText('workout_leave_out_rest_dialog_header')}`;
  showConfirm(title, richText('workout_leave_out_rest_dialog_body'), answer => {
    if (answer === 'yes') leaveOutRest();
  });
}

/** Tells the server that the viewed day's workout is missed. */
function countAsMissed(): void {
  awaitPlan(viewed_day);
  QVApp.changes.sendNewPlan(viewed_day, 'workouts_missed_reoptimize', {});
}

/** Has the viewed day's workout made for another time: it counts as missed first. */
export function changeLength(minutes: number): void {
  countAsMissed();
  requestWorkout(String(minutes));
}

/** Has a workout built for the minutes that the user has. */
export function buildNewWorkout(): void {
  // Closing the keypad and the tap on the button that closed it both end here.
  if (isBusy('training_carousel')) return;
  awaitPlan(viewed_day);
  requestWorkout(withPoint(the('workout_time', KeypadField).getValue()) || usual_minutes);
}

function requestWorkout(time_available: string): void {
  QVApp.changes.sendNewPlan(viewed_day, 'workouts_build_new', { time_available });
}

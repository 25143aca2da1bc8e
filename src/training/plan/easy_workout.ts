import { QVApp } from '../../app';
import { richText } from '../../platform/markup';
import { showConfirm } from '../../platform/screen';
import { type DayRequest, isStillViewed } from './day_request';
import { planExtraWorkout } from './plan_state';

/** Asks a user who is too sore for the day's workout whether an easy one is to take its place. */
export function offerEasyWorkout(asked: DayRequest): void {
  if (!isStillViewed(asked)) return;
  const title = richText('dialogs_header_recovery_easy_workout');
  showConfirm(title, richText('dialogs_body_recovery_easy_workout'), answer => {
    if (answer !== 'yes') return QVApp.workout.fillTraining();
    planExtraWorkout({ minutes: '20', type: 'mobility' });
    void QVApp.workout.askForExtraWorkout('recovery_workout');
  });
}

import { QVApp } from '../app';
import { current_day } from '../common/days';
import { dialogPicture } from '../common/screen/constants';
import * as stored from '../common/stored';
import { markup, richText } from '../platform/markup';
import { phone } from '../platform/phone';
import { health } from '../platform/phone/health';
import { showAlert, showConfirm } from '../platform/screen';
import { after } from '../platform/tasks';
import { isWorkoutDone } from '../training/session/day';
import { isGoingOn } from '../training/session/kept';
import { session } from '../training/session/session';
import { askForHealthDataAgain } from './authorization';
import { areRemindersDue, isHealthDataDue } from './due_questions';

/** Asks for reminders and health data once the account is known and nothing else wants the user. */
export function askInQuietMoment(): void {
  QVApp.ui.whenUserIsFree(['exercise_list', 'nutrition'], () => {
    if (!QVApp.account.was_account_requested) after(200, askInQuietMoment);
    else if (isInWorkout()) after(1000, askInQuietMoment);
    // Nothing covers what was achieved: after a workout the question comes at the nutrition, or another day.
    else if (session.is_completed) QVApp.ui.whenUserIsFree(['nutrition'], askWhatIsDue);
    else askWhatIsDue();
  });
}

/** One that was left half done some time ago keeps nobody from being asked. */
function isInWorkout(): boolean {
  return isGoingOn(current_day) && !isWorkoutDone();
}

function askWhatIsDue(): void {
  if (areRemindersDue()) askForReminders();
  else askForHealthData();
}

function askForReminders(): void {
  stored.local_notifications_request.set();
  report('notifications_show');
  const title = markup`${dialogPicture('settings')}${richText('dialogs_header_notifications_toggle')}`;
  showConfirm(title, richText('dialogs_body_notifications_toggle'), answer => {
    report(answer === 'yes' ? 'notifications_yes' : 'notifications_no');
    if (answer === 'yes') {
      phone.notifications.askPermission();
      QVApp.account.saveAccountSetting('notification_intensity', 2);
    }
    askForHealthData();
  });
}

function askForHealthData(): void {
  // Perhaps answered on another phone.
  if (!isHealthDataDue()) return;
  report('health_show');
  // Before the answer: a user who closes the app over the question has seen it, too.
  QVApp.account.saveAccountSetting('healthkit_authorized', true);
  showConfirm(title('authorize'), richText('dialogs_body_google_fit_authorize'), answer => {
    report(answer === 'yes' ? 'health_yes' : 'health_no');
    if (answer === 'yes') health.available(true, authorize);
    else watchkit.setDataPoint('healthkit_authorized', 'NO');
  });
}

function authorize(is_installed: boolean): void {
  if (is_installed) askForHealthDataAgain();
  else showAlert(title('needed'), richText('dialogs_body_google_fit_needed'), askForHealthDataAgain);
}

const title = (kind: 'authorize' | 'needed') =>
  markup`${dialogPicture('google_fit')}${richText(`dialogs_header_google_fit_${kind}`)}`;

function report(action: string): void {
  QVApp.net.reportUsage('capabilities_request', action);
}

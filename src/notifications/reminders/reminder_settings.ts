import { QVApp } from '../../app';
import { whenPluginsPresent } from '../../common/device/plug_ins';
import { readNamed } from '../../common/stored/stored_by_name';
import { phone } from '../../platform/phone';
import { scheduleNotificationsForWeek } from './reminder_requests';

type TimeKey = 'workout_reminder_time' | 'nutrition_reminder_time';

/** Saves the reminder time of the page's input with that id; with `autoRun` the week's reminders follow it. */
export function saveTimeValue(type: TimeKey, auto_run = false): void {
  console.info(`[FUNCTION] saveTimeValue(type: ${type}, autoRun: ${auto_run})`);
  const input = document.getElementById(type) as HTMLInputElement | null;
  if (input?.value) QVApp.account.saveAccountSetting(type, input.value);
  else if (input) input.value = readNamed(type) ?? '';
  QVApp.net.reportUsage(type, 'set_time', readNamed(type) ?? '');
  if (auto_run && type === 'workout_reminder_time') scheduleNotificationsForWeek();
}

/** Whoever has signed up needs no reminder to do so. */
export function cancelSignUpReminders(): void {
  whenPluginsPresent('cancelSignUpReminders', () => phone.notifications.cancel([1, 2]));
}

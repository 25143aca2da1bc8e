import { QVApp } from '../app';
import { deferUntilPlugins } from '../common/plug_ins';
import * as stored from '../common/stored';
import { formatYmd } from '../platform/dates';
import { phone } from '../platform/phone';
import { today } from '../platform/tasks';
import { primer_reminder } from './reminders/primer_reminder';

/** Follows taps on the phone's reminders. All but one only bring the app to the front. */
export function followReminderTaps(): void {
  if (phone.plugins.present()) phone.notifications.onTap(openPrimer);
  else deferUntilPlugins('followReminderTaps', followReminderTaps);
}

function openPrimer({ id }: { id: string }): void {
  if (id !== primer_reminder) return;
  const loaded = stored.date_app_last_loaded.get();
  // On a new day the app is about to start anew, and opens it then.
  if (loaded && loaded !== formatYmd(today())) QVApp.shell.openPrimerAtNextStart();
  else QVApp.shell.openPrimer();
}

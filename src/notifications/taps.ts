import { QVApp } from '../app';
import { formatYmd } from '../platform/dates';
import { phone } from '../platform/phone';
import { readStored, writeStored } from '../platform/storage';
import { today } from '../platform/tasks';

const primer_reminder = '6';

/** Follows taps on the phone's reminders. All but one only bring the app to the front. */
export function setNotificationListeners(): void {
  if (phone.plugins.present()) phone.notifications.onTap(openPrimer);
  else QVApp.shell.deferUntilPlugins('setNotificationListeners');
}

function openPrimer({ id }: { id: string }): void {
  if (id !== primer_reminder) return;
  const loaded = readStored('date_app_last_loaded');
  // On a new day the app is about to start anew, and opens it then.
  if (loaded && loaded !== formatYmd(today())) writeStored('show_quorva_101', 'YES');
  else QVApp.shell.showQuorva101();
}

import { QVApp } from '../app';
import { whenPluginsPresent } from '../common/device/plug_ins';
import * as stored from '../common/stored';
import { formatYmd } from '../platform/dates';
import { phone } from '../platform/phone';
import { today } from '../platform/tasks';
import { openNotice } from './open_notice';

/** The reminder of the intro lessons, as the phone knows it. */
export const primer_reminder = '6';

/** Follows taps on the phone's reminders. All but one only bring the app to the front. */
export function followReminderTaps(): void {
  whenPluginsPresent('followReminderTaps', () => phone.notifications.onTap(followTap));
}

function followTap({ id }: { id: string }): void {
  if (id !== primer_reminder) return;
  const loaded = stored.date_app_last_loaded.get();
  // On a new day the app is about to start anew, and opens it then.
  if (loaded && loaded !== formatYmd(today())) stored.show_quorva_101.set();
  else openPrimer();
}

/** Opens the primer of the intro lessons, once the user is free for it. */
function openPrimer(): void {
  QVApp.net.reportUsage('notifications', 'click_quorva_101', '', true);
  QVApp.ui.whenUserIsFree(['exercise_list', 'nutrition', 'insights'], () => openNotice('184', true));
}

/** Opens the primer for who tapped on its reminder before this start. */
export function openAwaitedPrimer(): void {
  if (!stored.show_quorva_101.isOn()) return;
  openPrimer();
  stored.show_quorva_101.forget();
}

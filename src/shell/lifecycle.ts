import { QVApp } from '../app';
import { showBusy } from '../common/busy_mask';
import { isSignedOut } from '../common/device';
import * as stored from '../common/stored';
import { formatYmd } from '../platform/dates';
import { phone } from '../platform/phone';
import { today } from '../platform/tasks';

/** The app has come back to the foreground: a new day starts it anew. */
export function onResume(): void {
  const phone_block = stored.watch_block_phone.get();
  if (phone_block) QVApp.health.watchBlockPhoneOperations(phone_block);
  const last_day = stored.date_app_last_loaded.get();
  if (last_day && last_day !== formatYmd(today())) restartApp('date_app_last_loaded');
  phone.network.getType();
}

/** Starts the app anew and tells it why. While nobody is signed in it takes force, or answers would be lost. */
export function restartApp(source = '', force_reload = false): void {
  if (isSignedOut() && !force_reload) {
    QVApp.net.reportUsage('reload_app', `register_tab_blocked_${source}`);
    return;
  }
  showBusy('viewport');
  QVApp.net.reportUsage('reload_app', source);
  phone.app.restart(source);
}

import { QVApp } from '../app';
import * as stored from '../common/stored';
import { formatYmd } from '../platform/dates';
import { phone } from '../platform/phone';
import { today } from '../platform/tasks';
import { onBackKeyDown } from './back_key';

/** The app has come back to the foreground: a new day starts it anew. */
function onResume(): void {
  const phone_block = stored.watch_block_phone.get();
  if (phone_block) QVApp.health.watchBlockPhoneOperations(phone_block);
  const last_day = stored.date_app_last_loaded.get();
  if (last_day && last_day !== formatYmd(today())) QVApp.ui.restartApp('date_app_last_loaded');
  // Meanwhile another device may have been used.
  else QVApp.plan.refreshDay();
  phone.network.getType();
}

/** Follows the phone's back key and the app's return to the foreground; a second call changes nothing. */
export function listenToPhone(): void {
  phone.app.on('back', onBackKeyDown);
  phone.app.on('resume', onResume);
}

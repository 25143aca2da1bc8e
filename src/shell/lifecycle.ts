import { QVApp } from '../app';
import { isSignedOut } from '../common/device';
import * as stored from '../common/stored';
import { formatYmd } from '../platform/dates';
import { downloadWhenIdle } from '../platform/idle';
import { phone } from '../platform/phone';
import { closeStored } from '../platform/storage';
import { today } from '../platform/tasks';
import { onBackKeyDown } from './back_key';

/** The app has come back to the foreground: a new day starts it anew. */
function onResume(): void {
  const phone_block = stored.watch_block_phone.get();
  if (phone_block) QVApp.health.watchBlockPhoneOperations(phone_block);
  const last_day = stored.date_app_last_loaded.get();
  if (last_day && last_day !== formatYmd(today())) QVApp.ui.restartApp('date_app_last_loaded');
  else catchUp();
  phone.network.getType();
}

/** Meanwhile another device may have been used. */
function catchUp(): void {
  if (isSignedOut()) return;
  QVApp.plan.refreshDay();
  QVApp.nutrition.refreshDay();
  downloadWhenIdle(() => QVApp.settings.downloadPreferences());
}

/** Who has logged out in one tab of a browser is signed in no longer in the others. A storage that was cleared has no key. */
function onStored({ key }: StorageEvent): void {
  if (key !== null || isSignedOut()) return;
  QVApp.ui.restartApp('logout');
  closeStored();
}

/**
 * Follows the phone's back key, the app's return to the foreground and the browser's other tabs; a second call changes
 * nothing.
 */
export function listenToPhone(): void {
  window.addEventListener('storage', onStored);
  phone.app.on('back', onBackKeyDown);
  phone.app.on('resume', onResume);
}

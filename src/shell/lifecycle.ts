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

/**
 * The tabs of a browser have one user: who logs in or out in one of them, or goes on from its first pane, has done so in
 * all.
 */
function onStored({ key, newValue }: StorageEvent): void {
  const is_visitor = isSignedOut();
  // A storage that was cleared has no key.
  const is_followed = is_visitor
    ? (key === stored.session.key && newValue) || (key === stored.block_wizard_initialize.key && !newValue)
    : key === null;
  if (!is_followed) return;
  QVApp.ui.restartApp(is_visitor ? 'login' : 'logout', is_visitor);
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

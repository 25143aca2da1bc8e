import { QVApp } from '../app';
import { isSignedOut } from '../common/device';
import * as stored from '../common/stored';
import { formatYmd } from '../platform/dates';
import { downloadWhenIdle } from '../platform/idle';
import { phone } from '../platform/phone';
import { closeStored } from '../platform/storage';
import { now, today } from '../platform/tasks';
import { onBackKeyDown } from './back_key';

/** In ms: after that the user doesn't remember which day they had looked at. */
const long_absence = 3_600_000;
let left_at = Infinity;
let used_at = now();

function onPause(): void {
  left_at = now();
}

/** A window at a desk may stay in sight over night: the mouse tells that the user is back. */
function noteUse(event: Event): void {
  const is_mouse = (event as PointerEvent).pointerType === 'mouse';
  if (is_mouse && now() - used_at >= long_absence && isNewDay()) onResume();
  used_at = now();
}

/** The app has come back to the foreground: a new day starts it anew. */
function onResume(): void {
  used_at = now();
  const phone_block = stored.watch_block_phone.get();
  if (phone_block) QVApp.health.watchBlockPhoneOperations(phone_block);
  if (isNewDay()) QVApp.ui.restartApp('date_app_last_loaded');
  else catchUp();
  phone.network.getType();
}

function isNewDay(): boolean {
  const last_day = stored.date_app_last_loaded.get();
  return Boolean(last_day) && last_day !== formatYmd(today());
}

/** Meanwhile another device may have been used. */
function catchUp(): void {
  if (isSignedOut()) return;
  if (now() - left_at >= long_absence) QVApp.workout.returnToToday();
  QVApp.plan.refreshDay();
  QVApp.nutrition.refreshDay();
  downloadWhenIdle(() => QVApp.settings.downloadPreferences());
}

/** Why this page must start anew after another tab of the browser has stored something: all of them are one phone. */
function reasonToFollow({ key, newValue }: StorageEvent): string | undefined {
  if (isSignedOut()) {
    // The questions have begun, and the first pane takes no tap any more.
    const is_begun = key === stored.block_wizard_initialize.key && !newValue;
    return is_begun || (key === stored.session.key && newValue) ? 'login' : undefined;
  }
  // A storage that was cleared has no key.
  if (key === null) return 'logout';
  // A new day has begun there. On this page the user would go on in the old one.
  if (key === stored.date_app_last_loaded.key) return key;
  // The server would take the weights on this page for those in the new units.
  return key === stored.protocol_formats_measurement_system.key && !newValue ? 'units_changed' : undefined;
}

function onStored(event: StorageEvent): void {
  const reason = reasonToFollow(event);
  if (!reason) return;
  QVApp.ui.restartApp(reason, true);
  closeStored();
}

/**
 * Follows the phone's back key, the app's return to the foreground and to its user, and the browser's other tabs; a second
 * call changes nothing.
 */
export function listenToPhone(): void {
  window.addEventListener('storage', onStored);
  // A key alone may just have woken the screen.
  for (const use of ['pointermove', 'pointerdown', 'input']) window.addEventListener(use, noteUse, true);
  phone.app.on('back', onBackKeyDown);
  phone.app.on('pause', onPause);
  phone.app.on('resume', onResume);
}

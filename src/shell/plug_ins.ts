import { QVApp } from '../app';
import { phone } from '../platform/phone';
import { after } from '../platform/tasks';
import { onBackKeyDown } from './back_key';
import { onResume } from './lifecycle';

/** Work that needs the phone's plug-ins and may be asked for before they are there, in the order of its replay. */
const deferrable = {
  scheduleNotificationsForWeek: () => QVApp.notifications.scheduleNotificationsForWeek(),
  cancelSignUpReminders: () => QVApp.notifications.cancelSignUpReminders(),
  followReminderTaps: () => QVApp.notifications.followReminderTaps(),
  runDeferredReads: () => QVApp.health.runDeferredReads(),
  startMusic: () => QVApp.sound.startMusic('launch'),
};

type Deferrable = keyof typeof deferrable;

const waiting = new Set<Deferrable>();
let is_loading_plugins = false;

/** Has an operation run again once the plug-ins are there, however often it was tried before. */
export function deferUntilPlugins(operation: Deferrable): void {
  waiting.add(operation);
}

/** Loads the plug-ins that are missing, once: for the "login" screen, for "register", or for what was deferred. */
export function loadPlugins(type?: string): void {
  if (is_loading_plugins) return;
  is_loading_plugins = true;
  phone.plugins.load(() => after(250, () => awaitPlugins(type)));
}

function awaitPlugins(type?: string): void {
  if (phone.plugins.present()) usePlugins(type);
  else after(250, () => awaitPlugins(type));
}

function usePlugins(type?: string): void {
  // Unless the user has left the login again.
  if (type === 'login' && QVApp.account.isLoginOpen()) QVApp.account.openLogin();
  if (type === 'login' || type === 'register') QVApp.onboarding.scheduleSignUpReminders();
  else replayDeferred();
  listenToPhone();
}

function replayDeferred(): void {
  for (const [operation, run] of Object.entries(deferrable)) {
    if (waiting.delete(operation as Deferrable)) run();
  }
}

/** Follows the phone's back key and the app's return to the foreground; a second call changes nothing. */
export function listenToPhone(): void {
  phone.app.on('back', onBackKeyDown);
  phone.app.on('resume', onResume);
}

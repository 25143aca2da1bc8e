import { QVApp } from '../app';
import { phone } from '../platform/phone';
import { after } from '../platform/tasks';
import { onBackKeyDown } from './back_key';
import { onResume } from './lifecycle';

/** Work that needs the phone's plug-ins and may be asked for before they are there, in the order of its replay. */
const deferrable = {
  scheduleNotificationsForWeek: () => QVApp.notifications.scheduleNotificationsForWeek(),
  cancelAuthPullbackNotifications: () => QVApp.notifications.cancelAuthPullbackNotifications(),
  setNotificationListeners: () => QVApp.notifications.setNotificationListeners(),
  checkHealthOperationsPending: () => QVApp.health.checkHealthOperationsPending(),
  initializeMusic: () => QVApp.timers.initializeMusic('launch'),
};

type Deferrable = keyof typeof deferrable;

const waiting = new Set<Deferrable>();
let loading_native_scripts = false;

/** Has an operation run again once the plug-ins are there, however often it was tried before. */
export function deferUntilPlugins(operation: Deferrable): void {
  waiting.add(operation);
}

/** Loads the plug-ins that are missing, once: for the "login" screen, for "register", or for what was deferred. */
export function loadNativeScripts(type?: string): void {
  if (loading_native_scripts) return;
  loading_native_scripts = true;
  phone.plugins.load(() => after(250, () => checkPluginsLoaded(type)));
}

function checkPluginsLoaded(type?: string): void {
  if (phone.plugins.present()) nativeScriptsCompleted(type);
  else after(250, () => checkPluginsLoaded(type));
}

function nativeScriptsCompleted(type?: string): void {
  // Unless the user has left the login again.
  if (type === 'login' && QVApp.account.isLoginOpen()) QVApp.account.loadLogin();
  if (type === 'login' || type === 'register') QVApp.onboarding.scheduleWizardPullbackNotifications();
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

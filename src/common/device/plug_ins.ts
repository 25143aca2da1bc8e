import { phone } from '../../platform/phone';
import { after } from '../../platform/tasks';

/** Work that needs the phone's plug-ins and may be asked for before they are there, in the order of its replay. */
const operations = [
  'scheduleNotificationsForWeek',
  'cancelSignUpReminders',
  'followReminderTaps',
  'noteAuthorization',
  'syncHealthDays',
  'saveWorkout',
  'startMusic',
] as const;
type Operation = (typeof operations)[number];

const waiting = new Map<Operation, () => void>();
const pause = 250;
let is_loading = false;
let listen = (): void => {};

/** Runs at once, or when the plug-ins are there: one time then, however often it was asked for. */
export function whenPluginsPresent(operation: Operation, run: () => void): void {
  if (phone.plugins.present()) run();
  else waiting.set(operation, run);
}

/** What listens to the phone does so anew with each plug-in that comes. */
export function listenByPlugins(listenToPhone: () => void): void {
  listen = listenToPhone;
  listen();
}

/** Loads the plug-ins that are missing, once: for a screen that uses them, or for what was deferred. */
export function loadPlugins(use: () => void = replayDeferred): void {
  if (is_loading) return;
  is_loading = true;
  const awaitPlugins = () => {
    if (!phone.plugins.present()) return void after(pause, awaitPlugins);
    use();
    listen();
  };
  phone.plugins.load(() => after(pause, awaitPlugins));
}

function replayDeferred(): void {
  for (const operation of operations) {
    const run = waiting.get(operation);
    waiting.delete(operation);
    run?.();
  }
}

import { QVApp } from '../app';
import * as stored from '../common/stored';
import { withCode } from '../platform/load_once';
import { untilThere } from '../platform/missing_files';
import { type Description, find, later } from '../platform/screen';
import { today } from '../platform/tasks';
import { areRemindersDue, isHealthDataDue } from './due_questions';

export { are_days_held_back, sleep_by_day, steps_by_day } from './series';
export { copyDayToWatch, followExerciseInFront, listenToWatch, watchBlockPhoneOperations } from './watch';

/** Asks what the coach may use of the phone, as far as the user hasn't been asked. Waits for a moment without work. */
export function askForHealthData(): void {
  if (!areRemindersDue() && !isHealthDataDue()) return;
  QVApp.net.downloadLater(() =>
    withCode(
      () => import('./consent'),
      consent => consent.askInQuietMoment(),
    ),
  );
}

/** Tells the health platform of the workout that has just ended and began at `start`, in ms. */
export function saveWorkout(start: number): void {
  const end = today();
  withCode(
    () => import('./saved_workout'),
    saved => saved.saveWorkout(new Date(start), end),
  );
}

/** Has the health platform ask the user again, after it refused a read or a write for want of consent. */
export function askForHealthDataAgain(): void {
  withCode(
    () => import('./authorization'),
    each => each.askForHealthDataAgain(),
  );
}

/** Reads the steps and the sleep of each day, and sends them to the coach. */
export async function syncHealthDays(end_of_workout?: boolean): Promise<void> {
  const reads = await untilThere(() => import('./reads'));
  await reads.syncHealthDays(end_of_workout);
}

/** Fills the profile with weight and height of the health platform, while the settings are open. */
export function takeOverWeightAndHeight(): void {
  withCode(
    () => import('./reads'),
    reads => reads.takeOverWeightAndHeight(),
  );
}

/** Notes whether the health platform still gives its data. */
export function noteAuthorization(): void {
  withCode(
    () => import('./reads'),
    reads => reads.noteAuthorization(),
  );
}

/** Sends steps and sleep that were held back, unless they still have to wait. */
export function sendHealthDays(): void {
  withCode(
    () => import('./upload'),
    upload => upload.sendHealthDays(),
  );
}

/** The switches for a wearable and for the health platform: a page of the "settings", or part of a "dialog". */
export function wearablesPage(source: 'settings' | 'dialog'): Description {
  return later(() => import('./connect_pane').then(pane => pane.wearablesPage(source)), {
    id: 'connect_wearables',
  });
}

/** Offers to connect a source for a kind of data that is missing, such as "steps". */
export function offerWearables(): void {
  QVApp.ui.openLate(
    () => import('./connect_pane'),
    pane => pane.offerWearables(),
  );
}

/** Closes the offer to connect a source, if it is open. */
export function closeWearables(): void {
  find('connect_wearables_dialog')?.hide();
}

/** Learns how many steps a linked wearable has counted on the viewed day. */
export function downloadTotalSteps(): void {
  withCode(
    () => import('./total_steps'),
    steps => steps.downloadTotalSteps(),
  );
}

/** Whether anything counts the user's steps. */
export function areStepsCounted(): boolean {
  const has_wearable = stored.fitbit.get() === 'connected' || stored.jawbone.get() === 'connected';
  return has_wearable || stored.health_data_authorized.isOn();
}

import { QVApp } from '../app';
import * as stored from '../common/stored';
import { downloadWhenIdle } from '../platform/idle';
import { LateCode } from '../platform/late_code';
import { find, laterPanes } from '../platform/screen';
import { areRemindersDue, isHealthDataDue } from './due_questions';

export { are_days_held_back, sleep_by_day, steps_by_day } from './series';
export { copyDayToWatch, followExerciseInFront, listenToWatch, watchBlockPhoneOperations } from './watch';

const consent = new LateCode(() => import('./consent'));
const connect_pane = new LateCode(() => import('./connect_pane'));

/** Asks what the coach may use of the phone, as far as the user hasn't been asked. Waits for a moment without work. */
export function askForHealthData(): void {
  if (areRemindersDue() || isHealthDataDue()) downloadWhenIdle(consent.whenThere.askInQuietMoment);
}

export const { saveWorkout } = new LateCode(() => import('./saved_workout')).whenThere;
export const { noteAuthorization, syncHealthDays, takeOverWeightAndHeight } = new LateCode(
  () => import('./reads'),
).whenThere;
export const { sendHealthDays } = new LateCode(() => import('./upload')).whenThere;
export const { downloadTotalSteps } = new LateCode(() => import('./total_steps')).whenThere;

export const { wearablesPage } = laterPanes(connect_pane.load, { wearablesPage: 'connect_wearables' });

/** Offers to connect a source for a kind of data that is missing, such as "steps". */
export function offerWearables(): void {
  QVApp.ui.openLate(connect_pane.load, pane => pane.offerWearables());
}

/** Closes the offer to connect a source, if it is open. */
export function closeWearables(): void {
  find('connect_wearables_dialog')?.hide();
}

/** Whether anything counts the user's steps. */
export function areStepsCounted(): boolean {
  const has_wearable = stored.fitbit.get() === 'connected' || stored.jawbone.get() === 'connected';
  return has_wearable || stored.health_data_authorized.isOn();
}

import { whenPluginsPresent } from '../../common/device/plug_ins';
import { LateCode } from '../../platform/late_code';
import { phone } from '../../platform/phone';
import { RestartableTask } from '../../platform/tasks';

const thousandFrom = (first: number) => Array.from({ length: 1000 }, (_, place) => first + place);
/** The motivation messages. */
export const message_ids: readonly number[] = thousandFrom(2000);
/** The reminders of the week: workout days or meals, and motivation messages. */
export const weekly_ids: readonly number[] = [...thousandFrom(1000), ...message_ids];

/** Grows with each wish for other reminders. Whoever still works on an earlier one makes none. */
export let reminder_wish = 0;

const { rebuildReminders } = new LateCode(() => import('./week_reminders')).whenThere;
const rebuild = new RestartableTask(rebuildReminders, 5000);

/** Has the reminders of the coming week made anew. Of many wishes in a row the last one counts. */
export function scheduleNotificationsForWeek(): void {
  whenPluginsPresent('scheduleNotificationsForWeek', () => {
    reminder_wish++;
    rebuild.start();
  });
}

/** Ends every reminder of a user who leaves. */
export function cancelAllReminders(): Promise<void> {
  reminder_wish++;
  rebuild.cancel();
  phone.notifications.cancelAppWakes();
  return new Promise(resolve => phone.notifications.cancel([...weekly_ids, '10000'], resolve));
}

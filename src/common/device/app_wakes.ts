import { phone } from '../../platform/phone';
import * as stored from '../stored';
import { user_id } from '.';

/** Has the phone wake the closed app for users who are reminded, and whose workouts follow their health data. */
export function renewAppWakes(): void {
  phone.notifications.cancelAppWakes();
  const may_read = stored.health_data_authorized.isOn() && !stored.health_data_adapt_disabled.isOn();
  const is_reminded = (stored.notification_intensity.get() ?? 0) > 1;
  if (may_read && is_reminded) phone.notifications.scheduleAppWakes([user_id ?? '']);
}

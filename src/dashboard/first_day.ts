import { current_day } from '../common/days';
import * as stored from '../common/stored';
import { formatYmd } from '../platform/dates';
import { today } from '../platform/tasks';

/** The day on which the user signed up; today, as long as nothing says otherwise. */
export function registrationDate(): string {
  const signed_up = stored.sign_up_date.get()?.split(' ')[0];
  return stored.registration_date.get() || signed_up || formatYmd(today());
}

/** A user who is new today sees samples, so that every chart shows what it will be. */
export function isFirstDay(): boolean {
  return registrationDate() === current_day;
}

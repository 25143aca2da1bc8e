import { todays_date_real } from '../common/days';
import { formatYmd } from '../platform/dates';
import { readStored } from '../platform/storage';
import { today } from '../platform/tasks';

/** The day on which the user signed up; today, as long as nothing says otherwise. */
export function getRegistrationDate(): string {
  const signed_up = readStored('sign_up_date')?.split(' ')[0];
  return readStored('registration_date') || signed_up || formatYmd(today());
}

/** Whoever is new today sees samples, so that every chart shows what it will be. */
export function isFirstDay(): boolean {
  return getRegistrationDate() === todays_date_real;
}

import { QVApp } from '../../app';
import { todays_date } from '../../common/days';
import { weekdayOf } from '../../platform/dates';

const cardio_days = ['sun', 'mon', 'tue', 'wed', 'thu', 'fri', 'sat'].map(day => `cardio_day_${day}`);

/** Whether the user does high intensity intervals on the viewed day. */
export function isHiitToday(): boolean {
  const isHiit = (day: string) => QVApp.preferences.preferenceText(day) === 'HIIT';
  // From the first such day on, the phases of every day carry an icon.
  if (cardio_days.some(isHiit)) document.body.classList.add('hiit_enabled');
  return isHiit(cardio_days[weekdayOf(todays_date)]!);
}

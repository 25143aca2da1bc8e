import { QVApp } from '../../app';
import { viewed_day } from '../../common/days';
import { weekdayOf } from '../../platform/dates';

const cardio_days = ['sun', 'mon', 'tue', 'wed', 'thu', 'fri', 'sat'].map(day => `cardio_day_${day}`);

const isHiit = (day: string): boolean => QVApp.preferences.preferenceText(day) === 'HIIT';

/** Whether the user does high intensity intervals on the viewed day. */
export function isHiitToday(): boolean {
  return isHiit(cardio_days[weekdayOf(viewed_day)]!);
}

/** For users who do them on any day of the week, the phases of every day carry an icon from now on. */
export function markHiit(): void {
  if (cardio_days.some(isHiit)) document.body.classList.add('hiit_enabled');
}

import type { Modality } from '../../../protocol';
import { QVApp } from '../../app';
import { todays_date } from '../../common/days';
import { weekdayOf } from '../../platform/dates';

/** The effort of a cardio exercise by its modality, as the band picture shows it. */
export const efforts_by_modality: Readonly<Record<string, number>> = {
  light_aerobic: 5,
  moderate_aerobic: 6,
  challenging_aerobic: 7,
  below_maximum_effort_anaerobic: 8,
  maximum_effort_anaerobic: 9,
} satisfies Partial<Record<Modality, number>>;

/** The modalities that have a strength curve. */
export const modalities_with_curve: Readonly<Record<string, number>> = {
  max_strength: 1,
  strength: 1,
  controlled_range: 1,
  strength_endurance: 1,
} satisfies Partial<Record<Modality, number>>;

const cardio_days = ['sun', 'mon', 'tue', 'wed', 'thu', 'fri', 'sat'].map(day => `cardio_day_${day}`);

const isHiit = (day: string): boolean => QVApp.preferences.preferenceText(day) === 'HIIT';

/** Whether the user does high intensity intervals on the viewed day. */
export function isHiitToday(): boolean {
  return isHiit(cardio_days[weekdayOf(todays_date)]!);
}

/** For those who do them on any day of the week, the phases of every day carry an icon from now on. */
export function markHiit(): void {
  if (cardio_days.some(isHiit)) document.body.classList.add('hiit_enabled');
}

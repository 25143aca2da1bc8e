import type { Weekday } from '../../../protocol';
import { QVApp } from '../../app';
import { weekdays } from '../../common/days';

/** The week's minutes in parts for so many days, as alike as steps of five minutes allow. */
export function shareOut(minutes: number, days: number): number[] {
  const fives = Math.ceil(minutes / 5);
  return Array.from({ length: days }, (_, day) => 5 * Math.max(1, Math.floor((fives + day) / days)));
}

const trainingDays = (): Weekday[] => weekdays.filter(day => QVApp.preferences.preferenceText(day) === '1');

const minutesOfDays = (): number =>
  trainingDays()
    .map(day => Number(QVApp.preferences.findPreference(day)?.get('detail')) || 0)
    .reduce((sum, minutes) => sum + minutes, 0);

const minutesOfWeek = (): number => Number(QVApp.preferences.preferenceText('total_time_available')) || 0;

/** The week's time comes in steps of five minutes, that of a day as it was typed. */
const areAlike = (): boolean => Math.abs(minutesOfDays() - minutesOfWeek()) < 5;

/** Who begins to say how long each day is has the week's time as before: days that make up another get parts of it. */
export function giveDaysTheWeeksTime(): void {
  const week = minutesOfWeek();
  if (!week || areAlike()) return;
  const days = trainingDays();
  shareOut(week, days.length).forEach((minutes, place) => {
    QVApp.preferences.setPreference(days[place]!, { detail: String(minutes) });
    QVApp.preferences.giveAnswer({ type: days[place]!, text: '1', detail: minutes });
  });
}

/** The way back: the week has the time of its days. */
export function giveWeekTheDaysTime(): void {
  const minutes = minutesOfDays();
  if (!minutes || areAlike()) return;
  QVApp.preferences.giveAnswer({ type: 'total_time_available', text: minutes });
}

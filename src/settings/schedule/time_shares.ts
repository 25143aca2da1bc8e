import type { Weekday } from '../../../protocol';
import { QVApp } from '../../app';
import { weekdays } from '../../common/days';

const sumOf = (numbers: number[]): number => numbers.reduce((sum, number) => sum + number, 0);

/**
 * The week's minutes in steps of five for some days, in proportion to what each has had. One that has had none gets as much
 * as the others on average.
 */
export function shareOut(minutes: number, before: number[]): number[] {
  const known = before.filter(Boolean);
  const parts = before.map(part => part || sumOf(known) / known.length || 1);
  const fives = Math.ceil(minutes / 5);
  const endOf = (day: number) => Math.floor((fives * sumOf(parts.slice(0, day))) / sumOf(parts));
  return parts.map((_, day) => 5 * Math.max(1, endOf(day + 1) - endOf(day)));
}

const trainingDays = (): Weekday[] => weekdays.filter(day => QVApp.preferences.preferenceText(day) === '1');

const minutesOf = (day: Weekday): number => Number(QVApp.preferences.findPreference(day)?.get('detail')) || 0;

const minutesOfDays = (): number => sumOf(trainingDays().map(minutesOf));

const minutesOfWeek = (): number => Number(QVApp.preferences.preferenceText('total_time_available')) || 0;

/** The week's time comes in steps of five minutes, that of a day as it was typed. */
const areAlike = (): boolean => Math.abs(minutesOfDays() - minutesOfWeek()) < 5;

/** What the days have made up when the week took it over: as long as the user gives it no other time, they stay. */
let taken_over = 0;

/**
 * Where the user begins to say how long each day is, the week's time stays as before: days that make up another get parts
 * of it.
 */
export function giveDaysTheWeeksTime(): void {
  const week = minutesOfWeek();
  if (!week || week === taken_over || areAlike()) return;
  const days = trainingDays();
  const shares = shareOut(week, days.map(minutesOf));
  for (const [place, day] of days.entries()) {
    const detail = shares[place]!;
    if (detail === minutesOf(day)) continue;
    QVApp.preferences.setPreference(day, { detail: String(detail) });
    // The answer that follows brings the plan.
    QVApp.preferences.giveAnswer({ type: day, text: '1', detail, is_computed: true });
  }
}

/** The way back: the week has the time of its days. */
export function giveWeekTheDaysTime(): void {
  const minutes = minutesOfDays();
  if (minutes && !areAlike()) QVApp.preferences.giveAnswer({ type: 'total_time_available', text: minutes });
  taken_over = minutesOfWeek();
}

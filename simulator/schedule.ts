import type { Weekday } from '../protocol';
import { addDays, weekdayOf } from './dates';
import { weekdays } from './preferences';
import { type Day, isOn, levelOf, type Person, type Planner, preference } from './world';

/** The weekly minutes that suit an experience and a difficulty. */
export function optimalMinutes(experience: number, difficulty: number): number {
  return 109.5 + 30 * (experience - 2) + 20 * (difficulty - 2);
}

/** The weekdays on which the person trains. */
export function trainingDays(person: Person): Weekday[] {
  if (preference(person, 'quorva_managed_schedule') === '0') {
    return weekdays.filter(day => preference(person, day) === '1');
  }
  const days: Weekday[] = ['mon', 'wed', 'fri'];
  return levelOf(person, 'experience_level') >= 4 ? [...days, 'sat'] : days;
}

/** Whether it is one of the person's training days. Everybody begins at once, and rests after that if we plan the week. */
export function isTrainingDay(person: Planner, date: string): boolean {
  const first = person.sign_up_date.slice(0, 10);
  if (date === first) return true;
  const is_ours = preference(person, 'quorva_managed_schedule') !== '0';
  return trainingDays(person).includes(weekdayOf(date)) && !(is_ours && date === addDays(first, 1));
}

/** How long a day's workout is. */
export function minutesOf(person: Person, date: string, day: Day): number {
  if (day.minutes !== undefined) return day.minutes;
  const self_managed = preference(person, 'quorva_managed_schedule') === '0';
  if (self_managed && isOn(person, 'self_mng_time')) {
    const record = person.preferences.find(each => each.type === weekdayOf(date));
    return Number(record?.detail) || 30;
  }
  const chosen = self_managed ? Number(preference(person, 'total_time_available')) : 0;
  const week =
    chosen > 0
      ? chosen
      : optimalMinutes(levelOf(person, 'experience_level'), levelOf(person, 'difficulty_level'));
  return week / Math.max(1, trainingDays(person).length);
}

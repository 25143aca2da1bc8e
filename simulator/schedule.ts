import { weekdayOf } from './dates';
import { weekdays } from './preferences';
import { type Day, isOn, levelOf, type Person, preference } from './world';

/** The weekly minutes that suit an experience and a difficulty. */
export function optimalMinutes(experience: number, difficulty: number): number {
  return 109.5 + 30 * (experience - 2) + 20 * (difficulty - 2);
}

/** The weekdays on which the person trains. */
export function trainingDays(person: Person): string[] {
  if (preference(person, 'quorva_managed_schedule') === '0') {
    return weekdays.filter(day => preference(person, day) === '1');
  }
  const days = ['mon', 'wed', 'fri'];
  return levelOf(person, 'experience_level') >= 4 ? [...days, 'sat'] : days;
}

/** Whether the person trains on the weekday of a date. */
export function isTrainingDay(person: Person, date: string): boolean {
  return trainingDays(person).includes(weekdayOf(date));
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

import type { Weekday } from '../../protocol';
import { dayName, shortName } from '../platform/dates';
import { languages_with_two_letter_days } from '../platform/languages';
import { text } from '../res';
import { weekdays } from './days';
import { current_lang } from './device';

/** As the catalogue names them, in the order of `weekdays`. */
const whole_names = ['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday'] as const;

/** The short name of a weekday such as "mon", for where seven stand side by side. */
export function shortWeekday(day: Weekday): string {
  return text(`measurements_days_abbrev_${whole_names[weekdays.indexOf(day)]!}`);
}

/** The short name of a weekday, 0 for Sunday, where a day stands alone: "Wed". */
export function shortDayName(weekday: number): string {
  return languages_with_two_letter_days.has(current_lang)
    ? shortWeekday(weekdays.at(weekday - 1)!)
    : shortName(dayName(weekday));
}

import type { Weekday } from '../../../protocol';
import { text } from '../../res';
import { weekdays } from '.';

/** As the catalogue names them, in the order of `weekdays`. */
const whole_names = ['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday'] as const;

/** The short name of a weekday such as "mon", as its language has it: "Mon", "Mo", "Lun". */
export function shortWeekday(day: Weekday): string {
  return text(`measurements_days_abbrev_${whole_names[weekdays.indexOf(day)]!}`);
}

/** The same for a weekday by its number, 0 for Sunday. */
export function shortDayName(weekday: number): string {
  return shortWeekday(weekdays.at(weekday - 1)!);
}

import { type TextEnd, text } from '../res';
import type { Weekday } from './days';

const whole_names: Readonly<Record<Weekday, TextEnd<'measurements_days_abbrev_'>>> = {
  mon: 'monday',
  tue: 'tuesday',
  wed: 'wednesday',
  thu: 'thursday',
  fri: 'friday',
  sat: 'saturday',
  sun: 'sunday',
};

/** The short name of a weekday such as "mon", for where seven stand side by side. */
export function shortWeekday(day: Weekday): string {
  return text(`measurements_days_abbrev_${whole_names[day]}`);
}

import type { Weekday } from '../../../protocol';
import { weekdays } from '../../../protocol/default_answers';
import { dayName, formatYmd } from '../../platform/dates';
import { today } from '../../platform/tasks';

export { weekdays };

/** The viewed day, and the calendar's as it was last read, as "Y-m-d". */
export let viewed_day = formatYmd(today());
export let current_day = viewed_day;

/** By the clock: a day may have ended since the start. */
export const isTodayViewed = (): boolean => viewed_day === formatYmd(today());

/** Takes both from the clock: at every start. */
export function startToday(): void {
  current_day = viewed_day = formatYmd(today());
}

/** Makes another day the viewed one. By then the real today may have moved on too. */
export function setViewedDay(ymd: string, real_day = formatYmd(today())): void {
  viewed_day = ymd;
  current_day = real_day;
}

/** The whole name of a weekday such as "mon", in the user's language. */
export function weekdayName(weekday: string): string {
  return dayName((weekdays.indexOf(weekday as Weekday) + 1) % 7);
}

/** Days are "Y-m-d" and moments "Y-m-d H:i:s", both in local time. */

import { text } from '../res';

const days = ['sunday', 'monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday'] as const;
const months = [
  'january',
  'february',
  'march',
  'april',
  'may',
  'june',
  'july',
  'august',
  'september',
  'october',
  'november',
  'december',
] as const;

function twoDigits(value: number): string {
  return String(value).padStart(2, '0');
}

/** The date's day, as in "2026-03-09". */
export function formatYmd(date: Date): string {
  const year = String(date.getFullYear()).padStart(4, '0');
  return `${year}-${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())}`;
}

/** The date's day and time, as in "2026-03-09 07:05:00". */
export function formatYmdHis(date: Date): string {
  const time = [date.getHours(), date.getMinutes(), date.getSeconds()].map(twoDigits).join(':');
  return `${formatYmd(date)} ${time}`;
}

/** The date's offset from UTC in hours. */
export function utcOffset(date: Date): number {
  // Never the negative zero that turning the sign makes.
  return -date.getTimezoneOffset() / 60 || 0;
}

/** The same as the server wants it: "2.00", and "5.5" in India. */
export function utcOffsetText(date: Date): string {
  const hours = utcOffset(date);
  return Number.isInteger(hours) ? `${hours}.00` : String(hours);
}

/** Local midnight of a "Y-m-d" text, or the moment of a "Y-m-d H:i:s" text; an invalid date for any other. */
export function parseYmd(text: string): Date {
  const parts = /^(\d{4})-(\d{1,2})-(\d{1,2})(?:[ T](\d{1,2}):(\d{2}):(\d{2}))?$/.exec(text.trim());
  if (!parts) return new Date(Number.NaN);
  const [year, month, day, hours, minutes, seconds] = parts.slice(1).map(part => Number(part ?? 0));
  return new Date(year!, month! - 1, day, hours, minutes, seconds);
}

/** The day so many calendar days later, or earlier when negative. */
export function addDays(ymd: string, days: number): string {
  const date = parseYmd(ymd);
  date.setDate(date.getDate() + days);
  return formatYmd(date);
}

/** The weekday of a calendar day, 0 for Sunday. */
export function weekdayOf(ymd: string): number {
  return parseYmd(ymd).getDay();
}

/** The name of a weekday in the user's language, 0 for Sunday. */
export function dayName(weekday: number): string {
  const day = days[weekday];
  return day ? text(`shell_days_${day}`) : '';
}

/** The name of a month in the user's language, 0 for January. */
export function monthName(month: number): string {
  const name = months[month];
  return name ? text(`shell_months_${name}`) : '';
}

/** The short form of a month's name. */
export function shortName(name: string): string {
  return name.slice(0, 3);
}

import type { Weekday } from '../protocol';
import { weekdays } from './preferences';

/** Whether a text is a day as "Y-m-d". */
export function isDay(text: string): boolean {
  return /^\d{4}-\d{2}-\d{2}$/.test(text) && !Number.isNaN(Date.parse(text));
}

/** The day that lies so many days after the given one. */
export function addDays(date: string, days: number): string {
  return new Date(Date.parse(date) + days * 86_400_000).toISOString().slice(0, 10);
}

/** How many days later the second one is. */
export function daysBetween(date: string, later: string): number {
  return (Date.parse(later) - Date.parse(date)) / 86_400_000;
}

/** 0 for Monday to 6 for Sunday. */
export function weekdayIndex(date: string): number {
  return daysSinceMonday(date) % 7;
}

/** "mon" to "sun". */
export function weekdayOf(date: string): Weekday {
  return weekdays[weekdayIndex(date)]!;
}

/** The number of the week, which changes on Mondays. */
export function weekNumber(date: string): number {
  return Math.floor(daysSinceMonday(date) / 7);
}

/** Days since the Monday before 1970. */
function daysSinceMonday(date: string): number {
  return Math.floor(Date.parse(date) / 86_400_000) + 3;
}

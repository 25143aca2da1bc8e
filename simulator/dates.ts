import type { Weekday } from '../protocol';
import { weekdays } from './preferences';

/** Whether a text is a day as "Y-m-d". */
export function isDay(text: string): boolean {
  return /^\d{4}-\d{2}-\d{2}$/.test(text) && !Number.isNaN(Date.parse(text));
}

/** A plan asks for the same few days over and over: their numbers since 1970, and their names again. */
const numbers = new Map<string, number>();
const names = new Map<number, string>();

function numberOf(date: string): number {
  const known = numbers.get(date);
  if (known !== undefined) return known;
  const number = Math.floor(Date.parse(date) / 86_400_000);
  numbers.set(date, number);
  return number;
}

/** The day that lies so many days after the given one. */
export function addDays(date: string, days: number): string {
  const number = numberOf(date) + days;
  const name = names.get(number) ?? new Date(number * 86_400_000).toISOString().slice(0, 10);
  names.set(number, name);
  return name;
}

/** How many days later the second one is. */
export function daysBetween(date: string, later: string): number {
  return numberOf(later) - numberOf(date);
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
  return numberOf(date) + 3;
}

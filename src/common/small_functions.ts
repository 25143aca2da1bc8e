import { phone } from '../platform/phone';

/** Whole days of a difference in ms. Rounded, since a day may have an hour more or less. */
export function daysIn(diff: number): number {
  return Math.round(diff / 86_400_000);
}

/** Whole minutes of a difference in ms. */
export function minutesIn(diff: number): number {
  return Math.round(diff / 60_000);
}

/** A random number from `min` up to, but not including, `max`. */
export function randomBetween(min: number, max: number): number {
  return min + Math.random() * (max - min);
}

/** What the phone says of its connection; true while it can't say anything yet. */
export function isPhoneOnline(): boolean {
  return !phone.plugins.present() || phone.network.online();
}

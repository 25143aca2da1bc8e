/*
 * Checks how numbers and their thousands sign are written in different locales, through the plain
 * shortcuts as well as through Intl.
 */
import { afterEach, expect, test } from 'vitest';
import { formatNumber, setNumberLocale, thousandsSign } from './numbers';

// The locale is shared by the whole module and would carry over into the next test.
afterEach(() => setNumberLocale('en-EN'));

test.each([
  ['en-EN', 1250, 1, '1,250'],
  ['en-EN', 1234567, 0, '1,234,567'],
  ['de-DE', 12.5, 1, '12,5'],
  ['de-DE', 68.04, 2, '68,04'],
  ['en-EN', 12.5, 1, '12.5'],
  ['es-MX', 63.5, 1, '63.5'],
  ['ar-EG', 63.5, 1, '63.5'],
  ['en-EN', 1.005, 2, '1.01'],
  ['en-EN', -1.5, 0, '-1'],
  ['en-EN', -0.2, 0, '0'],
  ['ja-JA', 2.5, 0, '3'],
  ['not a locale', 2.25, 1, '2.3'],
])('in %s the number %d with %d decimals reads %s', (locale, value, decimals, text) => {
  setNumberLocale(locale);
  // Halves go up, towards the greater number: 2.5 gives 3, but -1.5 gives -1.
  expect(formatNumber(value, decimals)).toBe(text);
});

test.each([
  ['en-EN', ','],
  ['es-ES', '.'],
  // "10,00,000"
  ['hi-IN', ','],
])('in %s thousands are parted by %s', (locale, sign) => {
  setNumberLocale(locale);
  // The sign is taken from a formatted million, because Spanish leaves four-digit numbers
  // ungrouped.
  expect(thousandsSign()).toBe(sign);
});

/*
 * Stops the clock at the last minute before noon and before 18:00, and at those hours themselves,
 * to pin down where one greeting gives way to the next. The clock is reset after each case.
 */
import { afterEach, expect, test } from 'vitest';
import { resetClock, stopClock } from '../../../platform/tasks';
import { getDayPhaseString } from './start_page';

globalThis.s = {
  basic_phrases_good_morning: 'Good Morning, ',
  basic_phrases_good_afternoon: 'Good Afternoon, ',
  basic_phrases_good_evening: 'Good Evening, ',
};
afterEach(resetClock);

test.each([
  ['11:59', 'Good Morning, '],
  ['12:00', 'Good Afternoon, '],
  ['17:59', 'Good Afternoon, '],
  ['18:00', 'Good Evening, '],
])('at %s the greeting is "%s"', (time, greeting) => {
  stopClock(`2026-03-09T${time}`);
  expect(getDayPhaseString()).toBe(greeting);
});

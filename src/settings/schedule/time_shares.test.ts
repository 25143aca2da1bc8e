/*
 * Checks that shareOut gives out five-minute steps in proportion, levels days without time, and
 * keeps five minutes for each day.
 */
import { expect, test } from 'vitest';
import { shareOut } from './time_shares';

test.each([
  [45, [30, 30, 30], [15, 15, 15]],
  [109.5, [0, 0, 0], [35, 35, 40]],
  [20, Array(7).fill(50), [5, 5, 5, 5, 5, 5, 5]],
  [100, [30, 10, 10], [60, 20, 20]],
  [90, [40, 0, 20], [40, 30, 20]],
  [60, [], []],
])('%d minutes a week on days that have had %j', (minutes, before, shares) => {
  expect(shareOut(minutes, before)).toEqual(shares);
});

import { expect, test } from 'vitest';
import { shareOut } from './time_shares';

test.each([
  [45, 3, [15, 15, 15]],
  [109.5, 3, [35, 35, 40]],
  [20, 7, [5, 5, 5, 5, 5, 5, 5]],
  [60, 0, []],
])('%d minutes a week on %d days', (minutes, days, shares) => {
  expect(shareOut(minutes, days)).toEqual(shares);
});

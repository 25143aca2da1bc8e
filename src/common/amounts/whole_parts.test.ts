/*
 * Runs `wholeParts` over a table; in the third case 12.6 gives way because both 43.7 lose more.
 */
import { expect, test } from 'vitest';
import { wholeParts } from './whole_parts';

test.each([
  [
    [71.5, 71.5, 0.4],
    [72, 71, 0],
  ],
  [
    [33.4, 33.3, 33.3],
    [34, 33, 33],
  ],
  [
    [12.6, 43.7, 43.7],
    [12, 44, 44],
  ],
  [[0.5], [1]],
  [[], []],
])('%j are %j, which add up', (amounts, whole) => expect(wholeParts(amounts)).toEqual(whole));

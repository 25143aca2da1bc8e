/*
 * Checks how many targets land in each of the five rows, given how many there are of priority 1, 2
 * and 3.
 */
import { expect, test } from 'vitest';
import { targetRows } from './target_rows';

// With [1, 12, 1] the twelve break at 6, and the second row ends at the ninth: 6 and 3.
test.each([
  [
    [1, 3, 6],
    [1, 3, 0, 4, 2],
  ],
  [
    [0, 4, 10],
    [0, 4, 0, 4, 5],
  ],
  [
    [2, 5, 3],
    [2, 3, 2, 0, 0],
  ],
  [
    [1, 10, 0],
    [1, 5, 4, 0, 0],
  ],
  [
    [1, 12, 1],
    [1, 6, 3, 0, 0],
  ],
  [
    [0, 18, 0],
    [0, 9, 0, 0, 0],
  ],
])('%j targets by priority stand in rows of %j', (counts, rows) => {
  const targets = counts.flatMap((count, place) => Array(count).fill({ priority: place + 1 }));
  expect(Object.values(targetRows(targets)).map(row => row.length)).toEqual(rows);
});

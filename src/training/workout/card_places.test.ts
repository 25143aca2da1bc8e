/*
 * Checks which card is in front and which places the three cards hold, at the ends and in the
 * middle of a day.
 */
import { expect, test } from 'vitest';
import { placeOnCards } from './card_places';

// Places may run past the day: with one exercise, cards 2 and 3 hold places 1 and 2.
test.each([
  [0, 1, 1, [0, 1, 2]],
  [0, 2, 1, [0, 1, 2]],
  [1, 2, 2, [0, 1, 2]],
  [0, 3, 1, [0, 1, 2]],
  [1, 3, 2, [0, 1, 2]],
  [2, 3, 3, [0, 1, 2]],
  [0, 10, 1, [0, 1, 2]],
  [6, 10, 2, [5, 6, 7]],
  [9, 10, 3, [7, 8, 9]],
])('exercise %i of %i stands on card %i', (i, count, active, places) => {
  expect(placeOnCards(i, count)).toEqual({ active, places });
});

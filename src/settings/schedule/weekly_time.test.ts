/*
 * Checks the slider's scale in both directions and its colours, at the ends, around the middle and
 * between.
 */
import { expect, test } from 'vitest';
import { colourOfWorth, minutesAt, placeOnScale, timeScale } from './weekly_time';

// Just past the middle the steps grow: for 109.5, place 51 gives about 118.4 minutes, rounded up
// to 120.
test.each([
  [109.5, 1, { 1: 5, 25: 55, 50: 110, 51: 120, 85: 425, 86: 430, 100: 555 }],
  [150, 1, { 50: 150, 85: 575, 87: 600, 100: 755 }],
  [54.75, 0.5, { 100: 145 }],
])('with %d best minutes a week the slider offers the right times', (best, factor, minutes) => {
  const scale = timeScale(best, factor);
  for (const [place, time] of Object.entries(minutes)) expect(minutesAt(Number(place), scale)).toBe(time);
});

test.each([
  [109.5, 109.5, 50],
  [150, 150, 50],
  [150, 755, 100],
  [150, 30, 10],
  [109.5, 450, 88.4],
])('with %d best minutes a week, %d minutes lie in their place', (best, minutes, place) => {
  expect(placeOnScale(minutes, timeScale(best, 1))).toBeCloseTo(place, 1);
});

// Channels are rounded down: at 25 red is 127.5 and becomes 127.
test.each([
  [0, [207, 48, 48]],
  [1, [203, 51, 48]],
  [25, [127, 127, 48]],
  [50, [48, 207, 48]],
  [75, [127, 207, 48]],
  [85, [159, 207, 48]],
  [100, [207, 207, 48]],
])('the colour at %d', (place, color) => {
  expect(colourOfWorth(place)).toEqual(color);
});

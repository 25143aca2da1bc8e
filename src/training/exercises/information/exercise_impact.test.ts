/*
 * Tests two pure calculations with worked numbers: the strip that shows a range, and the strength
 * curve drawn from a set's repetitions.
 */
import { expect, test } from 'vitest';
import { strengthCurve } from '../row_pictures';
import { rangeStrip } from './one_rm_strip';

const range = (...[whisker_min, floor, median, ceiling, whisker_max]: (number | string)[]) => ({
  whisker_min: whisker_min!,
  floor: floor!,
  median: median!,
  ceiling: ceiling!,
  whisker_max: whisker_max!,
});

// In the third row the span is 80 - 41 = 39, so the first share is 9 / 39. The middle label is (41
// + 80) / 2 = 60.5, not the median. Parts without width still get 0.0125.
test.each([
  [range(40, 50, 60, 70, 80), [0.25, 0.25, 0.25, 0.25], [40, 60, 80]],
  [range('50', '50', '60', '60', '70'), [0.0125, 0.5, 0.0125, 0.5], [50, 60, 70]],
  [range(41, 50, 60, 70, 80), [9 / 39, 10 / 39, 10 / 39, 10 / 39], [41, 60.5, 80]],
])('the strip of a range: %o', (given, shares, labels) => {
  expect(rangeStrip(given)).toEqual({ shares, labels });
});

test('without a span, or with a word for a number, there is no strip', () => {
  expect([rangeStrip(range(5, 5, 5, 5, 5)), rangeStrip(range(40, 'x', 60, 70, 80))]).toEqual([
    undefined,
    undefined,
  ]);
});

// 34 repetitions in 3 sets average 11.3, which gives 11; an average of 30 gives 20.
test.each([
  [['12', '12', '10'], 11],
  [[30, 30], 20],
  [['12', undefined], undefined],
  [[], undefined],
])('the strength curve of sets with %o repetitions', (reps, curve) => {
  const protocol = Object.fromEntries(reps.map((value, place) => [place + 1, value ? { reps: value } : {}]));
  expect(strengthCurve(protocol as never)).toBe(curve);
});

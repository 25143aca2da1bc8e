/*
 * Checks the arithmetic behind the large charts without drawing them: names broken into lines,
 * bars of sets, a common scale for times, slices of a zoomed ring and packed circles. Small
 * helpers build sets with just the fields that a case needs. The words of a bar depend on the
 * user's unit and the plan's formats, so that test binds its own.
 */
import { expect, test, vi } from 'vitest';
import type { ProtocolType } from '../../../protocol';
import { bind } from '../../app';
import { linesInCircle } from './circle_words';
import { packCircles } from './packed_circles';
import { between, sliceIn } from './ring_view';
import { type RecordedSet, setBars, setsWithBar } from './set_bars';
import { onOneScale, wordsOf } from './time_series_chart';

test.each([
  ['Greek Yogurt', 60, ['Greek', 'Yogurt']],
  ['Brown rice, cooked', 60, ['Brown rice, cooked']],
  ['Brown rice, cooked', 36, ['Brown rice,', 'cooked']],
  ['Brown rice, cooked', 20, ['Brown', 'rice']],
  ['Milk, 1.5% fat', 60, ['Milk, 1.5% fat']],
  ['Push-Up', 18, ['Push-', 'Up']],
  ['BBQ sauce', 40, ['BBQ sauce']],
  ['Broccoli', 20, undefined],
  ['Egg, fried', 24, ['Egg,', 'fried'], 15],
])('"%s" in a circle of %i px reads %j', (name, radius, lines, largest = 10) => {
  const circle = { radius, sizes: [largest, 10] };
  // A letter counts as 0.6 of the text size. At 10 px "Brown rice, cooked" is 18 × 6 = 108 px
  // wide: one line in a radius of 60, but not in one of 36.
  expect(linesInCircle(name, circle, (text, size) => text.length * 0.6 * size)?.lines).toEqual(lines);
});

/**
 * Turns a bar into left, top, width and height. This relies on the order in which setBars writes
 * its properties.
 */
const rounded = (sets: Partial<RecordedSet>[]) =>
  setBars(sets as RecordedSet[], 100, 40).map(bar => Object.values(bar).map(value => Math.round(value)));
const load = (date: string, primary_value: string, secondary_value: string) => ({
  date,
  prot_type: 'set_rep' as const,
  primaryValue: primary_value,
  secondaryValue: secondary_value,
});
const held = (date: string, primary_value: number) => ({
  date,
  prot_type: 'isometric_hold' as const,
  primaryValue: primary_value,
});

// Five and fifteen repetitions give widths of 20 and 60, loads of 100 and 50 heights of 40 and 20.
// As text "9" would be more than "10"; as a number it gets 36 of 40 px. Zeros keep 2 px, so that
// they can be seen.
test.each([
  [
    'loads as wide as their repetitions, with a gap between days',
    [load('1', '100', '5'), load('2', '50', '15')],
    [
      [0, 0, 20, 40],
      [37, 20, 60, 20],
    ],
  ],
  ['a few repetitions fill a part of the chart', [load('1', '9', '4')], [[0, 0, 8, 40]]],
  [
    '"9" is less than "10"',
    [held('1', 9), { ...held('1', 0), primaryValue: '10' }],
    [
      [0, 4, 41, 36],
      [42, 0, 41, 40],
    ],
  ],
  [
    'nothing but zeros',
    [held('1', 0), held('1', 0)],
    [
      [0, 38, 41, 2],
      [42, 38, 41, 2],
    ],
  ],
  ['no sets', [], []],
])('bars of sets: %s', (_, sets, bars) => {
  expect(rounded(sets)).toEqual(bars);
});

test('where sets have no room for bars, the highest stands for its day', () => {
  const sets = [held('1', 5), held('1', 10), held('1', 7), held('2', 0)];
  const values = (width: number) => setsWithBar(sets, sets, width).map(set => set.primaryValue);
  // One pixel decides. Below the limit the first day keeps its 10, and the second its 0, as a day
  // must not vanish.
  expect([values(29), values(28)]).toEqual([
    [5, 10, 7, 0],
    [10, 0],
  ]);
});

const timed = (prot_type: ProtocolType, time: string) => ({ date: '1', prot_type, primaryValue: time, time });
/**
 * The first time is in seconds, the second in minutes.
 */
const [sprint, walk] = [timed('cardio_intervals', '30'), timed('time_distance', '15')];

// 30 seconds are 0.5 minutes beside the 15. Repetitions can't share a unit with times, so there
// the scale is undefined, though the times are still converted.
test.each([
  ['seconds beside minutes become minutes', [sprint, walk], [0.5, 15], { most: 15, unit: 'min' }],
  ['seconds alone stay', [sprint, held('1', 45)], [30, 45], { most: 45, unit: 'sec' }],
  [
    'times beside repetitions have none',
    [walk, sprint, { ...held('1', 8), prot_type: 'set_rep_bw' as const }],
    [15, 0.5, 8],
    undefined,
  ],
])('the scale of sets: %s', (_, sets, values, expected) => {
  const { scaled, scale } = onOneScale(sets);
  expect([scaled.map(set => Number(set.primaryValue)), scale]).toEqual([values, expected]);
});

test('a bar tells its day, repetitions and load', () => {
  bind({
    preferences: { weightUnit: vi.fn(() => 'lb') },
    plan: { measurementFormat: () => ({ print_suffix: 'km' }) as never },
  });
  const set = { date: '2018-10-09', primaryValue: '45', secondaryValue: '3' };
  expect(wordsOf({ ...set, prot_type: 'set_rep' })).toBe('Oct 9 2018: 3 reps x 45 lb');
  expect(wordsOf({ ...set, prot_type: 'set_rep_bands', date: '2018-09-30' })).toBe(
    'Sept 30 2018: 3 reps x 45 lb tension',
  );
  expect(wordsOf({ ...set, prot_type: 'isometric_hold' })).toBe('Oct 9 2018: 45 seconds');
  // Without a time and a distance the bare number is left.
  expect(wordsOf({ ...set, prot_type: 'time_distance' })).toBe('Oct 9 2018: 45');
  const run = {
    ...set,
    prot_type: 'time_distance',
    primaryValue: '65',
    time: '65',
    distance: '10.5',
  } as const;
  // 65 / 10.5 = 6.19 minutes, which is 6:11.
  expect(wordsOf(run)).toBe('Oct 9 2018: 65 min, 10.5 km, 6:11 min/km');
});

test('the chosen slice is the disc in the middle, its parts reach the rim, its neighbours and its parent are gone', () => {
  const whole = { x0: 0, x1: 1, depth: 0, height: 3 };
  const slice = { x0: 0.25, x1: 0.5, depth: 1, height: 2 };
  // A share of 1 is the end of the zoom. The four numbers are start angle, end angle, inner and
  // outer radius.
  const seen = (other: typeof slice) => Object.values(sliceIn(between(whole, slice, 1), other, 105));
  expect(seen(slice)).toEqual([0, 2 * Math.PI, 0, 30]);
  // The first half of the chosen slice becomes half the circle. The 75 px outside the disc are
  // split between two rings of 37.5.
  expect(seen({ x0: 0.25, x1: 0.375, depth: 2, height: 1 })).toEqual([0, Math.PI, 30, 67.5]);
  // It has no parts of its own, so it reaches through both rings to the rim.
  expect(seen({ x0: 0.375, x1: 0.5, depth: 2, height: 0 })).toEqual([Math.PI, 2 * Math.PI, 30, 105]);
  expect(seen(whole).at(-1)).toBe(0);
  // A neighbour shrinks to no angle at the end of the circle.
  expect(seen({ ...slice, x0: 0.5, x1: 0.6 }).slice(0, 2)).toEqual([2 * Math.PI, 2 * Math.PI]);
});

test.each([
  [30, 30],
  [80, 18],
])('of %i circles the %i largest at least can be hit, and none is left out', (count, filled) => {
  // The amounts rise, so the expected order shows that packing sorts them.
  const entries = Array.from({ length: count }, (_, place) => ({
    id: `${place}`,
    name: '',
    amount: 100 + place,
  }));
  const circles = packCircles(entries, 326);
  expect(circles.map(({ entry }) => entry)).toEqual(entries.toReversed());
  // Among the largest, none may be a dot or less than 40 px across.
  expect(circles.slice(0, filled).filter(({ is_dot, r }) => is_dot || 2 * r < 40)).toEqual([]);
});

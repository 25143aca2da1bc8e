/*
 * Checks how the dashboard turns its data into bars, when made-up days or samples take the place
 * of the user's own, how wide charts are and where a scale has its lines. No chart is drawn: the
 * tested functions get plain records and hand back values. What would change from run to run is
 * held still: the day is passed in, the random numbers are fixed and the screen's width is
 * stubbed. The numbers expected of made-up days follow from that fixed random number.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { chartSize } from './chart_sizes';
import type { Chart } from './charts/chart';
import { chooseData } from './charts/chart_data';
import { roundValues } from './charts/scale';
import type { DashboardData } from './dashboard_data';
import { type Bar, historyBars, withPhoneDays } from './history_bars';
import { sampleData } from './sample_data';

const today = '2026-03-09';
const later_user = { today, is_first_day: false };

beforeEach(() => {
  // Puts each random range at its middle: between(0.8, 1.2) gives 1 and between(0.5, 2) gives
  // 1.25.
  vi.spyOn(Math, 'random').mockReturnValue(0.5);
});

/**
 * The values get successive days from 2026-03-01, so up to nine of them are no later than today.
 */
function days(values: (number | string)[]): DashboardData['train'] {
  return Object.fromEntries(
    values.map((value, place) => [`2026-03-${String(place + 1).padStart(2, '0')}`, { value }]),
  );
}

const brief = ({ value, adaptations }: Bar) =>
  [
    Math.round(value * 10) / 10,
    ...Object.entries(adaptations).map(([cause, { value }]) => `${cause} ${value}`),
  ].join(' ');

test('a history has a bar for each day up to today, with what the day changed', () => {
  const train = {
    '2026-03-08': { value: '45', sleep: { value: 'sleep_dep' } },
    '2026-03-09': { value: 0, steps: { value: 'high_activity' } },
    '2026-03-10': { value: 30 },
  };
  // The text '45' becomes a number, and 450 minutes become 450 / 60 = 7.5 hours. The steps change
  // of the 9th is dropped because that day's value is 0.
  const bars = historyBars({ train, sleep: { [today]: { value: 450 } } }, later_user);
  expect(bars).toEqual({
    train: [
      { day: '2026-03-08', value: 45, is_sample: false, adaptations: { sleep: { value: 'sleep_dep' } } },
      { day: '2026-03-09', value: 0, is_sample: false, adaptations: {} },
    ],
    sleep: [{ day: today, value: 7.5, is_sample: false, adaptations: {} }],
    steps: [],
    calories: [],
  });
});

test('a day without a value has no bar, and leaves those of the others as they are', () => {
  const missing = [undefined, null, '', 'n/a'] as unknown as string[];
  // The sum is NaN here, which isn't 0, so the history still counts as the user's own.
  const { steps } = historyBars({ steps: days([9000, ...missing]) }, later_user);
  expect(steps.map(bar => bar.value)).toEqual([9000, 0, 0, 0, 0]);
});

test('a history without a value is made up, and on the first day every one', () => {
  const nothing = { train: days([0, 0, 0, 0, 0, 0, 0, 0]), steps: days([0, 0, 0, 0, 0, 0, 0]) };
  const made_up = historyBars(nothing, later_user);
  // Place 2 has 15 * 1.25 = 18.75 minutes, rounded by brief. Places 1, 4 and 7 could have a steps
  // change, but mark() is false at its second call, so 4 has none. Place 3 loses its sleep change
  // because its value is 0.
  expect(made_up.train.map(brief)).toEqual([
    '0',
    '45 steps high_activity',
    '18.8',
    '0',
    '45',
    '0',
    '18.8',
    '45 sleep sleep_good steps high_activity',
  ]);
  // The marks are counted anew for steps. Place 2 makes the second call and stays at 10000; places
  // 0 and 6 fall to 3000, and the odd places 3 and 5 to twice that.
  expect(made_up.steps.map(brief)).toEqual(['3000', '10000', '10000', '6000', '10000', '6000', '3000']);

  const samples = Object.values(historyBars(sampleData(), later_user)).flat();
  expect(samples.every(bar => bar.is_sample)).toBe(true);

  // The 30 of tomorrow gets no bar, but it counts in the sum, so the history isn't made up.
  const after_today = { train: { ...days([0]), '2026-03-10': { value: 30 } } };
  expect(historyBars(after_today, later_user).train[0]!.is_sample).toBe(false);
  const first = historyBars({ train: days([60]) }, { today, is_first_day: true });
  expect(first.train[0]!.is_sample).toBe(true);
});

test("the phone's own days take the place of the server's", () => {
  const series = { '2026-03-07': { value: 1 }, '2026-03-09': { value: 2 } };
  const phone = { '2026-03-09': 9, '2026-03-08': 8, '2026-01-01': 7 };
  expect(Object.entries(withPhoneDays(series, phone, today))).toEqual([
    ['2026-03-07', { value: 1 }],
    ['2026-03-08', { value: 8 }],
    ['2026-03-09', { value: 9 }],
  ]);
  expect(series['2026-03-09'].value).toBe(2);
  // The phone's first usable day is 2026-03-08, and the server has neither it nor the day before,
  // so the server's older days are dropped.
  expect(Object.keys(withPhoneDays({ '2026-01-20': { value: 1 } }, phone, today))).not.toContain(
    '2026-01-20',
  );
});

test('a chart shows samples on the first day and for data that are missing or broken', () => {
  const chart: Chart<unknown> = {
    read: all => JSON.parse(all.exercise_types ?? 'null'),
    draw: () => {},
    figures: () => ({ parts: [] }),
  };
  const samples = { exercise_types: '"sample"' };
  const shown = (exercise_types: string | undefined, is_first_day = false, has_no_first_day = false) =>
    chooseData({ ...chart, has_no_first_day }, { own: { exercise_types }, samples, is_first_day });
  expect(shown('"own"')).toEqual({ data: 'own', is_sample: false });
  // The first two are read as null, the last two make JSON.parse throw.
  for (const broken of [undefined, 'null', '[{"Date": ', '<html>']) {
    expect(shown(broken)).toEqual({ data: 'sample', is_sample: true });
  }
  expect(shown('"own"', true).is_sample).toBe(true);
  expect(shown('"own"', true, true).is_sample).toBe(false);
});

test('the samples name the same exercises everywhere', () => {
  const { time_series_pure_json, name_values_all_ex_array, exercise_totals_by_class } = sampleData();
  const ids = Object.keys(name_values_all_ex_array!);
  expect(Object.keys(JSON.parse(time_series_pure_json!))).toEqual(ids);
  expect(Object.keys(JSON.parse(exercise_totals_by_class!).all)).toEqual(ids);
});

test.each([
  [400, 336, 336],
  [700, 496, 496],
  [820, 338, 724],
  [1400, 460, 968],
])('on a screen of %i px a chart is %i px wide, and one with a row to itself %i', (screen, ...widths) => {
  vi.stubGlobal('innerWidth', screen);
  expect([chartSize(3).width, chartSize(4, 'strip').width]).toEqual(widths);
});

// Lines lie within the range: from 164.7 the first is at 168. An empty or broken range still gets
// one at 0.
test.each([
  [0, 8.4, [0, 4, 8]],
  [0, 2550, [0, 1000, 2000]],
  [164.7, 173.5, [168, 172]],
  [0, 0, [0]],
  [0, Number.NaN, [0]],
])('a scale from %d to %d has lines at %j', (least, most, values) => {
  expect(roundValues(least, most)).toEqual(values);
});

/*
 * Checks the words that charts have for readers who can't see them, from the data through each
 * chart's read and figures to spokenFigures. The setup gives the labels and the weight unit that
 * the expected sentences contain, such as "Most" and "kg". The second test goes to spokenFigures
 * directly, for the short and the empty sentence.
 */
import { beforeAll, expect, test } from 'vitest';
import { bind } from '../../app';
import { sampleData } from '../sample_data';
import { chart_list } from './chart_list';
import { type Figures, spokenFigures } from './figures';

beforeAll(() => {
  globalThis.s = {
    dashboard_summary_highest: 'Most',
    dashboard_summary_latest: 'Then',
    dashboard_summary_parts: 'Mostly',
    dashboard_summary_nothing: 'Nothing.',
    measurements_min: 'min',
    measurements_kcal_short: 'kcal',
    measurements_hours_short: 'hr',
    muscle_group_name_glutes: 'Glutes',
  };
  bind({ preferences: { weightUnit: () => 'kg' } } as never);
});

/** The sentence, the first row of the list and how many there are. */
function told(figures: Figures) {
  const lines = [...spokenFigures(figures).text.matchAll(/<(?:p|li)>(.*?)<\//g)].map(([, words]) => words);
  // The sentence is the first match, so the count leaves it out. Where no figure has words there
  // is no list: the row is undefined and the count 0.
  return [lines[0], lines[1], lines.length - 1];
}

/**
 * The middle night has no sleep. It still has its row, hence the 3 expected below, but the
 * sentence takes only values above 0.
 */
const nights = [7.5, 0, 6].map((value, place) => ({
  day: `2025-03-0${place + 1}`,
  value,
  is_sample: false,
  adaptations: {},
}));

test('each chart says what it shows, and then each number that no button says', () => {
  // A name in both small and large is told once, by the large chart.
  const charts = Object.values(chart_list).flatMap(({ small, large }) =>
    Object.entries({ ...small, ...large }),
  );
  const all = { ...sampleData(), nights };
  // Results are keyed by chart name, so a chart added to chart_list or taken from it fails here
  // until the expected words follow.
  expect(
    Object.fromEntries(charts.map(([item, chart]) => [item, told(chart.figures(chart.read(all)))])),
  ).toEqual({
    muscle_map: ['Mostly Glutes; quadriceps; chest.', 'adductors: 30%', 15],
    exercise_type_radar: ['Mostly Strength; Hypertrophy; Strength Endurance.', 'Mobility: 55%', 8],
    planar_map: ['Mostly Sagittal; Frontal; Transverse.', 'Sagittal: 53%', 3],
    exercise_type_stacked_bars: [
      'Mar 3 2025 – Mar 17 2025. Most 48 min, Mar 9 2025. Then 39 min, Mar 17 2025.',
      'Mar 3 2025: 44 min (flexibility 4, mobility 5, strength endurance 8, hypertrophy 12, speed 5, strength 10)',
      15,
    ],
    exercise_type_bubble: ['Mostly Power; Endurance; Mobility.', undefined, 0],
    exercise_bubble: ['Mostly Jogging; Barbell Squat; Dumbbell Bench Press.', undefined, 0],
    time_series_chart: [
      expect.stringContaining('Then 10 reps x 104 kg, 9 reps x 104 kg, 8 reps x 104 kg, Apr 21 2025.'),
      'Mar 3 2025: 10 reps x 95 kg, 9 reps x 95 kg, 8 reps x 95 kg',
      8,
    ],
    nutrients_pie: ['Mostly Carbs; Fats; Protein.', undefined, 0],
    nutrients_stacked: [
      'Mar 3 2025 – Mar 17 2025. Most 2,542 kcal, Mar 15 2025. Then 2,094 kcal, Mar 17 2025.',
      'Mar 3 2025: 1,735 kcal (carbs 840, fats 495, protein 400)',
      15,
    ],
    nutrients_starburst: ['Mostly Carbohydrate; Protein; Fat.', undefined, 0],
    flat_nutrition_circles_container: ['Mostly Rice; Chicken; Bread.', undefined, 0],
    sleep: [
      'Mar 1 2025 – Mar 3 2025. Most 7.5 hr, Mar 1 2025. Then 6 hr, Mar 3 2025.',
      'Mar 1 2025: 7.5 hr',
      3,
    ],
    weight_and_body_fat: [
      'Mar 5 2025 – Mar 17 2025. Most 72.4 kg, Mar 5 2025. Then 70.4 kg, Mar 17 2025.',
      'Mar 5 2025: 72.4 kg',
      7,
    ],
  });
});

test('a chart of one day has no span, and one without any value says so', () => {
  const day = (amount: number) => ({ name: 'May 1', amount, words: `${amount} min` });
  // A single day is told by itself, without labels or a full stop.
  expect(told({ days: [day(5)] })[0]).toBe('5 min, May 1');
  // With no amount above 0 there is no highest day, and the sentence ends there before a span is
  // made.
  expect(told({ days: [day(0), day(0)] })[0]).toBe('Nothing.');
});

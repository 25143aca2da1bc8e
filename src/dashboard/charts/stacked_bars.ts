/*
 * Turns rows of daily amounts into a bar per day, split into a coloured segment per kind. Both
 * exported charts come from one builder, stackedBars, and differ in their history category, their
 * unit and how they read their rows. The days that read returns serve draw for the picture and
 * figures for the same amounts in words.
 */
import { markup } from '../../platform/markup';
import { formatNumber } from '../../platform/numbers';
import { type TextKey, text } from '../../res';
import type { DashboardData, HistoryCategory } from '../dashboard_data';
import { type Chart, decoded, showPicture } from './chart';
import { colourOf } from './colours';
import { colourKey, unknown_colour } from './keys';
import { frameOf, shortDay } from './scale';

/**
 * One row: its 'Date' beside an amount per kind, where the key of a kind also picks its colour and
 * gives its name.
 */
type Day = Record<string, number | string>;

interface Days {
  days: Day[];
  /** For samples the history above them: each bar gets its height. */
  heights: number[] | undefined;
}

const kindsOf = (day: Day = {}) => Object.keys(day).filter(key => key !== 'Date');

/** The minutes of each kind of exercise, day by day. */
export const exercise_type_stacked_bars = stackedBars('train', 'measurements_min', all =>
  decoded(all.exercise_types),
);

/** The energy of each macronutrient, day by day. */
export const nutrients_stacked = stackedBars('calories', 'measurements_kcal_short', all => {
  // Rows without an amount above zero count as no data, just like missing rows.
  const days = all.nutrition_stacked as Day[] | undefined;
  return days?.some(day => kindsOf(day).some(kind => Number(day[kind]) > 0)) ? days : undefined;
});

/**
 * A function declaration, because the charts above call it while the module loads, when a const
 * down here would not have its value yet.
 */
function stackedBars(
  category: HistoryCategory,
  unit: TextKey,
  read: (all: DashboardData) => Day[] | undefined,
): Chart<Days> {
  return {
    extra_height: 2,
    read: all => {
      const days = read(all);
      return days && { days, heights: all.history?.[category].map(bar => bar.value) };
    },
    draw: (holder, { days, heights }, size) => {
      const kinds = kindsOf(days[0]);
      const totals = days.map(day => kinds.reduce((sum, kind) => sum + amount(day, kind), 0));
      const highest = Math.max(...totals, 0);
      const ends = [days[0], days.at(-1)].map(day => day && String(day.Date));
      const frame = frameOf(size, { most: highest, unit: text(unit), days: [ends[0], ends[1]] });
      const band = frame.width / Math.max(days.length, 1);
      const shares = heights && sharesFromTheEnd(heights, days.length);
      const bars = days.map((day, index) => {
        // With shares a bar is scaled by its own total, so its height follows the history and its
        // segments show proportions. In a frame 100 high, totals 20 and 60 with heights 50 and 100
        // give bars of 20 * 5 * 0.5 = 50 and 100; without heights they are 33 and 100.
        const scale = frame.height / ((shares ? totals[index] : highest) || 1);
        const share = shares?.[index] ?? 1;
        let top = frame.top + frame.height;
        const segments = kinds.map(kind => {
          const height = amount(day, kind) * scale * share;
          // SVG counts y downwards from the top, so segments pile up from the bottom by
          // subtracting before drawing.
          top -= height;
          return (
            height > 0 &&
            markup`<rect x="${(index + 0.15) * band}" y="${top}" width="${0.7 * band}" height="${height}" rx="2" fill="${colourOf(kind) ?? unknown_colour}"/>`
          );
        });
        return markup`<g>${segments}</g>`;
      });
      showPicture(holder, size, markup`${frame.shapes}<g class="stacked_bars growing_bars">${bars}</g>`);
      const seen = kinds.filter(kind => days.some(day => amount(day, kind) > 0));
      holder.insertAdjacentHTML('beforeend', colourKey(seen).text);
    },
    figures: ({ days }) => ({
      days: days.map(day => {
        const kinds = kindsOf(day).filter(kind => amount(day, kind) > 0);
        const total = kinds.reduce((sum, kind) => sum + amount(day, kind), 0);
        return {
          name: shortDay(String(day.Date)),
          amount: total,
          words: `${rounded(total)} ${text(unit)}`,
          more: kinds.map(kind => `${kind.replaceAll('_', ' ')} ${rounded(amount(day, kind))}`).join(', '),
        };
      }),
    }),
  };
}

const rounded = (value: number): string => formatNumber(value, 0);

/**
 * A missing kind or one that is no number counts as 0, which keeps NaN out of the sums.
 */
function amount(day: Day, kind: string): number {
  return Number(day[kind]) || 0;
}

/** Each height as a part of the largest; the last one belongs to the last day. */
function sharesFromTheEnd(heights: number[], count: number): number[] {
  const highest = Math.max(...heights) || 1;
  return Array.from({ length: count }, (_, index) => {
    // Counts back from the end: with 3 heights for 5 days, index 2 gets heights[0], while indexes
    // 0 and 1 find nothing and keep their full height.
    const height = heights[heights.length - count + index];
    return height === undefined ? 1 : height / highest;
  });
}

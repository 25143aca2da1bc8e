import { markup } from '../../platform/markup';
import type { DashboardData, HistoryCategory } from '../dashboard_data';
import { type Chart, decoded, showPicture } from './chart';
import { colourOf } from './colours';

type Day = Record<string, number | string>;

interface Days {
  days: Day[];
  /** For samples the history above them: each bar gets its height. */
  heights: number[] | undefined;
}

const kindsOf = (day: Day = {}) => Object.keys(day).filter(key => key !== 'Date');

/** The minutes of each kind of exercise, day by day. */
export const exercise_type_stacked_bars = stackedBars('train', all => decoded(all.exercise_types));

/** The grams of each macronutrient, day by day. */
export const nutrients_stacked = stackedBars('calories', all => {
  const days = all.nutrition_stacked as Day[] | undefined;
  return days?.some(day => kindsOf(day).some(kind => Number(day[kind]) > 0)) ? days : undefined;
});

function stackedBars(
  category: HistoryCategory,
  read: (all: DashboardData) => Day[] | undefined,
): Chart<Days> {
  return {
    read: all => {
      const days = read(all);
      return days && { days, heights: all.history?.[category].map(bar => bar.value) };
    },
    draw: (place, { days, heights }, size) => {
      const kinds = kindsOf(days[0]);
      const totals = days.map(day => kinds.reduce((sum, kind) => sum + amount(day, kind), 0));
      const highest = Math.max(...totals, 0);
      const band = Math.floor(size.width / Math.max(days.length, 1));
      const start = (size.width - band * days.length) / 2;
      const shares = heights && sharesFromTheEnd(heights, days.length);
      const bars = days.map((day, index) => {
        const scale = size.height / ((shares ? totals[index] : highest) || 1);
        const share = shares?.[index] ?? 1;
        let top = size.height;
        const segments = kinds.map(kind => {
          const height = amount(day, kind) * scale * share;
          top -= height;
          return markup`<rect x="${start + index * band}" y="${top}" width="${band - 1}" height="${height}" fill="${colourOf(kind) ?? '#999999'}"/>`;
        });
        return markup`<g>${segments}</g>`;
      });
      // Where nothing stands on it, nothing was done.
      const ground = markup`<line class="chart_line" x1="0" x2="${size.width}" y1="${size.height}" y2="${size.height}"/>`;
      showPicture(place, size, markup`${ground}<g class="stacked_bars growing_bars">${bars}</g>`);
    },
  };
}

function amount(day: Day, kind: string): number {
  return Number(day[kind]) || 0;
}

/** Each height as a part of the largest; the last one belongs to the last day. */
function sharesFromTheEnd(heights: number[], count: number): number[] {
  const highest = Math.max(...heights) || 1;
  return Array.from({ length: count }, (_, index) => {
    const height = heights[heights.length - count + index];
    return height === undefined ? 1 : height / highest;
  });
}

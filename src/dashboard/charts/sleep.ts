import { type Markup, markup } from '../../platform/markup';
import { formatNumber } from '../../platform/numbers';
import { text } from '../../res';
import type { Size } from '../chart_sizes';
import type { Bar } from '../history_bars';
import { type Chart, showPicture } from './chart';
import { frameOf, lastValue, shortDay, weekdayLetter } from './scale';

const widest_bar = 32;

/** The hours of each night. */
export const sleep: Chart<Bar[]> = {
  shape: 'strip',
  extra_height: 2,
  read: all => all.nights,
  draw: (holder, nights, size) => {
    const most = Math.max(...nights.map(night => night.value), 8);
    // Each night stands below its day in the history of steps.
    const frame = frameOf(size, { most, as_wide_as: formatNumber(10_000, 0) });
    const band = frame.width / nights.length;
    const last = nights.findLast(night => night.value > 0);
    const letters = nights.map(
      (night, place) =>
        markup`<tspan class="${night === last && 'is_latest'}" x="${(place + 0.5) * band}">${weekdayLetter(night.day)}</tspan>`,
    );
    const days = markup`<text class="scale_words" y="${size.height - 3}" text-anchor="middle">${letters}</text>`;
    const bars = markup`<g transform="translate(0, ${frame.top})">${barShapes(nights, frame, most)}</g>`;
    showPicture(holder, size, markup`${frame.shapes}${bars}${days}`);
    if (last) holder.insertAdjacentHTML('afterbegin', lastValue(last.value, last.day));
  },
  figures: nights => ({
    days: nights.map(({ day, value }) => ({
      name: shortDay(day),
      amount: value,
      words: `${formatNumber(value, 1)} ${text('measurements_hours_short')}`,
    })),
  }),
};

/** Bars side by side, as many as fit. */
export function barShapes(bars: readonly Pick<Bar, 'value'>[], size: Size, most: number): Markup {
  const band = size.width / Math.max(bars.length, 1);
  const gap = Math.max(band * 0.34, band - widest_bar);
  const latest = bars.findLastIndex(bar => bar.value > 0);
  const shapes = bars.map(({ value }, index) => {
    const height = most > 0 ? (size.height * value) / most : 0;
    return markup`<rect class="day_bar ${index === latest && 'is_latest'}" x="${index * band + gap / 2}" y="${size.height - height}" width="${band - gap}" height="${height}"/>`;
  });
  return markup`<g class="growing_bars">${shapes}</g>`;
}

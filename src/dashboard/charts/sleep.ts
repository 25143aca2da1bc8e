import { type Markup, markup } from '../../platform/markup';
import type { Size } from '../chart_sizes';
import type { Bar } from '../history_bars';
import { type Chart, showPicture } from './chart';
import { frameOf } from './scale';

const widest_bar = 32;

/** The hours of each night. */
export const sleep: Chart<Bar[]> = {
  shape: 'strip',
  read: all => all.nights,
  draw: (place, nights, size) => {
    const most = Math.max(...nights.map(night => night.value), 8);
    const frame = frameOf(size, { most, days: [nights[0]?.day, nights.at(-1)?.day] });
    const bars = markup`<g transform="translate(0, ${frame.top})">${barShapes(nights, frame, most)}</g>`;
    showPicture(place, size, markup`${frame.shapes}${bars}`);
  },
};

/** Bars side by side, as many as fit. */
export function barShapes(bars: Bar[], size: Size, most: number): Markup {
  const band = size.width / Math.max(bars.length, 1);
  const gap = Math.max(band * 0.3, band - widest_bar);
  const shapes = bars.map(({ value }, index) => {
    const height = most > 0 ? (size.height * value) / most : 0;
    return markup`<rect class="day_bar" x="${index * band + gap / 2}" y="${size.height - height}" width="${band - gap}" height="${height}" rx="2"/>`;
  });
  return markup`<g class="growing_bars">${shapes}</g>`;
}

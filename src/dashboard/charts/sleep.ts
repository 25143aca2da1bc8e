import { type Markup, markup } from '../../platform/markup';
import type { Size } from '../chart_sizes';
import type { Bar } from '../history_bars';
import { type Chart, showPicture } from './chart';
import { smallest } from './words';

const axis = 20;

/** The hours of each night. */
export const sleep: Chart<Bar[]> = {
  read: all => all.nights,
  draw: (place, nights, size) => {
    const area = { width: size.width - axis, height: size.height - smallest() };
    const most = Math.max(...nights.map(night => night.value), 8);
    const hours = [0, 4, 8].map(hour => {
      const y = smallest() / 2 + area.height * (1 - hour / most);
      return markup`<text x="${axis - 8}" y="${y + smallest() * 0.36}" text-anchor="end">${hour}</text>
        <line class="chart_line" x1="${axis}" x2="${size.width}" y1="${y}" y2="${y}"/>`;
    });
    const bars = markup`<g transform="translate(${axis}, ${smallest() / 2})">${barShapes(nights, area, most)}</g>`;
    showPicture(place, size, markup`${hours}${bars}`);
  },
};

/** Bars side by side, as many as fit. */
export function barShapes(bars: Bar[], size: Size, most: number): Markup {
  const band = size.width / Math.max(bars.length, 1);
  const gap = Math.min(band * 0.3, 4);
  const shapes = bars.map(({ value }, index) => {
    const height = most > 0 ? (size.height * value) / most : 0;
    return markup`<rect class="day_bar" x="${index * band + gap / 2}" y="${size.height - height}" width="${band - gap}" height="${height}" rx="2"/>`;
  });
  return markup`<g class="growing_bars">${shapes}</g>`;
}

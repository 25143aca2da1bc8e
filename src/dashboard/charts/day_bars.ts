/*
 * Turns values into a row of SVG bars, scaled so that a value equal to `most` fills the whole
 * height.
 */
import { type Markup, markup } from '../../platform/markup';
import type { Size } from '../chart_sizes';
import type { Bar } from '../history_bars';

const widest_bar = 32;

/** Bars side by side, as many as fit. */
export function barShapes(bars: readonly Pick<Bar, 'value'>[], size: Size, most: number): Markup {
  const band = size.width / Math.max(bars.length, 1);
  // In 300 px, 3 bars have bands of 100 and gaps of 68, so each is 32 wide; 30 bars have bands of
  // 10 and gaps of 3.4.
  const gap = Math.max(band * 0.34, band - widest_bar);
  const latest = bars.findLastIndex(bar => bar.value > 0);
  const shapes = bars.map(({ value }, index) => {
    const height = most > 0 ? (size.height * value) / most : 0;
    return markup`<rect class="day_bar ${index === latest && 'is_latest'}" x="${index * band + gap / 2}" y="${size.height - height}" width="${band - gap}" height="${height}"/>`;
  });
  return markup`<g class="growing_bars">${shapes}</g>`;
}

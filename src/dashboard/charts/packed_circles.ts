import { hierarchy, pack } from 'd3-hierarchy';
import { amountOf } from './chart';

export interface Amount {
  id: string;
  name: string;
  size: number | string;
}

interface Circle<Entry> {
  entry: Entry;
  x: number;
  y: number;
  r: number;
}

/** Side by side in a square, the largest first; the area of each circle tells its amount. */
export function packCircles<Entry extends Amount>(entries: Entry[], side: number): Circle<Entry>[] {
  const amounts = entries.filter(({ size }) => amountOf(size) > 0);
  if (amounts.length === 0) return [];
  const root = hierarchy<{ entry?: Entry; children?: { entry: Entry }[] }>({
    children: amounts.map(entry => ({ entry })),
  })
    .sum(({ entry }) => amountOf(entry?.size))
    .sort((one, other) => other.value! - one.value!);
  const circles = pack<typeof root.data>().size([side, side]).padding(3)(root).leaves();
  // Packed are they in a circle: their outermost ones go as far as the square does.
  const left = Math.min(...circles.map(({ x, r }) => x - r));
  const right = Math.max(...circles.map(({ x, r }) => x + r));
  const top = Math.min(...circles.map(({ y, r }) => y - r));
  const bottom = Math.max(...circles.map(({ y, r }) => y + r));
  const scale = (side - 2) / Math.max(right - left, bottom - top);
  return circles.map(({ data, x, y, r }) => ({
    entry: data.entry!,
    x: side / 2 + (x - (left + right) / 2) * scale,
    y: side / 2 + (y - (top + bottom) / 2) * scale,
    r: r * scale,
  }));
}

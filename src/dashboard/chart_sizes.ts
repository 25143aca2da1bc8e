import { device_type } from '../common/device';

export interface Size {
  width: number;
  height: number;
}

/** Between a chart and the border of its box, on each side. */
const tier4_padding = 8;
/** What a box adds to its chart: both paddings and a border of 1 px. */
export const box_frame = 2 * tier4_padding + 2;

/** The small charts of the grid are tier 3, those that have a row to themselves tier 4. */
export type Tier = 3 | 4;

export function chartWidth(tier: Tier): number {
  const is_tablet = device_type === 'Tablet';
  if (tier === 4) return innerWidth * 0.75 * (is_tablet ? 0.66 : 1);
  // On a tablet the charts have the middle of the screen.
  return innerWidth * 0.42 * (is_tablet ? 0.6 : 1);
}

const heights = { square: 1, long: 0.66, low: 0.33 };

/** Small charts are lower than wide, large ones square unless their shape says otherwise. */
export function chartSize(tier: Tier, shape: keyof typeof heights = tier === 3 ? 'long' : 'square'): Size {
  const width = chartWidth(tier);
  return { width, height: width * heights[shape] };
}

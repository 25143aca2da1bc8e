/*
 * Draws how a heart rate spreads over days: four filled bands between percentiles, with the median
 * as a line on top. Days that lack a percentile are dropped on reading, so drawing can scale the
 * rest by date and by the highest pct95 without meeting gaps. The text figures come from the same
 * days.
 */
import { area, curveNatural, line } from 'd3-shape';
import type { HeartRate } from '../../../protocol';
import { parseYmd } from '../../platform/dates';
import { markup } from '../../platform/markup';
import { tellUnused } from '../../platform/unused_rows';
import { type Chart, showPicture } from './chart';
import { shortDay } from './scale';

type Percentile = Exclude<keyof HeartRate, 'date'>;

const bands: [name: string, upper: Percentile, lower: Percentile][] = [
  ['outer', 'pct95', 'pct75'],
  ['outer', 'pct25', 'pct05'],
  ['inner', 'pct75', 'pct50'],
  ['inner', 'pct50', 'pct25'],
];

/** A gap would draw the whole line elsewhere. */
const isWhole = (day: HeartRate): boolean =>
  bands.flatMap(([, ...percentiles]) => percentiles).every(percentile => Number(day[percentile]) > 0);

/**
 * 61500 becomes 62.
 */
const beats = (thousandths: number): number => Math.round(thousandths / 1000);

/** How fast the heart beats over the days: most of the time within the dark band. */
export const heart_rate: Chart<HeartRate[]> = {
  shape: 'long',
  // No heart rate at all gives undefined; one without a whole day gives an empty list, for which
  // nothing is drawn.
  read({ heart_rate }) {
    const days = heart_rate?.raw_data ?? [];
    tellUnused(days, isWhole, 'a day of the heart rate needs all percentiles');
    return heart_rate && days.filter(isWhole);
  },
  draw: (holder, days, size) => {
    if (days.length === 0) return;
    const times = days.map(day => parseYmd(day.date).getTime());
    const first = Math.min(...times);
    // A single date has no length; 1 instead of 0 keeps x at 0 rather than NaN.
    const length = Math.max(...times) - first || 1;
    const most = Math.max(...days.map(day => day.pct95)) || 1;
    const x = (_: HeartRate, index: number) => ((times[index]! - first) / length) * size.width;
    // SVG counts downwards: the highest value lands at 0, half of it at half the height.
    const y = (percentile: Percentile) => (day: HeartRate) => size.height * (1 - day[percentile] / most);
    const shapes = bands.map(([name, upper, lower]) => {
      const shape = area<HeartRate>(x, y(lower), y(upper)).curve(curveNatural);
      return markup`<path class="heart_${name}" d="${shape(days)}"/>`;
    });
    const median = line<HeartRate>(x, y('pct50')).curve(curveNatural);
    showPicture(holder, size, markup`<g>${shapes}<path class="heart_median" d="${median(days)}"/></g>`);
  },
  figures: days => ({
    days: days.map(({ date, pct25, pct50, pct75 }) => ({
      name: shortDay(date),
      amount: pct50,
      words: `${beats(pct50)} (${beats(pct25)}–${beats(pct75)})`,
    })),
  }),
};

/*
 * Draws the user's weight as a smooth line over a shaded area, with a dot on the latest value.
 * Both draw and figures pass the raw entries through pointsOf, so picture and words rest on the
 * same cleaned, sorted points.
 */
import { area, curveMonotoneX, line } from 'd3-shape';
import { QVApp } from '../../app';
import { parseYmd } from '../../platform/dates';
import { markup } from '../../platform/markup';
import { type Chart, showPicture } from './chart';
import { frameOf, inTenths, lastValue, shortDay } from './scale';

interface Weight {
  date: string;
  value: number | string;
}

/** How the user's weight goes, with the latest one written out. */
export const weight_and_body_fat: Chart<Weight[]> = {
  shape: 'strip',
  extra_height: 2,
  read: all => {
    // A single date makes no line and reads as undefined, but an empty list is passed on, and draw
    // then leaves the holder as it is.
    const topic = all.weight_and_body_fat?.dataByTopic?.[0];
    const dates = topic?.dates ?? [];
    return topic && dates.length !== 1 ? dates : undefined;
  },
  draw: (holder, weights, size) => {
    const points = pointsOf(weights);
    const [first, last] = [points[0], points.at(-1)];
    if (!first || !last) return;
    const values = points.map(point => point.value);
    const [lowest, highest] = [Math.min(...values), Math.max(...values)];
    // The line keeps clear of the edges.
    const span = Math.max(highest - lowest, 2);
    // The span of at least 2 keeps a constant weight from dividing by zero in y: 80 throughout
    // gives 79.7 to 82.2, and 70 to 80 gives 68.5 to 81.
    const [least, most] = [lowest - 0.15 * span, lowest + 1.1 * span];
    const frame = frameOf(size, { least, most, days: [first.date, last.date] });
    // The 6 px left free on the right hold the last dot, whose radius is 5. Points that share one
    // time all land at 0.
    const x = (time: number) => ((time - first.time) / (last.time - first.time || 1)) * (frame.width - 6);
    const y = (value: number) => frame.top + (frame.height * (most - value)) / (most - least);
    const path = line<(typeof points)[0]>(
      point => x(point.time),
      point => y(point.value),
    ).curve(curveMonotoneX);
    const shade = area<(typeof points)[0]>(
      point => x(point.time),
      y(least),
      point => y(point.value),
    ).curve(curveMonotoneX);
    showPicture(
      holder,
      size,
      markup`<path class="weight_shade" d="${shade(points)!}"/>${frame.shapes}<path class="weight_line" d="${path(points)!}"/>
        <circle cx="${x(last.time)}" cy="${y(last.value)}" r="5" class="last_point"/>`,
    );
    holder.insertAdjacentHTML('afterbegin', lastValue(last.value, last.date));
  },
  figures: weights => ({
    days: pointsOf(weights).map(({ date, value }) => ({
      name: shortDay(date),
      amount: value,
      words: `${inTenths(value)} ${QVApp.preferences.weightUnit()}`,
    })),
  }),
};

/**
 * The sum in the filter is finite just when both time and value are. Sorting matters to draw,
 * which takes the first and last points as the ends of the time axis, and to curveMonotoneX, which
 * expects x in order.
 */
function pointsOf(weights: Weight[]) {
  return (
    weights
      .map(({ date, value }) => ({ date, time: parseYmd(date).getTime(), value: Number(value) }))
      // Nobody weighs nothing: that is a day without a value.
      .filter(({ time, value }) => Number.isFinite(time + value) && value > 0)
      .sort((a, b) => a.time - b.time)
  );
}

import { curveMonotoneX, line } from 'd3-shape';
import { parseYmd } from '../../platform/dates';
import { markup } from '../../platform/markup';
import { formatNumber } from '../../platform/numbers';
import { type Chart, showPicture } from './chart';
import { smallest, textWidth } from './words';

interface Weight {
  date: string;
  value: number | string;
}

/** How the user's weight goes, with the latest one written out. */
export const weight_and_body_fat: Chart<Weight[]> = {
  read: all => {
    const topic = all.weight_and_body_fat?.dataByTopic?.[0];
    const dates = topic?.dates ?? [];
    return topic && dates.length !== 1 ? dates : undefined;
  },
  draw: (place, weights, size) => {
    const points = weights
      .map(({ date, value }) => ({ time: parseYmd(date).getTime(), value: Number(value) }))
      // Nobody weighs nothing: that is a day without a value.
      .filter(({ time, value }) => Number.isFinite(time + value) && value > 0)
      .sort((a, b) => a.time - b.time);
    const [first, last] = [points[0], points.at(-1)];
    if (!first || !last) return;
    const values = points.map(point => point.value);
    const [least, most] = [Math.min(...values), Math.max(...values)];
    const written = [most, least].map(value => formatNumber(value, 1));
    const left = Math.max(...written.map(text => textWidth(text))) + 8;
    const top = smallest() + 10;
    const height = size.height - top - 8;
    const x = (time: number) =>
      left + ((time - first.time) / (last.time - first.time || 1)) * (size.width - left - 8);
    const y = (value: number) =>
      top + (most === least ? height / 2 : (height * (most - value)) / (most - least));
    const path = line<(typeof points)[0]>(
      point => x(point.time),
      point => y(point.value),
    ).curve(curveMonotoneX);
    const ends = most === least ? [most] : [most, least];
    const axis = ends.map(
      value =>
        markup`<text x="${left - 8}" y="${y(value) + smallest() * 0.36}" text-anchor="end">${formatNumber(value, 1)}</text>
          <line class="chart_line" x1="${left}" x2="${size.width}" y1="${y(value)}" y2="${y(value)}"/>`,
    );
    const end = { x: x(last.time), y: y(last.value) };
    const latest = formatNumber(last.value, 1);
    const label_start = size.width - textWidth(latest, smallest() + 4, 700) - 4;
    // Above all of the line that runs below it.
    const below = points.filter((point, index) => x((points[index + 1] ?? point).time) >= label_start);
    const clear = Math.min(...below.map(point => y(point.value))) - 8;
    showPicture(
      place,
      size,
      markup`${axis}<path class="weight_line" d="${path(points)!}"/>
        <circle cx="${end.x}" cy="${end.y}" r="5" class="last_point"/>
        <text class="last_value" x="${size.width}" y="${clear}" text-anchor="end">${latest}</text>`,
    );
  },
};

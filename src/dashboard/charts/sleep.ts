/*
 * Turns the nights of the dashboard's data into a bar chart and, apart from the drawing, into a
 * list of figures in words. The frame is made first, because its width and top place both bars and
 * letters.
 */
import { markup } from '../../platform/markup';
import { formatNumber } from '../../platform/numbers';
import { text } from '../../res';
import type { Bar } from '../history_bars';
import { type Chart, showPicture } from './chart';
import { barShapes } from './day_bars';
import { frameOf, inTenths, lastValue, shortDay, weekdayLetter } from './scale';
import { smallest } from './words';

/** The hours of each night. */
export const sleep: Chart<Bar[]> = {
  shape: 'strip',
  extra_height: 2,
  read: all => all.nights,
  draw: (holder, nights, size) => {
    // At least 8, so a longest night of 6 still gets a scale up to 8; lines and bars share this
    // value.
    const most = Math.max(...nights.map(night => night.value), 8);
    // Each night stands below its day in the history of steps.
    const frame = frameOf(size, { most, as_wide_as: formatNumber(10_000, 0) });
    const band = frame.width / nights.length;
    // Nights of 0 are passed over; if no night has a value, no letter is marked and no large value
    // is added.
    const last = nights.findLast(night => night.value > 0);
    const letters = nights.map(
      (night, place) =>
        markup`<tspan class="${night === last && 'is_latest'}" x="${(place + 0.5) * band}">${weekdayLetter(night.day)}</tspan>`,
    );
    // With many nights the letters shrink to nine tenths of a band, so neighbours stay apart.
    const letter = Math.min(smallest(size.width), 0.9 * band);
    const days = markup`<text class="scale_words" font-size="${letter}" y="${size.height - 3}" text-anchor="middle">${letters}</text>`;
    const bars = markup`<g transform="translate(0, ${frame.top})">${barShapes(nights, frame, most)}</g>`;
    showPicture(holder, size, markup`${frame.shapes}${bars}${days}`);
    if (last) holder.insertAdjacentHTML('afterbegin', lastValue(last.value, last.day));
  },
  figures: nights => ({
    days: nights.map(({ day, value }) => ({
      name: shortDay(day),
      amount: value,
      words: `${inTenths(value)} ${text('measurements_hours_short')}`,
    })),
  }),
};

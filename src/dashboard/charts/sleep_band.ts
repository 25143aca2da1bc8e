/*
 * Draws a grid of hours from recorded nights and lists how long each night was. One flat list of
 * hours, counted from the midnight before the first night, becomes the cells. The grid rounds to
 * whole hours, while the figures keep the exact times.
 */
import { addDays, formatYmd, parseYmd } from '../../platform/dates';
import { markup } from '../../platform/markup';
import { text } from '../../res';
import type { DashboardData } from '../dashboard_data';
import { type Chart, showPicture } from './chart';
import { inTenths, shortDay } from './scale';

type Night = NonNullable<DashboardData['sleep_cycles']>[0];

const days = 12;
const margin = 30;
const hour = 3_600_000;

/** Twelve days side by side, each with its hours from midnight down; those asleep are dark. */
export const sleep_band: Chart<Night[]> = {
  // With fewer than two nights there is nothing to read.
  read: all => ((all.sleep_cycles?.length ?? 0) > 1 ? all.sleep_cycles : undefined),
  draw: (holder, nights, { width }) => {
    // Cells are whole pixels: a width of 390 gives (390 - 30) / 12 = 30, and a height of 30 + 24 *
    // 30 = 750.
    const side = Math.floor((width - margin) / days);
    const first = formatYmd(parseYmd(nights[0]!.asleep));
    const cells = hoursAsleep(nights).map((is_asleep, index) => {
      // Index 30 is day 1, hour 6.
      const [day, hour] = [Math.floor(index / 24), index % 24];
      return markup`<rect x="${margin + day * side}" y="${margin + hour * side}" width="${side}" height="${side}" rx="4" class="hour ${is_asleep && 'is_asleep'}"/>`;
    });
    const hours = Array.from({ length: 24 }, (_, hour) => {
      const name = `${(hour % 12) + 1}${hour < 12 ? 'a' : 'p'}`;
      return markup`<text x="${margin - 6}" y="${margin + (hour + 0.67) * side}" text-anchor="end">${name}</text>`;
    });
    const dates = [1, 3, 5, 7, 9, 11].map(day => {
      const date = parseYmd(addDays(first, day));
      return markup`<text x="${margin + (day + 0.5) * side}" y="${margin - 6}" text-anchor="middle">${date.getMonth() + 1}/${date.getDate()}</text>`;
    });
    const height = margin + 24 * side;
    showPicture(holder, { width, height }, markup`${hours}${dates}${cells}`);
  },
  figures: nights => ({
    days: nights.map(({ asleep, awake }) => {
      // From 23:30 to 07:00 gives 7.5.
      const hours = (parseYmd(awake).getTime() - parseYmd(asleep).getTime()) / hour;
      const words = `${inTenths(hours)} ${text('measurements_hours_short')}`;
      return { name: shortDay(asleep), amount: hours, words };
    }),
  }),
};

/** For each hour of the twelve days whether it was slept in. An hour is compared with one night only. */
function hoursAsleep(nights: Night[]): boolean[] {
  const cursor = parseYmd(nights[0]!.asleep);
  cursor.setHours(0, 0, 0, 0);
  // Only moves forward, so the nights must come oldest first.
  let next = 0;
  return Array.from({ length: days * 24 }, () => {
    const night = nights[next];
    if (!night) return false;
    const [asleep, awake] = [wholeHour(night.asleep), wholeHour(night.awake)];
    // Both ends count: from 23:40 to 07:10 the cells of 23 up to and including 7 are dark. Equal
    // times darken none.
    const is_asleep = night.asleep !== night.awake && asleep <= cursor && awake >= cursor;
    if (awake < cursor) next++;
    // Hour 24 rolls over into the next day.
    cursor.setHours(cursor.getHours() + 1);
    return is_asleep;
  });
}

function wholeHour(moment: string): Date {
  const date = parseYmd(moment);
  date.setMinutes(0, 0, 0);
  return date;
}

/** The scale and the days around a chart that runs from left to right. */
import { dayName, parseYmd } from '../../platform/dates';
import { type Markup, markup } from '../../platform/markup';
import { formatNumber } from '../../platform/numbers';
import { today } from '../../platform/tasks';
import type { Size } from '../chart_sizes';
import { dateOfValue } from '../history_label';
import { smallest, textWidth } from './words';

/** Two to four round values from `least` to `most` at which lines help the eye. */
export function roundValues(least: number, most: number): number[] {
  if (!(most > least)) return [least];
  const rough = (most - least) / 4;
  const power = 10 ** Math.floor(Math.log10(rough));
  const step = [1, 2, 4, 5, 10].find(each => each * power > rough)! * power;
  const first = Math.ceil(least / step);
  return Array.from({ length: Math.floor(most / step) - first + 1 }, (_, place) =>
    Number(((first + place) * step).toPrecision(12)),
  );
}

interface Scale {
  least?: number;
  /** Without it there are no lines and no values. */
  most?: number;
  unit?: string;
  /** The first and the last day, as "Y-m-d"; without them the room below is the chart's own. */
  days?: [string | undefined, string | undefined];
  /** The values take at least the room of this text. */
  as_wide_as?: string;
}

interface Frame extends Size {
  /** The room of the data begins so far down. */
  top: number;
  shapes: Markup;
}

/** Lines with their values on the right and the days below; and the room that they leave for the data. */
export function frameOf(size: Size, { least = 0, most, unit = '', days, as_wide_as = '' }: Scale): Frame {
  const values = most === undefined ? [] : roundValues(least, most);
  const texts = values.map(value => `${formatNumber(value, 2)} ${value === 0 ? '' : unit}`.trim());
  const gap = 8;
  const letters = smallest(size.width);
  const widest = Math.max(...[...texts, as_wide_as].map(text => textWidth(text, letters)));
  const width = size.width - (widest && widest + gap);
  const top = letters / 2;
  const height = size.height - top - letters - gap;
  const lines = values.map((value, place) => {
    const y = Math.round(top + height * (1 - (value - least) / (most! - least || 1))) + 0.5;
    return markup`<line class="chart_line" x2="${width}" y1="${y}" y2="${y}"/>
      <text class="scale_words" x="${width + gap}" y="${y + letters * 0.36}">${texts[place]}</text>`;
  });
  const [first = '', last = ''] = daysBelow(days);
  // In large letters the last day may have no room beside the first.
  const has_last = last !== first && textWidth(`${first} ${last}`, letters) <= width;
  const below = markup`<text class="scale_words" y="${size.height}">${first}</text>
    <text class="scale_words" x="${width}" y="${size.height}" text-anchor="end">${has_last && last}</text>`;
  return { width, height, top, shapes: markup`${lines}${below}` };
}

/** The first and the last day: both with their years, unless both are of this one. */
function daysBelow(days: readonly (string | undefined)[] = []): string[] {
  const known = days.filter(day => day !== undefined && dayText(day) !== '') as string[];
  return known.every(isOfThisYear) ? known.map(dayText) : known.map(dayWithYear);
}

/** The latest value of a chart, large, for above it. */
export function lastValue(value: number, day: string): string {
  return markup`<div class="last_value"><b>${inTenths(value)}</b> ${dateOfValue(day)}</div>`.text;
}

/** "7.5": rounded here it needs no formatter, the first of which takes longer than the chart. */
export function inTenths(value: number): string {
  return formatNumber(Math.round(value * 10) / 10, 1);
}

/** The first letter of a day's name. */
export function weekdayLetter(day: string): string {
  return dayName(parseYmd(day).getDay()).charAt(0);
}

const months = 'Jan Feb Mar Apr May June July Aug Sept Oct Nov Dec'.split(' ');

const isOfThisYear = (day: string): boolean => parseYmd(day).getFullYear() === today().getFullYear();

/** "Oct 29", and of another year "Oct 29 2018" */
export const shortDay = (day: string): string => (isOfThisYear(day) ? dayText(day) : dayWithYear(day));

/** "Oct 29 2018" */
export const dayWithYear = (day: string): string => `${dayText(day)} ${parseYmd(day).getFullYear()}`;

/** "Oct 29" */
function dayText(date: string): string {
  const day = parseYmd(date);
  return Number.isNaN(day.getTime()) ? '' : `${months[day.getMonth()]} ${day.getDate()}`;
}

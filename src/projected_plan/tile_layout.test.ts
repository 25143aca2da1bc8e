/*
 * Checks tileLayout by adding up the heights of the tiles it returns and comparing them with the
 * room. The first table covers weeks, with the expected columns and whether all rows fit; the
 * second covers rooms so low that a single day fills them.
 */
import { expect, test } from 'vitest';
import { foot, gap, tileLayout } from './tile_layout';

/**
 * Four letters take 4 × 0.55 × 11 + 5 = 29.2 px, less than a picture of 30 with its gap of 4, so
 * here pictures limit the columns.
 */
const phone = { width: 366, height: 325, text: 16, letter: 0.55, least: 1 };
/**
 * Two rows for each of three days would leave pictures of (220 - 44) / 6 - 12, about 17 px, so
 * nine tiles go in one row.
 */
const low_phone = { width: 336, height: 220, text: 16, letter: 0.55, least: 1 };

// Expected are the columns and whether the rows fit. For 7, 12 and 12 tiles, six columns would
// leave the seventh alone, hence seven.
test.each([
  ['a phone has two rows a day from the first plan on', [9, 9, 9], 4, phone, [5, true]],
  ['more stand in rows of equal length', [15, 14, 15], 4, phone, [8, true]],
  ['five long days are scrolled rather than squeezed', [13, 13, 13, 13, 13], 4, phone, [7, false]],
  ['no tile stands alone', [7, 12, 12], 4, phone, [7, true]],
  ['five days have one row each', [9, 8, 9, 8, 9], 4, phone, [9, true]],
  ['so have three on a low phone', [9, 9, 9], 4, low_phone, [9, true]],
  [
    'longer ones have two, and are in sight as well',
    [10, 11, 12],
    4,
    { width: 328, height: 216, text: 16, letter: 0.55, least: 1 },
    [6, true],
  ],
  ['and five, close together', [8, 8, 8, 8, 8], 4, { ...low_phone, text: 20 }, [8, true]],
  ['a wide screen has long days in one row', [15, 15, 15], 4, { ...phone, width: 780 }, [15, true]],
  ['long captions need wider tiles', [9, 9, 9], 8, low_phone, [5, true]],
  ['and so do those in a wide font', [9, 9, 9], 4, { ...low_phone, letter: 0.75 }, [5, true]],
  ['or where the browser draws none smaller', [9, 9, 9], 4, { ...low_phone, least: 18 }, [5, false]],
  ['a full week is scrolled', [13, 12, 13, 12, 13, 12, 13], 4, phone, [7, false]],
  ['nothing is planned', [], 0, phone, [1, true]],
])('%s', (_, days, letters, room, expected) => {
  const { columns, picture, line } = tileLayout(days, letters, room);
  const rows = days.reduce((sum, day) => sum + Math.ceil(day / columns), 0);
  const height = rows * (picture + line) + (rows - days.length) * gap;
  expect([columns, height <= room.height]).toEqual(expected);
  // The same as least_in_rows, the lowest picture accepted for days of several rows.
  expect(picture).toBeGreaterThanOrEqual(18);
});

test.each([
  ['a low phone', [11, 9, 12], { width: 328, height: 86, text: 16, letter: 0.55, least: 1 }],
  ['its settings', [12, 11, 12], { width: 328, height: 72, text: 16, letter: 0.55, least: 1 }],
  ['a tablet', [14, 13, 14], { width: 768, height: 72, text: 16, letter: 0.55, least: 1 }],
])('where %s has room for one day, that fits as a whole and has it alone', (_, days, room) => {
  const { columns, picture, line, spacing, is_one_day } = tileLayout(days, 4, room);
  const rows = Math.ceil(Math.max(...days) / columns);
  const height = rows * (picture + line + gap) - gap + 2 * spacing;
  // The room's height excludes the foot, which a lone day may fill: on the low phone 2 × (30 + 13
  // + 4) - 4 + 2 × 2 = 94, just 86 + 8.
  expect([is_one_day, height <= room.height + foot]).toEqual([true, true]);
});

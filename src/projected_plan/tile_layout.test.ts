import { expect, test } from 'vitest';
import { tileLayout } from './tile_layout';

const phone = { width: 360, height: 330, text: 16, shows_whole_week: true };
const elsewhere = { ...phone, height: 225, shows_whole_week: false };
const full_week = [13, 12, 13, 12, 13, 12, 13];

test.each([
  ['ten fit in a row', [10, 9, 9], 4, phone, [10, 3, true]],
  ['more stand in rows of equal length', [15, 14, 15], 4, phone, [8, 3, true]],
  ['a wide screen has them in one row', [15, 15, 15], 4, { ...phone, width: 600 }, [15, 3, true]],
  ['long captions need wider tiles', [10, 10], 8, phone, [5, 2, true]],
  ['the longest day decides', [2, 3, 12], 4, phone, [6, 3, true]],
  ['a full week has pictures alone', full_week, 4, phone, [13, 7, false]],
  ['nothing is planned', [], 0, phone, [1, 1, false]],
  ['elsewhere the week is scrolled, by whole days', full_week, 4, elsewhere, [7, 2, true]],
])('%s', (_, days, letters, room, expected) => {
  const { columns, days_in_sight, picture, caption } = tileLayout(days, letters, room);
  expect([columns, days_in_sight, caption > 0]).toEqual(expected);
  const rows = days_in_sight * Math.ceil(Math.max(0, ...days) / columns);
  expect(rows * (picture + caption)).toBeLessThanOrEqual(room.height);
});

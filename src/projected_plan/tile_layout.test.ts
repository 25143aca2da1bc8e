import { expect, test } from 'vitest';
import { tileLayout } from './tile_layout';

const phone = { width: 358, height: 290, text: 16, least: { picture: 20, bare_picture: 16 } };
/** There each picture is to be recognised. */
const readable = { ...phone, least: { picture: 32, bare_picture: 100 } };

test.each([
  ['ten fit in a row', [10, 9, 9], 6, phone, 10],
  ['more stand in rows of equal length', [15, 14, 15], 6, phone, 8],
  ['a wide screen has them in one row', [15, 15, 15], 6, { ...phone, width: 500 }, 15],
  ['long captions need wider tiles', [10, 10], 9, phone, 5],
  ['the longest day decides', [2, 3, 12], 6, phone, 6],
  ['a full week has pictures alone', [13, 12, 13, 12, 13, 12, 13], 6, phone, 13],
  ['nothing is planned', [], 0, phone, 1],
  ['elsewhere the week is scrolled, a day at a time', [13, 12, 13, 12, 13, 12, 13], 6, readable, 5],
])('%s', (_, days, letters, room, columns) => {
  const layout = tileLayout(days, letters, room);
  expect(layout.columns).toBe(columns);
  const in_sight = layout.is_scrolled ? [Math.max(...days)] : days;
  const rows = in_sight.reduce((sum, exercises) => sum + Math.ceil(exercises / columns), 0);
  expect(rows * (layout.picture + layout.caption)).toBeLessThanOrEqual(room.height);
  expect(layout.picture).toBeGreaterThanOrEqual(room === readable ? 36 : 0);
});

import { expect, test } from 'vitest';
import { tileLayout } from './tile_layout';

const phone = { width: 330, height: 260, caption: 12 };

test.each([
  ['ten fit in a row', [10, 9, 9], 6, phone, 10],
  ['more stand in rows of equal length', [15, 14, 15], 6, phone, 8],
  ['a wide screen has them in one row', [15, 15, 15], 6, { ...phone, width: 500 }, 15],
  ['long captions need wider tiles', [10, 10], 9, phone, 5],
  ['the longest day decides', [2, 3, 12], 6, phone, 6],
  ['a full week has pictures alone', [13, 12, 13, 12, 13, 12, 13], 6, phone, 13],
  ['nothing is planned', [], 0, phone, 1],
])('%s', (_, days, letters, room, columns) => {
  const layout = tileLayout(days, letters, room);
  expect(layout.columns).toBe(columns);
  const rows = days.reduce((sum, exercises) => sum + Math.ceil(exercises / columns), 0);
  expect(rows * (layout.picture + layout.caption)).toBeLessThanOrEqual(room.height);
});

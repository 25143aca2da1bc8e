/*
 * Checks that downloads wait for the start signal, then fill two slots.
 */
import { expect, test } from 'vitest';
import { beginLaterDownloads, downloadLater } from './later_downloads';

test('what nobody waits for goes out once the day stands, two at a time', async () => {
  const ends: (() => void)[] = [];
  for (let count = 0; count < 4; count++) {
    downloadLater(() => new Promise<void>(resolve => ends.push(resolve)));
  }
  expect(ends).toHaveLength(0);
  beginLaterDownloads();
  expect(ends).toHaveLength(2);
  ends[0]!();
  // The slot is freed in promise callbacks, which must run before the third download can start.
  await new Promise(setImmediate);
  expect(ends).toHaveLength(3);
});

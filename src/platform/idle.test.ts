/*
 * Queues four downloads whose ends the test holds in its hands, so the length of the list tells
 * how many have started.
 */
import { expect, test } from 'vitest';
import { beginIdleWork, downloadWhenIdle } from './idle';

test('what the user does not wait for goes out once the day stands, two at a time', async () => {
  const ends: (() => void)[] = [];
  for (let count = 0; count < 4; count++) {
    downloadWhenIdle(() => new Promise<void>(resolve => ends.push(resolve)));
  }
  expect(ends).toHaveLength(0);
  beginIdleWork();
  expect(ends).toHaveLength(2);
  ends[0]!();
  // The next download starts in promise callbacks, which have run by then.
  await new Promise(setImmediate);
  expect(ends).toHaveLength(3);
});

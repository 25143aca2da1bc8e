/*
 * Checks which replies `downloadOneRmRange` draws when requests overlap or bring nothing usable.
 * The strip is replaced by a list that records what would be drawn, and replies are held back so
 * that the test picks their order.
 */
import { expect, test, vi } from 'vitest';
import { bind } from '../../../app';
import { change } from '../../session/session';
import { bringInFront } from '../../session/steps';
import { downloadOneRmRange } from './one_rm_range';
import type { OneRmRange } from './one_rm_strip';

/**
 * Vitest moves `vi.mock` above the imports, so the list its factory uses has to be hoisted too.
 */
const drawn = vi.hoisted((): unknown[] => []);
vi.mock('./one_rm_strip', () => ({
  awaitOneRmRange: () => drawn.push('its place'),
  showOneRmRange: (range?: OneRmRange) => drawn.push(range?.median),
}));
vi.mock('../../session/day', () => ({
  exerciseOf: (ex_ord: number) => ({ get: () => ({ 1: { weight: ex_ord === 2 ? '45' : '0' } }) }),
}));

test('a range belongs to the exercise that it was asked for', async () => {
  const replies: ((text: string) => void)[] = [];
  bind({
    net: {
      isOnline: () => true,
      commonFields: () => ({ mobileSite: 'true', mobileVersion: '6', user_id: '7' }),
      decodeReply: JSON.parse,
      postWithRetry: () =>
        new Promise(resolve => {
          replies.push(text => resolve({ ok: text !== '', status: 200, text, asked_at: { place: 0 } }));
        }),
    },
  });
  change(bringInFront(1));
  const asked = [downloadOneRmRange()];
  change(bringInFront(2));
  asked.push(downloadOneRmRange());
  // The second request is answered first and draws 80. The 40 belongs to request 1 while the last
  // one asked is 2, so it is dropped.
  replies[1]!('{"median":80}');
  replies[0]!('{"median":40}');
  await Promise.all(asked);
  expect(drawn).toEqual([undefined, 'its place', 80]);

  for (const reply of ['', 'null', '[]']) {
    const again = downloadOneRmRange();
    replies.at(-1)!(reply);
    await again;
    // Exercise 2 has a weight, so asking again first records "its place"; an undefined after that
    // can only come from the reply.
    expect(drawn.at(-1)).toBeUndefined();
  }
});

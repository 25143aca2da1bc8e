/*
 * Checks that overlapping requests for a range leave the latest exercise's range standing, and
 * that unusable replies leave none.
 */
import { expect, test, vi } from 'vitest';
import { bind } from '../../../app';
import * as workout from './one_rm_range';

const card = vi.hoisted(() => ({ own: { ex_ord: 1 } }));
vi.mock('../day', () => ({ activeCard: () => card }));

test('a range belongs to the exercise that it was asked for', async () => {
  const replies: ((text: string) => void)[] = [];
  const drawn: (number | undefined)[] = [];
  bind({
    exercises: { setOneRmSize: () => void drawn.push(workout.one_rm_range?.median) },
    net: {
      commonFields: () => ({}),
      decodeReply: JSON.parse,
      postWithRetry: () =>
        new Promise(resolve => {
          replies.push(text => resolve({ ok: text !== '', status: 200, text }));
        }),
    },
  });
  const asked = [workout.getOneRmRange()];
  card.own.ex_ord = 2;
  asked.push(workout.getOneRmRange());
  // The newer request is answered first; the older reply, 40, then fails the count check and draws
  // nothing, so only the two clearings and 80 are recorded.
  replies[1]!('{"median":80}');
  replies[0]!('{"median":40}');
  await Promise.all(asked);
  expect(drawn).toEqual([undefined, undefined, 80]);

  // Empty text makes the reply not ok; null and an array without a median are decoded but
  // rejected.
  for (const reply of ['', 'null', '[]']) {
    const again = workout.getOneRmRange();
    replies.at(-1)!(reply);
    await again;
    expect(workout.one_rm_range).toBeUndefined();
  }
});

import { expect, test } from 'vitest';
import { withDoneSets } from './watch_day';

const done = { recorded: 1, reps: '10' };
const open = { recorded: '0', reps: '10' };
const cases = [
  ['a set done on the watch', { 1: done, 2: open }, { 1: open, 2: open }, { 1: done, 2: open }],
  ['one on each', { 1: done, 2: open }, { 1: open, 2: done }, { 1: done, 2: done }],
  ['a set that the watch has never seen', { 1: done }, { 1: open, 2: open }, { 1: done, 2: open }],
  ['an exercise without sets on the phone', { 1: done }, [''] as never, { 1: done }],
] as const;

test.each(cases)('no done set is lost: %s', (_, on_watch, on_phone, both) => {
  const exercise = { ex_id: 187, ex_ord: 1, protocol: on_watch, tot_inst: 1 };
  expect(withDoneSets(exercise, { ex_id: 187, protocol: on_phone })).toMatchObject({
    protocol: both,
    tot_inst: Object.keys(both).length,
  });
  expect(withDoneSets(exercise, { ex_id: 5, protocol: on_phone }).protocol).toEqual(on_watch);
});

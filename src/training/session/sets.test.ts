import { expect, test } from 'vitest';
import type { Sets } from './exercises';
import { nextSet, shownSet, withLifted, withoutSet, withSetAdded, withValue } from './sets';

const sets = (...recorded: (string | number)[]): Sets =>
  Object.fromEntries(recorded.map((each, place) => [place + 1, { recorded: each, reps: String(place + 1) }]));

test.each([
  ['none done', sets('0', '0'), 1, 1],
  ['keys in any order', { 3: { recorded: '0' }, 1: { recorded: '1' }, 2: { recorded: 1 } }, 3, 3],
  ['one left out', sets('1', '0', '1'), 2, 2],
  ['all done', sets(1, '1.0'), 3, 2],
  ['a flag that is no number', sets('true'), 1, 1],
  ['twelve sets', sets(...Array.from({ length: 11 }, () => 1), 0), 12, 12],
  ['an exercise without sets', [''] as unknown as Sets, 1, 1],
])('the set to log next: %s', (_, sets, next, shown) => {
  expect(nextSet(sets)).toBe(next);
  expect(shownSet(sets)).toBe(shown);
});

test('a value goes on into the later sets that have none', () => {
  const protocol = { 1: { weight: '' }, 2: { weight: '' }, 3: { weight: '40' }, 4: { weight: '0' } };
  const weights = (changed: Sets) => Object.values(changed).map(set => set.weight);
  expect(weights(withValue(protocol, 1, 'weight', '50', false))).toEqual(['50', '50', '40', '0']);
  expect(weights(withValue(protocol, 2, 'weight', '50', true))).toEqual(['', '50', '40', '50']);
  expect(protocol[1].weight).toBe('');
});

test.each([
  ['another weight holds for what is open and was planned alike', '90', '70', ['90', '70', '80', '90']],
  ['a slip holds for none', '900', '70', ['900', '70', '80', '70']],
  ['what nobody had planned holds as well', '12', '0', ['12', '0', '80', '12']],
])('%s', (_, lifted, planned, weights) => {
  const set = (weight: string, recorded: number) => ({ weight, recorded });
  const protocol = { 1: set(lifted, 1), 2: set(planned, 1), 3: set('80', 0), 4: set(planned, 0) };
  const changed = withLifted(protocol, protocol[1], set(planned, 0));
  expect(Object.values(changed).map(({ weight }) => weight)).toEqual(weights);
});

test('a new set copies the last one; a removed one leaves no gap', () => {
  const three = sets(1, 1, 1);
  expect(withSetAdded(three)).toEqual({ ...three, 4: { recorded: 0, reps: '3' } });
  expect(withoutSet(sets(1, 0, 1, 0), 2)).toEqual({
    1: { recorded: 1, reps: '1' },
    2: { recorded: 1, reps: '3' },
    3: { recorded: 0, reps: '4' },
  });
});

/*
 * Asks twice and lets the second reply in first: the slow first one is refused only if the second
 * brought something.
 */
import { expect, test } from 'vitest';
import { inTurn } from './in_turn';

test.each([
  ['a later reply that is in', true, false],
  ['a later one that has failed', false, true],
])('a slow reply after %s', (_, brings_something, is_news) => {
  const ask = inTurn();
  const [slow, later] = [ask(), ask()];
  expect(later(brings_something)).toBe(true);
  expect(slow()).toBe(is_news);
});

/*
 * Turns every verdict over its limit into readable lines, so that a failure names the rules and
 * shows examples.
 */
import { expect, test } from 'vitest';
import { examplesOf, judge } from './judge';

/** Of those whom a rule concerns. */
const tolerated = 0.03;

test('a good coach would sign the plans of 400 very different people', () => {
  const refused = judge(1 / 765).flatMap(verdict => {
    const { rule, concerned, broken } = verdict;
    // Of 100 concerned, 3 broken plans pass and 4 fail.
    if (broken.length <= (rule.is_strict ? 0 : tolerated * concerned.length)) return [];
    return [`${rule.name}: ${broken.length} of ${concerned.length}`, ...examplesOf(verdict, 3)];
  });
  expect(refused).toEqual([]);
});

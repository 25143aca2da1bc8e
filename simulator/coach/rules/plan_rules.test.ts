import { expect, test } from 'vitest';
import { examplesOf, judgeFortnights, judgeHalfYears } from './judge';

/** Of those whom a rule concerns. */
const tolerated = 0.03;
/** In ms: half a minute of planning on a quiet machine. */
const patience = 240_000;

test.each([
  ['fortnights', judgeFortnights, 250],
  ['half years', judgeHalfYears, 30],
])('a good coach would sign the %s of very different people', { timeout: patience }, (_, judge, count) => {
  const refused = judge(count).flatMap(verdict => {
    const { rule, concerned, broken } = verdict;
    if (broken.length <= (rule.is_strict ? 0 : tolerated * concerned.length)) return [];
    return [`${rule.name}: ${broken.length} of ${concerned.length}`, ...examplesOf(verdict, 3)];
  });
  expect(refused).toEqual([]);
});

/*
 * Runs explainAnswer on answers that differ in age, origin and user id, and counts how often it
 * asks for an insight through the mocked index module.
 */
import { expect, test, vi } from 'vitest';
import { answerWith } from '../../../tests/stand_ins';
import { bind } from '../../app';
import { setKnown } from '../../common/device';
import { now } from '../../platform/tasks';
import type { PreferenceChange } from '../../preferences';
import { isOwnAnswer, kindOf } from '../../preferences/answer_kinds';
import { explainAnswer } from './answered';

/**
 * The factory below is lifted above the imports, so the mock it uses has to be created as early.
 */
const downloadInsight = vi.hoisted(() => vi.fn());
vi.mock('../index', () => ({ downloadInsight, renewInsights() {} }));

test.each<[string, Partial<PreferenceChange>, string | null, number]>([
  ['of the user is explained', {}, '7', 1],
  ['of a visitor is not', {}, null, 0],
  ['that waited for hours is not', { time: now() - 3_600_000 }, '7', 0],
  ['that the app proposed is not', { type: 'total_time_available', bypass_plan_change: true }, '7', 0],
])('an answer %s', (_, more, user_id, asked) => {
  downloadInsight.mockClear();
  bind({ preferences: { isOwnAnswer, kindOf } });
  // A null id becomes 0 under Number(), which explainAnswer takes for a visitor.
  setKnown({ user_id });
  explainAnswer(answerWith(more));
  expect(downloadInsight).toHaveBeenCalledTimes(asked);
});

/*
 * Checks which answers make the day download again when the user has already left the check.
 */
import { expect, test, vi } from 'vitest';
import { bindWith } from '../../../tests/neighbours';
import { answerWith } from '../../../tests/stand_ins';
import { moveClock, stopClock } from '../../platform/tasks';
import type { PreferenceChange } from '../../preferences';
import { tell } from '../../preferences/followers';

// An answer 600,000 ms old is past the 60,000 ms in which it still counts; one with a
// `source_page` is left to its questionnaire.
test.each<[string, Partial<PreferenceChange>, number]>([
  ['told just before the workout', {}, 1],
  ['told long before it', { time: Date.now() - 600_000 }, 0],
  ['told after it', { detail: 'feeling_postworkout' }, 0],
  ['of the questionnaire after the sign-up', { category: 'fitness_tests', source_page: 'auth_wizard' }, 0],
])('an answer %s, when the user has gone on before the reply', (_, more, asked) => {
  stopClock(Date.now());
  const downloadDay = vi.fn();
  bindWith({ ui: { isAt: () => false }, plan: { downloadDay } });
  const answer = answerWith({ type: 'feeling', detail: 'feeling_preworkout', ...more });
  tell('arrived', answer, '');
  // The download waits 2000 ms after the latest answer, so no row could count one before this.
  moveClock(2000);
  expect(downloadDay).toHaveBeenCalledTimes(asked);
});

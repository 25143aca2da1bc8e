import { QVApp } from '../../app';
import { isSignedOut, user_id } from '../../common/device';
import { now } from '../../platform/tasks';
import type { PreferenceChange } from '../../preferences';
import { downloadInsight, renewInsights } from '../index';

/** So long after an answer, in ms, the user still thinks of it. */
const in_time = 60_000;

/** The server has an answer, and may have something to say to it. */
export function explainAnswer(answer: PreferenceChange): void {
  if (!isSignedOut()) renewInsights();
  const { type, text, category, category_2nd_tier, source, source_page, time } = answer;
  const { isOwnAnswer, kindOf } = QVApp.preferences;
  // A questionnaire has collected its answers for later, and what the app sets by itself needs no word.
  const is_computed = source === 'healthkit' || !isOwnAnswer(answer);
  if (is_computed || source_page || Number(user_id) === 0 || now() - time > in_time) return;
  void downloadInsight({ type, text, ...(kindOf(answer).is_test && { category, category_2nd_tier }) });
}

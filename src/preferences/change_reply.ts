import { QVApp } from '../app';
import { user_id } from '../common/device';
import { after, now, type Task } from '../platform/tasks';
import { isAmongFoods, isOwnAnswer, kindOf } from './answer_kinds';
import { type PreferenceChange, sourcePage } from './preference_change';

/** Several changes in a row lead to one download of the day. */
const day_delay = 2000;
let day_download: Task | undefined;

/** The server has a change: what depends on it is fetched anew. */
export function takeInReply(change: PreferenceChange): void {
  const { arrived } = kindOf(change);
  if (sourcePage() === 'auth_wizard') {
    QVApp.workout.withdrawCheck('adaptive_testing_holder');
    QVApp.fitness_tests.offerDueTests();
  }
  arrived?.(change);
  if (isAboutWaitingWorkout(change)) refreshDay(change.type);
  if (!QVApp.onboarding.isSignedOut()) QVApp.notifications.downloadInsights();
  requestInsight(change);
  // On the nutrition preferences page a change leads to other foods and meals, not to another plan.
  if (isAmongFoods()) QVApp.nutrition.renewRecommendations();
}

/** So long after an answer, in ms, the user still thinks of it, and the workout may still become another one. */
const in_time = 60_000;

/** A questionnaire has collected its answers for later, and what the app sets by itself needs no word. */
function requestInsight(change: PreferenceChange): void {
  const { type, text, category, category_2nd_tier, source, source_page, time } = change;
  const { is_test } = kindOf(change);
  const is_computed = source === 'healthkit' || !isOwnAnswer(change);
  if (is_computed || source_page || Number(user_id) === 0 || now() - time > in_time) return;
  if (is_test) QVApp.notifications.downloadInsight('', type, text, category, category_2nd_tier);
  else QVApp.notifications.downloadInsight('', type, text);
}

/** What is answered before a workout changes it, also when the user has gone on before the reply came. */
function isAboutWaitingWorkout(change: PreferenceChange): boolean {
  const { changes_workout } = kindOf(change);
  // A questionnaire fetches the day once it is over.
  if (change.source_page || changes_workout === false || QVApp.ui.isAt('settings')) return false;
  return QVApp.checks.isCheckShown() || (changes_workout === true && now() - change.time < in_time);
}

function refreshDay(type: string): void {
  day_download?.cancel();
  day_download = after(day_delay, () =>
    QVApp.plan.downloadDay(type === 'muscle_soreness' ? type : 'pref_toggle'),
  );
}

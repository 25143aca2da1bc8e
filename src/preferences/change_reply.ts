import { QVApp } from '../app';
import { app_horizontal_version, user_id } from '../common/device';
import { after, now, type Task } from '../platform/tasks';
import type { PreferenceChange } from './preference_change';
import { showPlan } from './projected_plan';
import { sourcePage } from './set_preference';

/** Several changes in a row lead to one download of the day. */
const day_delay = 2000;
let day_download: Task | undefined;

/** The server has a change: what depends on it is fetched anew, and the plan that follows from it is shown. */
export function takeInReply(change: PreferenceChange, reply: string): void {
  refreshTests(change);
  refreshTargets(change);
  if (isAboutWaitingWorkout(change)) refreshDay(change.type);
  if (!QVApp.onboarding.isSignedOut()) QVApp.notifications.downloadNotificationsList();
  askForInsight(change);
  if (
    change.type === 'quorva_managed_schedule' &&
    change.text === '0' &&
    QVApp.onboarding.isQuestionnaireOpen()
  ) {
    QVApp.settings.updateSchedTime();
  }
  if (change.type === 'disable_fitness_tests' || refreshRecommendations()) return;
  if (change.detail !== 'feeling_postworkout' && bearsOnTraining(change)) showPlan(change, reply);
}

function refreshTests({ type, text, category }: PreferenceChange): void {
  const is_after_sign_up = sourcePage() === 'auth_wizard';
  if (is_after_sign_up) QVApp.workout.withdrawCheck('adaptive_testing_holder');
  if (is_after_sign_up || (type === 'disable_fitness_tests' && text === '0')) {
    QVApp.fitness_tests.showFitnessTests();
  }
  if (
    category === 'fitness_tests' &&
    QVApp.settings.areSettingsBuilt() &&
    !QVApp.onboarding.isQuestionnaireOpen()
  ) {
    QVApp.fitness_tests.downloadTestPassFail(type);
  }
}

function refreshTargets({ type, category }: PreferenceChange): void {
  if (category !== 'nutrient_target' && type !== 'nutrition_custom_targets') return;
  QVApp.nutrition.renewTargets();
}

/** So long after an answer, in ms, the user still thinks of it, and the workout may still become another one. */
const in_time = 60_000;

/** A questionnaire has collected its answers for later, and what the app sets by itself needs no word. */
function askForInsight(change: PreferenceChange): void {
  const { type, text, category, category_2nd_tier, source, source_page, time } = change;
  const is_computed =
    source === 'healthkit' || (type === 'total_time_available' && change.bypass_plan_change);
  if (is_computed || source_page || Number(user_id) === 0 || now() - time > in_time) return;
  const is_test = category === 'fitness_tests';
  if (is_test) QVApp.notifications.downloadNotificationSingle('', type, text, category, category_2nd_tier);
  else QVApp.notifications.downloadNotificationSingle('', type, text);
}

/** What is answered before a workout changes it, also when the user has gone on before the reply came. */
function isAboutWaitingWorkout({ type, detail, category, source_page, time }: PreferenceChange): boolean {
  // A questionnaire fetches the day once it is over.
  if (source_page || type === 'recovery_workout' || !QVApp.settings.trainingSettingsHidden) return false;
  if (QVApp.timers.isCheckInShown()) return true;
  const is_answer =
    detail === 'feeling_preworkout' || type === 'muscle_soreness' || category === 'fitness_tests';
  return is_answer && now() - time < in_time;
}

function refreshDay(type: string): void {
  day_download?.cancel();
  day_download = after(day_delay, () => QVApp.plan.downloadTrainingData('pref_toggle', '', type));
}

/** On the nutrition preferences page a change leads to other foods and meals, not to another plan. */
function refreshRecommendations(): boolean {
  const is_nutrition = app_horizontal_version === 'nutrition' || QVApp.settings.trainingSettingsHidden;
  if (!QVApp.nutrition.areFoodPreferencesOpen() || !is_nutrition || QVApp.onboarding.isSignedOut())
    return false;
  QVApp.nutrition.renewRecommendations();
  return true;
}

function bearsOnTraining({ type, category }: PreferenceChange): boolean {
  if (app_horizontal_version !== 'nutrition') return true;
  const is_of_nutrition =
    category === 'restricted_food_group' || ['goal', 'gender', 'height', 'age', 'weight'].includes(type);
  return !is_of_nutrition && !QVApp.onboarding.isSignedOut();
}

import { QVApp } from '../app';
import { current_lang } from '../common/device';
import { primary_languages_supported } from '../platform/languages';
import { defineExerciseInfo } from '../training/session/exercises';

/** Makes what questionnaire and training share, at the start and again after each sign-in. */
export function prepareSharedStores(): void {
  if (!primary_languages_supported.has(current_lang)) {
    // Only English has a voice.
    QVApp.account.saveAccountSetting('voice_guidance_enabled', 'remove_setting');
    QVApp.account.saveAccountSetting('music_enabled', 'remove_setting');
  }
  QVApp.settings.takeUsualTime();
  // In this order, since some build on what others have made.
  QVApp.fitness_tests.createTestStores();
  QVApp.settings.createMuscleSchedule();
  QVApp.preferences.createPreferenceStore();
  QVApp.preferences.keepUnsentAnswers();
  defineExerciseInfo();
  QVApp.onboarding.prepareQuestionnaire();
  QVApp.plan.createFormatStore();
}

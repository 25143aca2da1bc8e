import { QVApp } from '../app';
import { app_horizontal_version, current_lang } from '../common/device';
import { primary_languages_supported } from '../platform/languages';
import { writeStored } from '../platform/storage';

/** What a subsystem may offer: makes its shared stores anew and sets its start values. */
interface Prepared {
  prepareShared?(): void;
}

// In this order, since some build on what others have made.
const prepared = [
  'dashboard',
  'timers',
  'fitness_tests',
  'preferences',
  'notifications',
  'health',
  'settings',
  'plan',
  'exercises',
  'onboarding',
  'workout',
] as const;

/** Makes what questionnaire and training share, at the start and again after each sign-in. */
export function loadCommonElementsPreAuth(): void {
  if (!primary_languages_supported.has(current_lang)) {
    // Only English has a voice.
    QVApp.account.saveAccountSetting('voice_guidance_enabled', 'remove_setting');
    QVApp.account.saveAccountSetting('music_enabled', 'remove_setting');
  }
  const halved = app_horizontal_version === 'circuits' || app_horizontal_version === 'vornix';
  writeStored('optimal_volume', halved ? '54.75' : '109.5');
  for (const name of prepared) (QVApp[name] as Prepared).prepareShared?.();
}

import { QVApp } from '../app';
import { current_lang } from '../common/device';
import { settingsQuestion } from '../common/questions';
import { whenIdle } from '../platform/idle';
import { primary_languages_supported } from '../platform/languages';
import type { Markup } from '../platform/markup';
import type { Description } from '../platform/screen';

const source = 'settings';

/** What each row of the menu opens. */
const pages: Readonly<Record<string, () => Description>> = {
  Goal: () => QVApp.preferences.loadGoalContainer(source, QVApp.preferences.loadGoal(source)),
  Gender: () => QVApp.preferences.loadGender(source),
  Muscles: () => QVApp.settings.loadMuscles(source),
  Schedule2: () => QVApp.settings.loadSchedule(source, QVApp.settings.loadSchedule2(source)),
  AdaptiveProgression: () => QVApp.settings.loadAdaptiveProgression(),
  FitnessTests: () => QVApp.fitness_tests.loadFitnessTests(),
  Gym: () => QVApp.settings.loadGym(source),
  Preferences: () => QVApp.settings.loadPreferences(source),
  Supersets: () => QVApp.settings.loadSupersets(source),
  Joints: () => QVApp.settings.loadJoints(),
  Recovery: () => QVApp.settings.loadRecovery(),
  AppPreferences: () => QVApp.settings.loadAppPreferences(),
  Audio: () => QVApp.settings.loadAudio(),
  AccountSettings: () => QVApp.account.loadAccountSettings(),
  ConnectWearables: () => QVApp.health.loadConnectWearables(source),
  Feedback: () => ({ ...QVApp.account.loadFeedback(), scroll: 'vertical' }),
  NutritionSettingsCarouselItem: () => QVApp.nutrition.loadNutritionSettingsCarouselItem(),
  CustomTargetsCarouselItem: () => QVApp.nutrition.loadCustomTargetsCarouselItem(),
};

/** The page that a row opens. What the user has chosen before is marked in it. */
export function pageOf(row_id: string): Description {
  return pages[row_id]!();
}

/** Brings the code of the pages while the user looks at the menu. */
export function loadPagesAhead(): void {
  whenIdle(() => import('./schedule/schedule_pane'));
  whenIdle(() => import('./training/muscles_page'));
  whenIdle(() => import('./training/equipment_pane'));
  whenIdle(() => import('./training/exercise_preferences'));
  whenIdle(() => import('./training/adaptive_progression'));
  whenIdle(() => import('./training/supersets'));
  whenIdle(() => import('./training/joints'));
  whenIdle(() => import('./training/recovery'));
  whenIdle(() => import('./app_preferences'));
  whenIdle(() => import('./audio'));
}

/** These ask their question themselves, or need none. */
const without_question = new Set([
  'my_account',
  'goal',
  'fitness_tests',
  'equipment',
  'adaptive_progression',
  'supersets',
  'feedback',
]);

/** The question on top of a page, by the name of its pictures. */
export function questionOf(img_url: string): Markup | undefined {
  if (without_question.has(img_url)) return undefined;
  // Its first control is one switch there, which says by itself what it does.
  if (img_url === 'app_preferences' && !primary_languages_supported.has(current_lang)) return undefined;
  return settingsQuestion(img_url);
}

import { QVApp } from '../app';
import { current_lang } from '../common/device';
import { settingsQuestion } from '../common/questions';
import { primary_languages_supported } from '../platform/languages';
import type { Markup } from '../platform/markup';
import type { Description } from '../platform/screen';
import { loadAppPreferences } from './app_preferences';
import { loadAudio } from './audio';
import { loadSchedule, loadSchedule2 } from './schedule/schedule_pane';
import { loadAdaptiveProgression } from './training/adaptive_progression';
import { loadGym } from './training/equipment_pane';
import { loadPreferences } from './training/exercise_preferences';
import { loadJoints } from './training/joints';
import { loadMuscles } from './training/muscles_page';
import { loadRecovery } from './training/recovery';
import { loadSupersets } from './training/supersets';

const source = 'settings';

/** What each row of the menu opens. Our own pages come with the menu: a tap then finds them ready to slide in. */
const pages: Readonly<Record<string, () => Description>> = {
  Goal: () => QVApp.preferences.loadGoalContainer(source, QVApp.preferences.loadGoal(source)),
  Gender: () => QVApp.preferences.loadGender(source),
  Muscles: () => loadMuscles(source),
  Schedule2: () => loadSchedule(source, loadSchedule2(source)),
  AdaptiveProgression: loadAdaptiveProgression,
  FitnessTests: () => QVApp.fitness_tests.loadFitnessTests(),
  Gym: () => loadGym(source),
  Preferences: () => loadPreferences(source, ''),
  Supersets: () => loadSupersets(source),
  Joints: loadJoints,
  Recovery: loadRecovery,
  AppPreferences: loadAppPreferences,
  Audio: loadAudio,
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

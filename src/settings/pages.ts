import { QVApp } from '../app';
import { current_lang } from '../common/device';
import type { EditionKey } from '../common/device/editions';
import { health_platform_name } from '../common/screen/constants';
import { foodsQuestion, healthQuestion } from '../common/screen/questions';
import { wholeWords } from '../common/screen/whole_words';
import * as stored from '../common/stored';
import {
  type Language,
  primary_languages_supported,
  secondary_languages_supported,
} from '../platform/languages';
import { type Markup, markup, richText } from '../platform/markup';
import type { Description } from '../platform/screen';
import type { TextKey } from '../res';
import type { SettingsPicture } from '../res/picture.generated';
import { appPreferencesPage } from './app_preferences';
import { audioPage } from './audio';
import { schedulePane } from './schedule/schedule_pane';
import { progressionPage } from './training/adaptive_progression';
import { equipmentPane } from './training/equipment_pane';
import { exercisePreferencesPane } from './training/exercise_preferences';
import { jointsPane } from './training/joints';
import { musclesPane } from './training/muscles_page';
import { recoveryPage } from './training/recovery';
import { supersetsPage } from './training/supersets';

export interface SettingsPage {
  /** As it is reported. */
  name: string;
  /** Its name in the catalogue. */
  title: TextKey;
  /** Its picture in the menu. */
  icon: SettingsPicture;
  /** Where it stands in a menu with groups: among the training, unless stated. */
  group?: (typeof menu_groups)[number];
  /** In a menu without groups a gap sets it apart from the pages before. */
  begins_part?: true;
  /** What stands on top of it; a page that asks by itself has none. */
  question?: TextKey | (() => Markup | undefined);
  /** The languages that have it: all, unless stated. */
  languages?: ReadonlySet<Language>;
  /** The edition for nutrition alone has it; the others have it elsewhere. */
  is_nutrition?: true;
  /** An edition that gives this answer by itself doesn't have it. */
  unless_preset?: 'goal' | 'equipment' | 'muscles';
  /** What the user has chosen before is marked in it. */
  make: (showMusclesByWeekday: () => void) => Description;
}

/** In the order in which they stand. */
export const menu_groups = ['nutrition', 'general', 'training'] as const;

const source = 'settings';

/** All pages come with the menu: a tap then finds them ready to slide in. */
const pages: readonly SettingsPage[] = [
  {
    name: 'Goal',
    title: 'settings_list_goal',
    icon: 'goal',
    group: 'nutrition',
    unless_preset: 'goal',
    make: () => QVApp.preferences.goalPane(source),
  },
  {
    name: 'Gender',
    title: 'settings_list_my_body',
    icon: 'my_body',
    group: 'nutrition',
    question: genderQuestion,
    make: () => QVApp.preferences.genderPane(source),
  },
  {
    name: 'Muscles',
    title: 'settings_list_muscles',
    icon: 'muscles',
    begins_part: true,
    question: 'wizard_header_muscles',
    unless_preset: 'muscles',
    make: musclesPane,
  },
  {
    name: 'Schedule2',
    title: 'settings_list_schedule',
    icon: 'schedule',
    question: 'wizard_header_schedule_manage_schedule',
    make: () => schedulePane(source),
  },
  {
    name: 'AdaptiveProgression',
    title: 'settings_list_adaptive_progression',
    icon: 'adaptive_progression',
    make: progressionPage,
  },
  {
    name: 'FitnessTests',
    title: 'settings_list_fitness_tests',
    icon: 'fitness_tests',
    make: () => QVApp.fitness_tests.testsPage(),
  },
  {
    name: 'Gym',
    title: 'settings_list_equipment',
    icon: 'equipment',
    unless_preset: 'equipment',
    make: () => equipmentPane(source),
  },
  {
    name: 'Preferences',
    title: 'settings_list_exercise_preferences',
    icon: 'preferences',
    question: 'wizard_header_difficulty',
    make: exercisePreferencesPane,
  },
  {
    name: 'Supersets',
    title: 'settings_list_supersets',
    icon: 'supersets',
    languages: secondary_languages_supported,
    unless_preset: 'goal',
    make: () => supersetsPage(source),
  },
  {
    name: 'Joints',
    title: 'basic_words_joints',
    icon: 'joints',
    question: 'settings_header_joints',
    make: jointsPane,
  },
  {
    name: 'Recovery',
    title: 'settings_health_recovery_assessments',
    icon: 'recovery',
    question: 'settings_header_skip_calibration',
    make: recoveryPage,
  },
  {
    name: 'AppPreferences',
    title: 'settings_list_app_preferences',
    icon: 'app_preferences',
    begins_part: true,
    group: 'general',
    question: remindersQuestion,
    make: appPreferencesPage,
  },
  {
    name: 'Audio',
    title: 'settings_list_audio',
    icon: 'audio',
    question: 'settings_header_voice_guidance',
    languages: primary_languages_supported,
    unless_preset: 'goal',
    make: audioPage,
  },
  {
    name: 'AccountSettings',
    title: 'settings_list_my_account',
    icon: 'my_account',
    begins_part: true,
    group: 'general',
    make: () => QVApp.account.accountPage(),
  },
  {
    name: 'ConnectWearables',
    title: 'settings_connect_health_data',
    icon: 'connect_health',
    group: 'general',
    question: healthQuestion,
    unless_preset: 'goal',
    make: () => QVApp.health.wearablesPage(source),
  },
  {
    name: 'Feedback',
    get title() {
      return stored.rate_us.isOn() ? 'settings_header_feedback' : 'settings_header_rate_app';
    },
    icon: 'feedback',
    group: 'general',
    make: () => ({ ...QVApp.account.feedbackPage(), scroll: 'vertical' }),
  },
  {
    name: 'NutritionSettingsCarouselItem',
    title: 'nutrition_menu_settings',
    icon: 'recommended_meals',
    group: 'nutrition',
    question: foodsQuestion,
    languages: secondary_languages_supported,
    is_nutrition: true,
    make: () => QVApp.nutrition.foodPreferencesPage(),
  },
  {
    name: 'CustomTargetsCarouselItem',
    title: 'nutrition_custom_targets',
    icon: 'goal_arrow',
    group: 'nutrition',
    question: 'nutrition_settings_custom_targets_header',
    languages: primary_languages_supported,
    is_nutrition: true,
    make: () => QVApp.nutrition.customTargetsPage(),
  },
];

/** The pages of an edition in a language, in the order of the menu. `scope` names the answers that it presets. */
export function offeredPages(edition: EditionKey, language: Language, scope: string): SettingsPage[] {
  return pages.filter(
    ({ languages, is_nutrition, unless_preset }) =>
      (languages?.has(language) ?? true) &&
      (!is_nutrition || edition === 'nutrition') &&
      !(unless_preset && scope.includes(unless_preset)),
  );
}

export function pageNamed(name: string): SettingsPage {
  return pages.find(page => page.name === name)!;
}

export function questionOf({ question }: SettingsPage): Markup | undefined {
  return typeof question === 'string' ? wholeWords(richText(question)) : question?.();
}

function genderQuestion(): Markup {
  const asked = richText('wizard_header_gender');
  if (!stored.healthkit('gender').isOn()) return asked;
  return markup`${asked}<span class="apple_health_label"><br>(${health_platform_name})</span>`;
}

/** Elsewhere the page begins with one switch, which says by itself what it does. */
function remindersQuestion(): Markup | undefined {
  return primary_languages_supported.has(current_lang) ? richText('wizard_header_notifications') : undefined;
}

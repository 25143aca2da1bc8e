/*
 * Holds the full table of menu rows and cuts it down for one edition, language and scope. Each
 * rule puts ids into a set made afresh per call, and one filter at the end drops them, so the
 * rules may stand in any order and may name the same id twice. The table itself stays unchanged
 * and sets the order of the result.
 */
import { primary_languages_supported, secondary_languages_supported } from '../platform/languages';
import type { TextKey } from '../res';

export interface MenuRow {
  id: string;
  /** The name of its pictures, by which its question is known too. */
  img_url: string;
  /** A catalogue key. */
  label: TextKey;
  group: (typeof menu_groups)[number];
}

/** In the order in which they stand. */
export const menu_groups = ['nutrition', 'general', 'training'] as const;

/**
 * Without a fourth argument a row belongs to 'training', as 'Audio' does although it stands
 * between two 'general' rows.
 */
const row = (id: string, img_url: string, label: TextKey, group: MenuRow['group'] = 'training') => ({
  id,
  img_url,
  label,
  group,
});

/**
 * The ids are plain strings to the compiler: one renamed here but not in `menuRows` would stay in
 * the menu unnoticed.
 */
const rows = [
  row('Goal', 'goal', 'settings_list_goal', 'nutrition'),
  row('Gender', 'my_body', 'settings_list_my_body', 'nutrition'),
  row('Muscles', 'muscles', 'settings_list_muscles'),
  row('Schedule2', 'schedule', 'settings_list_schedule'),
  row('AdaptiveProgression', 'adaptive_progression', 'settings_list_adaptive_progression'),
  row('FitnessTests', 'fitness_tests', 'settings_list_fitness_tests'),
  row('Gym', 'equipment', 'settings_list_equipment'),
  row('Preferences', 'preferences', 'settings_list_exercise_preferences'),
  row('Supersets', 'supersets', 'settings_list_supersets'),
  row('Joints', 'joints', 'basic_words_joints'),
  row('Recovery', 'recovery', 'settings_health_recovery_assessments'),
  row('AppPreferences', 'app_preferences', 'settings_list_app_preferences', 'general'),
  row('Audio', 'audio', 'settings_list_audio'),
  row('AccountSettings', 'my_account', 'settings_list_my_account', 'general'),
  row('ConnectWearables', 'connect_health', 'settings_connect_health_data', 'general'),
  row('Feedback', 'feedback', 'settings_header_rate_app', 'general'),
  row('NutritionSettingsCarouselItem', 'recommended_meals', 'nutrition_menu_settings', 'nutrition'),
  row('CustomTargetsCarouselItem', 'goal_arrow', 'nutrition_custom_targets', 'nutrition'),
];

/** The rows of the menu. What an edition presets, given by its scope, can't be changed there. */
export function menuRows(edition: string, language: string, scope: string): MenuRow[] {
  // Looks for text within `scope`, and each answer has to occur: 'goal' alone gives false for
  // `presets('goal', 'muscles')`, an empty scope false for both parts of `is_preset`.
  const presets = (...answers: string[]) => answers.every(answer => scope.includes(answer));
  const is_preset = presets('goal') || presets('equipment');
  const left_out = new Set<string>();
  const leaveOut = (when: boolean, ...ids: string[]) => {
    if (when) for (const id of ids) left_out.add(id);
  };
  leaveOut(!primary_languages_supported.has(language), 'Audio', 'CustomTargetsCarouselItem');
  leaveOut(!secondary_languages_supported.has(language), 'Supersets', 'NutritionSettingsCarouselItem');
  leaveOut(edition !== 'nutrition', 'NutritionSettingsCarouselItem', 'CustomTargetsCarouselItem');
  // Either answer is enough here: a scope of 'equipment' drops these as well as 'Gym', but keeps
  // 'Goal'.
  leaveOut(is_preset, 'Supersets', 'Audio', 'ConnectWearables');
  leaveOut(is_preset, 'NutritionSettingsCarouselItem', 'CustomTargetsCarouselItem');
  leaveOut(presets('goal'), 'Goal');
  leaveOut(presets('equipment'), 'Gym');
  leaveOut(presets('goal', 'muscles'), 'Muscles');
  return rows.filter(({ id }) => !left_out.has(id));
}

/** The questions of the questionnaires and of the settings. Screens that load later take them from here. */

import { type Markup, markup, richText } from '../platform/markup';
import type { TextKey } from '../res';
import {
  health_platform_name,
  local_notifications_enabled,
  schedule_notification_reminders,
} from './constants';
import { goals_presentation_v2 } from './flags';
import * as stored from './stored';

/** Catalogue keys by the id of a questionnaire's pane, or by the picture name of a settings page. */
const settings_questions_array: Readonly<Record<string, TextKey>> = {
  gym: 'wizard_header_equipment',
  goal: 'wizard_header_goal',
  preferences: 'wizard_header_difficulty',
  preferencessplit_1: 'wizard_header_difficulty',
  preferencessplit_2: 'wizard_header_experience',
  app_preferences: 'wizard_header_notifications',
  schedule: 'wizard_header_schedule_manage_schedule',
  schedule2: 'wizard_header_schedule_time_per_week',
  847: 'fitness_test_header_two_choice',
  854: 'fitness_test_header_two_choice',
  fit_test_prep_847: 'fit_test_name_847',
  fit_test_prep_854: 'fit_test_name_854',
  fit_test_prep_148: 'exercise_name_singular_148',
  fit_test_prep_887: 'exercise_name_singular_887',
  register_container: 'wizard_sign_up_prompt_header',
  muscles: 'wizard_header_muscles',
  my_body: 'wizard_header_gender',
  fitness_tests: 'fitness_test_header_main_list',
  feedback: 'settings_header_rate_quorva',
  gender: 'wizard_header_gender',
  joints: 'settings_header_joints',
  recovery: 'settings_header_skip_calibration',
  supersets: 'settings_header_structure',
  connect_health: 'settings_health_data',
  audio: 'settings_header_voice_guidance',
  nutrition_settings_carousel_item: 'nutrition_settings_foodrestriction_header',
  recommended_meals: 'nutrition_settings_foodrestriction_header',
  goal_arrow: 'nutrition_settings_custom_targets_header',
};

/** What stands in smaller type beneath a question. */
const subheads: Readonly<Record<string, TextKey>> = {
  connect_health: 'settings_heath_data_subhead',
  recommended_meals: 'nutrition_settings_foodrestriction_subheader',
};

/** The question of a pane or a settings page; empty when it has none. */
export function settingsQuestion(id: string): Markup {
  const key = questionKey(id);
  if (!key) return markup``;
  const subhead = subheads[id];
  if (subhead) {
    return markup`${richText(key)}<div class="question_container_subhead">${richText(subhead)}</div>`;
  }
  if (id === 'my_body' && stored.healthkit('gender').isOn()) {
    return markup`${richText(key)}<span class="apple_health_label"><br>(${health_platform_name})</span>`;
  }
  return richText(key);
}

function questionKey(id: string): TextKey | undefined {
  if (id === 'goal' && goals_presentation_v2) return 'wizard_header_goal_v2';
  const has_reminders = local_notifications_enabled || schedule_notification_reminders;
  if (id === 'app_preferences' && !has_reminders) return 'basic_words_measurement_system';
  return settings_questions_array[id];
}

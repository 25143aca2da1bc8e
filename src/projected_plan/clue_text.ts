/*
 * Builds the second half of the status line: the title of the chosen setting, and below it a clue.
 * An answer's type and text are joined to one key, which finds the title in the table and also
 * forms the catalogue key of the clue.
 */
import * as stored from '../common/stored';
import { type Markup, markup, richText } from '../platform/markup';
import type { TextKey } from '../res';
import type { Answer } from './coming_plan';

/** The settings whose values have a title and a clue, with the catalogue keys of the titles. */
const titles = {
  gym_1: 'wizard_option_equipment_gym',
  gym_0: 'wizard_option_equipment_home',
  gender_female: 'wizard_option_gender_female',
  gender_male: 'wizard_option_gender_male',
  goal_meso: 'wizard_option_goal_lose_fat_gain_muscle',
  goal_lean: 'wizard_option_goal_lose_fat',
  goal_bulk: 'wizard_option_goal_gain_muscle',
  goal_lifting: 'wizard_option_goal_get_strong',
  goal_cross_train: 'wizard_option_goal_cross_train',
  goal_running: 'wizard_option_goal_running',
  goal_healthy: 'wizard_option_goal_be_healthy',
  goal_cognitive_health: 'wizard_option_goal_cognitive_health',
  goal_sex_olympian: 'wizard_option_goal_sexual_health',
  quorva_managed_schedule_1: 'settings_headers_schedule_plan_it_all',
  quorva_managed_schedule_0: 'settings_headers_schedule_ill_manage',
  ...levels('difficulty_level', 'settings_headers_difficulty'),
  ...levels('experience_level', 'settings_headers_experience'),
} satisfies Record<string, TextKey>;

/**
 * Has to stay a function declaration: the table above calls it while the module loads, before this
 * line is reached. The cast gives back the exact keys that `Object.fromEntries` loses.
 */
function levels<Type extends string>(type: Type, title: TextKey) {
  const entries = [1, 2, 3, 4, 5].map(level => [`${type}_${level}`, title]);
  return Object.fromEntries(entries) as Record<`${Type}_${1 | 2 | 3 | 4 | 5}`, TextKey>;
}

/** What the status line says of an answer after its first words, in the languages that have this text. */
export function settingText({ type, text }: Pick<Answer, 'type' | 'text'>): Markup {
  // Type `goal` with text `bulk` gives `goal_bulk`. The cast promises too much, since most answers
  // have no entry, hence the `undefined` in the type of the title.
  const key = `${type}_${text}` as keyof typeof titles;
  const title: TextKey | undefined = titles[key];
  if (!title || stored.ab_test_type.get() !== 'wizard_clue_text_true') return markup``;
  return markup`<span id="projected_plan_selection_title"> - ${richText(title)}</span><div id="projected_plan_subtext">${richText(`wizard_notification_text_${key}`)}</div>`;
}

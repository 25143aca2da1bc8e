import { QVApp } from '../../app';
import { flags } from '../../common/device/flags';
import { findStore } from '../../platform/data';
import { type Markup, markup, richText } from '../../platform/markup';
import { type Component, type Description, find } from '../../platform/screen';
import type { TextKey } from '../../res';
import type { MenuPicture } from '../../res/picture.generated';

/** How a question changes: "next" and "previous" follow the pane, false is at once. */
export type Turn = 'next' | 'previous' | false;

interface Pane {
  question?: TextKey;
  /** What it is about, in the corner. */
  word?: TextKey;
  icon?: MenuPicture;
}

const preferences = { word: 'wizard_category_preferences', icon: 'preferences' } as const;
const schedule = { word: 'wizard_category_schedule', icon: 'schedule' } as const;
const fitness_test = { word: 'wizard_category_fit_test', icon: 'fitness_tests' } as const;

const panes: Readonly<Record<string, Pane>> = {
  gym: { question: 'wizard_header_equipment', word: 'wizard_category_equipment', icon: 'equipment' },
  gender: { question: 'wizard_header_gender', word: 'basic_words_gender', icon: 'my_body' },
  goal: { question: 'wizard_header_goal', word: 'wizard_category_goal', icon: 'goal' },
  preferencessplit_1: { question: 'wizard_header_difficulty', ...preferences },
  preferencessplit_2: { question: 'wizard_header_experience', ...preferences },
  schedule: { question: 'wizard_header_schedule_manage_schedule', ...schedule },
  schedule2: { question: 'wizard_header_schedule_time_per_week', ...schedule },
  my_body: { question: 'wizard_header_my_body', word: 'settings_list_my_body', icon: 'my_body' },
  muscles: { question: 'wizard_header_muscles', word: 'settings_list_muscles', icon: 'muscles' },
  supersets: { question: 'settings_header_structure', word: 'wizard_category_structure', icon: 'supersets' },
  nutrition_settings_carousel_item: {
    question: 'nutrition_settings_foodrestriction_header',
    word: 'wizard_category_preferences',
    icon: 'recommended_meals',
  },
  847: { question: 'fitness_test_header_two_choice', ...fitness_test },
  854: { question: 'fitness_test_header_two_choice', ...fitness_test },
  fit_test_prep_847: { question: 'fit_test_name_847', ...fitness_test },
  fit_test_prep_854: { question: 'fit_test_name_854', ...fitness_test },
  fit_test_prep_148: { question: 'exercise_name_singular_148', ...fitness_test },
  fit_test_prep_887: { question: 'exercise_name_singular_887', ...fitness_test },
  fitness_test_148: fitness_test,
  fitness_test_887: fitness_test,
  register_container: { question: 'wizard_sign_up_prompt_header' },
};

/** The place above the panes: the question, and in the corner what it is about. */
export function questionStrip(): Description {
  return {
    id: 'wizard_questions_carousel',
    docked: 'top',
    cls: 'wizard_questions',
    items: [
      {
        id: 'wizard_questions_carousel_contents',
        cls: 'question_container capital_first',
        role: 'heading',
      },
      { id: 'wizard_header', hidden: true },
    ],
  };
}

/** Shows the question of a pane. With a turn it comes along with the pane. */
export function showQuestion(pane_id: string, turn: Turn): void {
  const question = find('wizard_questions_carousel_contents');
  question?.hide(false);
  question?.setContent(questionOfPane(pane_id));
  question?.show(turn && { kind: 'slide', edge: turn === 'next' ? 'right' : 'left' });
  if (question) fitQuestion(question);
}

/** The strip grows for a question of more than two lines. */
function fitQuestion({ element }: Component): void {
  const line = Number.parseFloat(getComputedStyle(element).lineHeight);
  const lines = Math.max(2, Math.round(element.scrollHeight / line));
  find('wizard_carousel')?.parent?.element.style.setProperty('--question_lines', String(lines));
}

/** Names in the corner what a pane is about. */
export function showTopic(pane_id: string): void {
  const header = find('wizard_header');
  const { word, icon } = panes[pane_id] ?? {};
  if (!word) return header?.hide();
  header?.setContent(
    markup`<div class="in_row wizard_header_contents"><img src="resources/images/system_icons/menu/selected/${icon}.png" width="18" height="18" alt="">${richText(word)}</div>`,
  );
  header?.show();
}

/** The question of a pane; empty when it has none. */
function questionOfPane(pane_id: string): Markup {
  if (pane_id === 'fitness_test_148' || pane_id === 'fitness_test_887') {
    return levelQuestion(pane_id.slice('fitness_test_'.length));
  }
  const asked = otherWords(pane_id) ?? panes[pane_id]?.question;
  return asked ? richText(asked) : markup``;
}

/** Some users are asked in other words, and the questionnaire after the sign-up asks so, too. */
function otherWords(pane_id: string): TextKey | undefined {
  if (pane_id === 'goal' && flags.goals_presentation_v2) return 'wizard_header_goal_v2';
  if (!find('wizard_carousel_sheet')) return undefined;
  if (pane_id === 'schedule2') return 'wizard_header_schedule_manage_time_authwizard';
  if (pane_id !== 'gym') return undefined;
  const is_home = QVApp.preferences.preferenceText('gym') === '0';
  return `wizard_header_equipment_breakout_${is_home ? 'home' : 'gym'}`;
}

/** "What's the hardest pushup version you can do for 5 repetitions?" */
function levelQuestion(test_id: string): Markup {
  const { test_names, timed_tests } = QVApp.fitness_tests;
  const record = findStore<{ id: number; name: string }>('fitness_tests_main')?.find('id', Number(test_id));
  const name = test_names[test_id] ?? record?.get('name');
  const end = `fitness_test_header_bodyweight_2${timed_tests.has(Number(test_id)) ? '_time' : ''}` as const;
  return markup`<span class="wizard_bodyweight_question">${richText('fitness_test_header_bodyweight_1')}${name}${richText(end)}</span>`;
}

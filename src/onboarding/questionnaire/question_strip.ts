import { QVApp } from '../../app';
import { settingsQuestion } from '../../common/questions';
import { findStore } from '../../platform/data';
import { type Markup, markup, richText } from '../../platform/markup';
import { type Component, type Description, find } from '../../platform/screen';
import type { TextKey } from '../../res';

/** How a question changes: "next" and "previous" follow the pane, false is at once. */
export type Turn = 'next' | 'previous' | false;

interface Badge {
  word: TextKey;
  icon: string;
}

const preferences: Badge = { word: 'wizard_category_preferences', icon: 'preferences' };
const schedule: Badge = { word: 'wizard_category_schedule', icon: 'schedule' };
const fitness_test: Badge = { word: 'wizard_category_fit_test', icon: 'fitness_tests' };
const tests = ['847', '854', '148', '887'];

/** What a pane is about, by its id. */
const badges: Readonly<Record<string, Badge>> = {
  gym: { word: 'wizard_category_equipment', icon: 'equipment' },
  gender: { word: 'basic_words_gender', icon: 'my_body' },
  goal: { word: 'wizard_category_goal', icon: 'goal' },
  preferencessplit_1: preferences,
  preferencessplit_2: preferences,
  schedule,
  schedule2: schedule,
  my_body: { word: 'settings_list_my_body', icon: 'my_body' },
  muscles: { word: 'settings_list_muscles', icon: 'muscles' },
  supersets: { word: 'wizard_category_structure', icon: 'supersets' },
  nutrition_settings_carousel_item: { ...preferences, icon: 'recommended_meals' },
  ...Object.fromEntries(
    tests.flatMap(id => [id, `fit_test_prep_${id}`, `fitness_test_${id}`]).map(id => [id, fitness_test]),
  ),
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
        cls: 'question_container',
        // A screen reader reads out each new question.
        listeners: { initialize: (question: Component) => question.element.setAttribute('role', 'status') },
      },
      { id: 'wizard_header', hidden: true },
    ],
  };
}

/** Shows the question of a pane. With a turn it comes along with the pane. */
export function showQuestion(pane_id: string, turn: Turn): void {
  const question = find('wizard_questions_carousel_contents');
  question?.hide(false);
  question?.setContent(getWizardQuestionString(pane_id));
  question?.show(turn && { kind: 'slide', edge: turn === 'next' ? 'right' : 'left' });
  if (question) fitQuestion(question.element);
}

/** A question that would leave the strip stands in smaller type. */
function fitQuestion(question: HTMLElement): void {
  question.classList.remove('long_question');
  const room = find('wizard_questions_carousel')!.element.clientHeight;
  question.classList.toggle('long_question', question.offsetHeight > room);
}

/** Names in the corner what a pane is about. */
export function setWizardHeader(pane_id: string): void {
  const header = find('wizard_header');
  const badge = badges[pane_id];
  if (!badge) return header?.hide();
  header?.setContent(
    markup`<div class="wizard_header_contents">${richText(badge.word)}<br><img src="resources/images/system_icons/menu/selected/${badge.icon}.png" width="24" height="24" alt=""></div>`,
  );
  header?.show();
}

/** The question of a pane; empty when it has none. */
function getWizardQuestionString(pane_id: string): Markup {
  if (pane_id === 'my_body') return richText('wizard_header_my_body');
  if (pane_id === 'fitness_test_148' || pane_id === 'fitness_test_887') {
    return levelQuestion(pane_id.slice('fitness_test_'.length));
  }
  const asked = find('wizard_carousel_sheet') ? testsQuestion(pane_id) : undefined;
  return asked ? richText(asked) : settingsQuestion(pane_id);
}

/** What the questionnaire after the sign-up asks in other words. */
function testsQuestion(pane_id: string): TextKey | undefined {
  if (pane_id === 'schedule2') return 'wizard_header_schedule_manage_time_authwizard';
  if (pane_id !== 'gym') return undefined;
  const is_home = QVApp.preferences.preferenceText('gym') === '0';
  return `wizard_header_equipment_breakout_${is_home ? 'home' : 'gym'}`;
}

/** "What's the hardest pushup version you can do for 5 repetitions?" */
function levelQuestion(test_id: string): Markup {
  const { fitness_test_human_name, fitness_tests_nonsetrep } = QVApp.fitness_tests;
  const record = findStore<{ id: number; name: string }>('fitness_tests_main')?.find('id', Number(test_id));
  const name = fitness_test_human_name[test_id] ?? record?.get('name');
  const end = `fitness_test_header_bodyweight_2${fitness_tests_nonsetrep[test_id] ? '_time' : ''}` as const;
  return markup`<span class="wizard_bodyweight_question">${richText('fitness_test_header_bodyweight_1')}${name}${richText(end)}</span>`;
}

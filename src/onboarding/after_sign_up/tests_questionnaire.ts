import type { AnswerGroups } from '../../../protocol';
import { QVApp } from '../../app';
import { type Markup, markup, richText } from '../../platform/markup';
import { type Description, find, viewport } from '../../platform/screen';
import type { TextKey } from '../../res';
import { addQuestionnaire } from '../questionnaire/containers';
import type { Question } from '../questionnaire/questions';
import { offerWayOn } from '../questionnaire/way_on';
import { guidePage } from './guide_page';

const topic = { word: 'wizard_category_fit_test', icon: 'fitness_tests' } as const;

/** What the tests load, by their numbers. */
const joints: Readonly<Record<string, readonly AnswerGroups['joints_exclusion'][0][]>> = {
  847: ['hips'],
  854: ['shoulders', 'elbows'],
  148: ['shoulders', 'elbows', 'wrists', 'knees', 'ankles'],
  887: ['hips', 'knees', 'ankles'],
};

/** Whether the user spares none of the joints that a test loads. */
const isHarmless = (id: string | number): boolean =>
  !joints[id]!.some(joint => QVApp.preferences.preferenceText(joint) === '1');

/** Fetches the first fitness tests, each with a word before it, and gives the way to open them. */
export async function prepareTests(): Promise<() => void> {
  // The first answer makes room for the coming plan at once.
  await QVApp.projected_plan.prepareDrawing().catch(() => {});
  const level_tests = await QVApp.fitness_tests.builtInTests();
  const questions = [
    ...(['847', '854'] as const).filter(isHarmless).flatMap(choiceTest),
    ...level_tests.filter(({ own }) => isHarmless(own!.test_id!)).flatMap(levelTest),
    { pane: lastWord() },
  ];
  return () => openTests(questions);
}

function choiceTest(id: '847' | '854'): Question[] {
  const words = richText('fitness_test_header_two_choice');
  const pane = QVApp.fitness_tests.builtInTestPage(id);
  return [wordBeforeTest(id, richText(`fit_test_name_${id}`)), { pane, words, topic }];
}

/** "What's the hardest pushup version you can do for 5 repetitions?" */
function levelTest(pane: Description): Question[] {
  const id = pane.own!.test_id!;
  const name = richText(`exercise_name_singular_${id}` as TextKey);
  const words = markup`<span class="wizard_bodyweight_question">${richText('fitness_test_header_bodyweight_1')}${name}${richText('fitness_test_header_bodyweight_2')}</span>`;
  return [wordBeforeTest(id, name), { pane, words, topic }];
}

/** Leads through the tests. Every one may be left out. */
function openTests(questions: readonly Question[]): void {
  find('wizard_carousel_sheet')?.destroy();
  viewport.add({
    type: 'sheet.fullscreen.nodestroy',
    id: 'wizard_carousel_sheet',
    z: 290,
    // It comes to light as the question before it leaves.
    show_motion: false,
    hide_motion: { kind: 'slide', edge: 'left' },
  });
  addQuestionnaire('wizard_carousel_sheet', questions);
  offerWayOn();
}

/** Says what the next test is good for. */
function wordBeforeTest(id: string | number, words: Markup): Question {
  const pane = guidePage({
    id: `fit_test_prep_${id}`,
    picture: `fit_test_visual_${id}`,
    body: richText(`fit_test_prep_body_${id}` as TextKey),
  });
  return { pane, words, topic };
}

function lastWord(): Description {
  return guidePage({
    id: 'wizard_final_panel',
    picture: 'dumbbell',
    body: richText('wizard_premium_final_panel_body'),
  });
}

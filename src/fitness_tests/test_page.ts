/*
 * Builds the description of the page on which a fitness test is answered. The test's data_type
 * decides the wording of the question, the control for the answer and how the page scrolls. Levels
 * and names of choices come from rowsOf, and the controls themselves from weightAnswer,
 * levelAnswer and photoAnswer. A second, simpler page takes its words from the app's texts and
 * needs no record.
 */
import { questionHeading } from '../common/screen/questions';
import type { TextEnd, TextKey } from '../res';
import './test_page.css';
import { exerciseInstructions } from '../common/exercises/exercise_instructions';
import { wholeWords } from '../common/screen/whole_words';
import { withinSentence } from '../common/screen/within_sentence';
import { type Content, type Markup, markup, richText } from '../platform/markup';
import type { Description, Items } from '../platform/screen';
import { levelAnswer, opensAtFirstLevel } from './level_answer';
import { photoAnswer } from './photo_answer';
import { rowsOf } from './test_details';
import { type FitnessTest, test_names, timed_tests } from './test_records';
import { weightAnswer } from './weight_answer';

declare module '../platform/screen/description' {
  interface OwnSettings {
    /**
     * The check before a workout reads it from the page in view, to look up the stored answer and
     * to tell which test was taken.
     */
    test_id: number;
    /** Of the test that a check shows. */
    test_name: string;
  }
}

/** The page on which the user answers a test: with a weight, the hardest level they can do, or one of two pictures. */
export function testPage(test: FitnessTest): Description {
  // Rows are compared with it by ===, so it has to be a number.
  const id = Number(test.id);
  // A name made for use in questions goes before that of the record; 195, for one, has its own
  // text.
  const name = withinSentence(test_names[id] ?? test.name);
  const { data_type } = test;
  // With levels, the page stands still and the instructions scroll in the height that is left.
  // They get no content here, since it depends on the level in view.
  const is_select = data_type === 'select';
  return {
    id: `fitness_test_${id}`,
    cls: `section_header_multiple fitness_test register_category photo_buttons ${data_type}`,
    own: { test_id: id },
    layout: 'vertical',
    scroll: is_select ? false : 'vertical',
    items: [
      {
        cls: 'in_row section_header_image section_header_image_minor',
        content: markup`<span class="disc sign_disc ion-ios-flask" aria-hidden="true"></span><div class="section_header_body" role="heading" aria-level="2">${wholeWords(question(data_type, id, name))}</div>`,
      },
      ...answer(test, id),
      {
        type: 'container',
        id: `fitness_test_instructions_${id}`,
        cls: 'fitness_test_instructions',
        ...(is_select ? { flex: 1, scroll: 'vertical' } : { content: instructions(test, name) }),
      },
    ],
  };
}

/**
 * Any type other than two_choice and input is asked as a bodyweight test.
 */
function question(data_type: string, id: number, name: string): Markup {
  if (data_type === 'two_choice') return richText('fitness_test_header_two_choice');
  const part = (end: TextEnd<'fitness_test_header_'>) => richText(`fitness_test_header_${end}`);
  if (data_type === 'input') return markup`${part('one_rep_1')}${name}${part('one_rep_2')}`;
  // Test 106 is held for a time and gets "bodyweight_2_time"; 148 is repeated and gets
  // "bodyweight_2".
  const end = part(`bodyweight_2${timed_tests.has(id) ? '_time' : ''}`);
  const hint =
    !opensAtFirstLevel(id) &&
    markup` <span class="sub_text best_guess">${richText('settings_fitness_tests_best_guess')}</span>`;
  return markup`<span class="level_question">${part('bodyweight_1')}${name}${end}</span>${hint}`;
}

/**
 * A weight needs no rows, so it returns before they are looked up and can be answered without a
 * connection.
 */
function answer({ data_type }: FitnessTest, id: number): Items {
  if (data_type === 'input') return [weightAnswer(id)];
  const rows = rowsOf(id);
  // Only a connection can bring them.
  if (rows.count() === 0) {
    // Replaces just the control; the question above and the container of instructions below
    // remain.
    return [questionHeading(richText('dialogs_no_internet_connection'))];
  }
  if (data_type === 'select') return levelAnswer(id, rows);
  // An absent row gives an empty name, so the pictures can still be tapped.
  const name = (order: number) => rows.find('order', order)?.get('name') ?? '';
  // Order 1 goes with answer 1 and order 2 with answer 0, the same sequence as option_1 and
  // option_0 in builtInTestPage.
  return [photoAnswer(id, [name(1), name(2)], 'detail')];
}

/**
 * Called for weights and two-choice tests. The latter get the name as a title in place of a
 * picture, as their photos already stand above.
 */
function instructions(test: FitnessTest, name: string): Markup {
  const is_two_choice = test.data_type === 'two_choice';
  const { whole } = exerciseInstructions(test, name, is_two_choice ? { title: name } : { figure: 'picture' });
  return markup`<div class="framed_card exercise-instructions">${whole}</div>`;
}

/** The page of one of the two-choice tests whose texts the app brings along. */
export function builtInTestPage(fit_test_id: string): Description {
  // The cast hides the key from the compiler: an id needs texts for option_1, option_0 and
  // instructions. For 847 the first key is "fitness_test_option_1_847".
  const words = (part: string): Content => richText(`fitness_test_${part}_${fit_test_id}` as TextKey);
  return {
    id: fit_test_id,
    cls: 'fitness_test photo_buttons two_choice',
    layout: 'vertical',
    scroll: 'vertical',
    items: [
      photoAnswer(Number(fit_test_id), [words('option_1'), words('option_0')], fit_test_id),
      {
        cls: 'fitness_test_instructions',
        content: markup`<div class="framed_card exercise-instructions instructions_body">${words('instructions')}</div>`,
      },
    ],
  };
}

import './information_sets.css';
import { markup, richText } from '../../../platform/markup';
import { Container, type Description, Form, find } from '../../../platform/screen';
import { RestartableTask } from '../../../platform/tasks';
import { text } from '../../../res';
import type { Exercise_Info } from '../../plan';
import { activeCard, exerciseOf, exercisesStore } from '../day';
import { isExerciseDone, isRecorded, setNumbers, shownSet } from './protocol';
import { completedButton } from './set_buttons';
import { resetProtocolContents } from './set_controls';
import { addSet, editProtocolForm, submitProtocol } from './set_editing';
import { inputForm } from './set_form';

/** The page counts as further cards: this is the one of its button, and each of its sets has one behind it. */
const page_card = 10;

let shown_exercise = -1;
let stopFollowing = (): void => {};

/**
 * Shows the sets of an exercise as rows on its information page, where some users log them instead of on the
 * card. The rows follow what becomes of the sets.
 */
export function fillInformationSets(ex_ord: number): void {
  shown_exercise = ex_ord;
  stopFollowing();
  stopFollowing = exercisesStore()?.on('change', () => draw.start()) ?? stopFollowing;
  drawSets();
}

// What is typed in several rows is saved row by row: they are drawn anew when all is saved.
const draw = new RestartableTask(drawSets);

function drawSets(): void {
  const exercise = exerciseOf(shown_exercise)?.data();
  if (!exercise) return;
  const { protocol } = exercise;
  const current = shownSet(protocol);
  find('ex_info_sheet')?.toggleClass('completed_exercise', isExerciseDone(exercise));
  // The button stays: it knows which set its last tap was for.
  if (find(`completed_button${page_card}`)) resetProtocolContents(exercise.ex_ord, page_card);
  else {
    find('prot_holder_ex_info', Container)?.addAll([
      completedButton(exercise, current, page_card),
      { id: 'prot_inputs_container_ex_info', items: [] },
      {
        type: 'button',
        cls: 'text_button',
        icon: 'ion-plus',
        text: richText('buttons_add_set'),
        handler: () => addSet(shown_exercise, activeCard()?.own.card_number),
      },
    ]);
  }
  const rows = setNumbers(protocol).map(set => row(exercise, set, current));
  find('prot_inputs_container_ex_info', Container)?.replaceItems(rows);
  for (const form of rowForms()) for (const field of form?.fields ?? []) field.on('action', saveTyped);
}

function row({ protocol, protocol_type }: Exercise_Info, set: number, current: number): Description {
  const state = set === current ? 'current_set' : set < current ? 'completed_set' : '';
  const mark = markup`<span class="ion-checkmark" role="img" aria-label="${text('basic_words_done_completed')}"></span>`;
  return {
    cls: `protocol_row ${state}`,
    layout: 'horizontal',
    align: 'center',
    items: [
      { cls: 'list_counter_number', content: isRecorded(protocol[set]) ? mark : set },
      { ...inputForm(protocol[set]!, protocol_type, page_card + set), flex: 1 },
    ],
  };
}

function rowForms(): (Form | undefined)[] {
  const sets = setNumbers(exerciseOf(shown_exercise)?.get('protocol') ?? {});
  return sets.map(set => find(`perf_inputs${page_card + set}`, Form));
}

/** Saves every row in which something was typed. */
function saveTyped(): void {
  const typed = rowForms().map(form => form?.fields.some(field => field.getValue()));
  if (!typed.some(Boolean)) return;
  for (const [place, is_typed] of typed.entries()) {
    if (is_typed) editProtocolForm(shown_exercise, place + 1, page_card + place + 1);
  }
  submitProtocol(shown_exercise);
}

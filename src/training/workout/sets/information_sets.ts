import { exerciseOf, exercisesStore } from '../../session/day';
import type { ExerciseInfo } from '../../session/exercises';
import { isExerciseDone, isRecorded, setNumbers, shownSet } from '../../session/sets';
import { activeCard } from '../active_card';
import './information_sets.css';
import { markup, richText } from '../../../platform/markup';
import { phone } from '../../../platform/phone';
import { type Component, Container, type Description, Form, find, the } from '../../../platform/screen';
import { RestartableTask } from '../../../platform/tasks';
import { text } from '../../../res';
import { change } from '../../session/session';
import { edit, endEditing } from '../../session/steps';
import { editedSet } from './editor_parts';
import { forgetEarlierSets } from './seen_set';
import { tickButtons } from './set_buttons';
import { showSetOnCard } from './set_controls';
import { addSet, keepTyped, keepTypedValues } from './set_editing';
import { inputForm, showValues } from './set_form';

/** The page counts as further cards: this is the one of its button, and each of its sets has one behind it. */
const page_card = 10;

let shown_exercise = -1;
let stopFollowing = (): void => {};

/**
 * Shows the sets of an exercise as rows on its information page, where some users log them instead of on the
 * card. The rows follow what becomes of the sets.
 */
export function fillInformationSets(ex_ord: number): void {
  if (ex_ord !== shown_exercise) saveTyped();
  shown_exercise = ex_ord;
  stopFollowing();
  stopFollowing = exercisesStore()?.on('change', () => draw.start()) ?? stopFollowing;
  drawSets();
}

const draw = new RestartableTask(drawSets);

function drawSets(): void {
  const exercise = exerciseOf(shown_exercise)?.data();
  const holder = find('prot_holder_ex_info', Container);
  if (!exercise || !holder) return;
  the('ex_info_sheet').toggleClass('completed_exercise', isExerciseDone(exercise));
  if (holder.items.length === 0) holder.addAll(parts());
  showSetOnCard(exercise.ex_ord, page_card);
  drawRows(exercise, find('prot_inputs_container_ex_info', Container)!);
}

function parts(): Description[] {
  return [
    tickButtons(page_card),
    { id: 'prot_inputs_container_ex_info', items: [], listeners: { initialize: followTyping } },
    {
      type: 'button',
      cls: 'text_button',
      icon: 'ion-plus',
      text: richText('buttons_add_set'),
      handler: () => addSet(shown_exercise, activeCard()!.own.card_number),
    },
  ];
}

/** A user who types into a row is left in peace until the keypad goes. */
function followTyping(rows: Container): void {
  const { element } = rows;
  phone.app.on('pause', keepTyped);
  element.addEventListener('focusin', ({ target }) => {
    const instance = rows.items.findIndex(row => row.element.contains(target as Element)) + 1;
    const card_number = page_card + instance;
    change(edit({ ex_ord: shown_exercise, instance, card_number, is_new: false, is_row: true }));
  });
  element.addEventListener('focusout', ({ relatedTarget }) => {
    if (!element.contains(relatedTarget as Element | null)) change(endEditing);
  });
}

/** Rows stay where they are: the user may be typing into one while the rest of another exercise ends. */
function drawRows(exercise: ExerciseInfo, rows: Container): void {
  const { ex_id, protocol } = exercise;
  if (rows.own.ex_id !== ex_id) rows.removeAll();
  rows.own.ex_id = ex_id;
  const sets = setNumbers(protocol);
  for (const row of rows.items.slice(sets.length)) row.destroy();
  const current = shownSet(protocol);
  for (const set of sets) {
    const row = rows.items[set - 1] ?? addRow(exercise, set, rows);
    row.toggleClass('current_set', set === current);
    row.toggleClass('completed_set', set < current);
    the(`set_number${page_card + set}`).setContent(isRecorded(protocol[set]) ? doneMark() : set);
    showValues(rowForm(set), exercise, set);
  }
}

const doneMark = () =>
  markup`<span class="ion-checkmark" role="img" aria-label="${text('basic_words_done_completed')}"></span>`;

function addRow(exercise: ExerciseInfo, set: number, rows: Container): Component {
  const row = rows.add({
    cls: 'protocol_row',
    layout: 'horizontal',
    align: 'center',
    listeners: { destroy: () => editedSet(page_card + set) && change(endEditing) },
    items: [
      { id: `set_number${page_card + set}`, cls: 'disc list_counter_number' },
      { ...inputForm(exercise.protocol[set]!, exercise, page_card + set), flex: 1 },
    ],
  });
  for (const field of rowForm(set)?.fields ?? []) field.on('action', saveTyped);
  return row;
}

function rowForm(set: number): Form | undefined {
  return find(`perf_inputs${page_card + set}`, Form);
}

/** Saves every row in which something was typed. */
function saveTyped(): void {
  const sets = setNumbers(exerciseOf(shown_exercise)?.get('protocol') ?? {});
  const typed = sets.filter(set => rowForm(set)?.fields.some(field => field.getValue()));
  for (const set of typed) {
    keepTypedValues(shown_exercise, set, page_card + set);
    for (const field of rowForm(set)?.fields ?? []) field.setValue('');
  }
  if (typed.length === 0) return;
  drawSets();
  // The tap that closed the keypad may be one on the tick, and means what was typed.
  forgetEarlierSets();
}

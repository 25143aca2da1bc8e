import { type Markup, markup, richText } from '../../../platform/markup';
import {
  type ButtonDescription,
  Container,
  type Description,
  Form,
  find,
  the,
  theKeypad,
} from '../../../platform/screen';
import { text } from '../../../res';
import type { ExerciseInfo } from '../../session/exercises';
import { change, type EditedSet, session } from '../../session/session';
import { edit, endEditing, noteEdited } from '../../session/steps';
import { glideOnCard } from './editor_motion';
import { inputForm, showValues } from './set_form';

/** What the buttons of the editor do. */
interface EditorActions {
  confirm(): void;
  /** Goes so many sets on, or back. */
  move(by: 1 | -1): void;
  add(): void;
  remove(): void;
}

// The parts of a card that give way to the editor.
const summary_parts = ['completed_button', 'performance_button'];

/** While the sets of a newly added exercise are first entered, the editor stays open until "done". */
export function isAddingExercise(): boolean {
  return session.edited?.is_new === true;
}

/** The set that the open editor of a card is about; undefined when none is open there. */
export function editedSet(card_number: number): EditedSet | undefined {
  return session.edited?.card_number === card_number ? session.edited : undefined;
}

/** The form of the open editor of a card. */
export function editorForm(card_number: number): Form | undefined {
  return find(`perf_inputs${card_number}`, Form);
}

/** Puts the editor of a set in place of the card's summary. */
export function buildEditor(exercise: ExerciseInfo, edited: EditedSet, actions: EditorActions): void {
  const { instance, card_number } = edited;
  change(edit(edited));
  for (const part of summary_parts) the(`${part}${card_number}`).hide();
  the(`ex_information${card_number}`, Container).add(editorHead(card_number, actions));
  const holder = the(`prot_holder_ex_${card_number}`, Container);
  holder.addClass('show_protocol_inputs');
  const form = holder.add(inputForm(exercise.protocol[instance]!, exercise, card_number)) as Form;
  holder.add(setCountButtons(edited, actions));
  form.addClass('answers_taps', 'docks_keypad', 'lowers_keypad');
  for (const field of form.fields) {
    field.on('action', actions.confirm);
    field.on('keypadleave', () => glideOnCard(card_number, exercise.ex_ord));
  }
  the(`add_ex_protocol_done${card_number}`).show();
  showSetNumbers(card_number, instance, exercise.tot_inst);
}

/** The keypad stays open at the editor's buttons: they save what was typed themselves. */
function editorButton(id: string, cls: string, tap: () => void): ButtonDescription {
  return {
    type: 'button',
    id,
    cls: `set_text keeps_keypad ${cls}`,
    handler: (_, event: Event) => {
      // A tap on the picture around the editor means something else.
      event.stopPropagation();
      tap();
    },
  };
}

/** Which set is edited, and the way to its neighbours. */
function editorHead(card_number: number, actions: EditorActions): Description {
  return {
    id: `set_editor${card_number}`,
    cls: 'set_editor',
    listeners: { destroy: () => change(endEditing) },
    items: [
      {
        id: `setnumbers${card_number}`,
        cls: 'set_text_container keeps_keypad',
        layout: 'horizontal',
        // A tap too much hits the place where the arrow was.
        listeners: { tap: (_, { event }) => event.stopPropagation() },
        item_defaults: { flex: 1 },
        items: [
          {
            ...editorButton(`setnumbers_previous${card_number}`, 'set_previous', () => actions.move(-1)),
            content: arrow('left'),
          },
          { id: `setnumbers_current${card_number}`, cls: 'set_text setnumbers_current' },
          {
            ...editorButton(`setnumbers_next${card_number}`, 'set_next', () => actions.move(1)),
            content: arrow('right'),
          },
        ],
      },
    ],
  };
}

/** One set more or less, below the fields. */
function setCountButtons({ card_number, is_new }: EditedSet, actions: EditorActions): Description {
  return {
    id: `set_count${card_number}`,
    cls: 'set_count',
    layout: 'horizontal',
    pack: 'center',
    items: [
      {
        ...editorButton(`removeset_ex${card_number}`, 'removeset', actions.remove),
        icon: 'ion-ios-minus',
        text: richText('buttons_remove_set'),
        disabled: is_new,
        disabled_class: 'hidden_opacity',
      },
      {
        ...editorButton(`addset_ex${card_number}`, 'addset', actions.add),
        icon: 'ion-ios-plus',
        text: richText('buttons_add_set'),
      },
    ],
  };
}

const arrow = (side: 'left' | 'right'): Markup =>
  markup`<span class="disc sign_disc ion-chevron-${side}" aria-hidden="true"></span>`;

function showSetNumbers(card_number: number, instance: number, tot_inst: number): void {
  const counter = (number: number) =>
    `${text('ex_main_set_counter_1')}${number}${text('ex_main_set_counter_2')}${tot_inst}`;
  the(`setnumbers_current${card_number}`).setContent(counter(instance));
  // The arrows stay as they are: a quick finger is on one of them already.
  const lead = (id: string, to: number) => {
    const button = the(`${id}${card_number}`);
    const is_end = to < 1 || to > tot_inst;
    button.element.ariaLabel = counter(is_end ? instance : to);
    button.setDisabled(is_end);
  };
  lead('setnumbers_previous', instance - 1);
  lead('setnumbers_next', instance + 1);
}

/** Shows another set of the exercise in the open editor, or the same one with new values. */
export function refreshEditor(exercise: ExerciseInfo, instance: number, card_number: number): void {
  if (!editedSet(card_number)) return;
  change(noteEdited({ instance }));
  showSetNumbers(card_number, instance, exercise.tot_inst);
  const form = editorForm(card_number);
  showValues(form, exercise, instance);
  for (const field of form?.fields ?? []) field.setValue('');
}

/** Closes the editor of a card and shows the summary again. */
export function closeEditor(card_number: number): void {
  const edited = editedSet(card_number);
  if (!edited) return;
  if (isAddingExercise()) return change(noteEdited({ is_saved: true }));
  glideOnCard(card_number, edited.ex_ord);
  const keypad = theKeypad();
  if (keypad.field && editorForm(card_number)?.fields.includes(keypad.field)) keypad.dismiss();
  the(`set_editor${card_number}`).destroy();
  editorForm(card_number)?.destroy();
  the(`set_count${card_number}`).destroy();
  the(`add_ex_protocol_done${card_number}`).hide();
  the(`prot_holder_ex_${card_number}`).removeClass('show_protocol_inputs');
  for (const part of summary_parts) the(`${part}${card_number}`).show();
  // A keyboard or screen reader goes on where it opened the editor.
  the(`performance_button${card_number}`).element.focus({ preventScroll: true });
}

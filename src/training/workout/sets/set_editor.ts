import { QVApp } from '../../../app';
import { phone } from '../../../platform/phone';
import {
  Container,
  find,
  type KeypadField,
  page_duration,
  say,
  the,
  theKeypad,
} from '../../../platform/screen';
import { after } from '../../../platform/tasks';
import { exerciseOf, hasOpenSet } from '../../session/day';
import { change, type EditedSet, session } from '../../session/session';
import { noteEdited } from '../../session/steps';
import { glideOnCard } from './editor_motion';
import { buildEditor, closeEditor, editedSet, editorForm } from './editor_parts';
import { showSetOnCard } from './set_controls';
import { addSet, keepTyped, keepTypedValues, removeSet } from './set_editing';
import { finishExercise } from './set_finishing';

/** Opens the editor of a set on a card, with the keypad at the measurement of that place or at the last one. */
export function openEditor(edited: EditedSet, place = -1): void {
  const { ex_ord, instance, card_number } = edited;
  const exercise = exerciseOf(ex_ord)?.data();
  if (!exercise?.protocol[instance] || session.edited) return;
  const build = () =>
    buildEditor(exercise, edited, {
      confirm: () => saveOpenEditor(card_number),
      move: by => showOtherSet(card_number, by),
      add: () => saveThen(card_number, edited => addSet(edited.ex_ord, card_number)),
      remove: () => saveThen(card_number, edited => removeSet(edited.ex_ord, card_number, edited.instance)),
    });
  const fieldToType = () => editorForm(card_number)?.fields.at(place) as KeypadField | undefined;
  phone.app.on('pause', keepTyped);
  QVApp.net.reportUsage('exercise_protocol', 'show', undefined, true);

  const pages = find('training_carousel', Container);
  const cards = find('exercises_carousel');
  if (!pages?.activeItem || !cards || pages.activeItem === cards) {
    glideOnCard(card_number, ex_ord);
    build();
    const field = fieldToType();
    if (field) theKeypad().showBy(field);
    return;
  }
  build();
  const field = fieldToType();
  // The form has its room from the start: it doesn't move as the keypad comes.
  field?.addClass('awaits_keypad');
  pages.setActive(cards);
  after(page_duration + 150, () => {
    // A user who was quick is at another tab by now.
    if (field && QVApp.ui.opened().tab === 'training') theKeypad().offerTo(field);
    field?.removeClass('awaits_keypad');
  });
}

/**
 * Saves what the open editor of a card holds and closes it; false when none is open. The card goes on with the first
 * set that isn't done, whichever was corrected.
 */
export function saveOpenEditor(card_number: number): boolean {
  return saveThen(card_number, ({ ex_ord }) => {
    closeEditor(card_number);
    // The editor of a new exercise stays open, at the same set.
    showSetOnCard(ex_ord, card_number, editedSet(card_number)?.instance);
  });
}

/** Saves what the open editor of a card holds, and goes on; false when none is open. */
function saveThen(card_number: number, goOn: (edited: EditedSet) => void): boolean {
  const before = editedSet(card_number);
  if (!before) return false;
  keepTypedValues(before.ex_ord, before.instance, card_number);
  const edited = editedSet(card_number)!;
  goOn(edited);
  const exercise = exerciseOf(edited.ex_ord)?.data();
  // Unless a set was added to it.
  const is_done = edited.has_completed && exercise && !hasOpenSet(exercise);
  if (!session.edited && is_done) finishExercise(edited.ex_ord);
  return true;
}

function showOtherSet(card_number: number, by: 1 | -1): void {
  saveThen(card_number, ({ ex_ord, instance }) => showSetOnCard(ex_ord, card_number, instance + by));
  say(the(`setnumbers_current${card_number}`).element.textContent);
}

/** Ends the editing of a set, also the entry of a newly added exercise's sets; false when nothing is open there. */
export function finishEditing(): boolean {
  const { edited } = session;
  if (!edited) return false;
  if (edited.is_row) {
    theKeypad().hide();
    return true;
  }
  change(noteEdited({ is_new: false }));
  return saveOpenEditor(edited.card_number);
}

/** Keeps what was typed for an exercise that is no longer in front, and closes its editor. */
export function finishEditingOfOthers(): void {
  if (session.edited?.ex_ord !== session.in_front) finishEditing();
}

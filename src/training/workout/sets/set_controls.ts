import { find, the } from '../../../platform/screen';
import { exerciseOf } from '../../session/day';
import { session } from '../../session/session';
import { shownSet } from '../../session/sets';
import { closeEditor, editedSet, refreshEditor } from './editor_parts';
import { noteSeenSet } from './seen_set';
import { textsOfSet } from './set_form';

/** Shows a set of an exercise in the controls of a card: that one, else the first that isn't done. */
export function showSetOnCard(ex_ord: number, card_number: number, instance?: number): void {
  const exercise = exerciseOf(ex_ord)?.data();
  const tick_button = find(`completed_button${card_number}`);
  if (!exercise || !tick_button) return;
  const shown = instance ?? shownSet(exercise.protocol);
  if (!exercise.protocol[shown]) return;

  const texts = textsOfSet(exercise, shown);
  tick_button.setContent(texts.completed_button);
  tick_button.removeClass('just_ticked');
  the(`countdown_button${card_number}`).toggleClass('is_offered', texts.has_countdown);
  if (session.in_front === ex_ord) noteSeenSet(exercise, shown);
  // Only the user's own tick lets the look of the card fade.
  find(`exercise_tab${card_number}`)?.removeClass('standard_transition');
  find(`performance_button${card_number}`)?.setContent(texts.performance_button);

  const edited = editedSet(card_number);
  if (edited?.ex_ord === ex_ord) refreshEditor(exercise, shown, card_number);
  else if (edited) closeEditor(card_number);
}

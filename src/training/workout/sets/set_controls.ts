import { find } from '../../../platform/screen';
import { after } from '../../../platform/tasks';
import { exerciseOf } from '../../session/day';
import { shownSet } from '../../session/sets';
import { closeEditor, editedSet, refreshEditor } from './editor_parts';
import { showSet } from './seen_set';
import { textsOfSet } from './set_form';

/** The tick of a card doesn't answer for so many ms. */
export function pauseTick(card_number: number, ms: number): void {
  const button = find(`completed_button${card_number}`);
  if (!button) return;
  button.own.pause?.cancel();
  button.setDisabled(true);
  button.own.pause = after(ms, () => button.setDisabled(false));
}

/** A card takes the place of another one unseen: what the user saw until now was on that one. */
export function takeOverSeenSet(from: number, to: number): void {
  const [seen, tick_button] = [from, to].map(number => find(`completed_button${number}`));
  if (seen && tick_button) tick_button.own.shown = seen.own.shown;
}

/** Shows a set of an exercise in the controls of a card: that one, else the first that isn't done. */
export function showSetOnCard(ex_ord: number, card_number: number, instance?: number): void {
  const exercise = exerciseOf(ex_ord)?.data();
  const tick_button = find(`completed_button${card_number}`);
  if (!exercise || !tick_button) return;
  const shown = instance ?? shownSet(exercise.protocol);
  if (!exercise.protocol[shown]) return;

  const texts = textsOfSet(exercise, shown);
  const performance_button = find(`performance_button${card_number}`);
  tick_button.setContent(texts.completed_button);
  tick_button.removeClass('just_ticked');
  // The pause of another exercise is none of this one.
  if (tick_button.own.shown.ex_ord !== ex_ord) tick_button.setDisabled(false);
  tick_button.own.shown = showSet(exercise, shown, tick_button.own.shown);
  // Only the user's own tick lets the look of the card fade.
  find(`exercise_tab${card_number}`)?.removeClass('standard_transition');
  performance_button?.setContent(texts.performance_button);
  if (performance_button) performance_button.own.edits = { ex_ord, instance: shown, card_number };

  const edited = editedSet(card_number);
  if (edited?.ex_ord === ex_ord) refreshEditor(exercise, shown, card_number);
  else if (edited) closeEditor(card_number);
}

import { find } from '../../platform/screen';
import { exerciseAt } from './day';
import { editedSet, refreshEditor, restoreProtocolSummary } from './editor_parts';
import { shownSet } from './protocol';
import { setTexts } from './set_form';

/** Shows a set of an exercise in the controls of a card: that one, else the first that isn't done. */
export function resetProtocolContents(i: number, card_number: number, instance?: number): void {
  const exercise = exerciseAt(i)?.data();
  const tick_button = find(`completed_button${card_number}`);
  if (!exercise || !tick_button) return;
  const { protocol, protocol_type, tot_inst } = exercise;
  const shown = instance ?? shownSet(protocol);
  const set = protocol[shown];
  if (!set) return;

  const texts = setTexts(set, shown, tot_inst, protocol_type);
  const performance_button = find(`performance_button${card_number}`);
  tick_button.setContent(texts.completed_button);
  tick_button.removeClass('just_ticked');
  tick_button.setDisabled(false);
  // Only the user's own tick lets the look of the card fade.
  find(`exercise_tab${card_number}`)?.removeClass('standard_transition');
  performance_button?.setContent(texts.performance_button);
  for (const button of [tick_button, performance_button]) {
    if (button) Object.assign(button.own, { instance: shown, training_location_exercise: i });
  }

  const edited = editedSet(card_number);
  if (edited?.ex_ord === exercise.ex_ord) refreshEditor(exercise, shown, card_number);
  else if (edited) restoreProtocolSummary(card_number);
}

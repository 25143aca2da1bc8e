import { QVApp } from '../../app';
import { device_type } from '../../common/device';
import { flags } from '../../common/device/flags';
import { Container, find } from '../../platform/screen';
import { exerciseOf, exercisesStore, nextExercise, placeOf } from '../session/day';
import { session } from '../session/session';
import { cardOf } from './active_card';
import { bringExerciseInFront, fillCards } from './exercise_cards';
import { keepDoneSets } from './sets/changed_sets';
import { editorForm } from './sets/editor_parts';
import { finishEditing, openEditor } from './sets/set_editor';
import { finishExercise } from './sets/set_finishing';
import { fillTraining } from './training_fill';
import { rebuildTrainingScreen } from './training_reload';

/** Brings an exercise that the user has just added in front, with its first set open. */
export function showAddedExercise(ex_ord: number): void {
  finishEditing();
  const left = session.in_front;
  QVApp.completion.removeCompletion();
  if (exercisesStore()?.count() === 1) fillTraining();
  bringExerciseInFront(ex_ord);
  QVApp.checks.hideCheck();
  const card_number = cardOf(ex_ord);
  if (flags.exercise_card_protocol_focused) find('training_carousel', Container)?.setActive(1);
  else if (card_number !== undefined) openEditor({ ex_ord, instance: 1, card_number, is_new: true, left });
}

/** Takes an exercise out of the day and off the screen. The next one comes in front, or another one that is named. */
export function takeOutExercise(ex_ord: number, wanted?: number): void {
  const day = exercisesStore()!;
  const was_in_front = session.in_front === ex_ord;
  const next = exerciseOf(wanted)?.data() ?? nextExercise(ex_ord);
  day.removeAt(placeOf(ex_ord));
  day.save();
  // With the exercise goes what is open of it.
  finishEditing();
  const shown = next ?? day.at(0)?.data();
  if (!shown) return device_type === 'Tablet' ? rebuildTrainingScreen() : fillTraining();
  if (was_in_front) bringExerciseInFront(shown.ex_ord);
  else fillCards();
  // Without the last open set the workout is complete. One that was before is so again, without a word.
  QVApp.completion.refreshCompletion(wanted === undefined ? 'user_action' : 'refill');
  showPageBefore();
}

/** Ends an exercise with what was done of it. */
export function endExercise(ex_ord: number): void {
  finishEditing();
  keepDoneSets([exerciseOf(ex_ord)!]);
  fillCards();
  finishExercise(ex_ord);
  showPageBefore();
}

function showPageBefore(): void {
  if (device_type === 'Tablet' || flags.exercise_card_protocol_focused) return;
  find('training_carousel', Container)?.previous();
}

/** A user who goes back from a new exercise without having typed anything didn't want it: it goes again. */
export function takeBackNewExercise(): boolean {
  const { edited } = session;
  if (!edited?.is_new) return false;
  const sets = Object.values(exerciseOf(edited.ex_ord)?.get('protocol') ?? {});
  // What is being typed isn't in them yet. An entry that was ended without a value has left zeros.
  const typed = editorForm(edited.card_number)?.fields.map(field => field.getValue()) ?? [];
  if ([...typed, ...sets.flatMap(Object.values)].some(value => value && String(value) !== '0')) return false;
  QVApp.exercises.removeExercise(edited.ex_ord, edited.left);
  return true;
}

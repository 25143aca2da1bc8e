import { withTypedValue } from '../../../../protocol/sets';
import { QVApp } from '../../../app';
import type { DataRecord } from '../../../platform/data';
import { withPoint } from '../../../platform/numbers';
import { type Field, say, the } from '../../../platform/screen';
import { text } from '../../../res';
import { dayOfExercises, exerciseOf } from '../../session/day';
import type { ExerciseInfo, Sets } from '../../session/exercises';
import { isOver } from '../../session/kept';
import { change, is_set_timer_running, session } from '../../session/session';
import {
  doneSets,
  isComplete,
  isRecorded,
  nextSet,
  setNumbers,
  type TypedValue,
  withoutSet,
  withRecorded,
  withSetAdded,
  withValue,
} from '../../session/sets';
import { noteEdited } from '../../session/steps';
import { changeSets, followDone, keepSets } from './changed_sets';
import { closeEditor, editorForm, isAddingExercise } from './editor_parts';
import { showSetOnCard } from './set_controls';
import { finishExercise } from './set_finishing';

/** What a field of the editor says: the typed value, else the one that it shows, with all its decimals. */
function valueIn(field: Field<unknown>): string {
  return withPoint(String(field.getValue())) || field.own.full_value;
}

function typedValues(fields: readonly Field<unknown>[], set: number): TypedValue[] {
  return fields.map(field => ({ set, name: field.name, value: valueIn(field) }));
}

/** Keeps what was typed in a card's editor as the values of that set, and sends it. */
export function keepTypedValues(ex_ord: number, instance: number, card_number: number): void {
  const exercise = exerciseOf(ex_ord);
  const form = editorForm(card_number);
  const before = exercise?.get('protocol')[instance];
  if (!before || !form) return;
  const typed = form.fields.filter(field => field.getValue());
  let protocol = withTypedValues(exercise.get('protocol'), typed, instance);
  for (const field of form.fields) {
    protocol = withValue(protocol, instance, field.name, valueIn(field) || '0', isAddingExercise());
  }
  const entered = withEntered(exercise, protocol, instance, typed.length > 0);
  // A new exercise of a day that is over was done with all sets that were added to it, once its editor closes.
  const is_whole = session.edited?.has_completed && !isAddingExercise();
  keepSets(exercise, is_whole ? withRecorded(entered, setNumbers(entered)) : entered, {
    typed: typedValues(typed, instance),
  });
}

/**
 * The sets of an exercise after something was typed into one: what was corrected holds for those behind it. Numbers that
 * are entered on a day that is over say that the exercise was done; once the user has ticked some of its sets, that it was
 * done up to there.
 */
function withEntered(
  exercise: DataRecord<ExerciseInfo>,
  sets: Sets,
  instance: number,
  is_typed: boolean,
): Sets {
  if (!is_typed) return sets;
  const is_entered = isOver(dayOfExercises()) && !isRecorded(sets[instance]);
  if (!is_entered) return isRecorded(sets[instance]) ? followDone(exercise, sets, instance) : sets;
  const last = doneSets(sets).length > 0 ? instance : Number.POSITIVE_INFINITY;
  const entered = setNumbers(sets).filter(number => number <= last);
  const done = withRecorded(followDone(exercise, sets, instance), entered);
  if (isComplete([done])) change(noteEdited({ has_completed: true }));
  return done;
}

function withTypedValues(sets: Sets, fields: readonly Field<unknown>[], instance: number): Sets {
  const set = fields.reduce(
    (changed, field) => withTypedValue(changed, field.name, valueIn(field)),
    sets[instance]!,
  );
  return { ...sets, [instance]: set };
}

/**
 * Keeps what is typed in the open editor and leaves that as it is: a phone may end an app in the background. To a user who comes
 * back, half a number has said nothing of other sets yet.
 */
export function keepTyped(): void {
  const { edited } = session;
  const exercise = edited && exerciseOf(edited.ex_ord);
  if (!exercise) return;
  const { instance, card_number } = edited;
  const before = exercise.get('protocol')[instance];
  const changed = editorForm(card_number)?.fields.filter(
    field => valueIn(field) !== String(before?.[field.name] ?? ''),
  );
  if (!before || !changed?.length) return;
  const protocol = withTypedValues(exercise.get('protocol'), changed, instance);
  keepSets(exercise, withEntered(exercise, protocol, instance, true), {
    typed: typedValues(changed, instance),
  });
  changeSets(exercise, protocol);
}

/** Adds a set like the last one. */
export function addSet(ex_ord: number, card_number: number): void {
  const exercise = exerciseOf(ex_ord);
  if (!exercise) return;
  keepSets(exercise, withSetAdded(exercise.get('protocol')));
  the(`exercise_tab${card_number}`).removeClass('completed_exercise');
  QVApp.completion.removeCompletion();
  showChangedSets(ex_ord, card_number);
  QVApp.net.reportUsage('exercise_protocol', 'add_set');
}

/** Removes a set; with its only set the exercise leaves the day. */
export function removeSet(ex_ord: number, card_number: number, instance: number): void {
  const exercise = exerciseOf(ex_ord);
  if (!exercise) return;
  const { protocol: before, tot_inst } = exercise.data();
  if (tot_inst <= 1) {
    closeEditor(card_number);
    QVApp.exercises.removeExercise(ex_ord);
    return;
  }
  const protocol = withoutSet(before, instance);
  keepSets(exercise, protocol, { were_done: doneSets(before) });
  showChangedSets(ex_ord, card_number);
  QVApp.net.reportUsage('exercise_protocol', 'remove_set');
  // A user who takes away all that was left to do is done. A timer that runs belongs to another exercise.
  const is_done = nextSet(before) === instance && nextSet(protocol) === tot_inst;
  if (is_done && !is_set_timer_running) finishExercise(ex_ord);
}

function showChangedSets(ex_ord: number, card_number: number): void {
  closeEditor(card_number);
  showSetOnCard(ex_ord, card_number);
  const count = exerciseOf(ex_ord)?.get('tot_inst');
  say(
    `${text('spoken_now')} ${count} ${text(count === 1 ? 'basic_words_workout_set' : 'basic_words_workout_sets')}`,
  );
}

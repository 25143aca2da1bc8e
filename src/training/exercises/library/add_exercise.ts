import type { ProtocolType } from '../../../../protocol';
import { QVApp } from '../../../app';
import type { DataRecord } from '../../../platform/data';
import { text } from '../../../res';
import { dayOfExercises, exercisesStore } from '../../session/day';
import { added_by_user, type Phase, type SetEntry } from '../../session/exercises';
import { noteAsRecent } from './library';
import type { LibraryExercise } from './library_store';

/** Adds an exercise of the library to the day, in front and with its first set open, and tells the server. */
export function addExercise(exercise: DataRecord<LibraryExercise>, search_term: string): void {
  const day = exercisesStore();
  if (!day) return;
  const { ex_id, ex_name, ex_type, prot_type, two_sided, each_hand, img_url } = exercise.data();
  const date_holder = dayOfExercises();
  const numbers = day.records().map(each => each.get('ex_ord'));
  const ex_ord = Math.max(0, ...numbers, ...QVApp.changes.numbersAdded(date_holder)) + 1;
  const added = {
    ex_id,
    ex_name,
    ex_ord,
    protocol_type: prot_type,
    protocol: { 1: emptySet(prot_type) },
    modified_by_user: added_by_user,
  };
  day.add({
    ...added,
    ex_index: day.count() > 0 ? day.at(day.count() - 1)!.get('ex_index') + 1 : 0,
    ex_phase: text('workout_phase_added_exercises'),
    ex_phase_class: 'added_exercises' satisfies Phase,
    tot_inst: 1,
    two_sided,
    each_hand,
    img_url,
  });
  day.save();
  QVApp.workout.showAddedExercise(ex_ord);
  noteAsRecent(exercise);
  QVApp.changes.sendAddedExercise({ ...added, ex_type, date_holder, search_term });
  QVApp.net.reportUsage('add_exercise', 'add');
}

/** A set without values: what is measured in it depends on the kind of exercise. */
function emptySet(protocol_type: ProtocolType): SetEntry {
  const measurements = QVApp.plan.measurementNames(protocol_type).filter(name => name !== 'sets');
  return { recorded: '0', ...Object.fromEntries(measurements.map(name => [name, ''])) };
}

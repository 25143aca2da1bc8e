import { QVApp } from '../../../app';
import { dayOfExercises, exerciseOf, exercisesStore } from '../../session/day';
import { session } from '../../session/session';
import { doneSets, setNumbers, withoutSet } from '../../session/sets';
import { bringExerciseInFront, fillCards } from '../exercise_cards';
import { removeStartPage } from '../pages/start_page';
import { keepSets } from '../sets/changed_sets';
import { finishEditing } from '../sets/set_editor';

/** Leaves out what isn't done of the day: what was done of it is its completed workout, also without a connection. */
export function leaveOutRest(): void {
  finishEditing();
  QVApp.timers.endRest();
  const day = exercisesStore()!;
  for (const exercise of day.records()) {
    const { ex_ord, ex_id, protocol } = exercise.data();
    const done = doneSets(protocol);
    const open = setNumbers(protocol).filter(number => !done.includes(number));
    if (done.length === 0) {
      QVApp.changes.sendRemovedExercise(ex_ord, ex_id, dayOfExercises(), true);
      day.remove(exercise);
    } else if (open.length > 0) {
      // From the last one on, since those behind a set move down.
      keepSets(exercise, open.reduceRight(withoutSet, protocol), { were_done: done });
    }
  }
  day.save();
  const last = day.at(day.count() - 1);
  if (exerciseOf(session.in_front)) fillCards();
  else if (last) bringExerciseInFront(last.get('ex_ord'));
  removeStartPage();
  QVApp.completion.refreshCompletion('user_action');
}

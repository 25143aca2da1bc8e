import { QVApp } from '../../../app';
import { exerciseOf, exercisesStore } from '../../session/day';
import { session } from '../../session/session';
import { bringExerciseInFront, fillCards } from '../exercise_cards';
import { removeStartPage } from '../pages/start_page';
import { keepDoneSets } from '../sets/changed_sets';
import { finishEditing } from '../sets/set_editor';

/** Leaves out what isn't done of the day: what was done of it is its completed workout, also without a connection. */
export function leaveOutRest(): void {
  finishEditing();
  QVApp.timers.endRest();
  const day = exercisesStore()!;
  keepDoneSets(day.records(), true);
  const last = day.at(day.count() - 1);
  if (exerciseOf(session.in_front)) fillCards();
  else if (last) bringExerciseInFront(last.get('ex_ord'));
  removeStartPage();
  QVApp.completion.refreshCompletion('user_action');
}

import { QVApp } from '../../app';
import { loadOnce } from '../../platform/load_once';
import { find, later } from '../../platform/screen';
import type { Exercise_Info } from '../plan';

export { downloadExerciseExclusions } from './exclusions';
export { checkExImagesFromArray, ex_image_list } from './exercise_pictures';
export { clearExerciseContent, showExerciseContent, stopVideo } from './information/exercise_information';
export { removeExercise, removeExerciseDialog } from './information/remove_exercise';
export { createLibraryStore, keepFrequentExercises } from './library/library_store';

/** Opens the library, from which exercises are added to the day. */
export function selectAddExerciseListItem(): void {
  if (find('ex_add_sheet')) return;
  const load = () => import('./library/library_sheet').then(({ librarySheet }) => librarySheet());
  QVApp.workout.addOverTraining(later(load, { id: 'ex_add_sheet', laid_over: true, full_screen: true }));
}

/** Closes the library from which exercises are added, if it is open. */
export function closeAddExercise(): void {
  find('ex_add_sheet')?.hide();
}

/** Whether the user is choosing an exercise to add. */
export function isAddExerciseOpen(): boolean {
  return find('ex_add_sheet')?.isHidden === false;
}

/** Draws what the user can probably lift once, as far as it is known of the exercise on the information page. */
export function setOneRmSize(): void {
  if (find('one_rm_max')) void import('./information/one_rm_strip').then(strip => strip.setOneRmSize());
}

const exerciseImpact = loadOnce(() => import('./information/exercise_impact'));

/** Shows what an exercise does to the body in the small pictures of its row, whose ids end with the target. */
export function setExerciseImpactItems(exercise: Exercise_Info, target: string): void {
  void exerciseImpact().then(impact => impact.setExerciseImpactItems(exercise, target));
}

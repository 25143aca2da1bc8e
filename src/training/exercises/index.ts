import { notBuilt } from '../../platform/not_built';
import { Container, find, later } from '../../platform/screen';

export { add_exercise_sheet_clicked, pressAddExerciseListItem } from './action_rows';
export { downloadExerciseExclusions } from './exclusions';
export { clearExerciseContent, showExerciseContent, stopVideo } from './exercise_information';
export { checkExImagesFromArray, ex_image_list } from './exercise_pictures';
export { createLibraryStore } from './library_store';
export { removeExercise, removeExerciseDialog } from './remove_exercise';

/** Opens the library, from which exercises are added to the day. */
export function selectAddExerciseListItem(): void {
  if (find('ex_add_sheet')) return;
  const load = () => import('./library_sheet').then(({ librarySheet }) => librarySheet());
  find('training_carousel', Container)?.add(
    later(load, { id: 'ex_add_sheet', laid_over: true, full_screen: true }),
  );
}

/** Closes the library from which exercises are added, if it is open. */
export function closeAddExercise(): void {
  find('ex_add_sheet')?.hide();
}

export function setOneRmSize(): void {
  notBuilt('setOneRmSize');
}

export function setExerciseImpactItems(_record?: unknown, _target?: string): void {
  notBuilt('setExerciseImpactItems');
}

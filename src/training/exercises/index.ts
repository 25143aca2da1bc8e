import { notBuilt } from '../../platform/not_built';
import { find } from '../../platform/screen';

export { clearExerciseContent, showExerciseContent, stopVideo } from './exercise_information';
export { checkExImagesFromArray, ex_image_list } from './exercise_pictures';

export function selectAddExerciseListItem(): void {
  notBuilt('selectAddExerciseListItem');
}

export function pressAddExerciseListItem(_button_index?: number): void {
  notBuilt('pressAddExerciseListItem');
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

export function removeExerciseDialog(): void {
  notBuilt('removeExerciseDialog');
}

export function removeExercise(_ex_ord?: number): void {
  notBuilt('removeExercise');
}

export function downloadExerciseExclusions(): void {
  notBuilt('downloadExerciseExclusions');
}

export let add_exercise_sheet_clicked = false;

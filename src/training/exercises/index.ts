import { notBuilt } from '../../platform/not_built';

export { showExerciseContent } from './exercise_information';
export { checkExImagesFromArray, ex_image_list } from './exercise_pictures';

export function selectAddExerciseListItem(): void {
  notBuilt('selectAddExerciseListItem');
}

export function pressAddExerciseListItem(_button_index?: number): void {
  notBuilt('pressAddExerciseListItem');
}

export function loadExerciseInstructions(
  _ex_html?: string,
  _ex_settings?: string,
  _exercise_name?: string,
  _description_type?: string,
  _source?: string,
  _custom_header?: string,
): unknown {
  notBuilt('loadExerciseInstructions');
  return undefined;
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

export function removeExercise(_ex_ord?: number, _training_location_exercise?: number): void {
  notBuilt('removeExercise');
}

export function downloadExerciseExclusions(): void {
  notBuilt('downloadExerciseExclusions');
}

export let add_exercise_sheet_clicked = false;

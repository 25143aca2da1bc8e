import { notBuilt } from '../../platform/not_built';

export { block_all_navigation, restoreProtocolSummary } from './editor_parts';
export {
  cardio_visualization_modalities,
  strength_curve_visualization_modalities,
} from './list_row_parts';
export { getOneRmRange, one_rm_range } from './one_rm_range';
export { create_protocol_form } from './protocol_form';
export {
  checkMeasurementSystemMismatch,
  createProtocolFormats as prepareShared,
  fillProtocolFormats,
  measurementFormat,
  timerMeasurement,
} from './protocol_formats';
export { resetProtocolContents } from './set_controls';
export { addSet, submitProtocol } from './set_editing';
export { hideAddExProtocolInputs, showProtocolInputs } from './set_editor';
export { toggleInstance } from './set_ticking';

export function loadTrainingInterface(_type?: string): void {
  notBuilt('loadTrainingInterface');
}

export function setExercisesCarouselListeners(_carousel?: unknown): void {
  notBuilt('setExercisesCarouselListeners');
}

export function copyExercisesStoreData(): void {
  notBuilt('copyExercisesStoreData');
}

export function exercisesStoreMenuRefresh(): void {
  notBuilt('exercisesStoreMenuRefresh');
}

export function setPreWorkoutAsCompleted(_type?: string): void {
  notBuilt('setPreWorkoutAsCompleted');
}

export function removePreWorkoutItem(_type?: string): void {
  notBuilt('removePreWorkoutItem');
}

export function selectCurrentListItem(): void {
  notBuilt('selectCurrentListItem');
}

export function setListLocation(_source?: string): void {
  notBuilt('setListLocation');
}

export function scrollToLastUncompletedExercise(): void {
  notBuilt('scrollToLastUncompletedExercise');
}

export function tapExerciseListPreOperations(_source?: string): void {
  notBuilt('tapExerciseListPreOperations');
}

export function unsetExerciseListPositions(_source?: string): void {
  notBuilt('unsetExerciseListPositions');
}

export function isHiitToday(): boolean {
  notBuilt('isHiitToday');
  return false;
}

export function switchTrainingCarouselLocation(_index?: number, _source?: string): void {
  notBuilt('switchTrainingCarouselLocation');
}

export function determineExerciseCreation(): void {
  notBuilt('determineExerciseCreation');
}

export function getVideoObject(
  _ex_id?: number,
  _show_video?: boolean,
  _source?: string,
  _card_number?: number,
): unknown {
  notBuilt('getVideoObject');
  return undefined;
}

export function disableExerciseVideo(_card_number?: number, _hide?: boolean): void {
  notBuilt('disableExerciseVideo');
}

export function enableExerciseVideo(_card_number?: number, _show?: boolean): void {
  notBuilt('enableExerciseVideo');
}

export function createExerciseContents(
  _exercise_data?: unknown,
  _training_location_exercise?: number,
  _card_number?: number,
  _instance?: number,
  _current_exercise?: number,
): unknown {
  notBuilt('createExerciseContents');
  return undefined;
}

export function createExerciseSkeleton(
  _exercise_data?: unknown,
  _card_number?: number,
  _exercise_contents?: unknown,
  _training_location_exercise?: number,
): unknown {
  notBuilt('createExerciseSkeleton');
  return undefined;
}

export function reloadTrainingInterface(_type?: string, _sub_type?: string, _feeling_value?: string): void {
  notBuilt('reloadTrainingInterface');
}

/** True while the training screen is being rebuilt. */
export let dont_create_exercises = false;

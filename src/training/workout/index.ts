import { notBuilt } from '../../platform/not_built';

export function fillProtocolFormats(_library_version?: string): void {
  notBuilt('fillProtocolFormats');
}

export function checkMeasurementSystemMismatch(): void {
  notBuilt('checkMeasurementSystemMismatch');
}

export function create_protocol_form(
  _set?: number,
  _exercise_index?: number,
  _set_number?: number,
  _tot_inst?: number,
  _protocol_type?: string,
  _kind?: string,
  _card_number?: number,
): unknown {
  notBuilt('create_protocol_form');
  return undefined;
}

export function showProtocolInputs(
  _exercise_index?: number,
  _set_number?: number,
  _card_number?: number,
): void {
  notBuilt('showProtocolInputs');
}

export function hideAddExProtocolInputs(
  _exercise_index?: number,
  _protocol_type?: string,
  _card_number?: number,
): void {
  notBuilt('hideAddExProtocolInputs');
}

export function toggleInstance(
  _i?: number,
  _instance?: number,
  _frwrd_bck?: number,
  _tot_inst?: number,
  _bypass_timer?: boolean,
  _force_rest?: boolean,
): void {
  notBuilt('toggleInstance');
}

export function addSet(_training_location_exercise?: number, _card_number?: number): void {
  notBuilt('addSet');
}

export function submitProtocol(
  _i?: number,
  _exPerfs?: unknown,
  _ex_ord?: number,
  _ex_id?: number,
  _protocol_type?: string,
  _modified_by_user?: string,
  _source?: string,
): void {
  notBuilt('submitProtocol');
}

export function resetProtocolContents(
  _training_location_exercise?: number,
  _card_number?: number,
  _instance?: number,
  _type?: string,
): void {
  notBuilt('resetProtocolContents');
}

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

export function getOneRmRange(): void {
  notBuilt('getOneRmRange');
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

/** True while a set editor is open: no page changes then. */
export let block_all_navigation = false;
/** True while the training screen is being rebuilt. */
export let dont_create_exercises = false;

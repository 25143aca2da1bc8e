export { setListLocation, tapExerciseListPreOperations } from './check_views';
export { dayOfExercises, exerciseAfter, exerciseOf, ordInFront, picturesOfDay } from './day';
export { changeDay } from './day_change';
export { coverForDownload } from './day_cover';
export { afterEditing, block_all_navigation, isAddingExercise } from './editor_parts';
export {
  determineExerciseCreation,
  dont_create_exercises,
  setExercisesCarouselListeners,
  switchTrainingCarouselLocation,
} from './exercise_cards';
export { getVideoObject } from './exercise_video';
export { followDay } from './followed_day';
export {
  addAboveList,
  addOverSets,
  addOverTraining,
  areCardsInFront,
  giveListPlace,
  informationPage,
  isInformationInFront,
  pictureEnd,
  setCompletedLook,
  setTimerOverCards,
  showAddedExercise,
  showExercise,
  showExerciseList,
  takeOutExercise,
} from './for_neighbours';
export { isHiitToday } from './hiit';
export { fillInformationSets, setsHolder } from './information_sets';
export {
  cardio_visualization_modalities,
  strength_curve_visualization_modalities,
} from './list_row_parts';
export {
  copyExercisesStoreData,
  exercisesStoreMenuRefresh,
  isMenuInFront,
  removePreWorkoutItem,
  setPreWorkoutAsCompleted,
} from './menu_rows';
export { scrollToLastUncompletedExercise, selectCurrentListItem } from './menu_selection';
export { downloadFailed, fillTrainingCardOffline } from './offline_fill';
export { forgetOneRmRange, getOneRmRange, one_rm_range } from './one_rm_range';
export { create_protocol_form } from './protocol_form';
export {
  checkMeasurementSystemMismatch,
  createProtocolFormats,
  fillProtocolFormats,
  measurementFormat,
  measurementNames,
  timerMeasurement,
} from './protocol_formats';
export { resetProtocolContents } from './set_controls';
export { addSet, submitProtocol } from './set_editing';
export { showProtocolInputs } from './set_editor';
export { showNextExercise } from './set_finishing';
export type { SetEvent } from './set_machine';
export { forgetPhase, phaseUnderWay } from './set_phase';
export { toggleInstance } from './set_ticking';
export { loaded_experience_data, setToggleLocationRunning } from './shown_day';
export { fillTrainingCard } from './training_fill';
export { showCountedSteps } from './training_header';
export { loadMain, submitProtocolBulk } from './training_loader';
export { showBarOfPage } from './training_pages';
export { reloadTrainingInterface } from './training_reload';
export { closeTraining, isTrainingOpen, loadTrainingInterface } from './training_screen';
export { isWorkoutChanged, setLocationToggleButtonState, updateLocationToggle } from './workout_location';

export {
  forgetPlace,
  isOffered,
  keepPage,
  startSession,
  withdrawCheck,
} from '../session/kept';
export { block_all_navigation, loaded_experience_data, whenDayShown } from '../session/session';
export { showAddedExercise, takeOutExercise } from './changed_day';
export { addPreWorkoutItem, removePreWorkoutItem, setListLocation } from './check_views';
export { dayOfExercises, exerciseAfter, exerciseOf, ordInFront, picturesOfDay } from './day';
export { changeDay } from './day_change';
export { coverForDownload } from './day_cover';
export {
  determineExerciseCreation,
  showExercise,
  switchTrainingCarouselLocation,
} from './exercise_cards';
export { followDay } from './followed_day';
export { isHiitToday, markHiit } from './hiit';
export {
  cardio_visualization_modalities,
  strength_curve_visualization_modalities,
} from './list/list_row_parts';
export {
  exercisesStoreMenuRefresh,
  isMenuInFront,
  setPreWorkoutAsCompleted,
} from './list/menu_rows';
export { scrollToLastUncompletedExercise } from './list/menu_selection';
export { downloadFailed, fillTrainingCardOffline } from './offline_fill';
export {
  isWorkoutChanged,
  updateLocationToggle,
} from './pages/workout_location';
export {
  addAboveList,
  addOverSets,
  addOverTraining,
  areCardsInFront,
  fillInformationSets,
  giveListPlace,
  informationPage,
  isInformationInFront,
  pictureEnd,
  setsHolder,
  showExerciseList,
} from './screen_parts';
export { afterEditing, isAddingExercise } from './sets/editor_parts';
export {
  checkMeasurementSystemMismatch,
  createProtocolFormats,
  fillProtocolFormats,
  measurementFormat,
  measurementNames,
  timerMeasurement,
} from './sets/protocol_formats';
export { showNextExercise } from './sets/set_finishing';
export { setTexts } from './sets/set_form';
export type { SetEvent } from './sets/set_machine';
export { toggleInstance } from './sets/set_ticking';
export { fillTrainingCard } from './training_fill';
export { showCountedSteps } from './training_header';
export { loadMain, submitProtocolBulk } from './training_loader';
export { showBarOfPage } from './training_pages';
export { reloadTrainingInterface } from './training_reload';
export { closeTraining, isTrainingOpen, loadTrainingInterface } from './training_screen';

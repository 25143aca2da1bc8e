/*
 * Gathers the functions that the modules around it offer under one import path, so that a caller
 * need not know which module holds a function. The names are passed on unchanged and no state is
 * kept here. Importing this index loads the modules behind its static exports, while the one for
 * new plans is reached through a dynamic import.
 */
import { LateCode } from '../../platform/late_code';

export { endExercise, showAddedExercise, takeBackNewExercise, takeOutExercise } from './changed_day';
export { addCheck, removeCheck, returnToPlace } from './check_views';
export { changeDay, openToday, returnToToday, viewToday } from './day_change';
export { coverForDownload } from './day_cover';
export {
  bringExerciseInFront,
  fillCards,
  showExercise,
} from './exercise_cards';
export { followDay } from './followed_day';
export {
  completeCheck,
  isListInSight,
  refreshList,
} from './list/menu_rows';
export { scrollToFirstUndone } from './list/menu_selection';
export { tellDownloadFailed, tellNotLoaded } from './offline_fill';
export {
  followAnswers,
  showPreferredLocation,
  takeInLocation,
} from './pages/workout_location';
export {
  addAboveList,
  addOverSets,
  addOverTraining,
  areCardsInFront,
  fillInformationSets,
  informationPage,
  isInformationInFront,
  markPageInFront,
  nameInformation,
  noticeRoomEnd,
  setsHolder,
  showExerciseList,
} from './screen_parts';
export { keepDoneSets } from './sets/changed_sets';
export { isAddingExercise } from './sets/editor_parts';
export { textsOfSet } from './sets/set_form';
export type { SetEvent } from './sets/set_machine';
export { keepPart, tickSet } from './sets/set_ticking';
export { fillTraining } from './training_fill';
export { showCountedSteps } from './training_header';
export { openTraining, sendSetsOfDay } from './training_loader';
export { showBarOfPage } from './training_pages';
export { buildTrainingScreen, closeTraining, isTrainingOpen } from './training_screen';

/**
 * The import stands inside a function, so loading this index does not by itself pull in the
 * module. Naming it in a static export above would undo that.
 */
export const { askForExtraWorkout, showNewPlan, tellPlanRefused } = new LateCode(() => import('./new_plans'))
  .whenThere;

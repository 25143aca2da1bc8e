export {
  defineExerciseInfo,
  type Exercise_Info,
  type Phase,
  type Protocol,
  phases,
  type SetEntry,
} from '../session/exercises';
export { downloadTrainingData } from './day_download';
export { askForViewedDay } from './day_request';
export {
  createDayStores,
  forgetStoredDay,
  isDayStored,
  openStoredDay,
} from './day_stores';
export { handleNewWorkoutData } from './day_taken_in';
export { noteLibraryVersion } from './library_version';
export { planForMinutes, planForPlace, planWithoutDay } from './new_plans';
export {
  exercise_more_time_input_value,
  exercise_more_type,
  setExerciseMoreTime,
  setExerciseMoreType,
} from './plan_state';
export type { Meaning, Reason } from './reasons';
export { dayForWatch, takeInWatchDay } from './watch_day';

export { changeDay } from './day_change';
export { downloadTrainingData } from './day_download';
export type { DayRequest } from './day_request';
export { type addable_exercises, createDayStores, createLibraryStore } from './day_stores';
export { handleNewWorkoutData } from './day_taken_in';
export {
  defineExerciseInfo as prepareShared,
  type Exercise_Info,
  type Protocol,
  type SetEntry,
} from './exercise_record';
export { missedWorkout, missedWorkoutPrompt } from './missed_workout';
export { fillTrainingCardOffline } from './offline_fill';
export {
  exercise_more_time_input_value,
  exercise_more_type,
  loaded_experience_data,
  setExerciseMoreTime,
  setExerciseMoreType,
  setToggleLocationRunning,
  toggle_location_running,
} from './plan_state';
export { fillTrainingCard } from './training_fill';
export { loadMain, submitProtocolBulk } from './training_loader';
export {
  explainLocationToggle,
  isWorkoutChanged,
  setLocationToggleButtonState,
  toggleWorkoutLocation,
  updateLocationToggle,
} from './workout_location';

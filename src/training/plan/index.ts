export { downloadDay } from './day_download';
export { dayRequest } from './day_request';
export {
  createDayStores,
  followAnswers,
  isDayStored,
  readStoredDay,
} from './day_stores';
export { takeInDayReply } from './day_taken_in';
export { noteLibraryVersion } from './library_version';
export { changeDay, planForMinutes, planForPlace, planWithoutDay } from './new_plans';
export {
  extra_workout_minutes,
  extra_workout_type,
  setExtraWorkoutMinutes,
  setExtraWorkoutType,
} from './plan_state';
export type { Meaning, Reason } from './reasons';
export { dayForWatch, takeInWatchDay } from './watch_day';

/*
 * Gathers under one path what other code can import of the plan: downloads, day stores, formats
 * and the extra workout.
 */
import { LateCode } from '../../platform/late_code';

export { downloadDay, refreshDay, requestedDay, takeInDownload } from './day_download';
export { dayRequest } from './day_request';
export {
  createDayStores,
  followAnswers,
  isDayStored,
  isForeseen,
  readStoredDay,
} from './day_stores';
export { takeInDayReply } from './day_taken_in';
export { downloadFormats, matchFormatsToUnits, requestFormatsEarly } from './format_download';
export { extra_workout, planExtraWorkout } from './plan_state';
export {
  createFormatStore,
  forgetFormats,
  forgetFormatsOfOtherUnits,
  hasFormats,
  type MeasurementFormat,
  measurementFormat,
  measurementNames,
  timerMeasurement,
} from './protocol_formats';
export type { Meaning, Reason } from './reasons';

/**
 * The `import()` stands inside a function, so loading this index doesn't load the watch code with
 * it.
 */
export const { dayForWatch, takeInWatchDay } = new LateCode(() => import('./watch_day')).whenThere;

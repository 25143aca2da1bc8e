export type { AnswerType } from './answer_kinds';
export { followAnswers } from './followers';
export { readTarget } from './kept_answer';
export { getMeasurementUnit, switchMeasurementSystem } from './measurement_system';
export { loadGender, loadGoal, loadGoalContainer, loadMyBody, loadMyBodyContainer } from './panes';
export {
  createPreferenceStore,
  findPreference,
  type Preference,
  preferencesWhere,
  preferenceText,
  setPreference,
} from './preference_store';
export {
  definePreferenceWrites,
  forgetVisitorAnswers,
  keepUnsentAnswers,
  preferencesArrived,
  settlePlanStatus,
  takeInPreferences,
  unsentPreferences,
} from './preference_writes';
export {
  notifications_bulk,
  preferenceToggleUpdate,
  saveNotificationIntensity,
} from './set_preference';

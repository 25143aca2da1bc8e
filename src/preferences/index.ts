export { type AnswerType, type PlanWork, workOnPlan } from './answer_kinds';
export { followAnswers } from './followers';
export { readTarget } from './kept_answer';
export { getMeasurementUnit, switchMeasurementSystem } from './measurement_system';
export { loadGender, loadGoal, loadGoalContainer, loadMyBody, loadMyBodyContainer } from './panes';
export type { PreferenceChange } from './preference_change';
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
  takeInPreferences,
  unsentPreferences,
} from './preference_writes';
export {
  notifications_bulk,
  preferenceToggleUpdate,
  saveNotificationIntensity,
} from './set_preference';

export { getMeasurementUnit, type MeasurementSystem, switchMeasurementSystem } from './measurement_system';
export { loadGender, loadGoal, loadGoalContainer, loadMyBody, loadMyBodyContainer } from './panes';
export { type GivenValue, type PreferenceSource, readTarget } from './preference_change';
export {
  createPreferenceStore,
  findPreference,
  type Preference,
  type PreferenceRecord,
  preferencesWhere,
  preferenceText,
  setPreference,
} from './preference_store';
export {
  definePreferenceWrites,
  forgetVisitorAnswers,
  preferencesArrived,
  settlePlanStatus,
  takeInPreferences,
  unsentPreferences,
} from './preference_writes';
export {
  notifications_bulk,
  preferenceToggle,
  preferenceToggleUpdate,
  saveNotificationIntensity,
} from './set_preference';

/*
 * Gathers what the rest of the app uses of the preferences, so that it can import from one place;
 * all but switchUnits is passed on as it is.
 */
import { LateCode } from '../platform/late_code';

export { completeAnswers, isOwnAnswer, kindOf } from './answer_kinds';
export { followAnswers } from './followers';
export { readTarget } from './kept_answer';
export { bodyPane, genderPane, goalPane, loadPanes } from './panes';
export { type PreferenceChange, sourcePage } from './preference_change';
export {
  answerText,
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
  takeAnswersAlong,
  takeInPreferences,
  unsentPreferences,
  whenPreferencesArrived,
} from './preference_writes';
export { giveAnswer, latest_answers } from './set_preference';
export { weightUnit } from './weight_unit';

/**
 * A dynamic import, so this line doesn't load measurement_system along with the index.
 */
export const { switchUnits } = new LateCode(() => import('./measurement_system')).whenThere;

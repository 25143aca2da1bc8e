import { notBuilt } from '../platform/not_built';
import type { Description } from '../platform/screen';

export type { GivenValue, PreferenceSource } from './preference_change';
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

export function loadGender(_source?: string): Description {
  notBuilt('loadGender');
  return {};
}

export function loadGoal(_source?: string): Description {
  notBuilt('loadGoal');
  return {};
}

export function loadGoalContainer(_source?: string, _goals?: Description): Description {
  notBuilt('loadGoalContainer');
  return {};
}

export function loadMyBody(_source?: string, _measurement?: string): unknown {
  notBuilt('loadMyBody');
  return undefined;
}

export function loadMyBodyContainer(_source?: string, _contents?: unknown): Description {
  notBuilt('loadMyBodyContainer');
  return {};
}

export function switchMeasurementSystem(_source?: string, _type?: string): void {
  notBuilt('switchMeasurementSystem');
}

export function getMeasurementUnit(_type?: string, _interface_use?: string): string {
  notBuilt('getMeasurementUnit');
  return '';
}

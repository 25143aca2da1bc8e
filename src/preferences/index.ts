import { QVApp } from '../app';
import { notBuilt } from '../platform/not_built';
import type { Description } from '../platform/screen';

export {
  createPreferenceStore,
  type Preference,
  preferenceText,
} from './preference_store';

export function preferenceToggleUpdate(
  _type?: string,
  _text?: string,
  _detail?: string,
  _category?: string,
  _category_2nd_tier?: string,
  _bypass_interface?: boolean,
  _source?: string,
  _bypass_plan_change?: boolean,
): void {
  notBuilt('preferenceToggleUpdate');
}

export function preferenceToggle(_type?: string, _text?: string, _no_next?: boolean, _detail?: string): void {
  notBuilt('preferenceToggle');
}

/** Saves how many reminders the user wants, from 1 for none to 4. */
export function saveNotificationIntensity(value: string | number): void {
  QVApp.account.saveAccountSetting('notification_intensity', value);
}

export function isRuleApplied(_rule?: unknown, _element?: unknown): boolean {
  notBuilt('isRuleApplied');
  return false;
}

export function loadWizardObjects(): void {
  notBuilt('loadWizardObjects');
}

export function setMultipleChoiceButtonRippleDimensions(_height?: number): void {
  notBuilt('setMultipleChoiceButtonRippleDimensions');
}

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

import { notBuilt } from '../platform/not_built';
import type { Description } from '../platform/screen';

export {
  areSettingsBuilt,
  showTrainingMain,
  showTrainingSettings,
  trainingSettingsHidden,
} from './plain_page';

export function loadSettingsObjects(): void {
  notBuilt('loadSettingsObjects');
}

export function hideDayFields(_day?: string, _text?: string): void {
  notBuilt('hideDayFields');
}

/** Shows the training days and their muscles anew in the lists by weekday, where these are open. */
export function refreshScheduleLists(): void {
  notBuilt('refreshScheduleLists');
}

/** The server hasn't taken in that a piece of equipment was tapped: it goes back to what it was. */
export function putEquipmentBack(_id?: string): void {
  notBuilt('putEquipmentBack');
}

export function downloadSettings(): void {
  notBuilt('downloadSettings');
}

export function loadGym(_source?: string): Description {
  notBuilt('loadGym');
  return {};
}

export function loadPreferences(_source?: string, _source_secondary?: string): Description {
  notBuilt('loadPreferences');
  return {};
}

export function loadSchedule(_source?: string, _details?: string): Description {
  notBuilt('loadSchedule');
  return {};
}

export function loadSchedule2(_source?: string, _type?: string): Description {
  notBuilt('loadSchedule2');
  return {};
}

export function loadSchedule2Container(_source?: string, _details?: Description): Description {
  notBuilt('loadSchedule2Container');
  return {};
}

export function updateSchedTime(): void {
  notBuilt('updateSchedTime');
}

export function getOptimalTimeSettings(): void {
  notBuilt('getOptimalTimeSettings');
}

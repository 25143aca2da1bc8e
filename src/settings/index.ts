import { notBuilt } from '../platform/not_built';
import { type Description, later } from '../platform/screen';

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
export function putEquipmentBack(id: string): void {
  void import('./equipment').then(equipment => equipment.toggleEquipment(Number(id)));
}

/** The user trains at another place, "1" for a gym and "0" for home, which brings its own equipment. */
export function equipPlace(gym: string): void {
  void import('./equipment').then(equipment => equipment.equipPlace(gym));
}

/** Shows in the open list of equipment what is stored, for a newer reply of the server's. */
export function setAvailableEquipmentAtStart(): void {
  void import('./equipment').then(equipment => equipment.showStoredEquipment());
}

export function downloadSettings(): void {
  notBuilt('downloadSettings');
}

/** Where the user trains ("register"), with what ("auth_wizard"), or both ("settings"). */
export function loadGym(source: string): Description {
  return later(() => import('./equipment_pane').then(pane => pane.loadGym(source)), { id: 'gym' });
}

/** How the user likes to train; for the questionnaire one question alone: "split_1" or "split_2". */
export function loadPreferences(
  source: string,
  source_secondary: '' | 'split_1' | 'split_2' = '',
): Description {
  const load = () =>
    import('./exercise_preferences').then(pane => pane.loadPreferences(source, source_secondary));
  return later(load, { id: `preferences${source_secondary}` });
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

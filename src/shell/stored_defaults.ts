/** Values that are stored before the user or the server has chosen any. */

import { usual_reminder_time } from '../common/constants';
import { todays_date } from '../common/days';
import { app_horizontal_version } from '../common/device';
import { forgetNamed, type StoredName, writeNamed } from '../common/stored_by_name';

export function storeAll(values: Partial<Record<StoredName, string>>): void {
  for (const [name, value] of Object.entries(values)) writeNamed(name as StoredName, value);
}

function storeSignInDefaults(source: string | undefined): void {
  storeAll({
    notification_intensity: '2',
    experience_saved: app_horizontal_version === 'nutrition' ? 'nutrition' : 'training',
    workout_reminder_time: usual_reminder_time,
    nutrition_reminder_time: usual_reminder_time,
  });
  // The targets belong to whoever used the app before.
  forgetNamed('stored_nutrition_targets_date');
  // Whoever logs in registered on another day, which the server knows.
  if (source !== 'login') storeAll({ registration_date: todays_date });
}

/** Stores the defaults of a first run ("wizard"), of a sign-in ("destroyRegister"), or of a restore ("full"). */
export async function hardCodeLocalStorage(type?: string, source?: string): Promise<void> {
  if (type === 'destroyRegister' || type === 'full') storeSignInDefaults(source);
  if (type !== 'wizard' && type !== 'full') return;
  try {
    const { storeFirstLists, storeSeenMarkers } = await import('./first_lists');
    if (type === 'full') storeSeenMarkers();
    storeFirstLists();
  } catch (error) {
    // Whoever can't have the lists now has those of the server once it answers.
    console.error(error);
  }
}

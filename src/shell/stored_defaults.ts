/** Values that are stored before the user or the server has chosen any. */

import { viewed_day } from '../common/days';
import { app_horizontal_version } from '../common/device';
import { usual_reminder_time } from '../common/screen/constants';
import { forgetNamed, isStored, takeIn, writeNamed } from '../common/stored/stored_by_name';

/** A default never takes the place of anything: a log in may have brought the user's own values meanwhile. */
export function storeDefaults(values: Parameters<typeof takeIn>[0]): void {
  takeIn(values, isStored);
}

function storeSignInDefaults(source: string | undefined): void {
  storeDefaults({
    notification_intensity: '2',
    workout_reminder_time: usual_reminder_time,
    nutrition_reminder_time: usual_reminder_time,
  });
  writeNamed('experience_saved', app_horizontal_version === 'nutrition' ? 'nutrition' : 'training');
  // The targets belong to the user before.
  forgetNamed('stored_nutrition_targets_date');
  // A login is to an account that registered on another day, which the server knows.
  if (source !== 'login') writeNamed('registration_date', viewed_day);
}

/** Stores the defaults of a first run ("first_run"), of a sign-in ("sign_in"), or of a restore ("restore"). */
export async function storeFirstValues(
  type: 'first_run' | 'sign_in' | 'restore',
  source?: 'login' | 'registration',
): Promise<void> {
  if (type !== 'first_run') storeSignInDefaults(source);
  if (type === 'sign_in') return;
  try {
    const { storeFirstLists, storeSeenMarkers } = await import('./first_lists');
    if (type === 'restore') storeSeenMarkers();
    storeFirstLists();
  } catch (error) {
    // Without these lists the app takes those of the server, once that answers.
    console.error(error);
  }
}

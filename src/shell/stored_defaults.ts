/** Values that are stored before the user or the server has chosen any. */

import { usual_reminder_time } from '../common/constants';
import { todays_date, todays_date_real } from '../common/days';
import { app_horizontal_version } from '../common/device';
import { forgetNamed, type StoredName, writeNamed } from '../common/stored_by_name';
import { formatYmd } from '../platform/dates';
import { today } from '../platform/tasks';

const lessons = [
  'viewed_quorva_101_full',
  'quorva_101_welcome',
  'quorva_101_intelligent_progression',
  'quorva_101_training_modalities',
  'quorva_101_movement_planes',
  'quorva_101_muscles_and_joints',
  'quorva_101_nutrition',
  'quorva_101_recap_and_summary',
] as const;

function storeAll(values: Partial<Record<StoredName, string>>): void {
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

/** For a user who has seen the app before and lost the storage: no first-time prompt comes again. */
function storeSeenMarkers(): void {
  for (const lesson of lessons) writeNamed(lesson, todays_date_real);
  storeAll({
    healthkit_authorized: 'true',
    set_first_insights_data: 'YES',
    nutrition_completed_counter: '9',
    completed_workout_counter: '9',
    viewed_nutrition_guide: 'YES',
    body_measurement_prompted: 'yes',
    dashboard_showed_tooltip: formatYmd(today()),
    local_notifications_request: 'true',
  });
}

/** Stores the defaults of a first run ("wizard"), of a sign-in ("destroyRegister"), or of a restore ("full"). */
export async function hardCodeLocalStorage(type?: string, source?: string): Promise<void> {
  if (type === 'destroyRegister' || type === 'full') storeSignInDefaults(source);
  if (type === 'full') storeSeenMarkers();
  if (type !== 'wizard' && type !== 'full') return;
  // Whoever can't have them now has those of the server once it answers.
  await import('./first_lists').then(lists => lists.storeFirstLists(), console.error);
}

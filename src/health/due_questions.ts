import { amazon_store, current_lang, device_type } from '../common/device';
import { flags } from '../common/device/flags';
import * as stored from '../common/stored';
import { primary_languages_supported } from '../platform/languages';

/** Whether the user is still to be asked if the phone may remind them. */
export function areRemindersDue(): boolean {
  const asks = flags.local_notifications_enabled && primary_languages_supported.has(current_lang);
  return asks && !stored.local_notifications_request.isOn();
}

/** Whether the user is still to be asked for the phone's health data: once an account. */
export function isHealthDataDue(): boolean {
  return !stored.healthkit_authorized.isOn() && device_type === 'Phone' && !amazon_store;
}

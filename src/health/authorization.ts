import { QVApp } from '../app';
import { dialogPicture } from '../common/screen/constants';
import * as stored from '../common/stored';
import { markup, richText } from '../platform/markup';
import { health } from '../platform/phone/health';
import { showConfirm } from '../platform/screen';
import { health_plugin_types } from './health_data';
import { closeWearables, syncHealthDays, takeOverWeightAndHeight } from './index';
import { showSwitch } from './shown_switches';

let is_asking = false;

/** Asks the health platform for its data, and counts that: reads that fail ask again three times at most. */
export function askForHealthDataAgain(): void {
  stored.health_data_requested_count.set((stored.health_data_requested_count.get() ?? 0) + 1);
  requestAuthorization();
}

/** Whether a read or write failed for want of consent, which the user may be asked for once more. */
export function mayAskAgain(error: string): boolean {
  const is_withdrawn = stored.health_data_authorized.isOn() && error.includes('OAuth consent');
  return is_withdrawn && (stored.health_data_requested_count.get() ?? 0) < 4;
}

/** Asks the health platform for its data. After a yes they are read, after a first no one more try is offered. */
export function requestAuthorization(): void {
  // Two reads that fail together ask one question.
  if (is_asking) return;
  is_asking = true;
  health.authorize(health_plugin_types, granted, refused);
}

function granted(): void {
  is_asking = false;
  // What it offered is done. Reads that come by themselves leave it open.
  closeWearables();
  QVApp.account.saveAccountSetting('health_data_authorized', 'YES');
  takeOverWeightAndHeight();
  void syncHealthDays();
  stored.request_authorization_health.forget();
  showSwitch('health_switch', true);
}

function refused(): void {
  is_asking = false;
  showSwitch('health_switch', false);
  if (stored.request_authorization_health.isOn()) return stored.request_authorization_health.forget();
  stored.request_authorization_health.set();
  const title = markup`${dialogPicture('google_fit')}${richText('dialogs_header_google_fit_failed')}`;
  showConfirm(title, richText('dialogs_body_google_fit_failed'), answer => {
    if (answer === 'yes') askForHealthDataAgain();
  });
}

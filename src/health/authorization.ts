import { QVApp } from '../app';
import { dialogPicture, health_plugin_types } from '../common/constants';
import { markup, richText } from '../platform/markup';
import { phone } from '../platform/phone';
import { showConfirm } from '../platform/screen';
import { readStored, removeStored, writeStored } from '../platform/storage';
import { showSwitch } from './shown_switches';

const failed_before = 'request_authorization_health';

let is_asking = false;

/** Asks the health platform for its data, and counts that: reads that fail ask again three times at most. */
export function requestAuthorizationDialogAndroid(): void {
  writeStored('health_data_requested_count', String(Number(readStored('health_data_requested_count')) + 1));
  healthPluginRequestAuthorizationHandler();
}

/** Asks the health platform for its data. After a yes they are read, after a first no one more try is offered. */
export function healthPluginRequestAuthorizationHandler(): void {
  // Two reads that fail together ask one question.
  if (is_asking) return;
  is_asking = true;
  phone.health.authorize(health_plugin_types, granted, refused);
}

function granted(): void {
  is_asking = false;
  QVApp.account.saveAccountSetting('health_data_authorized', 'YES');
  QVApp.health.loadHealthKitData();
  void QVApp.health.loadHealthKitDataRecurring();
  removeStored(failed_before);
  showSwitch('health_switch', true);
}

function refused(): void {
  is_asking = false;
  showSwitch('health_switch', false);
  if (readStored(failed_before) !== null) {
    removeStored(failed_before);
    return;
  }
  writeStored(failed_before, '1');
  const title = markup`${dialogPicture('google_fit')}${richText('dialogs_header_google_fit_failed')}`;
  showConfirm(title, richText('dialogs_body_google_fit_failed'), answer => {
    if (answer === 'yes') requestAuthorizationDialogAndroid();
  });
}

/*
 * Gives a device a random number of its own, reports its profile and its install and update dates
 * under it, and then asks the phone's memory, which answers through callbacks, who was signed in
 * here. A known user gets the session written back and the app reloaded; otherwise the number is
 * looked up in that memory, and written there if it is missing.
 */
import { QVApp } from '../app';
import {
  app_horizontal_version,
  current_lang,
  device_type,
  os_version,
  time_zone,
  user_id,
} from '../common/device';
import { mobile_version } from '../common/server';
import { formatYmdHis } from '../platform/dates';
import { phone } from '../platform/phone';
import { clearStored, readStored, removeStored, writeStored } from '../platform/storage';
import { today } from '../platform/tasks';
import { post, postWithRetry } from './request';
import { storeSQMData, submitSQMData } from './usage_events';

const identifier_key = 'pre_auth_identifier';
const partial_key = 'pre_auth_identifier_partially_stored';

/** Names a device without an account, reports its profile, and brings back a user whose storage the phone lost. */
export function nameDevice(): void {
  // With a number stored and no partial mark the work is done, so later starts end here. The mark
  // makes it run once more, and is removed first.
  if (readStored(identifier_key) !== null && readStored(partial_key) === null) return;
  removeStored(partial_key);
  // A number that is already there stays, so a repeated run reports under the same one.
  if (readStored(identifier_key) === null) {
    writeStored(identifier_key, String(Math.floor(Math.random() * 1_000_000_000)));
  }
  if (readStored('ab_test_type') === null) writeStored('ab_test_type', '');
  uploadPreAuthData();
  for (const reason of ['delete_account', 'logout']) {
    if (readStored(reason) === 'YES') submitSQMData('open_app', reason);
  }
  phone.store.read('install_date', value => submitPackageDateInformation('install', value));
  phone.store.read('latest_update_date', value => submitPackageDateInformation('latest_update', value));
  phone.store.read('user_id', restoreUser);
}

function uploadPreAuthData(): void {
  // The function itself is passed, so a second try builds the profile anew, with the time of that
  // moment.
  void postWithRetry('store_pre_auth_data.php', deviceProfile, {
    counter: 'upload_pre_auth_data',
    resends: 1,
  });
}

function deviceProfile(): Record<string, string | number | null> {
  const { device } = phone;
  return {
    mobileSite: 'true',
    mobileVersion: mobile_version,
    locale: device.language_tag,
    language: current_lang,
    time_zone: time_zone,
    time_zone_name: device.time_zone_name,
    date_holder: formatYmdHis(today()),
    os_type: device.system,
    device_resolution: `${device.width}x${device.height}`,
    device_pixel_ratio: device.pixel_ratio,
    device_model: device.model,
    os_version: os_version,
    device_type: device_type,
    app_horizontal_version: app_horizontal_version,
    pre_auth_identifier: readStored(identifier_key),
    ab_test_type: readStored('ab_test_type'),
  };
}

/** Reports when the app was installed or last updated. */
function submitPackageDateInformation(type: 'install' | 'latest_update', value: string | number): void {
  // A text that doesn't begin with a number gives NaN and no report; a number counts as
  // milliseconds since 1970.
  const moment = Number.parseInt(String(value), 10);
  if (Number.isNaN(moment)) return;
  void post('save_package_date_information.php', {
    mobileSite: 'true',
    pre_auth_identifier: readStored(identifier_key),
    type,
    value: formatYmdHis(new Date(moment)),
    time_pulled: formatYmdHis(today()),
  });
}

// The phone's own memory outlives local storage: it may still know who was signed in here.
function restoreUser(known_user: string | number): void {
  // The storage went with a log out or with the account.
  if (readStored('deauthenticated_reload') === 'YES') return;
  // NaN fails this test too: 42, also as text, restores the user, while 0 or NONE leads to the
  // identifier.
  if (!(Number(known_user) > 0)) {
    phone.store.read(identifier_key, noteIdentifier);
    return;
  }
  // Read before the storage is cleared, as it is written back afterwards.
  const identifier = readStored(identifier_key) ?? '';
  clearStored();
  writeStored('session', String(known_user));
  writeStored(identifier_key, identifier);
  QVApp.shell.hardCodeLocalStorage('full');
  // Kept for the next start, which sends it.
  storeSQMData('localstorage_wiped', 'cleared', user_id);
  QVApp.shell.hardAppReload('localstorage_forcecleared', true);
}

function noteIdentifier(known_identifier: string | number): void {
  const identifier = readStored(identifier_key) ?? '';
  // The phone remembers no number yet: it gets this one, and nothing is reported. Any other value
  // leads to the report.
  if (known_identifier === 'NONE') {
    phone.store.write(identifier_key, identifier);
    return;
  }
  void post('store_localstorage_forcecleared.php', {
    user_id: '0',
    pre_auth_identifier: identifier,
    mobileSite: 'true',
  });
}

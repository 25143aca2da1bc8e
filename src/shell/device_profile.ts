import type { Sent } from '../../protocol';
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
import { reportUsage } from '../common/server/visitor_reports';
import * as stored from '../common/stored';
import { formatYmdHis } from '../platform/dates';
import { phone } from '../platform/phone';
import { clearStored, isRoomAwaited } from '../platform/storage';
import { today } from '../platform/tasks';
import { storeFirstValues } from './stored_defaults';

/** Reports the profile of a device without an account, once, and brings back a user whose storage the phone lost. */
export function reportDevice(): void {
  if (!stored.pre_auth_identifier_partially_stored.isOn()) return;
  stored.pre_auth_identifier_partially_stored.forget();
  void QVApp.net.postWithRetry('store_pre_auth_data', deviceProfile, { counter: 'upload_pre_auth_data' });
  if (stored.delete_account.isOn()) reportUsage('open_app', 'delete_account');
  if (stored.logout.isOn()) reportUsage('open_app', 'logout');
  phone.store.read('install_date', value => reportPackageDate('install', value));
  phone.store.read('latest_update_date', value => reportPackageDate('latest_update', value));
  phone.store.read('user_id', restoreUser);
}

function deviceProfile(): Sent<'store_pre_auth_data'> {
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
    pre_auth_identifier: stored.pre_auth_identifier.get(),
    ab_test_type: stored.ab_test_type.get(),
  };
}

/** Reports when the app was installed or last updated. */
function reportPackageDate(type: 'install' | 'latest_update', value: string | number): void {
  const moment = Number.parseInt(String(value), 10);
  if (Number.isNaN(moment)) return;
  void QVApp.net.post('save_package_date_information', {
    mobileSite: 'true',
    pre_auth_identifier: stored.pre_auth_identifier.get(),
    type,
    value: formatYmdHis(new Date(moment)),
    time_pulled: formatYmdHis(today()),
  });
}

// The phone's own memory outlives local storage: it may still know who was signed in here.
async function restoreUser(known_user: string | number): Promise<void> {
  // The storage went with a log out or with the account.
  if (stored.deauthenticated_reload.isOn()) return;
  if (!(Number(known_user) > 0)) return phone.store.read('pre_auth_identifier', noteIdentifier);
  // A phone that stores nothing would lose the user with each restart, and restart for ever: they can log in.
  if (isRoomAwaited()) return;
  const identifier = stored.pre_auth_identifier.get() ?? '';
  clearStored();
  QVApp.account.keepUser(String(known_user));
  stored.pre_auth_identifier.set(identifier);
  await storeFirstValues('restore');
  // Kept for the next start, which sends it.
  QVApp.net.reportUsage('localstorage_wiped', 'cleared', user_id);
  QVApp.ui.restartApp('localstorage_forcecleared', true);
}

function noteIdentifier(known_identifier: string | number): void {
  const identifier = stored.pre_auth_identifier.get() ?? '';
  if (known_identifier === 'NONE') return phone.store.write('pre_auth_identifier', identifier);
  void QVApp.net.post('store_localstorage_forcecleared', {
    user_id: '0',
    pre_auth_identifier: identifier,
    mobileSite: 'true',
  });
}

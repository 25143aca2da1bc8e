import { QVApp } from '../app';
import { viewed_day } from '../common/days';
import { device_type, os_version, time_zone, user_id } from '../common/device';
import * as stored from '../common/stored';
import { phone } from '../platform/phone';
import { saveAccountSetting } from './account_settings';
import { noteAccountRequested } from './auth_state';
import { surroundings } from './surroundings';
import { mirrorUserData, readUserData } from './user_data_mirror';

/** Brings phone and server into step about the account: at each start with a signed-in user. */
export async function syncAccount(): Promise<void> {
  if (!stored.save_user_id.isOn()) {
    phone.report.setCrashUser(user_id ?? '');
    stored.save_user_id.set();
  }
  await downloadUserData();
  await sendNotificationDevice();
  await saveDeviceProfile();
  await downloadFrequentExercises();
}

/** Tells the server where push messages reach this phone, once for each id that the phone gets. */
async function sendNotificationDevice(): Promise<void> {
  const device_id = stored.device_id.get();
  if (!device_id || device_id === 'UPLOADED') return;
  const form = () => ({
    ...QVApp.net.commonFields(),
    date_holder: viewed_day,
    device_id,
    type: phone.device.system,
  });
  const { ok } = await QVApp.net.postWithRetry('notification_deviceid_save', form, {
    counter: 'notification_deviceid_upload',
    resends: 2,
  });
  if (ok && stored.device_id.get() === device_id) stored.device_id.set('UPLOADED');
}

/** Describes the phone to the server, once an install. */
async function saveDeviceProfile(): Promise<void> {
  if (stored.save_core_user_data_once.isOn()) return;
  const form = {
    ...QVApp.net.commonFields(),
    time_zone,
    phone_version: os_version,
    device_type,
    user_agent: navigator.userAgent,
  };
  const { ok } = await QVApp.net.post('save_core_user_data_once', form, { probe: false });
  if (ok) stored.save_core_user_data_once.set();
}

async function downloadUserData(): Promise<void> {
  const reply = await QVApp.net.post('check_core_user_data', { user_id, mobileSite: 'true' });
  const user_data = reply.ok ? readUserData(QVApp.net.decodeReply(reply.text)) : undefined;
  if (user_data) {
    if (mirrorUserData(user_data, reply.asked_at)) surroundings.settingsChanged();
    QVApp.bodymaps.redrawSoreMuscles();
    if (stored.notification_intensity.get() === undefined) saveAccountSetting('notification_intensity', 1);
  } else QVApp.net.whenServerIsWell(downloadUserData);
  noteAccountRequested();
  if (user_data?.difficulty_level)
    watchkit.setDataPoint('difficulty_level', String(user_data.difficulty_level));
}

/** The exercises that the user adds most often, for the exercise library. */
async function downloadFrequentExercises(): Promise<void> {
  const script = 'workouts_pull_frequently_added_user_specific';
  const reply = await QVApp.net.post(script, { user_id, mobileSite: 'true' }, { probe: false });
  const places = reply.ok && QVApp.net.decodeReply(reply.text);
  if (places && typeof places === 'object')
    QVApp.exercises.takeInFrequentExercises(reply.text, reply.asked_at);
}

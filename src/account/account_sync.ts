import { user_id } from '../common/device';
import * as stored from '../common/stored';
import { downloadWhenIdle } from '../platform/idle';
import { LateCode } from '../platform/late_code';
import { phone } from '../platform/phone';

const { downloadFrequentExercises, downloadUserData, saveDeviceProfile, sendNotificationDevice } =
  new LateCode(() => import('./core_user_data')).whenThere;

/** Brings phone and server into step about the account, at each start of someone signed in, once the day stands. */
export function syncAccount(): void {
  if (!stored.save_user_id.isOn()) {
    phone.report.setCrashUser(user_id ?? '');
    stored.save_user_id.set();
  }
  for (const exchange of [
    downloadUserData,
    sendNotificationDevice,
    saveDeviceProfile,
    downloadFrequentExercises,
  ]) {
    downloadWhenIdle(exchange);
  }
}

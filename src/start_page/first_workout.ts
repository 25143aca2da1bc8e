import { day_script, dayForm, formats_script, formatsForm } from '../common/first_requests';
import { serverAddress } from '../common/server';
import { askAhead } from '../platform/asked_ahead';
import { formatYmd, utcOffset } from '../platform/dates';
import { describeLanguage } from '../platform/languages';
import { device } from '../platform/phone/device';
import { readStored } from '../platform/storage';
import { today } from '../platform/tasks';

/** Without today's workout on the phone, the server prepares it while the app is being loaded. */
export function askForFirstWorkout(): void {
  const user_id = readStored('session');
  const now = today();
  const day = formatYmd(now);
  if (Number(user_id) === 0 || readStored('stored_exercise_date') === day) return;
  const asker = {
    user_id,
    ...describeLanguage(device.language_tag, utcOffset(now), readStored('system_language')),
  };
  askAhead(serverAddress(`/Scripts/${day_script}`), dayForm(asker, day));
  if (readStored('protocol_formats_store_length') === null) {
    askAhead(serverAddress(`/Scripts/${formats_script}`), formatsForm(asker));
  }
}

import { scriptAddress } from '../common/server';
import {
  day_script,
  dayForm,
  due_tests_script,
  dueTestsForm,
  formats_script,
  formatsForm,
  mayTestsBeDue,
} from '../common/server/first_requests';
import { readNamed } from '../common/stored/stored_by_name';
import { askAhead } from '../platform/asked_ahead';
import { formatYmd, utcOffset } from '../platform/dates';
import { describeLanguage } from '../platform/languages';
import { device } from '../platform/phone/device';
import { today } from '../platform/tasks';

/** Without today's workout on the phone, the server prepares it while the app is being loaded. */
export function requestFirstWorkout(): void {
  const user_id = readNamed('session');
  const now = today();
  const day = formatYmd(now);
  if (Number(user_id) === 0 || readNamed('stored_exercise_date') === day) return;
  const asker = {
    user_id,
    ...describeLanguage(device.language_tag, utcOffset(now), readNamed('system_language')),
  };
  askAhead(scriptAddress(day_script), { ...dayForm(asker, day) });
  if (readNamed('protocol_formats_store_length') === null) {
    askAhead(scriptAddress(formats_script), { ...formatsForm(asker) });
  }
  // The list has a row for them from the start: it doesn't move when they come.
  if (mayTestsBeDue(day)) askAhead(scriptAddress(due_tests_script), { ...dueTestsForm(asker, day) });
}

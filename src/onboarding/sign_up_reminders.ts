import { current_lang } from '../common/device';
import * as stored from '../common/stored';
import { secondary_languages_supported } from '../platform/languages';
import { phone } from '../platform/phone';
import { today } from '../platform/tasks';
import { text } from '../res';

/** Has the phone call back a user who leaves before signing up, after an hour and on the next day. Once for each phone. */
export function scheduleSignUpReminders(): void {
  if (!secondary_languages_supported.has(current_lang) || stored.signup_notifications_fired.isOn()) return;
  if (!phone.plugins.present()) return;
  const [in_an_hour, tomorrow] = [today(), today()];
  in_an_hour.setTime(in_an_hour.getTime() + 3_600_000);
  tomorrow.setDate(tomorrow.getDate() + 1);
  remind(1, 'first', in_an_hour);
  remind(2, 'second', tomorrow);
  stored.signup_notifications_fired.set();
}

function remind(id: number, name: 'first' | 'second', time: Date): void {
  phone.notifications.schedule({
    id,
    title: text(`notification_pullback_${name}_title`),
    text: text(`notification_pullback_${name}_text`),
    time,
    progress: 40,
  });
}

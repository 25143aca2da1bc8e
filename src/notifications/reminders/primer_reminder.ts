import { mediaAddress } from '../../common/server/media';
import { phone } from '../../platform/phone';
import { now } from '../../platform/tasks';
import { text } from '../../res';
import { primer_reminder } from '../taps';

const two_hours = 7_200_000;

/** Has the phone remind somebody who has just signed up of the intro lessons. */
export function schedulePrimer(): void {
  phone.notifications.schedule({
    id: primer_reminder,
    title: text('notification_quorva101_title'),
    text: text('notification_quorva101_text'),
    icon: mediaAddress('Images/icons/mobile/app_icon.png'),
    time: new Date(now() + two_hours),
  });
}

/*
 * Turns one stored number into either a row of four steps or a single switch, depending on the
 * language. Both controls end in the same setter, which records the answer, asks for permission
 * where reminders are wanted, and then shows or hides the time of the reminder.
 */
import { QVApp } from '../app';
import { current_lang } from '../common/device';
import { spectrumRow } from '../common/screen/spectrum_row';
import * as stored from '../common/stored';
import { primary_languages_supported } from '../platform/languages';
import { richText } from '../platform/markup';
import { phone } from '../platform/phone';
import { type Description, setShown } from '../platform/screen';
import { ToggleField } from '../platform/screen/fields/check_box';
import { text } from '../res';

/** The choice of how often to be reminded, as it is stored: four steps in English, on or off in other languages. */
export function reminderChoice(): Description {
  const chosen = stored.notification_intensity.get();
  if (primary_languages_supported.has(current_lang)) {
    return spectrumRow({
      type: 'notification_intensity',
      question: text('wizard_header_notifications_frequency'),
      icons: ['strikethrough', 'one', 'two', 'three'].map(name => `qv-icon-exclamation-${name}`),
      values: ['1', '2', '3', '4'],
      texts: [richText('basic_words_never'), richText('basic_words_relentlessly')],
      choose: setNotificationIntensity,
      chosen: chosen?.toString(),
    });
  }
  // A switch knows only on and off, so a stored 2, 3 or 4 shows as on, and 1 or nothing stored as
  // off. Switching off and on again turns a stored 4 into 2.
  return {
    type: 'form',
    cls: 'framed_card settings_rows',
    items: [
      {
        type: ToggleField,
        id: 'notification_intensity',
        name: 'notification_intensity_toggle',
        label: richText('basic_words_workout_reminder'),
        value: Number(Number(chosen) > 1),
        listeners: {
          change: (_, is_on: boolean) => setNotificationIntensity(is_on ? 2 : 1),
        },
      },
    ],
  };
}

/** Applies how often the user wants to be reminded, from 1 for never to 4. */
function setNotificationIntensity(intensity: string | number): void {
  // The answer goes first, because the last line reads the stored intensity again to decide
  // whether the time is shown. With nothing stored it counts as 0, and the time stays hidden.
  QVApp.preferences.giveAnswer({ type: 'notification_intensity', text: String(intensity) });
  if (Number(intensity) > 1) phone.notifications.askPermission();
  setShown('schedule_workout_notification_time', (stored.notification_intensity.get() ?? 0) > 1);
}

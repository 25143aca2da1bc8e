import { QVApp } from '../../app';
import { current_lang } from '../../common/device';
import * as stored from '../../common/stored';
import { readNamed } from '../../common/stored_by_name';
import { primary_languages_supported, secondary_languages_supported } from '../../platform/languages';
import { richText } from '../../platform/markup';
import { phone } from '../../platform/phone';
import type { Description } from '../../platform/screen';

type TimeKey = 'workout_reminder_time' | 'nutrition_reminder_time';

/** The choice of how often to be reminded, as it is stored: four steps in English, on or off in other languages. */
export function loadNotificationsSpectrumContent(): Description {
  const chosen = stored.notification_intensity.get();
  if (primary_languages_supported.has(current_lang)) {
    return QVApp.ui.loadSpectrumRadioButtons({
      type: 'notification_intensity',
      icons: ['strikethrough', 'one', 'two', 'three'].map(name => `qv-icon-exclamation-${name}`),
      values: ['1', '2', '3', '4'],
      texts: [richText('basic_words_never'), richText('basic_words_relentlessly')],
      choose: value => setNotificationIntensity('notification_intensity', value),
      chosen: chosen?.toString(),
    });
  }
  if (!secondary_languages_supported.has(current_lang)) return {};
  return {
    type: 'form',
    cls: 'settings_rows',
    items: [
      {
        type: 'togglefield',
        id: 'notification_intensity',
        name: 'notification_intensity_toggle',
        label: richText('basic_words_workout_reminder'),
        value: Number(Number(chosen) > 1),
        listeners: {
          change: (_, is_on: boolean) => {
            const value = is_on ? 2 : 1;
            QVApp.preferences.saveNotificationIntensity(value);
            setNotificationIntensity('notification_intensity', value);
          },
        },
      },
    ],
  };
}

/** Applies how often the user wants to be reminded, from 1 for never to 4. */
export function setNotificationIntensity(type: 'notification_intensity', text: string | number): void {
  QVApp.preferences.preferenceToggle(type, String(text));
  if (Number(text) > 1) phone.notifications.askPermission();
  QVApp.settings.showReminderTime((stored.notification_intensity.get() ?? 0) > 1);
}

/** Saves the reminder time of the page's input with that id; with `autoRun` the week's reminders follow it. */
export function saveTimeValue(type: TimeKey, autoRun = false): void {
  console.info(`[FUNCTION] saveTimeValue(type: ${type}, autoRun: ${autoRun})`);
  const input = document.getElementById(type) as HTMLInputElement | null;
  if (input?.value) QVApp.account.saveAccountSetting(type, input.value);
  else if (input) input.value = readNamed(type) ?? '';
  QVApp.net.storeSQMData(type, 'set_time', readNamed(type) ?? '');
  if (autoRun && type === 'workout_reminder_time') QVApp.notifications.scheduleNotificationsForWeek();
}

/** Whoever has signed up needs no reminder to do so. */
export function cancelAuthPullbackNotifications(): void {
  if (phone.plugins.present()) phone.notifications.cancel([1, 2]);
  else QVApp.shell.deferUntilPlugins('cancelAuthPullbackNotifications');
}

/*
 * Describes one settings page in which each control starts from a stored value, read while the
 * page is being described, and saves a change as soon as it is made. Timer switches, card layout
 * and language go through `saveAccountSetting`; units and the reminder time have calls of their
 * own. They differ in when a change shows: a timer switch works on the open app, another card
 * layout waits until the settings close, and another language restarts the app once the server has
 * it.
 */
import * as stored from '../common/stored';
import { readNamed } from '../common/stored/stored_by_name';
import { type TextKey, text } from '../res';
import { restartOnClosing } from './index';
import './app_preferences.css';
import { QVApp } from '../app';
import { app_horizontal_version, device_lang } from '../common/device';
import { flags, setFlags } from '../common/device/flags';
import { showBusy } from '../common/screen/busy_mask';
import { schedule_notification_reminders, usual_reminder_time } from '../common/screen/constants';
import { questionHeading } from '../common/screen/questions';
import { type Choice, radioChoice } from '../common/screen/radio_choice';
import { switches } from '../common/screen/switches';
import { richText } from '../platform/markup';
import { Button, type Component, type Description, find, type Items } from '../platform/screen';
import { TimeField } from '../platform/screen/fields/pickers';
import { reminderChoice } from './reminder_choice';
import { rowButton } from './row_button';
import { restTimes } from './training/rest_times';

/** Reminders, units, timers, the layout of the exercise cards, rest times and language. */
export function appPreferencesPage(): Description {
  // The language of the phone decides, not the one chosen in the app. A phone in English gets card
  // layouts and rest times but no choice of language; a phone in another language gets that choice
  // and neither of the others, even while the app speaks English.
  const is_english = device_lang === 'en';
  return {
    id: 'preferences',
    cls: 'app_preferences',
    scroll: 'vertical',
    items: [
      ...(schedule_notification_reminders
        ? [
            reminders(),
            questionHeading(richText('basic_words_measurement_system'), 'measurement_system_header'),
          ]
        : []),
      unitSwitch(),
      ...(is_english ? [] : languages()),
      questionHeading(richText('settings_header_timers'), 'app_timers_header'),
      timers(),
      ...(is_english ? [...cardLayouts(), ...restTimes()] : []),
    ],
  };
}

function reminders(): Description {
  // One name serves as the stored key, the id of the input, the argument of `saveTimeValue` and
  // the subject of the usage report, so these can't be renamed apart.
  const key = app_horizontal_version === 'nutrition' ? 'nutrition_reminder_time' : 'workout_reminder_time';
  // A function, since the store is read again after each change. An empty stored time counts as
  // none and gives the usual one.
  const chosenTime = () => readNamed(key) || usual_reminder_time;
  // Without a stored intensity it counts as 0. At 0 and 1 the row with the time is hidden, from 2
  // on it shows. This is worked out once, while the page is described.
  const hidden = (stored.notification_intensity.get() ?? 0) <= 1;
  return {
    cls: 'framed_card reminders settings_card',
    items: [
      reminderChoice(),
      {
        id: 'schedule_workout_notification_time',
        cls: 'framed_card settings_rows',
        hidden,
        listeners: {
          initialize: (row: Component) => {
            row.element.dataset.label = text('settings_header_workout_notification_time');
          },
        },
        items: [
          {
            type: TimeField,
            input_id: key,
            label: richText('settings_header_workout_notification_time'),
            value: chosenTime(),
            listeners: {
              focus: () => QVApp.net.reportUsage(key, 'focus'),
              change: (field: TimeField) => {
                // Saving comes first, because `chosenTime` reads the store: the other way round,
                // the field would jump back to the earlier time.
                QVApp.notifications.saveTimeValue(key, true);
                // An emptied field has the stored time again.
                field.setValue(chosenTime());
              },
            },
          },
        ],
      },
    ],
  };
}

/** The button names the system that it leads to. */
function unitSwitch(): Description {
  // Whatever isn't `metric`, a missing preference included, leads to `metric`.
  const otherSystem = () =>
    QVApp.preferences.preferenceText('measurement_system') === 'metric' ? 'us_customary' : 'metric';
  // The catalogue key has no underscore within the system's name: with `metric` stored, the button
  // takes `wizard_option_measurement_uscustomary`.
  const words = () =>
    `wizard_option_measurement_${otherSystem() === 'metric' ? 'metric' : 'uscustomary'}` as const;
  const change = async () => {
    await QVApp.preferences.switchUnits(otherSystem());
    // `words` is asked again after the switch, so it now names the system just left: from `metric`
    // to `us_customary`, the button then offers `metric`. The page may have gone during the wait,
    // hence the `?.`.
    find('measurement_system_button', Button)?.setText(richText(words()));
  };
  return { ...rowButton('ion-arrow-swap', words(), change), id: 'measurement_system_button' };
}

/**
 * The stored settings say that a timer is disabled, while the switches say that it is on, so the
 * value is turned round on reading and on saving. A timer with nothing stored is on.
 */
function timers(): Description {
  const row = (
    id: string,
    icon: string,
    label: TextKey,
    setting: `timer_${'rest' | 'performance' | 'beep'}_disabled`,
    tell: (is_on: boolean) => void,
  ) => ({
    id,
    icon,
    label: richText(label),
    is_on: !readNamed(setting),
    change(is_on: boolean) {
      // Switching on removes the setting instead of storing false; switching off stores true,
      // which `readNamed` then finds and shows as off.
      QVApp.account.saveAccountSetting(setting, is_on ? 'remove_setting' : true);
      tell(is_on);
    },
  });
  return switches('app_timers', [
    row('exercise_rest_timer', 'ion-clock', 'settings_option_timer_rest', 'timer_rest_disabled', is_on => {
      // The watch is told the disabled state as well, as a string: switching the timer off sends
      // 'true'.
      watchkit.setDataPoint('timer_rest_disabled', String(!is_on));
      QVApp.net.reportUsage('rest_timer', is_on ? 'enable' : 'disable');
    }),
    row(
      'exercise_performance_timer',
      'ion-stopwatch',
      'settings_option_timer_performance',
      'timer_performance_disabled',
      is_on => {
        watchkit.setDataPoint('timer_performance_disabled', String(!is_on), 'reload_interface');
        // A set that is on its card offers a countdown, or none any more.
        QVApp.workout.fillCards();
        if (is_on) QVApp.net.reportUsage('performance_timer', 'enable');
      },
    ),
    row('timer_beep', 'ion-volume-high', 'settings_header_timer_beep', 'timer_beep_disabled', is_on => {
      if (is_on) QVApp.net.reportUsage('timer_beep', 'enable');
    }),
  ]);
}

/** What an exercise card puts first. The training screen is built anew when the settings close. */
function cardLayouts(): Items {
  // Part of the catalogue keys, too: the choice `on` needs the texts
  // `settings_protocol_focused_interface_on` and the same with `_desc`. The account setting and
  // the flag have other names.
  const name = 'protocol_focused_interface';
  const option = (value: 'off' | 'on'): Choice<'off' | 'on'> => ({
    value,
    label: `settings_${name}_${value}`,
    note: `settings_${name}_${value}_desc`,
  });
  const chosen = flags.exercise_card_protocol_focused ? 'on' : 'off';
  return [
    questionHeading(richText('settings_header_interface_type'), 'exercise_interface_header'),
    radioChoice(name, chosen, [option('off'), option('on')], value => {
      // Both choices are stored, unlike with the timers, where one of them removes the setting.
      QVApp.account.saveAccountSetting(
        'exercise_card_protocol_focused_override',
        value === 'on' ? 'YES' : 'NO',
      );
      // Layout and units share one mark, which `closeSettings` looks at and `applyChanges` answers
      // with a restart.
      restartOnClosing();
      // The page takes its chosen option from this flag, so without this line a page described
      // again before the restart would mark the earlier layout.
      setFlags({ exercise_card_protocol_focused: value === 'on' });
      QVApp.net.reportUsage('settings', `${name}_${value}`, undefined, false, true);
    }),
  ];
}

/** English or the language of the phone, which the whole app then speaks. */
function languages(): Items {
  // The two values differ, as the page calls this only where the phone isn't in English. The cast
  // is needed because the second key is known only at run time; where the catalogue lacks it,
  // `text` gives back the key itself.
  const options = ['en', device_lang].map(
    (value): Choice => ({
      value,
      label: `basic_words_language_${value}` as TextKey,
    }),
  );
  // Anything stored other than `en`, or nothing at all, counts as the language of the phone.
  const chosen = stored.system_language.get() === 'en' ? 'en' : device_lang;
  return [
    questionHeading(richText('dialogs_header_set_language'), 'system_language_header'),
    radioChoice('system_language', chosen, options, async value => {
      // The language of the phone is the state without a setting, so choosing it removes what `en`
      // had stored.
      QVApp.account.saveAccountSetting('system_language', value === 'en' ? 'en' : 'remove_setting');
      showBusy('viewport');
      // The restart waits for the writes, so that it can't overtake the setting saved just above.
      // The mask is up before, since the wait may take a while.
      await QVApp.net.whenWritesArrived();
      QVApp.ui.restartApp(`language_toggle_field_${value === 'en' ? 'english' : 'foreign'}`);
    }),
  ];
}

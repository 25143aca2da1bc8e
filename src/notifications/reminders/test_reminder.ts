/*
 * Lets the user pick a weekday and a time for a fitness test reminder and hands it to the phone.
 * The two fields hold the choice; nothing else keeps it, so the moment is worked out from them
 * anew whenever it is needed. A change of either field first moves a time that has passed up to
 * the present, and the button then stores the moment and schedules the notification.
 */
import '../../common/screen/empty_message.css';
import './test_reminder.css';
import { QVApp } from '../../app';
import { back_rank } from '../../common/screen/back_rank';
import { standard_ripple_delay, toolbar_background_color } from '../../common/screen/constants';
import { mediaAddress } from '../../common/server/media';
import * as stored from '../../common/stored';
import { dayName } from '../../platform/dates';
import { markup, richText } from '../../platform/markup';
import { phone } from '../../platform/phone';
import { type Description, Field, find, viewport } from '../../platform/screen';
import { DropDownField, TimeField } from '../../platform/screen/fields/pickers';
import { after, today } from '../../platform/tasks';
import { text } from '../../res';
import { reminderMoment, timeOfDay } from './reminder_moment';

/** Opens the choice of a day and time for the reminder. */
export function askWhenToRemind(): void {
  QVApp.net.reportUsage('schedule_notification_fit_test', 'yes');
  viewport.add({
    type: 'sheet.fullscreen',
    id: 'schedule_notification_page',
    z: 400,
    back: { rank: back_rank.test_reminder, go: leave },
    show_motion: { kind: 'slide', edge: 'left' },
    hide_motion: { kind: 'slide', edge: 'left' },
    scroll: 'vertical',
    items: [
      toolbar(),
      {
        content: markup`<div class="disc large_sign reminder_sign ion-android-alarm-clock" aria-hidden="true"></div>`,
      },
      {
        type: 'form',
        id: 'schedule_notification_fieldset',
        items: [
          {
            type: DropDownField,
            options: dayChoices(),
            value: (today().getDay() + 1) % 7,
            ...picker('day'),
          },
          { type: TimeField, value: '10:00', ...picker('time') },
        ],
      },
      {
        type: 'button.ripple',
        id: 'fitness_test_reminder_submit',
        cls: 'single_button primary_button',
        icon: 'ion-android-alarm-clock',
        text: richText('buttons_schedule_reminder'),
        handler: () => {
          // Reads the fields, so it runs at once, while the page is still open; only the leaving
          // waits for the ripple.
          schedule();
          after(standard_ripple_delay, leave);
        },
      },
    ],
  });
}

function leave(): void {
  find('schedule_notification_page')?.hide();
}

function toolbar(): Description {
  // Only this button reports a dismissal. The page's back action and the submit button call
  // `leave` directly.
  const goBack = () =>
    after(standard_ripple_delay, () => {
      leave();
      QVApp.net.reportUsage('schedule_notification_page_fitness_tests', 'dismiss');
    });
  const title = richText('schedule_notification_fit_tests_header');
  return QVApp.ui.contextBar(
    { id: 'schedule_notification_toolbar', cls: toolbar_background_color, title },
    { id: 'schedule_notification_toolbar_button', handler: goBack },
  );
}

/**
 * The settings that both fields share. The part goes into the ids, the label and the name used in
 * usage reports, so each field is reported under its own name.
 */
function picker(part: 'day' | 'time'): TimeField['settings'] {
  const input_id = `schedule_notification_${part}_input` as const;
  const log = (action: string, detail?: string) =>
    QVApp.net.reportUsage(`${input_id}_fitness_tests`, action, detail);
  return {
    id: `schedule_notification_${part}`,
    input_id,
    label: richText(`basic_words_${part}`),
    listeners: {
      focus: () => log('focus'),
      change: () => {
        // Before the report, so that the moment logged is the corrected one.
        keepAhead();
        log('change_time', `${chosenMoment()},${today()}`);
      },
    },
  };
}

/**
 * The coming seven days, today first, with the weekday number as value. On a Friday the values run
 * 5, 6, 0, 1, 2, 3, 4.
 */
function dayChoices() {
  const first = today().getDay();
  return Array.from({ length: 7 }, (_, days_ahead) => {
    const value = (first + days_ahead) % 7;
    // Undefined from the third day on, which then goes by its weekday name.
    const near = (['basic_words_today', 'basic_words_tomorrow'] as const)[days_ahead];
    return { value, text: near ? text(near) : dayName(value) };
  });
}

const timeField = () => find('schedule_notification_time', TimeField);

/**
 * An empty time counts as midnight here, since an empty string turns into hour 0. The weekday is
 * taken within the coming week: on a Wednesday, 4 means tomorrow and 3 means today, even at an
 * hour that has passed.
 */
function chosenMoment(): Date {
  const weekday = find('schedule_notification_day', Field)?.getValue();
  return reminderMoment(Number(weekday), timeField()?.getValue() ?? '', today());
}

/** A time that is empty or has passed becomes the present one. */
function keepAhead(): void {
  const field = timeField();
  // Only today's weekday can give a moment that has passed, as the others lie one to six days
  // ahead. So the time alone is changed and the day stays: today at 10:00, chosen at 15:30,
  // becomes 15:30.
  if (field && (!field.getValue() || chosenMoment() < today())) field.setValue(timeOfDay(today()));
}

function schedule(): void {
  QVApp.net.reportUsage('schedule_notification_fitness_tests', 'confirm');
  const time = chosenMoment();
  stored.fitness_tests_first_date.set(String(time));
  phone.notifications.askPermission();
  // cancelAllReminders names this same id, so the reminder ends when the user leaves; a change
  // here has to be made there too. With no gender stored, the icon is the `male` picture.
  phone.notifications.schedule({
    id: '10000',
    title: '',
    text: text('notification_fit_test_pullback'),
    icon: mediaAddress(`Images/icons/mobile/muscle_map_${stored.gender.get() ?? 'male'}.png`),
    time,
  });
}

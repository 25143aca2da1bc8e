/*
 * Shows the guide as a full-screen carousel: three pages with pictures, then one that offers a
 * daily reminder. openGuide keeps what is to happen afterwards, and the sheet's destroy listener
 * runs it, so the buttons and the back key need not do so themselves. The question about fitness
 * tests may already stand beneath the guide; has_greeted tells it whether a step back leads here
 * again through reopenGuide. A reopened guide runs the same callback once more when it closes, so
 * the callback has to bear repeated calls.
 */
import { QVApp } from '../../app';
import { app_horizontal_version, current_lang } from '../../common/device';
import { back_rank } from '../../common/screen/back_rank';
import { timer_class } from '../../common/screen/constants';
import * as stored from '../../common/stored';
import { primary_languages_supported } from '../../platform/languages';
import { type Markup, markup, richText } from '../../platform/markup';
import {
  Carousel,
  type Component,
  type Description,
  find,
  letBeSeen,
  the,
  viewport,
} from '../../platform/screen';
import { TimeField } from '../../platform/screen/fields/pickers';
import { text } from '../../res';
import { guidePage } from './guide_page';

/**
 * A name of 15 characters is shown whole; one of 16 loses its last character and gets three dots.
 */
const longest_name = 15;

/** Whether the user has signed up since the app was opened: the guide greets nobody else. */
export let has_greeted = false;

/**
 * Outlives the sheet, so that a reopened guide leaves the same way. Does nothing until openGuide
 * is given a callback, and a later call without one keeps the earlier.
 */
let openApp = (): void => {};

/** Greets a new user, and tells how the coaching works. However the guide is closed, the app opens then. */
export function openGuide(next = openApp): void {
  openApp = next;
  // Only users who ask for reminders here get them, however the guide is left.
  QVApp.account.saveAccountSetting('notification_intensity', 1);
  showGuide();
}

/** The guide once more, where the user left it. */
export function reopenGuide(): void {
  // The earlier sheet is gone, so a new one is built and then turned to its last page. If
  // showGuide opens the app straight away instead, there is no carousel to turn.
  showGuide();
  const pages = find('app_guide_carousel', Carousel);
  pages?.setActive(pages.lastIndex, false);
}

function showGuide(): void {
  QVApp.net.reportUsage('app_guide', 'page_1');
  // Leaves before has_greeted is set: a guide that was not shown must not be reopened from the
  // question about tests.
  if (isNutrition() && !primary_languages_supported.has(current_lang)) return openApp();
  has_greeted = true;
  stored.app_guide_open.set();
  viewport.add({
    type: 'sheet.fullscreen',
    id: 'app_guide_page',
    z: 400,
    show_motion: false,
    hide_motion: { kind: 'slide', edge: 'left' },
    back: { rank: back_rank.app_guide, go: goBack },
    items: [
      {
        type: 'carousel.nodrag',
        id: 'app_guide_carousel',
        flex: 1,
        items: guidePages(),
      },
    ],
    listeners: { destroy: leave },
  });
}

/**
 * Hangs on the sheet being destroyed, not on a button, so it covers hiding as well as the direct
 * destroy in goBack.
 */
function leave(): void {
  stored.app_guide_open.forget();
  openApp();
}

const isNutrition = () => app_horizontal_version === 'nutrition';

/**
 * Goes back page by page, and from the first page closes everything: the question about tests
 * beneath goes too, unanswered, and its reminder is dropped. Destroying the guide runs the
 * callback first, before the question is looked up.
 */
function goBack(guide: Component): void {
  const pages = find('app_guide_carousel', Carousel);
  if (pages && pages.activeIndex > 0) return pages.previous();
  guide.destroy();
  find('auth_wizard_prompt')?.destroy();
  QVApp.notifications.forgetTestReminder();
}

/**
 * Unlike goBack, this leaves the question about tests standing, which then comes to light. Either
 * element may be missing.
 */
function close(): void {
  find('app_guide_page')?.hide();
  // The question beneath has its buttons where the guide's were tapped.
  const pages = ['app_guide_page', 'auth_wizard_prompt'].map(id => find(id)?.element);
  letBeSeen(pages.filter(page => page !== undefined));
}

/**
 * The place in the list decides the text: the second picture goes with the body of page 2. There
 * have to be three in each list, as guidePages narrows the page number to 1, 2 or 3 for the text
 * keys.
 */
const pictures = {
  app_guide: ['visualizations_radial', 'fit_tests_visualizations', 'adaptive_visualizations'],
  app_guide_nutrition: ['visualizations_radial_nutrition', 'nutrition_tailored', 'nutrition_deficiencies'],
};

function guidePages(): Description[] {
  const guide = isNutrition() ? 'app_guide_nutrition' : 'app_guide';
  const pages = pictures[guide].map((picture, place) => {
    const page = (place + 1) as 1 | 2 | 3;
    // Hides the imported function of the same name within this callback; greeting stands outside
    // and still calls that one.
    const text = richText(`${guide}_page${page}_body`);
    return guidePage({
      id: `${guide}_page_${page}`,
      picture,
      body: page === 1 && !isNutrition() ? markup`${greeting()}${text}` : text,
      buttons: [
        {
          cls: 'single_button primary_button',
          text: richText('buttons_next'),
          // A tap on the first page reports "page_2" for the training, and "page_1" for the
          // nutrition.
          handler: () => {
            // The nutrition reports the page that is left, the training the one that comes.
            QVApp.net.reportUsage(guide, `page_${isNutrition() ? page : page + 1}`);
            the('app_guide_carousel', Carousel).next();
          },
        },
      ],
    });
  });
  // The reminder has to stay last, since reopenGuide goes to the last index to reach it.
  return [...pages, reminderPage()];
}

function greeting(): Markup {
  // Without a stored name the split of an empty text gives one empty word, and the greeting goes
  // without a name.
  const [name = ''] = (stored.user_name.get() ?? '').split(' ');
  const shown = name.length > longest_name ? `${name.slice(0, longest_name)}...` : name;
  // Russian sets the name off with a comma, which goes when there is no name.
  const hello = shown ? `${text('basic_words_hello')} ${shown}` : text('basic_words_hello').replace(/,$/, '');
  return markup`<h1>${hello}${richText('app_guide_page1_header')}</h1>`;
}

function reminderPage(): Description {
  const subject = isNutrition() ? 'nutrition' : 'workout';
  // One key for three uses: the id of the input, the setting in which the time is saved, and the
  // beginning of the name in the usage report.
  const key = `${subject}_reminder_time` as const;
  return guidePage({
    id: 'app_guide_page_workout_reminders',
    picture: 'reminders',
    body: markup`<h1>${richText(`app_guide_page_${subject}_reminders_body`)}</h1>`,
    field: {
      type: TimeField,
      id: 'schedule_workout_notification_time',
      cls: 'primary_time_input',
      input_id: key,
      spoken_name: text('settings_header_workout_notification_time'),
      value: '09:00',
      listeners: {
        focus: () => QVApp.net.reportUsage(`${key}_settings`, 'focus'),
        // A changed time is saved before any button is tapped. The button below saves it again,
        // which also covers a user who leaves the preset 09:00 untouched.
        change: () => QVApp.notifications.saveTimeValue(key),
      },
    },
    buttons: [
      {
        cls: 'single_button text_button',
        text: richText('basic_phrases_maybe_later'),
        // Sets the intensity back to 1 although openGuide has done so, because a reopened guide
        // skips that step and the user may have scheduled a reminder the first time.
        handler: () => {
          QVApp.net.reportUsage('app_guide', 'workout_reminders_skip');
          stored.skipped_workout_reminders.set();
          QVApp.account.saveAccountSetting('notification_intensity', 1);
          QVApp.notifications.scheduleNotificationsForWeek();
          close();
        },
      },
      {
        cls: 'single_button primary_button',
        icon: timer_class,
        text: richText('buttons_schedule_reminder'),
        // Raises the intensity from the 1 that openGuide saved. Both the intensity and the time
        // are saved before the week's notifications are scheduled.
        handler: () => {
          QVApp.net.reportUsage('app_guide', 'workout_reminders_schedule');
          QVApp.account.saveAccountSetting('notification_intensity', 2);
          QVApp.notifications.saveTimeValue(key);
          QVApp.notifications.scheduleNotificationsForWeek();
          close();
        },
      },
    ],
  });
}

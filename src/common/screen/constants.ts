/** What the screens read instead of asking which system they run on. */

import { secondary_languages_supported } from '../../platform/languages';
import { type Markup, markup, richText } from '../../platform/markup';
import { text } from '../../res';
import type { DialogPicture } from '../../res/picture.generated';
import { amazon_store, current_lang } from '../device';

/** The id under which the app is published. */
export const app_package = 'com.quorva.app';

export const remove_icon = 'ion-android-remove-circle';
export const timer_class = 'ion-android-alarm-clock';

/** So long, in ms, the eye's answer to a tap goes before all other work. */
export const a_frame = 20;
/** ms between a tap and its action, so that the ripple shows. */
export const standard_ripple_delay = 250;
/** ms between a menu tap and the move of its carousel, at most. */
export const menu_next_timeout_delay = 100;

/** When a user is reminded who has chosen no other time. */
export const usual_reminder_time = '09:00';

export const toolbar_background_color = 'toolbar_dark_background';

const dialogPictureAddress = (name: DialogPicture): string =>
  `resources/images/system_icons/dialog/${name}.png`;

/** A dialog's picture on a line of its own. */
export function dialogPicture(name: DialogPicture): Markup {
  return markup`<img class="dialog_icon dialog_icon_${name}" src="${dialogPictureAddress(name)}" alt=""><br>`;
}

/** What stands over bad news. It has to be here before there is any: without a connection it could no longer be had. */
export const trouble_pictures = [dialogPictureAddress('wifi'), dialogPictureAddress('error')];

/** Titles of dialogs: a picture, then the catalogue's words. */
export const error_title_icon: Markup = dialogPicture('error');
export let error_title_dialog: Markup = error_title_icon;
export let no_internet_connection_title_dialog: Markup = dialogPicture('wifi');

const dots = Array.from(
  { length: 12 },
  (_, dot) => markup`<div class="sk-circle${dot + 1} sk-circle" style="--dot: ${dot + 1}"></div>`,
);

/** Dots that fade in a circle, for what takes a moment. */
export const loading_indicator: Markup = markup`<div class="sk-fading-circle">${dots}</div>`;

export let health_platform_name = '';
export let app_store_name = '';

/** Whether the settings offer reminders. */
export let schedule_notification_reminders = true;

/** Takes the names and titles from the catalogue of the user's language. */
export function nameConstants(): void {
  schedule_notification_reminders = secondary_languages_supported.has(current_lang);
  health_platform_name = text('proper_names_google_fit');
  app_store_name = text(amazon_store ? 'proper_names_amazon_appstore' : 'proper_names_google_play');
  error_title_dialog = markup`${error_title_icon}${richText('dialogs_error_title_dialog')}`;
  no_internet_connection_title_dialog = markup`${dialogPicture('wifi')}${richText('dialogs_no_internet_connection')}`;
}

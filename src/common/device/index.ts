/** What the app knows of phone, language, edition and user. Read once at the start, but for the user. */

import { utcOffset, utcOffsetText } from '../../platform/dates';
import { describeLanguage, type Language } from '../../platform/languages';
import { setNumberLocale } from '../../platform/numbers';
import { phone } from '../../platform/phone';
import { today } from '../../platform/tasks';
import * as stored from '../stored';
import { addBodyClass } from './body_classes';
import { built_edition } from './built_edition';
import { type EditionKey, editions } from './editions';

/** The signed-in user's id as stored; null, "" and "0" mean that nobody is signed in. */
export let user_id: string | null = null;

/** Whether nobody is signed in: the first questionnaire or the login is open. */
export function isSignedOut(): boolean {
  return !(Number(user_id) > 0);
}

/** The system's version that the whole app sees. */
export const os_version = '9.0';

export let device_type: 'Phone' | 'Tablet' = 'Phone';
export const isPhone = (): boolean => device_type !== 'Tablet';

/** The height of the app's area in px at the start, which may be less than the window's. */
export let device_height = 0;

/** The window's width in px at the start. */
export let device_width = 0;

/** The device's language tag, always with a dash, and the two-letter language of the app's texts. */
export let language = 'en-us';
export let current_lang: Language = 'en';

/** The device's own language where the app speaks it, also while the user has chosen English. */
export let device_lang: Language = 'en';
export let current_country = 'us';

/** The offset from UTC in hours: as the server wants it, and as a number. */
export let time_zone = '0.00';
export let time_zone_raw = 0;

/** The edition as the app sees it; at first the build's own. */
export let app_horizontal_version: EditionKey = built_edition;

/** The kind of plan that the edition builds, and the answers that it presets. */
export const { app_type, app_type_scope } = editions[app_horizontal_version];
export const amazon_store: boolean = false;

/** Whether the user can have other exercises than the planned ones. */
export function canChooseExercises(): boolean {
  return editions[app_horizontal_version].disabled_feature !== 'no_add_ex';
}

interface Known extends ReturnType<typeof describeLanguage> {
  app_horizontal_version: EditionKey;
  user_id: string | null;
  device_type: 'Phone' | 'Tablet';
  device_height: number;
  device_width: number;
}

/** The fields that ask the server for a reply in the user's language. */
export function languageFields(): { language: string; locale: string } {
  return { language: current_lang, locale: language };
}

/** Changes what is known: the signed-in user, the height of the app's area, and in tests whatever they need. */
export function setKnown(known: Partial<Known>): void {
  ({
    app_horizontal_version = app_horizontal_version,
    user_id = user_id,
    device_type = device_type,
    device_height = device_height,
    device_width = device_width,
    language = language,
    current_lang = current_lang,
    device_lang = device_lang,
    current_country = current_country,
  } = known);
}

/** The greatest height of the app's area as a multiple of its width. */
export const tallest = 2.17;

/** How high the app's area is now, in px: another than at the start once the phone was turned. */
export function areaHeight(): number {
  const { width, height } = phone.device;
  const room = Math.min(height, width * tallest);
  // A keyboard changes the height alone, and what stands on the screen stays as it is.
  return width === device_width ? Math.max(room, device_height) : room;
}

/** Reads everything from the phone and marks the page's body for the style sheets. */
export function readDevice(): void {
  const { width, height, language_tag } = phone.device;
  time_zone_raw = utcOffset(today());
  time_zone = utcOffsetText(today());
  setKnown({
    user_id: stored.session.get() ?? null,
    device_height: Math.min(height, width * tallest),
    device_width: width,
    device_type: width > height ? 'Tablet' : 'Phone',
    ...describeLanguage(language_tag, time_zone_raw, stored.system_language.get() ?? null),
  });
  setNumberLocale(language);
  addBodyClass(editions[app_horizontal_version].disabled_feature);
  addBodyClass(`${app_horizontal_version}_app`);
  if (device_height / device_width > 1.8) addBodyClass('tall_screen');
  addBodyClass(device_type === 'Tablet' ? 'device_tablet' : 'device_phone');
}

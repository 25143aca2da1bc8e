import { findStore } from '../platform/data';
import { notBuilt } from '../platform/not_built';
import { type Description, find } from '../platform/screen';

import { bannerCode } from './banner_code';

export { endNotificationBanner, getNotificationHeight, placeNotificationBanner } from './banner_place';
export { clickMoreContextButton, create_contextmenu, hideContextMenu } from './insights_tab';
export { loadNotificationsStore, type Notification } from './records';
export {
  cancelAuthPullbackNotifications,
  loadNotificationsSpectrumContent,
  saveTimeValue,
  setNotificationIntensity,
} from './reminder_settings';
export { loadNotificationBannerItem } from './status_item';
export { setNotificationListeners } from './taps';

/** Shows what `notification_single` holds. A tap on a notice that leads to an exercise finds it in `detail`. */
export function showNotificationBanner(detail?: string, type?: string): void {
  void bannerCode().then(code => code.showNotificationBanner(detail, type));
}

/** Makes the banner anew, hidden, from a resting place and at least one item. */
export function addNotificationBanner(items: readonly Description[], detail?: string, type?: string): void {
  void bannerCode().then(code => code.addNotificationBanner(items, detail, type));
}

/** Slides the banner in if it is away; outside the questionnaire it leaves by itself. */
export function displayNotificationBanner(): void {
  void bannerCode().then(code => code.displayNotificationBanner());
}

/** Slides the banner away, or has it gone at once. */
export function hideNotificationBanner(at_once = false): void {
  if (find('notification_banner')) void bannerCode().then(code => code.hideNotificationBanner(at_once));
}

/** Shows one of the app's own notices in the banner. */
export function showNotificationBannerOneOff(id: string, detail?: string, type?: string): void {
  const notice = globalThis.notifications_oneoff_display_content?.[id];
  if (!notice) return;
  findStore('notification_single')?.replaceAll([notice]);
  showNotificationBanner(detail, type);
}

/** Lets the user choose when to be reminded of the fitness tests. */
export function loadScheduleNotification(type: string): void {
  void import('./test_reminder').then(sheet => sheet.loadScheduleNotification(type));
}

export function downloadNotificationsList(): void {
  notBuilt('downloadNotificationsList');
}

export function downloadNotificationsBulk(): void {
  notBuilt('downloadNotificationsBulk');
}

export function downloadNotificationSingle(
  _explanation_key?: string,
  _type?: string,
  _text?: string,
  _category?: string,
  _category_2nd_tier?: string,
  _block_banner?: boolean,
): void {
  notBuilt('downloadNotificationSingle');
}

export function checkNotificationSingle(): void {
  notBuilt('checkNotificationSingle');
}

export function setNotificationsAsViewed(): void {
  notBuilt('setNotificationsAsViewed');
}

export function viewFullNotificationOneOff(_id?: string, _viewing_insights?: boolean): void {
  notBuilt('viewFullNotificationOneOff');
}

export function hideFullNotificationOneOff(): void {
  notBuilt('hideFullNotificationOneOff');
}

export function closeFullNotification(): void {
  notBuilt('closeFullNotification');
}

export function scheduleNotificationsForWeek(): void {
  notBuilt('scheduleNotificationsForWeek');
}

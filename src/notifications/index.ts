import type { Content, Markup } from '../platform/markup';
import { notBuilt } from '../platform/not_built';
import type { Description } from '../platform/screen';

export { clickMoreContextButton, hideContextMenu } from './plain_page';

export function loadNotificationsStore(): void {
  notBuilt('loadNotificationsStore');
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

export function showNotificationBanner(_detail?: string, _type?: string): void {
  notBuilt('showNotificationBanner');
}

export function displayNotificationBanner(): void {
  notBuilt('displayNotificationBanner');
}

export function hideNotificationBanner(): void {
  notBuilt('hideNotificationBanner');
}

export function addNotificationBanner(
  _items?: readonly Description[],
  _detail?: string,
  _type?: string,
): void {
  notBuilt('addNotificationBanner');
}

/** The item for an insight or for the status line, nothing when the banner is there already; and its markup. */
export function loadNotificationBannerItem(
  _i?: number | 'status',
  _sub_type?: string,
  _text?: Content,
  _type?: string,
  _value?: string,
): [Description | undefined, Markup | undefined] {
  notBuilt('loadNotificationBannerItem');
  return [undefined, undefined];
}

export function getNotificationMarginTop(_skip_training_plan?: boolean): string {
  notBuilt('getNotificationMarginTop');
  return '';
}

export function showNotificationBannerOneOff(_id?: string, _detail?: string, _type?: string): void {
  notBuilt('showNotificationBannerOneOff');
}

export function viewFullNotificationOneOff(_id?: string, _viewing_insights?: boolean): void {
  notBuilt('viewFullNotificationOneOff');
}

export function hideFullNotificationOneOff(): void {
  notBuilt('hideFullNotificationOneOff');
}

export function create_contextmenu(_type?: string): void {
  notBuilt('create_contextmenu');
}

export function closeFullNotification(): void {
  notBuilt('closeFullNotification');
}

export function setNotificationListeners(): void {
  notBuilt('setNotificationListeners');
}

export function scheduleNotificationsForWeek(): void {
  notBuilt('scheduleNotificationsForWeek');
}

export function loadNotificationsSpectrumContent(): Description {
  notBuilt('loadNotificationsSpectrumContent');
  return {};
}

export function setNotificationIntensity(_type?: string, _text?: string): void {
  notBuilt('setNotificationIntensity');
}

export function saveTimeValue(_type?: string, _autoRun?: boolean): void {
  notBuilt('saveTimeValue');
}

export function cancelAuthPullbackNotifications(): void {
  notBuilt('cancelAuthPullbackNotifications');
}

export function loadScheduleNotification(_type?: string): void {
  notBuilt('loadScheduleNotification');
}

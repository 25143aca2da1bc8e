import { type Markup, markup } from '../platform/markup';
import { notBuilt } from '../platform/not_built';

export * from './constants';
export { setViewedDay, todays_date, todays_date_real } from './days';
export * from './device';
export * from './flags';

/** Markup for dialog titles: a picture, then the catalogue's words. */
export const error_title_icon: Markup = markup`<img class="dialog_icon dialog_icon_error" src="resources/images/system_icons/dialog/error.png" alt=""><br>`;
export let error_title_dialog: Markup = error_title_icon;
export let no_internet_connection_title_dialog: Markup = markup``;
export let user_touching_screen = false;

export function setCorrectView(_type?: string): void {
  notBuilt('setCorrectView');
}

export function setCorrectViewCore(): void {
  notBuilt('setCorrectViewCore');
}

export function hardCodeLocalStorage(_type?: string, _source?: string): void {
  notBuilt('hardCodeLocalStorage');
}

export function hardAppReload(_source?: string, _force_reload?: boolean): void {
  notBuilt('hardAppReload');
}

export function loading(_source?: string): void {
  notBuilt('loading');
}

export function loadingStopped(_source?: string): void {
  notBuilt('loadingStopped');
}

export function loadNativeScripts(_type?: string): void {
  notBuilt('loadNativeScripts');
}

export function hideHardcodedInterface(_type?: string): void {
  notBuilt('hideHardcodedInterface');
}

export function noInternetConnectionDialog(): void {
  notBuilt('noInternetConnectionDialog');
}

export function nativeIsOnline(): boolean {
  notBuilt('nativeIsOnline');
  return false;
}

export function getButtonOsClass(): string {
  notBuilt('getButtonOsClass');
  return 'android';
}

export function shuffleArray(_list?: unknown): unknown[] {
  notBuilt('shuffleArray');
  return [];
}

export function getDateByYMD(_date?: string): Date {
  notBuilt('getDateByYMD');
  return new Date();
}

export function dateDiffToDays(_diff?: number): number {
  notBuilt('dateDiffToDays');
  return 0;
}

export function dateDiffToMinutes(_diff?: number): number {
  notBuilt('dateDiffToMinutes');
  return 0;
}

export function getRandomDoubleBetweenRange(_min?: number, _max?: number): number {
  notBuilt('getRandomDoubleBetweenRange');
  return 0;
}

export function showQuorva101(): void {
  notBuilt('showQuorva101');
}

export function loadDashboardScripts(_type?: string): void {
  notBuilt('loadDashboardScripts');
}

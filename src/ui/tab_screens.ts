import type { Tab } from './opened';

/** The screen that a tab leads to. */
interface TabScreen {
  needs_connection?: boolean;
  /** Fetches what the screen needs, so that it then opens in one step. */
  prepare(): Promise<unknown>;
  open(): void;
}

/** What stands in and over the main view. Those who own it say how it comes and goes. */
interface TabScreens extends Readonly<Record<Tab, TabScreen>> {
  /** Ends the others' screens, and what that of the tab would not cover. */
  closeOthers(tab: Tab): void;
  closeNotice(): void;
  /** Makes the stores without which no screen stands. */
  createStores(): void;
  /** Fetches what the tabs show besides the day, once that stands. */
  downloadLater(): void;
}

export let screens: TabScreens;

/** To be called before the main view is made. */
export function defineTabs(tab_screens: TabScreens): void {
  screens = tab_screens;
}

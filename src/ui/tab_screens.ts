import type { Content } from '../platform/markup';
import type { Tab } from './opened';

/** The screen that a tab leads to. */
interface TabScreen {
  needs_connection?: boolean;
  /** Fetches what the screen needs, so that it then opens in one step. Until then it is seen in outline. */
  prepare?(): Promise<unknown>;
  /** Its title there, over the viewed day. */
  title?: () => Content;
  open(): void;
  /** Where it shows a day: leads from another one to today. */
  openToday?(): void;
}

/** The bar that floats over the pages of training and nutrition. */
interface FloatingButtons {
  /** Whether something else takes the whole page at the moment. */
  isInWay(): boolean;
  goBack(): void;
  pressRight(): void;
}

/** What stands in and over the main view. `shell/tabs.ts` says how each screen comes and goes. */
interface TabScreens extends Readonly<Record<Tab, TabScreen>> {
  /** Ends the others' screens, and what that of the tab would not cover. */
  closeOthers(tab: Tab): void;
  closeNotice(): void;
  changeDay(way: 'forward' | 'backward'): void;
  floating_buttons: FloatingButtons;
  /** Makes the stores without which no screen stands. */
  createStores(): void;
  /** Fetches what the tabs show besides the day, once that stands. */
  downloadRest(): void;
}

export let screens: TabScreens;

/** To be called before the main view is made. */
export function defineTabs(tab_screens: TabScreens): void {
  screens = tab_screens;
}

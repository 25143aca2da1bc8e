import { app_horizontal_version, isPhone } from '../common/device';
import { loadWhenIdle } from '../platform/idle';
import { LateCode } from '../platform/late_code';
import { find } from '../platform/screen';
import { after, type Task } from '../platform/tasks';
import { is_editing_set, is_set_timer_running } from '../training/session/session';
import { requireConnection, tellSetIsOpen, tellTimerIsRunning } from './blocked_messages';
import { closeComing, openLate } from './open_late';
import { chosenTab, closeLayersOnTop, in_front, isAt, standingTab, type Tab } from './opened';
import { screens } from './tab_screens';

/** In ms: for two frames the tab alone answers, so that the tap is seen. */
const answer_time = 32;

/** The components of the bar. */
export const tab_ids = {
  training: 'training_nav',
  nutrition: 'nutrition_nav',
  dashboard: 'dashboard_nav',
  settings: 'settings_nav',
  insights: 'more_context_button',
} as const satisfies Record<Tab, string>;

/** Goes back to what this edition is mainly for. */
export function openMainTab(): void {
  openTab(app_horizontal_version === 'nutrition' ? 'nutrition' : 'training');
}

let next_screen: Task | undefined;

/** They come before the screens that they stand for. */
const outlines = new LateCode(() => import('./tab_outline'));

/**
 * Goes to a tab: it is marked at once, and its screen takes the place of what the user sees in one step, as soon as
 * everything for it is here. A tap on another tab takes the place of this one.
 */
export function openTab(tab: Tab): void {
  const { needs_connection, prepare, title, open } = screens[tab];
  const is_current = markedTab() === tab;
  if (!is_current && needs_connection && !requireConnection('dialogs_body_text_no_internet')) return;
  if (is_current) screens.closeNotice();
  if (is_current || isRefused(tab)) return;
  next_screen?.cancel();
  closeComing();
  move({ tab, left: standingTab() });
  const show = () => {
    move({ tab });
    closeOtherScreens(tab);
    open();
  };
  next_screen = after(answer_time, () => {
    if (!prepare) return show();
    openLate(prepare, show, {
      cls: `tab_to_come ${tab}_to_come`,
      outline: outlines.there?.tabOutline(title?.()),
      giveUp: () => move({ tab: standingTab() }),
    });
  });
}

/** The user taps a tab of the bar. That of the screen they see leads back to today. */
export function tapTab(tab: Tab): void {
  const is_seen = markedTab() === tab && isAt(tab);
  openTab(tab);
  if (is_seen) screens[tab].openToday?.();
}

/** Where the bar has a menu button: shows it, or the room that it takes. */
function showMenuButton(shown: boolean): void {
  const [button, room] = [find('menu_button'), find('empty_button_leftmain_nav')];
  if (!button || !isPhone()) return;
  (shown ? button : room)?.show();
  (shown ? room : button)?.hide();
}

/** The user can't leave a set that is being edited, nor for nutrition one that is being timed. */
function isRefused(tab: Tab): boolean {
  const leaves_training = tab === 'nutrition';
  if (is_editing_set && (leaves_training || tab === 'settings')) {
    tellSetIsOpen();
    return true;
  }
  if (!leaves_training || !is_set_timer_running) return false;
  tellTimerIsRunning();
  return true;
}

/** Closes the other tabs' screens, and what the next one would not cover. */
function closeOtherScreens(tab: Tab): void {
  showMenuButton(tab === 'training' || tab === 'nutrition');
  closeLayersOnTop();
  screens.closeOthers(tab);
}

/** Whether a notice of the insights lies over another tab's screen: their tab is marked meanwhile. */
let is_notice_open = false;

const markedTab = (): Tab => (is_notice_open ? 'insights' : chosenTab());

/** The bar follows where the user is. */
function move(place: typeof in_front.now): void {
  in_front.change(() => place);
  markTab();
}

/** The main view has been built, with the screen of that tab. */
export function startAt(tab: Tab): void {
  move({ tab });
  loadWhenIdle(outlines.load);
}

/** Shows, and tells screen readers, which tab is the current one. */
function markTab(): void {
  for (const [tab, id] of Object.entries(tab_ids)) {
    const button = find(id);
    const is_current = tab === markedTab();
    button?.toggleClass('current_experience', is_current);
    if (button) button.element.ariaCurrent = is_current ? 'page' : null;
  }
}

/** Marks the tab of the insights while one of their notices lies over the screen, else that of the screen. */
export function markInsightsTab(is_open: boolean): void {
  is_notice_open = is_open;
  markTab();
}

/** What the insights tab says is new, for a bar that is built anew. */
export let insight_count = 0;

/** Shows on the insights tab how many are new; 0 takes the number away. */
export function showInsightCount(count: number): void {
  insight_count = count;
  const badge = document.getElementById('active_notification_count');
  if (!badge) return;
  badge.hidden = count === 0;
  badge.textContent = String(count);
}

/*
 * Builds the frame that the signed-in screens live in: the main view with its row of tabs, and the
 * floating bar above it. The device, the edition and the flags decide which tabs there are and in
 * what order, while the saved experience helps to choose the first one. Preparing it again keeps a
 * main view and a bar that already exist.
 */
import { amazon_store, app_horizontal_version, current_lang, device_type } from '../common/device';
import { flags } from '../common/device/flags';
import { clearStartPage } from '../common/start_page';
import * as stored from '../common/stored';
import { primary_languages_supported } from '../platform/languages';
import type { TextKey } from '../res';
import type { TabPicture } from '../res/picture.generated';
import './main_view.css';
import { createStore } from '../platform/data';
import { type Markup, markup, richText } from '../platform/markup';
import { type Description, find, setShown, viewport } from '../platform/screen';
import { changeFloatingBar, floatingBar } from './floating_bar';
import { insight_count, startAt, tab_ids, tapTab } from './navigation';
import type { Tab } from './opened';
import { screens } from './tab_screens';
import { emptyButtonLeft, menuButton } from './toolbars';

const icons = 'resources/images/system_icons/nav_bar';

const looks: Record<Tab, { label: TextKey; icon: TabPicture }> = {
  training: { label: 'nav_train', icon: 'train' },
  nutrition: { label: 'nav_eat', icon: 'nutrition' },
  dashboard: { label: 'nav_dashboard', icon: 'analyze' },
  settings: { label: 'nav_settings', icon: 'settings' },
  insights: { label: 'nav_insights', icon: 'insights' },
};

/** Prepares what all signed-in screens share: record stores, the main view with its navigation, the floating bar. */
export function prepareMainView(): void {
  createStore({ id: 'exercise_exclusions_store', record: 'Exercise_Info' });
  // A second call must not add the same ids again, nor send the user back to the first tab.
  if (!find('main_view')) buildMainView();
  // It fetches screens, too: those of the tabs are seen in outline before.
  screens.createStores();
  if (!find('floating_backbutton_navbar')) viewport.add(floatingBar());
  // Hidden on page 0 and when no page is stored; a stored 2 asks for the bar to be shown.
  changeFloatingBar({ hidden: !stored.training_active_index.get() });
}

function buildMainView(): void {
  // Out of sight while the tabs and the first screen are put in, so that no half-built state is
  // seen. The start page is cleared only after the view is shown again.
  viewport.hide(false);
  viewport.add({ id: 'main_view', layout: 'fit', items: [navigationBar()] });
  // Needs the main view from the line before, as experiences are added into it.
  startAt(firstTab());
  viewport.show(false);
  document.body.style.background = 'var(--blue-deep)';
  clearStartPage();
}

/**
 * Saved nutrition wins over the flag. With the flag, the dashboard opens unless training was
 * saved, so also when nothing is saved; without it, even a saved dashboard gives way to training.
 */
function firstTab(): Tab {
  const saved = stored.experience_saved.get();
  if (saved === 'nutrition') return 'nutrition';
  return flags.dashboard_is_top_experience && saved !== 'training' ? 'dashboard' : 'training';
}

/** Shows the row of tabs, or gives its room to the phone's keyboard. */
export function showNavigationBar(shown: boolean): void {
  setShown('main_navbar', shown);
}

/** The row of tabs. */
export function navigationBar(): Description {
  // The position 3 used below fits the four tabs of that edition: the two extra items land between
  // settings and insights, which then comes sixth.
  const tabs = chooseTabs().map(tabButton);
  // This edition's bar has the way back to an experience's menu too.
  if (amazon_store) tabs.splice(3, 0, menuButton(), emptyButtonLeft('main_nav'));
  return {
    type: 'toolbar',
    pack: 'center',
    id: 'main_navbar',
    docked: 'bottom',
    cls: `expanded_nav nav_bar_icons ${amazon_store ? 'amazon_nav' : ''}`,
    item_defaults: device_type === 'Tablet' ? {} : { flex: 1 },
    role: 'navigation',
    items: tabs,
  };
}

/**
 * The first match counts: the store edition gets no dashboard whatever the flags say, and
 * nutrition leads the row only where neither dashboard flag is set.
 */
function chooseTabs(): Tab[] {
  if (amazon_store) return ['training', 'nutrition', 'settings', 'insights'];
  if (flags.dashboard_is_top_experience)
    return ['dashboard', 'training', 'nutrition', 'settings', 'insights'];
  if (flags.dashboard_enabled) return ['training', 'nutrition', 'dashboard', 'settings', 'insights'];
  if (app_horizontal_version === 'nutrition') return ['nutrition', 'training', 'settings', 'insights'];
  return ['training', 'nutrition', 'settings', 'insights'];
}

function tabButton(tab: Tab): Description {
  const has_badge = tab === 'insights';
  return {
    type: 'button.ripple',
    id: tab_ids[tab],
    cls: `menu_button experience_button ${has_badge ? 'more_context_button' : ''}`,
    content: tabContent(tab, has_badge),
    handler: () => tapTab(tab),
    // In other languages nobody writes insights, so the tab would lead nowhere.
    ...(has_badge && { z: 1, hidden: !primary_languages_supported.has(current_lang) }),
  };
}

function tabContent(tab: Tab, has_badge: boolean): Markup {
  const { icon, label } = looks[tab];
  // The badge exists even at a count of 0, only hidden, so its element can be found by id later.
  // The number is the one at the time of building.
  const badge =
    has_badge &&
    markup`<span id="active_notification_count" ${insight_count === 0 && 'hidden'}>${insight_count}</span>`;
  // Both pictures are in the markup from the start, for training train.png and selected/train.png.
  // Their alt texts are empty because the label beside them already names the tab.
  return markup`<span class="nav_icon"><img class="nav_icon_plain" src="${icons}/${icon}.png" alt=""><img class="nav_icon_selected" src="${icons}/selected/${icon}.png" alt="">${badge}</span><span class="capital_first">${richText(label)}</span>`;
}

import './menu.css';
import { QVApp } from '../app';
import { app_horizontal_version, app_type_scope, current_lang, device_type } from '../common/device';
import { flags } from '../common/device/flags';
import { menu_next_timeout_delay } from '../common/screen/constants';
import { loadRowPictures, menuRow } from '../common/screen/menu_row';
import { pageTitle } from '../common/screen/page_title';
import { questionHeading } from '../common/screen/questions';
import { createStore, defineRecord, findStore } from '../platform/data';
import { loadWhenIdle } from '../platform/idle';
import { primary_languages_supported } from '../platform/languages';
import { type Content, markup, richText } from '../platform/markup';
import {
  type AnyRecord,
  type Component,
  Container,
  type Description,
  find,
  List,
  type RowTouch,
  setShown,
  Toolbar,
  the,
} from '../platform/screen';
import { RestartableTask } from '../platform/tasks';
import { type TextKey, text } from '../res';
import { downloadOpenExclusions } from './closing';
import { menu_groups, offeredPages, pageNamed, questionOf, type SettingsPage } from './pages';
import { loadEquipmentPictures } from './training/equipment_pane';

declare module '../platform/screen/description' {
  interface OwnSettings {
    title: Content;
    /** Of the place for the pages: the open one. */
    settings_page: SettingsPage;
    /** Where that stood before it was made anew. */
    offset: { left: number; top: number } | undefined;
  }
}

const cards = () => find('training_settings_contents', Container);
const isTablet = () => device_type === 'Tablet';

/** The page slides in as soon as it is there; one that takes longer comes while its place is seen. */
const sliding_in = new RestartableTask(() => cards()?.setActive(1), menu_next_timeout_delay);

/** The menu and the page that it opens: two cards, or side by side. */
export function menuAndPage(): Description {
  const { account, preferences } = QVApp;
  for (const load of [preferences.loadPanes, account.loadPages, loadEquipmentPictures]) loadWhenIdle(load);
  const menu = { id: 'settings_menu', layout: 'fit', items: [menuList()] } as const;
  const page: Description = {
    type: 'container',
    id: 'settings_view',
    layout: 'fit',
    listeners: { add: completePage },
  };
  if (isTablet()) {
    const title: Description = { ...pageTitle(''), id: 'settings_page_title', docked: 'top' };
    return { layout: 'horizontal', items: [menu, { ...page, flex: 1, items: [title] }] };
  }
  return {
    type: 'carousel.nooverdrag',
    items: [menu, page],
    listeners: { activechange: (_cards, card: Component) => showBar(card) },
  };
}

const shownPages = () => offeredPages(app_horizontal_version, current_lang, app_type_scope);

const picture_folder = flags.settings_list_visualizations ? 'visualizations/settings/list' : undefined;

/** Fetches ahead what stands beside the rows. */
export const loadMenuPictures = (): Promise<void> =>
  loadRowPictures(
    shownPages().map(({ icon }) => icon),
    picture_folder,
  );

function menuList(): Description {
  defineRecord<{ id: string; group: string; name: string }>('Settings_List', {
    fields: { id: 'text', group: 'text', name: 'text' },
  });
  const is_grouped = app_horizontal_version === 'nutrition';
  return {
    type: 'list',
    opens: true,
    id: 'settings_list',
    cls: 'menu_list',
    spoken_name: text('settings_nav_title_main_list'),
    store: createStore({
      id: 'settings_menu',
      record: 'Settings_List',
      records: shownPages().map(({ name, title, group = 'training' }) => ({
        id: name,
        group,
        name: text(title),
      })),
      ...(is_grouped && { group: { by: 'group', order: menu_groups } }),
    }),
    template: row => {
      const { icon, begins_part } = pageOf(row);
      const content = menuRow(icon, row.get('name'), picture_folder);
      return begins_part && !is_grouped ? markup`<div class="menu_break">${content}</div>` : content;
    },
    groupText: is_grouped ? row => richText(group_titles[row.get('group')]!) : undefined,
    listeners: { rowtap: (_list, { record }: RowTouch) => goToPage(record) },
  };
}

const group_titles: Readonly<Record<string, TextKey>> = {
  nutrition: 'nav_eat_alt',
  general: 'basic_words_general',
  training: 'nav_train',
};

const pageOf = (row: AnyRecord) => pageNamed(String(row.id));

/** Puts the page of a row in place of the one before, and on a phone goes there. */
function openPage(row: AnyRecord): void {
  const view = find('settings_view', Container);
  if (!view) return;
  const page = pageOf(row);
  if (!isTablet()) cards()?.pages[2]?.destroy();
  // What follows from an answer belongs to the page where it was given.
  QVApp.projected_plan.leaveAnswers('settings');
  view.own.title = row.get('name');
  view.own.settings_page = page;
  view.own.offset = undefined;
  if (isTablet()) the('settings_page_title').setContent(row.get('name'));
  else {
    // One that leads to another is in front already.
    if (cards()?.activeIndex === 1) the('settings_toolbar', Toolbar).setTitle(row.get('name'));
    sliding_in.start();
  }
  // Pages share ids: the one before has to be gone when the next is made.
  view.removeAll();
  view.add(page.make(showMusclesByWeekday));
}

/** Beside the menu there is always a page. */
export function openFirstPage(): void {
  const row = findStore<object>('settings_menu')?.at(0);
  if (!isTablet() || !row) return;
  the('settings_list', List).select(row);
  openPage(row);
}

function goToPage(row: AnyRecord): void {
  openPage(row);
  QVApp.net.reportUsage('settings', 'show_subpage', pageOf(row).name, true);
}

/** Opens the schedule where it asks for the muscles of each day, if the user plans that. */
function showMusclesByWeekday(): void {
  const row = findStore<object>('settings_menu')!.find('id', 'Schedule2')!;
  the('settings_list', List).select(row);
  goToPage(row);
  const shown = find('settings_view', Container)?.items.find(item => item instanceof Container);
  const header = find('muscles_schedule_header');
  if (header?.bounds().height) shown?.scrollToElement(header.element, 10);
}

/**
 * Makes the open page anew, unless the user is typing or moving something there, or has a message to us in it: that would
 * be lost. What the page has led to stays over it.
 */
export function renewPage(): void {
  const view = find('settings_view', Container);
  const in_use = view?.element.querySelector(
    '.q-editing, .q-held, textarea, input:is([type=text], [type=time]):focus',
  );
  // From the menu each page is made anew anyway.
  const is_open = isTablet() || sliding_in.isPending || cards()?.activeIndex !== 0;
  if (!view?.own.settings_page || in_use || !is_open) return;
  view.own.offset = view.items.find(item => item instanceof Container)?.scrollOffset;
  for (const page of view.pages) page.destroy();
  view.add(view.own.settings_page.make(showMusclesByWeekday), 0);
}

/** Puts the question on top of a page, with which it scrolls. The page may come later than its place. */
function completePage(view: Container, page: Component): void {
  if (!(page instanceof Container) || page.settings.laid_over) return;
  const question = questionOf(view.own.settings_page);
  if (question) page.add(questionHeading(question, 'settings_main_question_container'), 0);
  if (view.own.offset) page.scrollTo(view.own.offset);
  sliding_in.finish();
}

function showBar(card: Component): void {
  const is_menu = card.id === 'settings_menu';
  if (is_menu) QVApp.projected_plan.leaveAnswers('settings');
  setShown('settings_menu_button', !is_menu);
  setShown('empty_button_leftsettings', is_menu);
  // How recommended weights come about is explained in English alone.
  const is_explained =
    !is_menu && find('adaptive_progression') && primary_languages_supported.has(current_lang);
  setShown('settings_information_button', Boolean(is_explained));
  setShown('empty_button_rightsettings', !is_explained);
  the('settings_toolbar', Toolbar).setTitle(
    is_menu ? richText('settings_nav_title_main_list') : (card.own.title ?? ''),
  );
  if (card.id === 'settings_view') void downloadOpenExclusions();
}

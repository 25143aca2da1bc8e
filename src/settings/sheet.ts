import './sheet.css';
import { QVApp } from '../app';
import { back_rank } from '../common/screen/back_rank';
import { toolbar_background_color } from '../common/screen/constants';
import { loadWhenIdle } from '../platform/idle';
import { richText } from '../platform/markup';
import { Container, type Description, find, viewport } from '../platform/screen';
import { after } from '../platform/tasks';
import { text } from '../res';
import { downloadOpenExclusions } from './closing';
import { menuAndPage } from './menu';
import { downloadSettings } from './preparation';

export { applyChanges, takeOpenEntries } from './closing';
export { loadMenuPictures, renewPage } from './menu';

/** With its first field for a time a web view reads how the phone's language writes one, which would hold up a page. */
async function prepareTimes(): Promise<void> {
  document.createElement('input').type = 'time';
}

/** Opens the settings, as they were left in this run. */
export function openSettings(): void {
  const built = find('training_settings');
  if (built) return built.show();
  // The menu first: replies that are taken in meanwhile would hold it up.
  after(300, () => downloadSettings());
  loadWhenIdle(() => QVApp.projected_plan.prepareDrawing());
  loadWhenIdle(prepareTimes);
  const sheet = viewport.add({
    type: 'sheet.fullscreen.nodestroy',
    id: 'training_settings',
    back: { rank: back_rank.settings, go: goBack },
    ...QVApp.ui.roomAboveTabs(),
    show_motion: false,
    hide_motion: false,
    items: [toolbar(), { ...menuAndPage(), id: 'training_settings_contents', flex: 1 }],
    listeners: {
      hide: () => {
        QVApp.projected_plan.leaveAnswers('settings');
        void downloadOpenExclusions();
        endFurtherPage();
      },
    },
  });
  sheet.show();
  QVApp.notifications.closeInsights();
  QVApp.net.reportUsage('settings', 'show', undefined, true);
}

/** What a page has led to, such as a fitness test, may open elsewhere meanwhile, and has its name there. */
function endFurtherPage(): void {
  const card = find('training_settings_contents', Container)?.pages[2];
  const over = find('settings_view', Container)?.items.find(({ settings }) => settings.laid_over);
  (card ?? over)?.destroy();
}

function toolbar(): Description {
  const { circleIcon, contextBackButton, emptyButtonLeft, emptyButtonRight } = QVApp.ui;
  return QVApp.ui.contextBar({
    id: 'settings_toolbar',
    cls: toolbar_background_color,
    title: richText('settings_nav_title_main_list'),
    items: [
      emptyButtonLeft('settings'),
      { ...contextBackButton(), id: 'settings_menu_button', hidden: true, handler: showCardBefore },
      {
        type: 'button.ripple',
        id: 'settings_information_button',
        docked: 'right',
        cls: 'menu_button menu_button_icon_font',
        hidden: true,
        content: circleIcon('ion-information', text('buttons_learn_more')),
        handler: () => QVApp.notifications.openNotice('1'),
      },
      { ...emptyButtonRight(), id: 'empty_button_rightsettings' },
    ],
  });
}

/** False on the menu, and where menu and page stand side by side. */
function showCardBefore(): boolean {
  const cards = find('training_settings_contents', Container);
  const has_other = cards !== undefined && cards.activeIndex > 0;
  if (has_other) cards.previous();
  return has_other;
}

function goBack(): void {
  if (!showCardBefore()) QVApp.ui.openMainTab();
}

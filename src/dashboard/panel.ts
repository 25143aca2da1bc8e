import { downloadCharts } from './index';
import './panel.css';
import { QVApp } from '../app';
import { app_horizontal_version } from '../common/device';
import { back_rank } from '../common/screen/back_rank';
import { tellOffline } from '../common/screen/dialogs';
import * as stored from '../common/stored';
import { type Component, Container, type Description, find, the } from '../platform/screen';
import { SegmentedButton } from '../platform/screen/fields/segmented_button';
import { RestartableTask } from '../platform/tasks';
import { text } from '../res';
import { chartsPage, refreshCategory } from './category_page';
import { type Category, dashboardChangeCategory } from './category_switch';
import { prepareWords } from './charts/words';
import { has_charts, histories } from './dashboard_data';
import { is_downloading } from './download';
import { recountHistories } from './history_data';
import { drawTabCharts } from './tab_charts';
import { chartsTab, insightsTab } from './tab_labels';

declare module '../platform/screen/description' {
  interface OwnSettings {
    category: Category;
  }
}

/** The insights need no charts, and are there before them. */
const show_data_soon = new RestartableTask(showData, 400);

/** Counts the days anew, and draws the charts on the tabs. */
function showData(): void {
  recountHistories();
  drawTabCharts();
}

/** The panel with its row of tabs; "train" opens it on the charts of the training. */
export function dashboardPanel(type?: 'train'): Description {
  const is_nutrition = app_horizontal_version === 'nutrition';
  const order: Category[] = is_nutrition
    ? ['calories', 'steps', 'train', 'recs']
    : ['recs', 'train', 'calories', 'steps'];
  const first = !is_nutrition && type === 'train' ? 'train' : order[0]!;
  return {
    type: 'panel.fullscreen.destroydelay',
    id: 'dashboard',
    cls: 'lowers_music',
    spoken_name: text('nav_insights'),
    // Over a food search that is still open, and all else that is there again with the next tap on its tab.
    z: 20,
    back: { rank: back_rank.dashboard, go: () => QVApp.ui.openMainTab() },
    items: [
      {
        type: SegmentedButton,
        id: 'dashboard_category_numbers',
        docked: 'top',
        items: order.map(category => ({
          type: 'button',
          id: category === 'recs' ? 'category_rec_changes' : `category_number_${category}`,
          cls: 'dashboard_tab',
          own: { category },
          content: category === 'recs' ? insightsTab() : chartsTab(category),
          pressed: category === first,
        })),
        listeners: { toggle: changeTab },
      },
      chartsPage(),
    ],
    listeners: {
      initialize: (panel: Container) => {
        // Charts that were on the tabs before are there again at once.
        if (histories.steps.length > 0) drawTabCharts();
        show_data_soon.start();
        if (first !== 'recs') show_data_soon.finish();
        dashboardChangeCategory(panel, first);
        prepareWords();
        QVApp.net.reportUsage('dashboard', 'show', undefined, true);
      },
      // A user who has closed the panel has closed the insights with it.
      show: (panel: Container) => {
        if (pressedCategory() === 'recs') QVApp.notifications.showInsightsIn(panel);
      },
    },
  };
}

function tabRow(): SegmentedButton | undefined {
  return find('dashboard_category_numbers', SegmentedButton);
}

function pressedCategory(): Category | undefined {
  return tabRow()?.pressed?.own.category;
}

function changeTab(_row: SegmentedButton, tab: Component, is_pressed: boolean): void {
  const panel = find('dashboard', Container);
  if (!is_pressed || !panel) return;
  show_data_soon.finish();
  const { category } = tab.own;
  if (category !== 'recs' && !has_charts && !is_downloading) {
    if (!QVApp.net.isOnline()) return refuseCharts(panel);
    void downloadCharts();
  }
  QVApp.net.reportUsage('dashboard', `${category}_selected`, undefined, true);
  if (category === 'steps') offerConnection();
  dashboardChangeCategory(panel, category);
}

/** Offers once to have the steps counted. */
function offerConnection(): void {
  if (QVApp.health.areStepsCounted() || stored.connect_health_data_dashboard_prompt.isOn()) return;
  QVApp.health.offerWearables();
  stored.connect_health_data_dashboard_prompt.set();
}

/** Without any data there are no charts: says so, and goes back to the first tab. */
function refuseCharts(panel: Container): void {
  tellOffline('dialogs_body_text_no_internet');
  const first = tabRow()!.pages[0]!;
  tabRow()!.press(first);
  dashboardChangeCategory(panel, first.own.category);
}

/** A download has ended: shows what is new in it, or that nothing has come. */
export function showDownload(has_changed: boolean): void {
  const panel = find('dashboard', Container);
  const charts = find('dashboard_charts', Container);
  const category = pressedCategory();
  if (!panel || !charts || !category) return;
  if (has_changed) showData();
  if (category === 'recs' || panel.isHidden) return;
  if (has_changed) refreshCategory(charts, category);
  else if (!has_charts && !is_downloading) refuseCharts(panel);
}

export function refreshInsightsTab(): void {
  the('category_rec_changes').setContent(insightsTab());
}

import './panel.css';
import { QVApp } from '../app';
import { back_rank } from '../common/back_rank';
import { app_horizontal_version } from '../common/device';
import type { Markup } from '../platform/markup';
import { type Component, Container, type Description, find } from '../platform/screen';
import { SegmentedButton } from '../platform/screen/segmented_button';
import { type Category, dashboardChangeCategory } from './category_switch';
import {
  getCaloriesTabHtml,
  getInsightsTrainTabHtml,
  getRecsTabIconHtml,
  getStepsTabHtml,
} from './tab_labels';

const tabs: Record<Category, { id: string; label: () => Markup }> = {
  recs: { id: 'category_rec_changes', label: getRecsTabIconHtml },
  train: { id: 'category_number_train', label: getInsightsTrainTabHtml },
  calories: { id: 'category_number_calories', label: getCaloriesTabHtml },
  steps: { id: 'category_number_steps', label: getStepsTabHtml },
};

/** The panel with its row of tabs; "train" opens it on the charts of the training. */
export function dashboardPanel(type?: string): Description {
  const is_nutrition = app_horizontal_version === 'nutrition';
  const order: Category[] = is_nutrition
    ? ['calories', 'steps', 'train', 'recs']
    : ['recs', 'train', 'calories', 'steps'];
  const first = !is_nutrition && type === 'train' ? 'train' : order[0]!;
  return {
    type: 'panel.fullscreen.destroydelay',
    id: 'dashboard',
    z: 4,
    back: { rank: back_rank.dashboard, go: () => QVApp.ui.goToTopLevel() },
    ...QVApp.ui.getHeightSheetWithNav(),
    items: [
      {
        type: SegmentedButton,
        id: 'dashboard_category_numbers',
        docked: 'top',
        items: order.map(category => ({
          id: tabs[category].id,
          cls: 'dashboard_tab',
          own: { category },
          content: tabs[category].label(),
          pressed: category === first,
        })),
        listeners: { toggle: changeTab },
      },
      { id: 'dashboard_charts', flex: 1, layout: 'vertical', scroll: 'vertical', items: [] },
    ],
    listeners: {
      initialize: (panel: Container) => {
        dashboardChangeCategory(panel, first);
        QVApp.net.storeSQMData('dashboard', 'show', undefined, true);
      },
      show: showInsightsAgain,
    },
  };
}

function changeTab(_row: SegmentedButton, tab: Component, is_pressed: boolean): void {
  const panel = find('dashboard', Container);
  if (!is_pressed || !panel) return;
  const { category } = tab.own;
  QVApp.net.storeSQMData('dashboard', `${category}_selected`, undefined, true);
  dashboardChangeCategory(panel, category);
}

/** Whoever closed the panel has closed the insights with it. */
function showInsightsAgain(panel: Container): void {
  const pressed = find('dashboard_category_numbers', SegmentedButton)?.pressed;
  if (pressed?.own.category === 'recs') QVApp.notifications.create_contextmenu(panel);
}

export function refreshRecsTab(): void {
  find('category_rec_changes')?.setContent(getRecsTabIconHtml());
}

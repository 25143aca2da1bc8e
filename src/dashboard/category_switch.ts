/*
 * Switches a panel between the insights and one category's charts, and marks on the panel which of
 * them it shows.
 */
import { QVApp } from '../app';
import { Container, find } from '../platform/screen';
import { type ChartCategory, openCategory } from './category_page';

export type Category = 'recs' | ChartCategory;

/** Shows the insights in the panel, or the charts of a category. */
export function dashboardChangeCategory(panel: Container, category: Category): void {
  console.info(`[FUNCTION] dashboardChangeCategory(category: ${category})`);
  // Whatever has this prefix goes, so from "train" to "steps" only `dashboard_steps` is left.
  panel.classes = panel.classes.filter(name => !name.startsWith('dashboard_'));
  panel.addClass(`dashboard_${category}`);
  const charts = find('dashboard_charts', Container);
  if (category === 'recs') {
    charts?.hide();
    QVApp.notifications.showInsightsIn(panel);
    return;
  }
  QVApp.notifications.closeInsight();
  QVApp.notifications.closeInsights();
  if (!charts) return;
  charts.show();
  // Even the same category is emptied and drawn anew, for the screen's present width.
  openCategory(charts, category);
}

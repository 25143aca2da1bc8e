import { QVApp } from '../app';
import { current_lang } from '../common/device';
import { whenIdle } from '../platform/idle';
import { primary_languages_supported } from '../platform/languages';
import { loadOnce, withCode } from '../platform/load_once';
import { untilThere } from '../platform/missing_files';
import { find, later, viewport } from '../platform/screen';

const panelCode = loadOnce(() => import('./panel'));

/** Fetches what the panel needs, so that it then opens in one step. */
export const preparePanel = (): Promise<unknown> => Promise.all([panelCode(), QVApp.bodymaps.loadMaps()]);

/** Fetches the charts before anybody asks for them, and the panel once there is time. */
export async function prepareCharts(): Promise<void> {
  if (!primary_languages_supported.has(current_lang)) return;
  whenIdle(panelCode);
  await downloadCharts();
}

/**
 * Opens the panel of the insights tab: the coach's insights, and the charts. "train" opens the charts of the training.
 */
export function openDashboard(type?: string): void {
  if (!primary_languages_supported.has(current_lang)) return;
  const open = find('dashboard');
  if (open) {
    open.show();
    return;
  }
  // Measured while nothing has changed yet: later the page would have to be laid out for it.
  const place = QVApp.ui.roomAboveTabs();
  const load = () => panelCode().then(panel => panel.dashboardPanel(type));
  viewport.add(later(load, { ...place, id: 'dashboard', laid_over: true, full_screen: true }));
  void downloadCharts();
}

/** Closes the dashboard, if it is open. */
export function closeDashboard(): void {
  find('dashboard')?.hide();
}

/** Shows the picture of the first insight on the tab of the insights, if the dashboard is open. */
export function refreshInsightsTab(): void {
  if (find('category_rec_changes')) withCode(panelCode, panel => panel.refreshInsightsTab());
}

/** Fetches the data of all charts, and shows them where the dashboard is open. */
export async function downloadCharts(): Promise<void> {
  const has_changed = await untilThere(() => import('./download')).then(({ download }) => download());
  if (find('dashboard')) (await untilThere(panelCode)).showDownload(has_changed);
}

/** Counts the days of all histories anew, after the phone has read other steps or other sleep. */
export function recountHistories(): void {
  if (find('dashboard'))
    withCode(
      () => import('./history_data'),
      data => data.recountHistories(),
    );
}

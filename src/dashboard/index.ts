import { QVApp } from '../app';
import { current_lang } from '../common/device';
import { loadWhenIdle } from '../platform/idle';
import { primary_languages_supported } from '../platform/languages';
import { LateCode } from '../platform/late_code';
import { find, later, viewport } from '../platform/screen';

const panel = new LateCode(() => import('./panel'));
const charts = new LateCode(() => import('./download'));
const histories = new LateCode(() => import('./history_data'));

/** Fetches what the panel needs, so that it then opens in one step. */
export const preparePanel = (): Promise<unknown> => Promise.all([panel.load(), QVApp.bodymaps.loadMaps()]);

/** Fetches the charts before anybody asks for them, and the panel once there is time. */
export async function prepareCharts(): Promise<void> {
  if (!primary_languages_supported.has(current_lang)) return;
  loadWhenIdle(panel.load);
  await downloadCharts();
}

/**
 * Opens the panel of the insights tab: the coach's insights, and the charts. "train" opens the charts of the training.
 */
export function openDashboard(type?: 'train'): void {
  if (!primary_languages_supported.has(current_lang)) return;
  const open = find('dashboard');
  if (open) return open.show();
  // Measured while nothing has changed yet: later the page would have to be laid out for it.
  const room = QVApp.ui.roomAboveTabs();
  const load = () => panel.load().then(code => code.dashboardPanel(type));
  viewport.add(
    later(load, { ...room, id: 'dashboard', cls: 'lowers_music', laid_over: true, full_screen: true }),
  );
  void downloadCharts();
}

/** Closes the dashboard, if it is open. */
export function closeDashboard(): void {
  find('dashboard')?.hide();
}

/** Shows the picture of the first insight on the tab of the insights, if the dashboard is open. */
export function refreshInsightsTab(): void {
  if (find('category_rec_changes')) panel.whenThere.refreshInsightsTab();
}

/** Fetches the data of all charts, and shows them where the dashboard is open. */
export async function downloadCharts(): Promise<void> {
  const has_changed = await charts.whenThere.download();
  if (find('dashboard')) void panel.whenThere.showDownload(has_changed);
}

/** Counts the days of all histories anew, after the phone has read other steps or other sleep. */
export function recountHistories(): void {
  if (find('dashboard')) histories.whenThere.recountHistories();
}

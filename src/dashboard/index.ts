import { type Markup, markup } from '../platform/markup';
import { notBuilt } from '../platform/not_built';
import { find } from '../platform/screen';

/** Closes the dashboard, if it is open. */
export function closeDashboard(): void {
  find('dashboard')?.hide();
}

export function loadDashboard(_type?: string, _block_download?: boolean): void {
  notBuilt('loadDashboard');
}

export function downloadDashboardData(): void {
  notBuilt('downloadDashboardData');
}

export function getRecsTabIconHtml(): Markup {
  notBuilt('getRecsTabIconHtml');
  return markup``;
}

export function generateMetaBarData(): void {
  notBuilt('generateMetaBarData');
}

export function getChartWidth(_tier?: number): number {
  notBuilt('getChartWidth');
  return 0;
}

import { QVApp } from '../../app';
import { find } from '../../platform/screen';
import { addCourse } from './course';
import { downloadInsights, sendInsightsSeen } from './downloads';
import { endCoursePlace, wasListRefused } from './insight_order';
import { noteNewInsights } from './new_insights';

export { insightsScreen } from './insights_screen';
export { closeInsight } from './opened_insight';

/** Opens the insights over the current experience. What announced them has done its work. */
export function openInsights(): void {
  endCoursePlace();
  // First, as it measures its place: after any change the whole page would be laid out for that.
  QVApp.dashboard.openDashboard();
  find('notification_banner')?.hide(false);
  QVApp.ui.showInsightCount(0);
  noteNewInsights();
  void sendInsightsSeen();
  if (wasListRefused()) void downloadInsights();
  void addCourse();
  QVApp.net.reportUsage('context_menu', 'show', undefined, true);
}

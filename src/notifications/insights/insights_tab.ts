import { QVApp } from '../../app';
import { find } from '../../platform/screen';
import { insertAppCourse } from './course';
import { setNotificationsAsViewed } from './downloads';
import { noteNewInsights } from './new_insights';

export { insightsScreen } from './insights_screen';
export { closeFullNotification } from './opened_insight';

/** Opens the insights over the current experience. What announced them has done its work. */
export function clickMoreContextButton(): void {
  // First, as it measures its place: after any change the whole page would be laid out for that.
  QVApp.dashboard.loadDashboard(QVApp.workout.isTrainingOpen() ? 'training' : 'nutrition');
  find('notification_banner')?.hide(false);
  QVApp.ui.showInsightCount(0);
  noteNewInsights();
  void setNotificationsAsViewed();
  void insertAppCourse();
  QVApp.net.storeSQMData('context_menu', 'show', undefined, true);
}

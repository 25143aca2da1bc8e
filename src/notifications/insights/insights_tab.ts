import { QVApp } from '../../app';
import { find } from '../../platform/screen';
import { insertAppCourse } from './course';
import { setNotificationsAsViewed } from './downloads';

export { insightsScreen } from './insights_screen';
export { closeFullNotification, isInsightOpen } from './opened_insight';

/** Opens the insights over the current experience. What announced them has done its work. */
export function clickMoreContextButton(): void {
  find('notification_banner')?.hide(false);
  QVApp.ui.showInsightCount(0);
  QVApp.dashboard.loadDashboard(QVApp.workout.isTrainingOpen() ? 'training' : 'nutrition');
  void setNotificationsAsViewed();
  void insertAppCourse();
  QVApp.net.storeSQMData('context_menu', 'show', undefined, true);
}

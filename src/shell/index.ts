import { QVApp } from '../app';
import * as stored from '../common/stored';

export { openFirstScreen, openTrainingOnce } from './router';
export { storeFirstValues } from './stored_defaults';

/** The next start opens the primer of the intro lessons. */
export function openPrimerAtNextStart(): void {
  stored.show_quorva_101.set();
}

/** Opens the primer of the intro lessons. */
export function openPrimer(): void {
  QVApp.net.reportUsage('notifications', 'click_quorva_101', '', true);
  QVApp.ui.whenFree(['exercise_list', 'nutrition', 'insights'], () =>
    QVApp.notifications.openNotice('184', true),
  );
}

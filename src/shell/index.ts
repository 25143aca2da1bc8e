import { QVApp } from '../app';
import * as stored from '../common/stored';

export { clearStartPage, hideHardcodedInterface } from './leave_start_page';
export { hardAppReload } from './lifecycle';
export { deferUntilPlugins, loadNativeScripts } from './plug_ins';
export { setCorrectView, setCorrectViewCore } from './router';
export { hardCodeLocalStorage } from './stored_defaults';

/** The next start opens the primer of the intro lessons. */
export function showQuorva101Later(): void {
  stored.show_quorva_101.set();
}

/** Opens the primer of the intro lessons. */
export function showQuorva101(): void {
  QVApp.net.storeSQMData('notifications', 'click_quorva_101', '', true);
  QVApp.ui.whenFree(['exercise_list', 'nutrition', 'insights'], () =>
    QVApp.notifications.viewFullNotificationOneOff('184', true),
  );
}

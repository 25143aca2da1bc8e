import { QVApp } from '../app';

export { clearStartPage, hideHardcodedInterface } from './leave_start_page';
export { hardAppReload } from './lifecycle';
export { deferUntilPlugins, loadNativeScripts } from './plug_ins';
export { setCorrectView, setCorrectViewCore } from './router';
export { hardCodeLocalStorage } from './stored_defaults';
export { user_touching_screen } from './touches';

/** Opens the primer of the intro lessons. */
export function showQuorva101(): void {
  QVApp.notifications.viewFullNotificationOneOff('184', true);
  QVApp.net.storeSQMData('notifications', 'click_quorva_101', '', true);
}

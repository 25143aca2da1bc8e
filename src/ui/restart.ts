import { QVApp } from '../app';
import { isSignedOut } from '../common/device';
import { showBusy } from '../common/screen/busy_mask';
import { phone } from '../platform/phone';

/** Starts the app anew and tells it why. While nobody is signed in it takes force, or answers would be lost. */
export function restartApp(source = '', force_reload = false): void {
  if (isSignedOut() && !force_reload) {
    return QVApp.net.reportUsage('reload_app', `register_tab_blocked_${source}`);
  }
  showBusy('viewport');
  QVApp.net.reportUsage('reload_app', source);
  phone.app.restart(source);
}

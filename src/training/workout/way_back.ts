import { QVApp } from '../../app';
import { app_horizontal_version, device_type } from '../../common/device';
import { phone } from '../../platform/phone';
import type { Container } from '../../platform/screen';

/** From page to page of the training screen, and out of the app from the first one. */
export function leaveTraining(screen: Container): void {
  if (device_type === 'Tablet') phone.app.exit();
  else if (screen.activeIndex > 0) screen.previous();
  else if (app_horizontal_version === 'nutrition') QVApp.ui.openTab('nutrition');
  else phone.app.exit();
}

import { QVApp } from '../app';
import { dialogPicture } from '../common/constants';
import * as stored from '../common/stored';
import { markup, richText } from '../platform/markup';
import { health } from '../platform/phone/health';
import { showAlert, showConfirm } from '../platform/screen';
import { after } from '../platform/tasks';
import { requestAuthorizationDialogAndroid } from './authorization';

/** Asks for the health data once the account is known and nothing else wants the user. */
export function askInQuietMoment(): void {
  QVApp.ui.whenFree(['exercise_list', 'nutrition'], () => {
    if (!QVApp.account.downloaded_core_user_data) after(200, askInQuietMoment);
    // Perhaps answered on another phone.
    else if (!stored.healthkit_authorized.isOn()) ask();
  });
}

function ask(): void {
  report('health_show');
  // Before the answer: whoever closes the app over the question has seen it, too.
  QVApp.account.saveAccountSetting('healthkit_authorized', true);
  showConfirm(title('authorize'), richText('dialogs_body_google_fit_authorize'), answer => {
    report(answer === 'yes' ? 'health_yes' : 'health_no');
    if (answer === 'yes') health.available(true, authorize);
    else watchkit.setDataPoint('healthkit_authorized', 'NO');
  });
}

function authorize(is_installed: boolean): void {
  if (is_installed) requestAuthorizationDialogAndroid();
  else
    showAlert(title('needed'), richText('dialogs_body_google_fit_needed'), requestAuthorizationDialogAndroid);
}

const title = (kind: 'authorize' | 'needed') =>
  markup`${dialogPicture('google_fit')}${richText(`dialogs_header_google_fit_${kind}`)}`;

function report(action: string): void {
  QVApp.net.storeSQMData('capabilities_request', action);
}

import { QVApp } from '../app';
import { plainLines, trusted } from '../platform/markup';
import { phone } from '../platform/phone';
import { find, isMasked, showAlert } from '../platform/screen';
import { readStored } from '../platform/storage';
import { after } from '../platform/tasks';
import { text } from '../res';
import { saveCredentials } from './credentials';
import { showFormError } from './error_line';
import { readUserId, startSession } from './session';
import { destroyRegister } from './signed_in_setup';

/** So long the busy mask gets to show before the work begins, in ms. */
export const mask_delay = 50;

/** Signs in with e-mail and password, or with a Google account, whose user id is the password. */
export function signIn(email: string, password: string, login_source = ''): void {
  const tab = find('register_tab');
  // The keyboard reaches the form beneath the mask too.
  if (tab && isMasked(tab)) return;
  const error = startLogin(email, password, login_source);
  if (login_source === 'google_login') return;
  showFormError(error && trusted(text(error)));
  if (error) QVApp.net.storeSQMData('wizard', `login_error_${text(error)}`);
}

/** The key of what is missing in the form; empty when the login is on its way. */
function startLogin(email: string, password: string, login_source: string): string {
  if (phone.network.type === 'none') {
    showAlert(
      QVApp.shell.no_internet_connection_title_dialog,
      trusted(text('dialogs_body_text_login_no_internet')),
    );
    return '';
  }
  if (!email) return 'authenticate_errors_no_email';
  if (!password) return 'authenticate_errors_no_password';
  QVApp.shell.loading('register_tab');
  after(mask_delay, () => void requestLogin(email, password, login_source));
  return '';
}

async function requestLogin(email: string, password: string, login_source: string): Promise<void> {
  const reply = await QVApp.net.post('stringtest_login.php', {
    login_password: password,
    login_email: email,
    login_submit: 'Login',
    mobileSite: true,
    login_source,
    pre_auth_identifier: readStored('pre_auth_identifier'),
    language: QVApp.shell.current_lang,
    locale: QVApp.shell.language,
  });
  const answer = QVApp.net.decodeReply(reply.text);
  const user_id = readUserId(answer);
  if (reply.ok && user_id) return finishLogin(user_id, email, password, login_source);

  QVApp.shell.loadingStopped('register_tab');
  if (reply.ok && typeof answer === 'string' && answer) {
    showFormError(plainLines(answer));
    QVApp.net.storeSQMData('wizard', `login_error_${answer}`);
  } else showBasicError();
}

function finishLogin(user_id: string, email: string, password: string, login_source: string): void {
  startSession(user_id);
  destroyRegister('login');
  QVApp.shell.setCorrectView();
  saveCredentials(email, password, '', login_source);
}

/** Tells that something went wrong for a reason that the user can't mend. */
export function showBasicError(): void {
  showAlert(QVApp.shell.error_title_dialog, trusted(text('dialogs_body_text_basic_error')));
}

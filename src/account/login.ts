import { QVApp } from '../app';
import { isSignedOut, languageFields } from '../common/device';
import { dialogPicture } from '../common/screen/constants';
import { showBasicError, showMessage, tellOffline } from '../common/screen/dialogs';
import * as stored from '../common/stored';
import { richText, trusted } from '../platform/markup';
import { phone } from '../platform/phone';
import { plainLines } from '../platform/plain_lines';
import { find } from '../platform/screen';
import { now } from '../platform/tasks';
import { text } from '../res';
import { type Credentials, saveCredentials } from './credentials';
import { goToFault, showFormError } from './error_line';
import { postFromForm, readVerdict } from './form_request';
import { namedField } from './named_field';
import { readUserId, startSession } from './session';
import { forgetVisitor, leaveRegister } from './signed_in_setup';
import { surroundings } from './surroundings';

/**
 * Signs in with e-mail and password, or with a Google account. The form tells a refusal in the server's words, unless the
 * caller tells it in its own way.
 */
export async function signIn(credentials: Credentials, tellRefusal = showRefusal): Promise<void> {
  const { email, password, login_source } = credentials;
  if (login_source !== 'google_login') showFormError('');
  if (phone.network.type === 'none') return showLoginOffline();
  if (!email || !password) return askFor(email ? 'password' : 'email');
  const form = find('login_container');
  const fields = {
    login_password: password,
    login_email: email,
    login_submit: 'Login',
    mobileSite: true,
    login_source,
    pre_auth_identifier: stored.pre_auth_identifier.get(),
    ...languageFields(),
  };
  const reply = await postFromForm('stringtest_login', fields, { is_sentence: true });
  // The user has gone back to the questionnaire meanwhile.
  if (find('login_container') !== form) return;
  const verdict = reply.ok ? readVerdict(reply.text) : '';
  const user_id = readUserId(verdict);
  if (user_id && !isSignedOut()) goOn(user_id);
  else if (user_id) finishLogin(user_id, credentials);
  else if (Number.isNaN(Number(verdict))) tellRefusal(verdict);
  else showBasicError();
}

function showRefusal(verdict: string): void {
  const names = {
    form_email: text('authenticate_inputs_email'),
    form_password: text('authenticate_inputs_password'),
  };
  showFormError(plainLines(verdict), namedField(verdict, names));
  goToFault();
  QVApp.net.reportUsage('wizard', `login_error_${verdict}`);
}

/** Leads to the field that is still empty. */
function askFor(missing: 'email' | 'password'): void {
  const error = text(`authenticate_errors_no_${missing}`);
  showFormError(trusted(error), `form_${missing}`);
  QVApp.net.reportUsage('wizard', `login_error_${error}`);
  goToFault();
}

/** What waits on the phone is sent by the new start, and never to another's account. */
function goOn(user_id: string): void {
  if (user_id === stored.session.get()) QVApp.ui.restartApp('login');
  else showFormError(richText('login_again_other_account'));
}

/** A user who logs in so long after the log-out, in ms, has been away. */
const long_away = 7 * 24 * 3600 * 1000;

/** A phone without any log-out is new to its user, not left. */
const wasLongAway = (): boolean => now() - (stored.signed_out_at.get() ?? now()) > long_away;

function finishLogin(user_id: string, credentials: Credentials): void {
  const is_back = wasLongAway();
  forgetVisitor(credentials.email);
  startSession(user_id);
  leaveRegister('login', credentials.email);
  // Until then the greeting would cover the sign that the app is still coming.
  void surroundings.openApp('login').then(() => {
    if (is_back) showMessage('welcome_back', dialogPicture('check'));
  });
  saveCredentials(credentials);
}

/** Tells that logging in takes a connection. */
export function showLoginOffline(): void {
  tellOffline('dialogs_body_text_login_no_internet');
}

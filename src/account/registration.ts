import { QVApp } from '../app';
import { findStore } from '../platform/data';
import { plainLines, trusted } from '../platform/markup';
import { phone } from '../platform/phone';
import { type CheckBox, find, showAlert } from '../platform/screen';
import { readStored, writeStored } from '../platform/storage';
import { after } from '../platform/tasks';
import { text } from '../res';
import { setAuthButtonDisabled } from './auth_state';
import { saveCredentials } from './credentials';
import { showFormError } from './error_line';
import { mask_delay, showBasicError, signIn } from './login';
import { readUserId, startSession } from './session';
import { destroyRegister } from './signed_in_setup';
import { showTermsPanel } from './terms_panel';

export interface NewUser {
  name: string;
  email: string;
  /** For a Google account its user id. */
  password: string;
  /** Empty or "google_login". */
  login_source: string;
}

/** Creates an account and signs in, once terms and form are right. Whatever stops it frees the form's button. */
export function createAccount(
  name: string,
  email: string,
  password: string,
  login_source = '',
  bypass_terms_check = false,
): void {
  const user = { name, email, password, login_source };
  const terms = bypass_terms_check ? undefined : find('terms_privacy_check');
  if (terms && login_source === 'google_login') {
    showTermsPanel(() => createAccount(name, email, password, login_source, true));
  } else if (terms && !(terms as CheckBox).getValue()) {
    setAuthButtonDisabled(false);
    showFormError(trusted(text('basic_words_terms_privacy')));
  } else if (phone.network.type === 'none') {
    showRegisterOffline();
  } else void checkForm(user);
}

/** Tells that signing up takes a connection. */
export function showRegisterOffline(): void {
  setAuthButtonDisabled(false);
  showAlert(
    QVApp.shell.no_internet_connection_title_dialog,
    trusted(text('dialogs_body_text_register_no_internet')),
  );
}

async function checkForm(user: NewUser): Promise<void> {
  const reply = await QVApp.net.post('stringtest_registration_validation.php', {
    validation_source: 'all',
    username_contents: user.name,
    password_contents: user.password,
    email_contents: user.email,
    mobileSite: true,
    login_source: user.login_source,
    language: QVApp.shell.current_lang,
    locale: QVApp.shell.language,
  });
  if (!reply.ok) return stopWithError();
  const verdict = String(QVApp.net.decodeReply(reply.text));
  if (user.login_source !== 'google_login' && verdict !== 'validated') {
    if (verdict) QVApp.net.storeSQMData('wizard', `authenticate_error_${verdict}`);
    showFormError(plainLines(verdict));
    setAuthButtonDisabled(false);
    return;
  }
  QVApp.shell.loading('register_tab');
  after(mask_delay, () => void requestAccount(user));
}

async function requestAccount(user: NewUser): Promise<void> {
  const { shell } = QVApp;
  const reply = await QVApp.net.post('registration_simplified_test2.php', {
    mobileSite: true,
    mobile_version: shell.mobile_version,
    user_name: user.name,
    Password: user.password,
    Email: user.email,
    login_source: user.login_source,
    app_type_scope: shell.app_type_scope,
    app_type: shell.app_type,
    app_horizontal_version: shell.app_horizontal_version,
    pre_auth_identifier: readStored('pre_auth_identifier'),
    language: shell.current_lang,
    locale: shell.language,
    system_of_measurement: chosenMeasurementSystem(),
  });
  if (!reply.ok) {
    // The account may be there although the reply was lost.
    shell.loadingStopped('register_tab');
    signIn(user.email, user.password);
    setAuthButtonDisabled(false);
    return;
  }
  const answer = QVApp.net.decodeReply(reply.text) as { user_id?: unknown } | null;
  const user_id = readUserId(answer?.user_id);
  if (user_id) finishRegistration(user_id, user);
  else stopWithError();
}

function chosenMeasurementSystem(): string {
  const preferences = findStore<{ type: string; text: string }>('preference_selection');
  return preferences?.find('type', 'measurement_system')?.get('text') ?? '';
}

function stopWithError(): void {
  QVApp.shell.loadingStopped('register_tab');
  showBasicError();
  setAuthButtonDisabled(false);
}

function finishRegistration(user_id: string, { name, email, password, login_source }: NewUser): void {
  writeStored('user_name', name);
  startSession(user_id);
  destroyRegister();
  const dashboard = readStored('biometrics_dashboard_on_forregistration');
  if (dashboard !== null) writeStored('biometrics_dashboard_on', dashboard);
  QVApp.shell.setCorrectView('register');
  if (QVApp.shell.show_app_guide) QVApp.onboarding.showAppGuide();
  else QVApp.shell.setCorrectViewCore();
  const has_wizard = QVApp.shell.secondary_languages_supported.has(QVApp.shell.current_lang);
  if (has_wizard && QVApp.shell.auth_wizard) QVApp.onboarding.showAuthWizardPrompt();
  QVApp.net.storeSQMData('wizard', 'register_account');
  saveCredentials(email, password, name, login_source);
}

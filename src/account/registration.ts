import { QVApp } from '../app';
import { app_horizontal_version, app_type, app_type_scope, languageFields } from '../common/device';
import { endBusy, showBusy } from '../common/screen/busy_mask';
import { showBasicError, tellOffline } from '../common/screen/dialogs';
import { mobile_version } from '../common/server';
import * as stored from '../common/stored';
import { type Markup, markup, richText } from '../platform/markup';
import { phone } from '../platform/phone';
import { plainLines } from '../platform/plain_lines';
import { find } from '../platform/screen';
import { CheckBox } from '../platform/screen/fields/check_box';
import { text } from '../res';
import { accountAskedFor, noteAccountAskedFor } from './auth_state';
import { type Credentials, saveCredentials } from './credentials';
import {
  type Faults,
  type FormField,
  firstFieldOf,
  goToFault,
  knownFaults,
  refuseForm,
  showFieldError,
  showFormError,
} from './error_line';
import { postFromForm, readVerdict } from './form_request';
import { signIn } from './login';
import { namedField } from './named_field';
import { readUserId, startSession } from './session';
import { leaveRegister } from './signed_in_setup';
import { surroundings } from './surroundings';
import { showTermsPanel } from './terms_panel';

interface NewUser extends Credentials {
  name: string;
}

/** Creates an account and signs in, once terms and form are right. */
export async function createAccount(user: NewUser, has_agreed = false): Promise<void> {
  const terms = has_agreed ? undefined : find('terms_privacy_check', CheckBox);
  if (terms && user.login_source === 'google_login') {
    return showTermsPanel(() => void createAccount(user, true));
  }
  if (terms?.getValue() === false)
    return refuse(user, richText('basic_words_terms_privacy'), 'terms_privacy_check');
  if (phone.network.type === 'none') return showRegisterOffline();
  if (!(await isAccepted(user))) return;
  await handOverAnswers();
  await requestAccount(user);
}

/** The account begins with what the visitor has answered, so the server gets it first. */
async function handOverAnswers(): Promise<void> {
  showBusy('register_tab');
  QVApp.net.replayWrites();
  await QVApp.net.whenWritesArrived();
  // A slow server, which takes the answers one after the other, has as long again for the rest of them.
  showBusy('register_tab');
  await QVApp.net.whenWritesArrived();
  endBusy('register_tab');
}

/** Says what is wrong, and marks all that is still empty besides. */
function refuse(
  { name, email, password }: NewUser,
  reason: Markup,
  meant: FormField,
  earlier: Faults = new Map(),
): void {
  refuseForm(reason, meant, earlier);
  const entries = [
    ['form_user_name', name, 'authenticate_inputs_fullname'],
    ['form_email', email, 'authenticate_inputs_email'],
    ['form_password', password, 'authenticate_inputs_password'],
  ] as const;
  for (const [field, entry, label] of entries) {
    const is_known = entry.trim() || field === meant;
    if (!is_known) showFieldError(markup`${richText(label)}: ${richText('basic_words_required')}`, field);
  }
  goToFault();
}

/**
 * Where the server's sentence names no field, it follows from the rest: name and address have had a check of their own,
 * which leaves the password.
 */
function refusedField({ name, email }: NewUser, verdict: string, earlier: Faults): FormField {
  if (!name.trim()) return 'form_user_name';
  const is_taken = verdict.includes('email_unavailable');
  if (is_taken || !/^\S+@\S+\.\S+$/.test(email.trim())) return 'form_email';
  const named = namedField(verdict, { form_password: text('authenticate_inputs_password') });
  return named ?? firstFieldOf(knownFaults()) ?? firstFieldOf(earlier) ?? 'form_password';
}

/** Tells that signing up takes a connection. */
export function showRegisterOffline(): void {
  tellOffline('dialogs_body_text_register_no_internet');
}

/** Has the server look at the whole form, and tells what is wrong with it. */
async function isAccepted(user: NewUser): Promise<boolean> {
  const form = {
    validation_source: 'all',
    username_contents: user.name,
    password_contents: user.password,
    email_contents: user.email,
    mobileSite: true,
    login_source: user.login_source,
    ...languageFields(),
  };
  const earlier = knownFaults();
  // What was wrong may be right by now.
  showFormError('');
  const reply = await postFromForm('stringtest_registration_validation', form, { is_sentence: true });
  const verdict = reply.ok ? readVerdict(reply.text) : '';
  const is_taken = verdict.includes('email_unavailable');
  const tellRefusal = () => {
    QVApp.net.reportUsage('wizard', `authenticate_error_${verdict}`);
    refuse(user, plainLines(verdict), refusedField(user, verdict, earlier), earlier);
  };
  if (is_taken && accountAskedFor(user.email)) {
    await signIn(user, tellRefusal);
    return false;
  }
  if (reply.ok && (user.login_source === 'google_login' || verdict === 'validated')) return true;
  if (verdict) tellRefusal();
  else showBasicError();
  return false;
}

async function requestAccount(user: NewUser): Promise<void> {
  noteAccountAskedFor(user.email);
  const reply = await postFromForm('registration_simplified_test2', {
    // One that is given up and arrives late makes no account after this one.
    ...QVApp.net.numbered('sign-up'),
    mobileSite: true,
    mobile_version: mobile_version,
    user_name: user.name,
    Password: user.password,
    Email: user.email,
    login_source: user.login_source,
    app_type_scope: app_type_scope,
    app_type: app_type,
    app_horizontal_version: app_horizontal_version,
    pre_auth_identifier: stored.pre_auth_identifier.get(),
    ...languageFields(),
    system_of_measurement: QVApp.preferences.preferenceText('measurement_system') ?? '',
  });
  const answer = reply.ok ? (QVApp.net.decodeReply(reply.text) as { user_id?: unknown } | null) : null;
  const user_id = readUserId(answer?.user_id);
  if (user_id) finishRegistration(user_id, user);
  // The account may be there although the reply was lost, or an error page came in its place. Where it isn't, the user
  // hasn't asked for a login: what failed is the registration.
  else await signIn(user, showBasicError);
}

function finishRegistration(user_id: string, user: NewUser): void {
  stored.user_name.set(user.name);
  startSession(user_id);
  leaveRegister('registration', user.email);
  const dashboard = stored.biometrics_dashboard_on_forregistration.get();
  if (dashboard !== undefined) stored.biometrics_dashboard_on.set(dashboard);
  void surroundings.openApp('registration');
  QVApp.net.reportUsage('wizard', 'register_account');
  saveCredentials(user, user.name);
}

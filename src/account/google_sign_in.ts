import { QVApp } from '../app';
import { isSignedOut } from '../common/device';
import { showError } from '../common/screen/dialogs';
import { google } from '../platform/phone/google';
import { postFromForm } from './form_request';
import { signIn } from './login';
import { createAccount, showRegisterOffline } from './registration';

/** Lets the user choose a Google account, which then arrives at `successGoogleAuth`. */
export function chooseGoogleAccount(): void {
  if (!QVApp.net.isOnline()) return showRegisterOffline();
  google.signIn(import.meta.env.VITE_GOOGLE_CLIENT_ID ?? '', showGoogleFailed);
}

function showGoogleFailed(): void {
  showError('dialogs_header_login_failed', 'dialogs_body_text_login_failed_google');
}

/** Signs in with a Google account, or signs up when its address has no account yet. */
export async function enterWithGoogle(email: string, name: string, google_user_id: string): Promise<void> {
  const form = { ...QVApp.net.commonFields(), email };
  const reply = await postFromForm('check_if_account_exists', form, { timeout: 4000 });
  const answer = reply.text.trim();
  const is_answer = answer === 'yes' || (answer === 'no' && isSignedOut());
  if (!reply.ok || !is_answer) return showGoogleFailed();
  const credentials = { email, password: google_user_id, login_source: 'google_login' } as const;
  if (answer === 'yes') await signIn(credentials);
  else await createAccount({ ...credentials, name });
}

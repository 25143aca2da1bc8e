import type { LoginSource } from '../../protocol';
import { app_horizontal_version } from '../common/device';
import { credentials } from '../platform/phone/credentials';
import { find } from '../platform/screen';
import { PasswordField, TextField } from '../platform/screen/fields/text_field';

/** What the user signs in with. */
export interface Credentials {
  email: string;
  /** For a Google account its user id. */
  password: string;
  login_source: LoginSource;
}

/** The phone's store of credentials was opened in this run. */
let is_store_ready = false;

// One edition leaves the phone's credentials alone.
function withCredentialStore(run: () => void): void {
  if (app_horizontal_version === 'nutrition') return;
  if (is_store_ready) return run();
  const opened = () => {
    is_store_ready = true;
    run();
  };
  credentials.initializeSecureLock(opened, undefined, 'FIRST_RUN');
}

/** Lets the user choose credentials that the phone has stored, for the form of the login. */
export function offerStoredCredentials(): void {
  withCredentialStore(() =>
    credentials.getCredentials(
      (email, password) => {
        console.info('Stored credentials: chosen');
        if (!find('login_container')) return;
        find('form_email', TextField)?.setValue(email);
        find('form_password', PasswordField)?.setValue(password);
      },
      () => console.info('Stored credentials: none'),
    ),
  );
}

/** Has the phone look for an account to sign up with. */
export function offerKnownNames(): void {
  withCredentialStore(() =>
    credentials.getSignInHints(
      () => console.info('Sign-in hints: found'),
      () => console.info('Sign-in hints: none'),
    ),
  );
}

/** Offers to keep the credentials of a sign-in on the phone. */
export function saveCredentials({ email, password, login_source }: Credentials, name = ''): void {
  withCredentialStore(() => credentials.save(email, password, name, login_source));
}

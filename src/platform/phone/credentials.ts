import { ask, isSimulated } from './layer';

interface StoredCredentials {
  email: string;
  password: string;
}

interface PasswordCredentialData {
  id: string;
  password: string;
  name: string;
}

declare global {
  // Not in every browser, and so not in the standard types.
  var PasswordCredential: (new (data: PasswordCredentialData) => Credential) | undefined;
}

// For browsers without a store of their own. It ends with the page.
let remembered: StoredCredentials | undefined;

function hasStore(): boolean {
  return globalThis.PasswordCredential !== undefined && !isSimulated('credentials');
}

/** The phone's store of sign-in credentials. */
export const credentials = {
  /** Opens the store. */
  initializeSecureLock(ok?: () => void, fail?: (text: string) => void, mode = 'SETTINGS'): void {
    ask('credentials.initializeSecureLock', [mode], () => undefined, ok, fail);
  },

  /** Lets the user choose stored credentials. */
  getCredentials(ok: (email: string, password: string) => void, fail: (text: string) => void): void {
    ask('credentials.getCredentials', ['LOGIN'], choose, ({ email, password }) => ok(email, password), fail);
  },

  /** Looks for an account to sign up with. Browsers give nothing away before the user has chosen one. */
  getSignInHints(ok: () => void, fail: (text: string) => void): void {
    ask('credentials.getSignInHints', ['REGISTER'], () => undefined, ok, fail);
  },

  /** Offers to store the credentials of a sign-in. The phone keeps none for a Google account. */
  save(email: string, password: string, name: string, login_source: 'google_login' | ''): void {
    // The password stays out of the list of calls.
    ask('credentials.save', [email, name, login_source], async () => {
      if (login_source === 'google_login') return;
      if (!hasStore()) remembered = { email, password };
      else await navigator.credentials.store(new PasswordCredential!({ id: email, password, name }));
    });
  },

  /** Ends signing in without asking. */
  disableAutoSignIn(ok?: () => void, fail?: (text: string) => void): void {
    ask('credentials.disableAutoSignIn', [], preventSilentAccess, ok, fail);
  },
};

async function choose(): Promise<StoredCredentials> {
  if (!hasStore()) {
    if (!remembered) throw new Error('no credentials stored');
    return remembered;
  }
  const request = { password: true, mediation: 'optional' } as CredentialRequestOptions;
  const chosen = (await navigator.credentials.get(request)) as (Credential & { password?: string }) | null;
  if (!chosen?.password) throw new Error('no credentials chosen');
  return { email: chosen.id, password: chosen.password };
}

async function preventSilentAccess(): Promise<void> {
  remembered = undefined;
  if (hasStore()) await navigator.credentials.preventSilentAccess();
}

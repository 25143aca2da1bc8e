/*
 * Gets a Google account through a popup and hands it to a global function. With a client id the
 * popup goes to the provider, and a watcher follows its address until it is back at closed.html
 * with a token behind the "#". Without an id, or when a test asks for it, a simulated chooser
 * answers where the build allows one.
 */
import { watchWindow } from './browser';
import { ask, isSimulated } from './layer';

export interface GoogleAccount {
  email: string;
  displayName: string;
  userId: string;
  /** The signed proof of the sign-in. The user id alone proves nothing to a server. */
  idToken: string;
}

declare global {
  var successGoogleAuth: ((account: GoogleAccount) => void) | undefined;
}

const may_simulate =
  import.meta.env.DEV || import.meta.env.MODE === 'test' || import.meta.env.VITE_SIMULATED_GOOGLE === 'yes';

/** Signing in with a Google account. */
export const google = {
  /** The account arrives at the global `successGoogleAuth`; a refusal or a closed window at `fail`. */
  signIn(client_id: string, fail?: (text: string) => void): void {
    const tell = (account: GoogleAccount) => globalThis.successGoogleAuth?.(account);
    ask('google.signIn', [client_id], () => signIn(client_id), tell, fail);
  },
};

async function signIn(client_id: string): Promise<GoogleAccount> {
  if (client_id && !isSimulated('google')) return signInByWindow(client_id);
  if (!may_simulate) throw new Error('no client id');
  const { chooseAccount } = await import('./simulated_google');
  return chooseAccount();
}

function signInByWindow(client_id: string): Promise<GoogleAccount> {
  const return_address = new URL('closed.html', document.baseURI).href;
  const nonce = crypto.randomUUID();
  const query = new URLSearchParams({
    client_id,
    nonce,
    redirect_uri: return_address,
    response_type: 'id_token',
    scope: 'openid email profile',
    prompt: 'select_account',
  });
  // Nothing is awaited between the call of `signIn` and this line: a browser may refuse a popup
  // that opens too long after the user's tap.
  const opened = window.open(`https://accounts.google.com/o/oauth2/v2/auth?${query}`, 'google', 'popup');
  return new Promise((resolve, reject) => {
    if (!opened) return reject(new Error('the window was refused'));
    // A closed window is told as undefined, which the default turns into the bare return address:
    // no token, so the sign-in is rejected. A hidden address comes as '' and is passed over.
    const watched = watchWindow(opened, (page = return_address) => {
      // While the window is at the provider, its address is hidden from us.
      if (!page.startsWith(return_address)) return;
      watched.close();
      const account = readAccount(page, nonce);
      if (account) resolve(account);
      else reject(new Error('no account was chosen'));
    });
  });
}

function readAccount(address: string, nonce: string): GoogleAccount | undefined {
  const idToken = new URLSearchParams(address.split('#')[1]).get('id_token');
  const body = idToken?.split('.')[1];
  if (!idToken || !body) return undefined;
  // Tokens use the URL form of base64, which `atob` doesn't take. The bytes are then read as
  // UTF-8, or a name such as "Zoë" would come out garbled.
  const bytes = Uint8Array.from(atob(body.replace(/-/g, '+').replace(/_/g, '/')), text => text.charCodeAt(0));
  const facts = JSON.parse(new TextDecoder().decode(bytes)) as Record<string, string>;
  if (facts.nonce !== nonce || !facts.email || !facts.sub) return undefined;
  return { email: facts.email, displayName: facts.name ?? '', userId: facts.sub, idToken };
}

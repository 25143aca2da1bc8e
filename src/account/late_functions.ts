import { chooseGoogleAccount, enterWithGoogle } from './google_sign_in';
import { signIn } from './login';
import { createAccount } from './registration';

// There from the first authenticate screen of the run on. Others tell by them that someone may have signed up or
// in meanwhile, so they are not bound before.
export let login: typeof signIn | undefined;
export let registerAccount: typeof createAccount | undefined;
export let oauthGoogleAuthenticate: typeof chooseGoogleAccount | undefined;
export let oauthCheckIfAccountExists: typeof enterWithGoogle | undefined;

/** Makes signing up and in available, also to the phone's own sign-in with Google. */
export function loadLoginRegisterFunctions(): void {
  login = signIn;
  registerAccount = createAccount;
  oauthGoogleAuthenticate = chooseGoogleAccount;
  oauthCheckIfAccountExists = enterWithGoogle;
  globalThis.successGoogleAuth = ({ email, displayName, userId }) =>
    void enterWithGoogle(email, displayName, userId);
}

import { enterWithGoogle } from './google_sign_in';

/** Sign-up or login was on the screen in this run: whoever is signed in may have an account only since then. */
export let is_sign_up_offered = false;

/** Notes that it is, and answers the phone's own sign-in with Google. */
export function offerSignUp(): void {
  is_sign_up_offered = true;
  globalThis.successGoogleAuth = ({ email, displayName, userId }) =>
    void enterWithGoogle(email, displayName, userId);
}

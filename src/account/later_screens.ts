/** What the start of someone signed in doesn't need. */

import { QVApp } from '../app';
import { type Description, find, later } from '../platform/screen';

let sign_in: typeof import('./sign_in') | undefined;

/** Brings the forms for signing up and in; the functions below work from then on. */
export async function loadSignInForms(): Promise<void> {
  sign_in ??= await import('./sign_in');
}

/** The pane for signing up, the last of the questionnaire. */
export function signUpPane(source: 'register'): Description {
  return sign_in!.signUpPane(source);
}

/** Opens the login in place of the questionnaire. */
export function openLogin(): void {
  sign_in?.openLogin();
}

/** Offers who signs up the names that the phone knows. */
export function offerKnownNames(): void {
  sign_in?.offerKnownNames();
}

/** Whether the user is at the login. */
export function isLoginOpen(): boolean {
  return find('login_container') !== undefined;
}

/** The page that takes a rating and then a review or a message. */
export function feedbackPage(): Description {
  return later(() => import('./feedback').then(feedback => feedback.feedbackPage('settings')), {
    id: 'feedback',
  });
}

/** Asks for a rating in a box over the screen. */
export function askForAppRating(): void {
  QVApp.ui.openLate(
    () => import('./feedback'),
    feedback => feedback.askForAppRating(),
  );
}

/** The page where someone logs out or deletes the account. */
export function accountPage(): Description {
  return later(() => import('./account_pane').then(pane => pane.accountPage()), { id: 'my_account' });
}

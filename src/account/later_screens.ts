/** What the start of someone signed in doesn't need. */

import { QVApp } from '../app';
import { type Description, find, later } from '../platform/screen';

let sign_in: typeof import('./sign_in') | undefined;

/** Brings the forms for signing up and in; the functions below work from then on. */
export async function loadSignIn(): Promise<void> {
  sign_in ??= await import('./sign_in');
}

/** The pane for signing up, the last of the questionnaire. */
export function loadAuthenticateInterface(source: 'register'): Description {
  return sign_in!.loadAuthenticateInterface(source);
}

/** Opens the login in place of the questionnaire. */
export function loadLogin(): void {
  sign_in?.loadLogin();
}

/** Offers who signs up the names that the phone knows. */
export function getSmartLockHints(): void {
  sign_in?.getSmartLockHints();
}

/** Whether the user is at the login. */
export function isLoginOpen(): boolean {
  return find('login_container') !== undefined;
}

/** The page that takes a rating and then a review or a message. */
export function loadFeedback(): Description {
  return later(() => import('./feedback').then(feedback => feedback.loadFeedback('settings')), {
    id: 'feedback',
  });
}

/** Asks for a rating in a box over the screen. */
export function showFeedbackDialog(): void {
  QVApp.ui.openLate(
    () => import('./feedback'),
    feedback => feedback.showFeedbackDialog(),
  );
}

/** The page where someone logs out or deletes the account. */
export function loadAccountSettings(): Description {
  return later(() => import('./account_pane').then(pane => pane.loadAccountSettings()), { id: 'my_account' });
}

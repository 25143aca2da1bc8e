/** What the start of someone signed in doesn't need. */

import { QVApp } from '../app';
import { LateCode } from '../platform/late_code';
import { type Description, find, later } from '../platform/screen';

const forms = new LateCode(() => import('./sign_in'));

/** Brings the forms for signing up and in, for who is about to open them. */
export const loadSignInForms = (): Promise<unknown> => forms.load();

/** The pane for signing up, the last of the questionnaire. */
export function signUpPane(): Description {
  return later(() => forms.load().then(({ signUpPane }) => signUpPane()), { id: 'register_container' });
}

/** Opens the login in place of the questionnaire. */
export function openLogin(): void {
  if (forms.there) forms.there.openLogin();
  else QVApp.ui.openLate(forms.load, ({ openLogin }) => openLogin());
}

/** Offers who signs up the names that the phone knows. */
export const { offerKnownNames } = forms.whenThere;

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

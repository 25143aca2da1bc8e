/** What the start of a signed-in user doesn't need. */

import { QVApp } from '../app';
import { LateCode } from '../platform/late_code';
import { find, laterPanes } from '../platform/screen';

const forms = new LateCode(() => import('./sign_in'));

/** Brings the forms for signing up and in, for a user who is about to open them. */
export const loadSignInForms = (): Promise<unknown> => forms.load();

export const { signUpPane } = laterPanes(forms.load, { signUpPane: 'register_container' });

/** Opens the login in place of the questionnaire. */
export function openLogin(): void {
  if (forms.there) forms.there.openLogin();
  else QVApp.ui.openLate(forms.load, ({ openLogin }) => openLogin());
}

/** Opens the login over the app, for a user who is signed in here and at the server no more. */
export const openLoginSheet = (): void =>
  QVApp.ui.openLate(forms.load, ({ openLoginSheet }) => openLoginSheet());

/** Offers the names that the phone knows to a user who signs up. */
export const { offerKnownNames } = forms.whenThere;

/** Whether the user is at the login. */
export function isLoginOpen(): boolean {
  return find('login_container') !== undefined;
}

const feedback = new LateCode(() => import('./feedback'));
export const { feedbackPage } = laterPanes(feedback.load, { feedbackPage: 'feedback' });

/** Asks for a rating in a box over the screen. */
export function askForAppRating(): void {
  QVApp.ui.openLate(feedback.load, code => code.askForAppRating());
}

const loadAccountPage = () => import('./account_pane');
export const { accountPage } = laterPanes(loadAccountPage, { accountPage: 'my_account' });

/** Fetches the pages of the settings ahead, so that they open in one step. */
export const loadPages = (): Promise<unknown> => Promise.all([loadAccountPage(), feedback.load()]);

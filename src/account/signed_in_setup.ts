import { QVApp } from '../app';
import { loading_indicator } from '../common/screen/constants';
import * as stored from '../common/stored';
import { findStore } from '../platform/data';
import { markup, richText } from '../platform/markup';
import { say, viewport } from '../platform/screen';
import { text } from '../res';
import { forgetVisitorSettings } from './account_settings';
import { accountAskedFor } from './auth_state';
import { surroundings, type Way } from './surroundings';

/** Takes down all that was there before the sign-in. */
export function leaveRegister(way: Way, email: string): void {
  surroundings.endVisit(way);
  document.body.style.background = '#ffffff';
  viewport.hide({ kind: 'fade' });
  viewport.removeAll({ docked: true });
  showSpinner();
  takeAnswersAlong(email);
  if (way === 'login') return;
  // The answers of the questionnaire are read anew as the account's own.
  for (const id of ['plan_explanations', 'preference_selection']) findStore(id)?.destroy();
}

/**
 * An account that this phone hasn't asked for has answers and settings of its own. Comes before the phone keeps who is
 * signed in: an app that dies in between would send what the visitor has said to that account.
 */
export function forgetVisitor(email: string): void {
  if (accountAskedFor(email)) return;
  QVApp.preferences.forgetVisitorAnswers();
  forgetVisitorSettings();
}

/** The account that was just made begins with what its user has answered. */
function takeAnswersAlong(email: string): void {
  const asked_at = accountAskedFor(email);
  if (asked_at) QVApp.preferences.takeAnswersAlong(asked_at);
  stored.new_account_email.forget();
}

/** Until the main view stands, the start page shows that something happens. */
function showSpinner(): void {
  const indicator = document.getElementById('appLoadingIndicator');
  if (!indicator) return;
  // It shows nothing to visitors.
  document.body.classList.remove('session_no');
  // What covers it later hides it from eyes alone: it is said once.
  say(text('masks_loading'));
  indicator.innerHTML =
    markup`<div class="signing_in" aria-hidden="true">${loading_indicator}<p>${richText('masks_loading')}</p></div>`.text;
}

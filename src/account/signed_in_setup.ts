import { QVApp } from '../app';
import { dialogPicture, loading_indicator } from '../common/constants';
import { showMessage } from '../common/dialogs';
import { findStore } from '../platform/data';
import { markup, richText } from '../platform/markup';
import { viewport } from '../platform/screen';
import { forgetVisitorSettings } from './account_settings';
import { surroundings, type Way } from './surroundings';

/** Takes down all that was there before the sign-in. */
export function leaveRegister(way: Way): void {
  surroundings.endVisit(way);
  document.body.style.background = '#ffffff';
  viewport.hide({ kind: 'fade' });
  viewport.removeAll({ docked: true });
  showSpinner();
  if (way === 'login') {
    // The account has preferences and settings of its own.
    QVApp.preferences.forgetVisitorAnswers();
    forgetVisitorSettings();
    showMessage('welcome_back', dialogPicture('check'));
    return;
  }
  // The answers of the questionnaire are read anew as the account's own.
  for (const id of ['plan_explanations', 'preference_selection']) findStore(id)?.destroy();
}

/** Until the main view stands, the start page shows that something happens. */
function showSpinner(): void {
  const indicator = document.getElementById('appLoadingIndicator');
  if (!indicator) return;
  indicator.innerHTML =
    markup`<div class="signing_in">${loading_indicator}<p>${richText('masks_loading')}</p></div>`.text;
}

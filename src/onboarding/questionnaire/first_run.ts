import { QVApp } from '../../app';
import { back_rank } from '../../common/screen/back_rank';
import { clearStartPage, leaveFirstPane } from '../../common/start_page';
import * as stored from '../../common/stored';
import { phone } from '../../platform/phone';
import { find, viewport } from '../../platform/screen';
import { endQuestionnaire } from '../register_tab';
import { addQuestionnaire } from './containers';
import { newUserQuestions } from './questions';

/** Builds the questionnaire in place of an earlier one or of the login, and goes where a tap on the page led. */
export function buildQuestionnaire(): void {
  openRegisterTab();
  if (stored.login_button_hardcoded_clicked.isOn()) openLogin();
  else openQuestions();
}

/** Opens the empty place of questionnaire and login anew. */
function openRegisterTab(): void {
  endQuestionnaire();
  find('register_tab')?.destroy();
  viewport.add({
    type: 'panel.fullscreen.nodestroy',
    id: 'register_tab',
    hide_motion: { kind: 'fade' },
    back: { rank: back_rank.signed_out, go: () => phone.app.exit() },
  });
}

function openLogin(): void {
  stored.login_button_hardcoded_clicked.forget();
  QVApp.account.openLogin();
  leaveFirstPane('login');
  clearStartPage();
}

function openQuestions(): void {
  document.body.style.background = 'var(--blue-deep)';
  document.getElementById('appLoadingIndicator')?.replaceChildren();
  const carousel = addQuestionnaire('register_tab', newUserQuestions());
  if (stored.get_started_hardcoded_clicked.isOn()) {
    stored.get_started_hardcoded_clicked.forget();
    // Laid out before it moves, the pane that the user has tapped leaves before their eyes.
    carousel?.bounds();
    carousel?.next();
  }
  clearStartPage();
  // Each start forgets the best weekly time. It follows from an answer that a visitor who comes back has given already.
  if (QVApp.preferences.answerText('experience_level')) QVApp.settings.downloadBestTime();
}

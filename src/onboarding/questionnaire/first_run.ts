import { QVApp } from '../../app';
import { app_horizontal_version } from '../../common/device';
import { back_rank } from '../../common/screen/back_rank';
import { clearStartPage, leaveFirstPane } from '../../common/start_page';
import * as stored from '../../common/stored';
import { phone } from '../../platform/phone';
import { type Description, find, viewport } from '../../platform/screen';
import { endQuestionnaire } from '../register_tab';
import { addQuestionnaire } from './containers';
import { introPane } from './intro_pane';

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
  const carousel = addQuestionnaire('register_tab', questionPanes(), introPane());
  if (stored.get_started_hardcoded_clicked.isOn()) {
    stored.get_started_hardcoded_clicked.forget();
    // Laid out before it moves, the pane that the user has tapped leaves before their eyes.
    carousel?.bounds();
    carousel?.next();
  }
  clearStartPage();
}

/** What a new user is asked, in order; the sign-up is the last. */
function questionPanes(): Description[] {
  const { account, nutrition, preferences, settings } = QVApp;
  const gender = preferences.genderPane('register');
  const goal = preferences.goalPane('register');
  const my_body = preferences.bodyPane('auth_wizard', preferences.preferenceText('measurement_system'));
  const sign_up = account.signUpPane();
  if (app_horizontal_version === 'nutrition') {
    return [gender, goal, my_body, nutrition.foodPreferencesPage(), sign_up];
  }
  const is_self_managed = preferences.preferenceText('quorva_managed_schedule') === '0';
  return [
    settings.equipmentPane('register'),
    gender,
    goal,
    my_body,
    settings.difficultyPane(),
    settings.experiencePane(),
    settings.schedulePane('register'),
    ...(is_self_managed ? [settings.scheduleQuestionsPane()] : []),
    sign_up,
  ];
}

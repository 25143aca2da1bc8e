import { QVApp } from '../app';
import { current_lang } from '../common/device';
import { flags } from '../common/flags';
import { secondary_languages_supported } from '../platform/languages';
import { openFirstScreen, openTrainingOnce } from './router';
import { storeFirstValues } from './stored_defaults';

/** What becomes of the app when somebody signs in or out. */
export const around_account: Parameters<typeof QVApp.account.defineSurroundings>[0] = {
  showInsteadOfQuestions: (pane, way_back) => QVApp.onboarding.showInsteadOfQuestionnaire(pane, way_back),
  openQuestions: () => QVApp.onboarding.openQuestionnaire(),
  remindVisitor: () => QVApp.onboarding.scheduleSignUpReminders(),
  endVisit(way) {
    void storeFirstValues('sign_in', way);
    QVApp.onboarding.endQuestionnaire();
    // The account may have units of its own.
    if (way === 'login') QVApp.workout.forgetFormats();
  },
  openApp(way) {
    openFirstScreen(way);
    if (way === 'registration') welcome();
  },
  settingsChanged: () => QVApp.settings.renewPage(),
  endReminders: () => QVApp.notifications.cancelAllReminders(),
};

function welcome(): void {
  if (flags.show_app_guide) void QVApp.onboarding.openGuide(openTrainingOnce);
  else openTrainingOnce();
  const has_wizard = secondary_languages_supported.has(current_lang);
  if (has_wizard && flags.auth_wizard) void QVApp.onboarding.askForTests();
  QVApp.notifications.schedulePrimer();
}

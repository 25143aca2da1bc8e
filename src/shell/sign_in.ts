import { QVApp } from '../app';
import { current_lang, isSignedOut } from '../common/device';
import { flags } from '../common/device/flags';
import { hideMissing, tellMissing } from '../common/start_page/missing_note';
import * as stored from '../common/stored';
import { secondary_languages_supported } from '../platform/languages';
import { untilThere } from '../platform/missing_files';
import { openFirstScreen, openTrainingOnce } from './router';
import { storeFirstValues } from './stored_defaults';
import { bindTraining, isTrainingBound, training } from './training';

/** What becomes of the app when somebody signs in or out. */
export const around_account: Parameters<typeof QVApp.account.defineSurroundings>[0] = {
  showInsteadOfQuestions: (pane, way_back) => QVApp.onboarding.showInsteadOfQuestionnaire(pane, way_back),
  openQuestions: () => QVApp.onboarding.openQuestionnaire(),
  remindVisitor: () => QVApp.onboarding.scheduleSignUpReminders(),
  endVisit(way) {
    void storeFirstValues('sign_in', way);
    QVApp.onboarding.endQuestionnaire();
    // The account may have units of its own.
    if (way === 'login') QVApp.plan.forgetFormats();
    else QVApp.plan.forgetFormatsOfOtherUnits();
  },
  async openApp(way) {
    if (!isTrainingBound()) await bringTraining();
    openAppFor(way);
  },
  settingsChanged: () => QVApp.settings.renewPage(),
  endReminders: () => QVApp.notifications.cancelAllReminders(),
};

/** Nothing else stands on the screen: who waits too long is told why, as at any start. */
async function bringTraining(): Promise<void> {
  await untilThere(training.load, failures => {
    if (failures > 2) tellMissing();
  });
  hideMissing();
  await bindTraining();
}

/** Opens the app at its start. Somebody new who has left it amid the greeting is greeted once more. */
export function openAppAtStart(): void {
  if (!isSignedOut() && stored.app_guide_open.isOn()) openAppFor('registration');
  else openFirstScreen();
}

function openAppFor(way: 'login' | 'registration'): void {
  openFirstScreen(way);
  if (way === 'registration') welcome();
}

function welcome(): void {
  if (flags.show_app_guide) void QVApp.onboarding.openGuide(openTrainingOnce);
  else openTrainingOnce();
  const has_wizard = secondary_languages_supported.has(current_lang);
  if (has_wizard && flags.auth_wizard) void QVApp.onboarding.askForTests();
  if (flags.quorva_101_notification) QVApp.notifications.schedulePrimer();
}

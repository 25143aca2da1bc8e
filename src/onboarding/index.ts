import { QVApp } from '../app';
import { app_horizontal_version } from '../common/device';
import { find } from '../platform/screen';

export { loadWizard } from './entry';
export {
  askForSchedule,
  endQuestionnaire,
  isQuestionnaireOpen,
  isSignedOut,
  roomForPlan,
  showInsteadOfQuestionnaire,
} from './register_tab';
export { prepareQuestionnaire } from './shared';
export { scheduleWizardPullbackNotifications } from './sign_up_reminders';

/** Asks whether the user has time for a few fitness tests now. */
export async function showAuthWizardPrompt(): Promise<void> {
  if (app_horizontal_version === 'nutrition') return;
  (await import('./after_sign_up')).showAuthWizardPrompt();
}

/** The same for somebody who wanted to be reminded of them, once they are free for it. */
export async function offerTests(): Promise<void> {
  const { showAuthWizardPrompt } = await import('./after_sign_up');
  QVApp.ui.whenFree(['exercise_list'], () => {
    showAuthWizardPrompt();
    QVApp.notifications.forgetTestReminder();
  });
}

/** Whether the guide lies over the app. */
export function isGuideOpen(): boolean {
  return find('app_guide_page') !== undefined;
}

/** Greets a new user, who comes to the saved experience once the guide is closed. */
export async function showAppGuide(): Promise<void> {
  try {
    (await import('./after_sign_up')).showAppGuide();
  } catch (error) {
    QVApp.shell.setCorrectViewCore();
    throw error;
  }
}

/** Asks for what the app may know of the phone: once, and of phones alone. */
export function requestPhoneCapabilities(): void {
  QVApp.health.phoneCapabilitiesRequestAuthorization();
}

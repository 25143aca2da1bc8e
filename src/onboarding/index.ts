import { QVApp } from '../app';
import { app_horizontal_version } from '../common/device';
import { find } from '../platform/screen';

export { loadWizard } from './entry';
export {
  getProjectedPlanIcon,
  getProjectedRegimenNotificationText,
  loadProjectedPlan,
  placePlanPreview,
  planPreview,
  wizard_animation_duration_global,
  wizardTrainingPlanAnimate,
} from './projected_plan';
export {
  askForSchedule,
  endQuestionnaire,
  isQuestionnaireOpen,
  isSignedOut,
  leavesRoomForPlan,
  showInsteadOfQuestionnaire,
} from './register_tab';
export { prepareQuestionnaire } from './shared';
export { scheduleWizardPullbackNotifications } from './sign_up_reminders';

/** Takes away the plan that followed from the last answer, unless a questionnaire goes on with it. */
export function leaveAnswers(): void {
  if (find('wizard_carousel_sheet')) return;
  find('wizard_training_plan')?.hide();
  setNotificationToBottom();
}

/** Lets the banner stand at the bottom of the screen, where the plan and the way on were. */
export function setNotificationToBottom(): void {
  QVApp.notifications.placeNotificationBanner(true);
}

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

/** Whether a new user is still being led in: by the guide, or by the offer of fitness tests beneath it. */
export function isWelcoming(): boolean {
  return isGuideOpen() || find('auth_wizard_prompt') !== undefined;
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

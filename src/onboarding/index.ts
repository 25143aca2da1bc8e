import { QVApp } from '../app';
import { notBuilt } from '../platform/not_built';
import { find } from '../platform/screen';

export { loadWizard } from './entry';
export {
  getProjectedPlanIcon,
  getProjectedRegimenNotificationText,
  loadProjectedPlan,
  placeWizardTrainingPlan,
  planPreview,
  wizard_animation_duration_global,
  wizardTrainingPlanAnimate,
} from './projected_plan';
export {
  askForSchedule,
  endQuestionnaire,
  isQuestionnaireOpen,
  isSignedOut,
  paneInFront,
  showInsteadOfQuestionnaire,
} from './register_tab';
export { paddingDefaultVar, paddingDefaultVarNoBottom, prepareQuestionnaire } from './shared';
export { scheduleWizardPullbackNotifications } from './sign_up_reminders';

/** Offers the way on after an answer of that type, where something is asked. */
export function showWizardNextButton(type?: string, category_2nd_tier?: string): void {
  const asking = ['wizard_carousel', 'feeling_sheet', 'adaptive_testing_holder'];
  if (!QVApp.settings.trainingSettingsHidden || !asking.some(id => find(id))) return;
  void import('./questionnaire/next_button').then(next => next.showWizardNextButton(type, category_2nd_tier));
}

/** Lets the banner stand at the bottom of the screen, where the plan and the way on were. */
export function setNotificationToBottom(): void {
  QVApp.notifications.placeNotificationBanner(true);
}

export function showAuthWizardPrompt(): void {
  notBuilt('showAuthWizardPrompt');
}

/** Whether the guide lies over the app. */
export function isGuideOpen(): boolean {
  return find('app_guide_page') !== undefined;
}

export function showAppGuide(_source?: string): void {
  notBuilt('showAppGuide');
  // The experience opens when the guide closes.
  QVApp.shell.setCorrectViewCore();
}

export function requestPhoneCapabilities(): void {
  notBuilt('requestPhoneCapabilities');
}

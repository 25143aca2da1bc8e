import { QVApp } from '../app';
import { type Markup, markup } from '../platform/markup';
import { notBuilt } from '../platform/not_built';
import { find } from '../platform/screen';

export { loadWizard } from './entry';
export { paddingDefaultVar, paddingDefaultVarNoBottom, prepareQuestionnaire } from './shared';
export { scheduleWizardPullbackNotifications } from './sign_up_reminders';

/** Offers the way on after an answer of that type, where something is asked. */
export function showWizardNextButton(type?: string, category_2nd_tier?: string): void {
  const asking = ['wizard_carousel', 'feeling_sheet', 'adaptive_testing_holder'];
  if (!QVApp.settings.trainingSettingsHidden || !asking.some(id => find(id))) return;
  void import('./questionnaire/next_button').then(next => next.showWizardNextButton(type, category_2nd_tier));
}

export function getWizardTrainingPlanHeight(): string {
  notBuilt('getWizardTrainingPlanHeight');
  return '';
}

/** The length of the latest step of the plan's walk in ms: what would disturb it waits for so long. */
export const wizard_animation_duration_global: number = 1;

/** Puts the preview panel, made hidden when there is none, where it belongs on the screen of the moment. */
export function placeWizardTrainingPlan(): void {
  notBuilt('placeWizardTrainingPlan');
}

export function setNotificationToBottom(): void {
  notBuilt('setNotificationToBottom');
}

export function wizardTrainingPlanAnimate(_source?: string): void {
  notBuilt('wizardTrainingPlanAnimate');
}

export function getProjectedPlanIcon(
  _type?: string,
  _text?: string,
  _animated?: boolean,
  _delay_animation?: number,
  _source?: string,
): Markup | false {
  notBuilt('getProjectedPlanIcon');
  return false;
}

export function getProjectedRegimenNotificationText(_type?: string, _text?: string): Markup {
  notBuilt('getProjectedRegimenNotificationText');
  return markup``;
}

export function showAuthWizardPrompt(): void {
  notBuilt('showAuthWizardPrompt');
}

export function showAppGuide(_source?: string): void {
  notBuilt('showAppGuide');
  // The experience opens when the guide closes.
  QVApp.shell.setCorrectViewCore();
}

export function requestPhoneCapabilities(): void {
  notBuilt('requestPhoneCapabilities');
}

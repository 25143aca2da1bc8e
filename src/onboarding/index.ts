import { QVApp } from '../app';
import { type Markup, markup } from '../platform/markup';
import { notBuilt } from '../platform/not_built';

export { loadWizard, loadWizardInitializeTmp } from './questionnaire';
export { paddingDefaultVar, paddingDefaultVarNoBottom, prepareQuestionnaire } from './shared';

export function scheduleWizardPullbackNotifications(): void {
  notBuilt('scheduleWizardPullbackNotifications');
}

export function showWizardNextButton(
  _type?: string,
  _notification_height?: number,
  _category_2nd_tier?: string,
  _source?: string,
): void {
  notBuilt('showWizardNextButton');
}

export function getWizardTrainingPlanHeight(): string {
  notBuilt('getWizardTrainingPlanHeight');
  return '';
}

export function addWizardTrainingPlanNoSettings(_panel?: unknown): void {
  notBuilt('addWizardTrainingPlanNoSettings');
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
  _delay_animation?: boolean,
  _source?: string,
): Markup | false | undefined {
  notBuilt('getProjectedPlanIcon');
  return undefined;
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

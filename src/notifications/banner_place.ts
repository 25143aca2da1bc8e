import { QVApp } from '../app';
import { areaHeight } from '../common/device';
import { find } from '../platform/screen';

/** How high the banner counts when something is placed beside it, in px, and what else its style says. */
function getNotificationHeight(): [height: number, style: string] {
  if (QVApp.onboarding.isQuestionnaireOpen()) return [62, 'height:71px'];
  return [100, ''];
}

/** The share of the screen that the projected plan takes. */
function planShare(): number {
  if (QVApp.onboarding.isSignedOut()) return 0.35;
  if (QVApp.onboarding.isQuestionnaireOpen()) return 0.26;
  return isOnCheckIn() ? 0.25 : 0.3;
}

/** Whether the user is at a check before or after the workout, on which the plan and the way on stand. */
export function isOnCheckIn(): boolean {
  return QVApp.timers.isCheckInInFront() && QVApp.settings.trainingSettingsHidden;
}

/** The style by which the banner stands above the bars at the bottom, and unless told otherwise above the plan. */
export function getNotificationMarginTop(skip_training_plan = false): string {
  const in_questionnaire = QVApp.onboarding.isQuestionnaireOpen();
  const bar = in_questionnaire ? 0 : QVApp.ui.navigationBarHeight();
  const preview = skip_training_plan ? undefined : QVApp.onboarding.planPreview();
  const plan_height = in_questionnaire ? 0 : preview?.place().height;
  // The user may have left the screen that the plan stands on.
  const plan = preview?.parent?.place().height ? plan_height || (areaHeight() - bar) * planShare() : 0;
  const [height, style] = getNotificationHeight();
  return `margin-top:${areaHeight() - (bar + plan + height)}px;${style}`;
}

/** Moves the banner to where it belongs now. */
export function placeNotificationBanner(skip_training_plan = false): void {
  find('notification_banner')?.setStyleText(getNotificationMarginTop(skip_training_plan));
}

/** Ends the banner, which the next insight makes anew. */
export function endNotificationBanner(): void {
  find('notification_banner')?.destroy();
}

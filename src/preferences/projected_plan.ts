import { QVApp } from '../app';
import { loadNotificationBannerItem } from '../common/plan_line';
import { findStore } from '../platform/data';
import { markup, richText } from '../platform/markup';
import { find } from '../platform/screen';
import { after, now, RestartableTask } from '../platform/tasks';
import { settleStatus } from './plan_status';
import { type PreferenceChange, sourcePage } from './preference_change';

/** In ms from the change: no sooner does the panel slide in, or one plan turn into the next. */
const panel_pace = 500;
const walk_pace = 600;
const walk_pace_before_workout = 1250;
/** A panel that is new shows this week's plan for a moment. */
const week_shown = 1000;
/** On most screens a panel that comes later than this has nothing to do with what the user is doing. */
const patience = 10_000;

type Plan = object[];

/** The plan of the newest reply, which follows from every answer that the server has. */
let newest: Plan = [];
const walk = new RestartableTask(() => QVApp.onboarding.wizardTrainingPlanAnimate('wizard'));

/** Shows the plan that the server would make now: the preview walks from the one before to this one. */
export function showPlan(change: PreferenceChange, reply: string): void {
  const plan = readPlan(reply);
  if (!plan) return settleStatus();
  newest = plan;
  const panel = QVApp.onboarding.planPreview();
  const fills_at_once = panel !== undefined || QVApp.onboarding.isSignedOut();
  const is_empty = reply.trim() === 'null';
  if (fills_at_once || is_empty) fillStore();
  if (is_empty) panel?.refresh();
  if (change.source === 'healthkit' || change.bypass_plan_change || isLate(change)) return;

  if (panel) bringStatusForward(panel.isHidden, () => (is_empty ? settleStatus() : walkToPlan(change)));
  else if (sourcePage()) after(300, () => buildStatus(change));
  QVApp.onboarding.placePlanPreview();
  after(restOf(panel_pace, change), () => {
    // Who is quick has left the questions by now.
    if (QVApp.onboarding.leavesRoomForPlan()) QVApp.onboarding.planPreview()?.show();
    // The panel's code may have come only now, and an insight before it.
    QVApp.notifications.placeNotificationBanner();
  });
  if (fills_at_once || is_empty) return;
  after(week_shown, () => {
    fillStore();
    walkToPlan(change);
  });
}

/** The exercises of a reply, none when no workout is planned; undefined for an error page and the like. */
function readPlan(reply: string): Plan | undefined {
  const plan = QVApp.net.decodeReply(reply);
  if (plan === null) return [];
  const is_list = Array.isArray(plan) && plan.every(exercise => Object(exercise) === exercise);
  return is_list ? plan : undefined;
}

function fillStore(): void {
  findStore('wizard_exercises_store')?.replaceAll(newest);
}

/** The workout waits behind the questions that come before it. */
function isPreWorkoutShown(): boolean {
  return QVApp.timers.isCheckInShown() && QVApp.settings.trainingSettingsHidden;
}

/** A change of an earlier run, or made on a screen that the user has left, brings up no panel. */
function isLate({ source_page, time }: PreferenceChange): boolean {
  if (source_page !== sourcePage() || time < performance.timeOrigin) return true;
  return source_page === '' && now() - time > patience;
}

function restOf(pace: number, { time }: PreferenceChange): number {
  return Math.max(1, time + pace - now());
}

function walkToPlan(change: PreferenceChange): void {
  walk.start(restOf(isPreWorkoutShown() ? walk_pace_before_workout : walk_pace, change));
}

/** A hidden panel slides in after the banner. */
function bringStatusForward(is_panel_hidden: boolean, next: () => void): void {
  const delay = is_panel_hidden && find('new_notification_status') ? 500 : 1;
  after(delay, () => {
    const { isQuestionnaireOpen, leavesRoomForPlan } = QVApp.onboarding;
    if (find('new_notification_status') && isQuestionnaireOpen() && leavesRoomForPlan()) {
      QVApp.notifications.displayNotificationBanner();
    }
    after(delay, next);
  });
}

function buildStatus({ type, text }: PreferenceChange): void {
  if (!sourcePage() || !QVApp.onboarding.leavesRoomForPlan()) return;
  const clue = QVApp.onboarding.getProjectedRegimenNotificationText(type, text);
  const status = loadNotificationBannerItem({
    type,
    text,
    picture: QVApp.onboarding.getProjectedPlanIcon(type, text, true, 750) || '',
    title: markup`${richText('workout_your_projected_regimen')}${clue}`,
  });
  QVApp.notifications.addNotificationBanner([{ id: 'hide_notification_banner_1' }, status]);
  QVApp.notifications.displayNotificationBanner();
}

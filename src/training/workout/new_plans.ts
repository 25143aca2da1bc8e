import { QVApp } from '../../app';
import { viewed_day } from '../../common/days';
import { endBusy, showBusy } from '../../common/screen/busy_mask';
import { showBasicError, showMessage, tellOffline } from '../../common/screen/dialogs';
import { find } from '../../platform/screen';
import { after } from '../../platform/tasks';
import type { NewPlan } from '../changes';
import { forgetProgress } from '../session/kept';
import { tellDownloadFailed } from './offline_fill';
import { putLocationBack } from './pages/workout_location';
import { fillTraining } from './training_fill';

const location_script = 'workouts_modify_based_on_current_location';
const extra_script = 'workouts_mobile_exercise_more';
/** The longest wait for another plan, in ms. */
const patience = 8000;
/** When this run of the app has asked for the last one. */
let extra_asked: ReturnType<typeof QVApp.plan.dayRequest> | undefined;

/** The day whose plan is awaited, and what ends with the answer: the timer, or the message that there is none yet. */
let wait: { day: string; end: () => void } | undefined;

/** Covers the workout until the server has planned the day anew. */
export function awaitPlan(day: string): void {
  wait?.end();
  showBusy('training_carousel');
  const timer = after(patience, () => {
    if (day === viewed_day) goOnWithoutPlan(day);
  });
  wait = { day, end: timer.cancel };
}

/** The other plan comes once the server can be reached. Until then the day stands as it did. */
function goOnWithoutPlan(day: string): void {
  fillTraining();
  const body = 'dialogs_body_plan_delayed';
  const box = QVApp.net.isOnline() ? showMessage('plan_delayed') : tellOffline(body);
  wait = { day, end: () => box.hide() };
}

function endWait(day: string): void {
  if (wait?.day !== day) return;
  wait.end();
  wait = undefined;
}

/** Has a further workout planned for the viewed day, of the length and kind that were chosen. */
export function askForExtraWorkout(reason: 'exercise_more' | 'recovery_workout'): void {
  extra_asked = QVApp.plan.dayRequest();
  awaitPlan(viewed_day);
  QVApp.changes.sendNewPlan(viewed_day, extra_script, QVApp.plan.requestedDay(viewed_day, reason));
}

/** The reply holds the day with it. One that an earlier run has asked for may have been answered long ago. */
function showExtraWorkout({ date_holder, wish }: NewPlan, reply: string): void {
  const is_wanted = 'type' in wish && wish.type === 'exercise_more';
  const reason = is_wanted ? 'exercise_more' : 'recovery_workout';
  if (extra_asked?.day !== date_holder) return QVApp.plan.downloadDay(reason);
  QVApp.plan.takeInDownload(reply, { ...QVApp.plan.dayRequest(), since: extra_asked.since }, reason);
}

/** The server has planned a day anew: where that is in sight, it is fetched. */
export function showNewPlan(plan: NewPlan, reply: string): void {
  const { date_holder, script, wish } = plan;
  endWait(date_holder);
  if (date_holder !== viewed_day) return;
  if (script === extra_script) return showExtraWorkout(plan, reply);
  // The user had taken the workout for missed, and trains after all: it comes back around what they do.
  if ('time_available' in wish && !wish.time_available) return QVApp.plan.refreshDay();
  const is_moved = script === location_script;
  if (!is_moved) forgetProgress();
  // The page that asked for the minutes stays until the workout takes its place.
  const is_walked = is_moved || (script === 'workouts_build_new' && !find('0'));
  QVApp.plan.downloadDay(is_walked ? 'location_toggle' : 'refresh');
}

/** The server doesn't plan a day anew: it stands as it did. */
export function tellPlanRefused({ date_holder, script }: NewPlan): void {
  endWait(date_holder);
  if (script === location_script) putLocationBack();
  if (date_holder !== viewed_day) return;
  if (script === extra_script) return tellDownloadFailed();
  showBasicError();
  if (script === location_script) return;
  endBusy('training_carousel');
  fillTraining();
}

import { QVApp } from '../../app';
import { endBusy, showBusy } from '../../common/busy_mask';
import { todays_date } from '../../common/days';
import { showBasicError, showMessage } from '../../common/dialogs';
import type { NewPlan } from '../../net';
import { find } from '../../platform/screen';
import { after } from '../../platform/tasks';
import { forgetProgress } from '../session/kept';
import { putLocationBack } from './pages/workout_location';
import { fillTraining } from './training_fill';

const location_script = 'workouts_modify_based_on_current_location';
/** The longest wait for another plan, in ms. */
const patience = 8000;

/** Covers the workout until the server has planned the day anew. */
export function awaitPlan(day: string): void {
  showBusy('training_carousel');
  after(patience, () => {
    if (day === todays_date && QVApp.net.isPlanAwaited(day)) goOnWithoutPlan();
  });
}

/** The other plan comes once the server can be reached. Until then the day stands as it did. */
function goOnWithoutPlan(): void {
  fillTraining();
  showMessage('plan_delayed');
}

/** The server has planned a day anew: where that is in sight, it is fetched. */
export function showNewPlan({ date_holder, script, wish }: NewPlan): void {
  if (date_holder !== todays_date) return;
  // Somebody trains who had taken the workout for missed: it comes back around what they do.
  if ('time_available' in wish && !wish.time_available) return QVApp.plan.refreshDay();
  const is_moved = script === location_script;
  if (!is_moved) forgetProgress();
  // The page that asked for the minutes stays until the workout takes its place.
  const is_walked = is_moved || (script === 'workouts_build_new' && !find('0'));
  QVApp.plan.downloadDay(is_walked ? 'location_toggle' : 'refresh');
}

/** The server doesn't plan a day anew: it stands as it did. */
export function tellPlanRefused({ date_holder, script }: NewPlan): void {
  if (script === location_script) putLocationBack();
  if (date_holder !== todays_date) return;
  showBasicError();
  if (script === location_script) return;
  endBusy('training_carousel');
  fillTraining();
}

import { QVApp } from '../../../app';
import { endBusy, showBusy } from '../../../common/busy_mask';
import { todays_date } from '../../../common/days';
import { showBasicError } from '../../../common/dialogs';
import { markup, richText } from '../../../platform/markup';
import { withPoint } from '../../../platform/numbers';
import { find, KeypadField, showConfirm } from '../../../platform/screen';
import { after } from '../../../platform/tasks';
import { forgetProgress, noteOwnPlan } from '../../session/kept';

const usual_minutes = '30';

/** So that the busy mask is painted before the work begins. */
const paint_delay = 50;

let building = false;

/** Asks whether today's workout is to count as missed, and has the plan made anew. */
export function askWhetherMissed(): void {
  noteOwnPlan();
  if (!QVApp.ui.requireConnection()) return;
  const title = markup`<img class="dialog_icon" src="resources/images/system_icons/dialog/remove.png" alt=""><br>${richText('workout_missed_workout_dialog_header')}`;
  showConfirm(title, richText('workout_missed_workout_dialog_body'), answer => {
    if (answer === 'yes') countAsMissed();
  });
}

/** Tells the server that the viewed day's workout is missed; for "change_time" one for a given time follows. */
export function countAsMissed(type?: 'change_time'): void {
  const day = todays_date;
  showBusy('training_carousel');
  after(paint_delay, async () => {
    const is_planned = await QVApp.plan.planWithoutDay(day);
    if (day !== todays_date) return;
    if (!is_planned) return tellFailure();
    forgetProgress();
    if (type === 'change_time') void requestWorkout(day, () => QVApp.plan.downloadDay());
    else QVApp.plan.downloadDay();
  });
}

/** Builds a workout for the minutes that the user has; `goBack` leads to where the day stood before. */
export function buildNewWorkout(goBack: () => void): void {
  // Closing the keypad and the tap on the button that closed it both end here.
  if (building) return;
  building = true;
  const day = todays_date;
  after(paint_delay, () => void requestWorkout(day, goBack));
}

async function requestWorkout(day: string, showPlanned: () => void): Promise<void> {
  showBusy('training_carousel');
  const is_planned = await QVApp.plan.planForMinutes(day, availableMinutes());
  building = false;
  if (day !== todays_date) return;
  if (!is_planned) return tellFailure(showPlanned);
  forgetProgress();
  // The page that asked for the minutes stays until the workout takes its place.
  QVApp.plan.downloadDay(find('0') ? 'refresh' : 'location_toggle');
}

function availableMinutes(): string {
  const entry =
    find('workout_time', KeypadField)?.getValue() ??
    find('pre_workout_dashboard_workout_length', KeypadField)?.getPlaceHolder();
  return withPoint(entry ?? '') || usual_minutes;
}

/** The day stands as it did. */
function tellFailure(then?: () => void): void {
  showBasicError();
  endBusy('training_carousel');
  then?.();
}

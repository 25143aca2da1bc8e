import { QVApp } from '../../app';
import { current_lang, language, user_id } from '../../common/device';
import { day_script, dayForm } from '../../common/first_requests';
import { after } from '../../platform/tasks';
import { type Session, whenSession } from '../session/session';
import { type DayReply, readDay, readExercises } from './day_reply';
import { askForViewedDay, type DayRequest, isStillViewed } from './day_request';
import { takeInDay } from './day_taken_in';
import { exercise_more_time_input_value, exercise_more_type } from './plan_state';
import { type Meaning, meanings, type Reason } from './reasons';

/** So that the busy mask is painted before the work begins. */
const paint_delay = 50;
const retry_delay = 1000;
const retry_counter = 'download_exercise_reload';

/** Fetches the viewed day's workout and puts it on the training screen. */
export function downloadTrainingData(reason: Reason = 'refresh'): void {
  QVApp.workout.coverForDownload(meanings[reason]);
  const asked = askForViewedDay();
  QVApp.net.downloadLater(() => downloadWeek(asked, meanings[reason]));
  const ask = () => void downloadDay(asked, reason);
  if (QVApp.workout.isTrainingOpen()) after(paint_delay, ask);
  else ask();
}

async function downloadWeek(asked: DayRequest, { is_answer }: Meaning): Promise<void> {
  const reply = await QVApp.net.post(
    'stringtest_workouts_week_mobile_wizard_auth.php',
    { ...QVApp.net.commonFields(), mobile_wiz_date: asked.day },
    { probe: false },
  );
  const week = reply.ok ? readExercises(reply.text) : undefined;
  if (!week || is_answer || !isStillViewed(asked)) return;
  QVApp.projected_plan.takeInWeek(week);
}

async function downloadDay(asked: DayRequest, reason: Reason): Promise<void> {
  const { type, is_extra, is_of_one }: Meaning = meanings[reason];
  const reply = await QVApp.net.post(
    is_extra ? 'workouts_mobile_exercise_more.php' : day_script,
    dayForm({ user_id, current_lang, language }, asked.day, {
      type,
      time_to_add: exercise_more_time_input_value,
      workoutClassToAdd: exercise_more_type,
    }),
  );
  // The day that the user went on to has a download of its own.
  if (!isStillViewed(asked)) return;
  const day = reply.ok ? readDay(reply.text) : undefined;
  // Whoever is changing a set is left in peace.
  const isFree = ({ edited }: Session) => !edited || edited.is_saved || is_of_one === true;
  if (day) whenSession(isFree, () => dayArrived(day, asked, reason));
  else dayFailed(asked, () => downloadTrainingData(reason));
}

function dayArrived(day: DayReply, asked: DayRequest, reason: Reason): void {
  if (!isStillViewed(asked)) return;
  QVApp.net.clearFailures(retry_counter);
  takeInDay(day, meanings[reason], asked);
  if (reason === 'recovery_workout') {
    QVApp.preferences.preferenceToggleUpdate({ type: 'recovery_workout' });
  }
}

function dayFailed(asked: DayRequest, again: () => void): void {
  if (QVApp.net.countFailure(retry_counter, 2)) {
    after(retry_delay, () => {
      if (isStillViewed(asked)) again();
    });
  } else QVApp.workout.downloadFailed();
}

import { QVApp } from '../../app';
import { current_lang, language, user_id } from '../../common/device';
import { day_script, dayForm } from '../../common/server/first_requests';
import { downloadWhenIdle } from '../../platform/idle';
import { after } from '../../platform/tasks';
import { type Session, session, whenSession } from '../session/session';
import { type DayReply, readDay, readExercises } from './day_reply';
import { type DayRequest, dayRequest, isStillViewed } from './day_request';
import { keepComingDays } from './day_stores';
import { takeInDay } from './day_taken_in';
import { extra_workout } from './plan_state';
import { type Meaning, meanings, type Reason } from './reasons';

/** So that the busy mask is painted before the work begins. */
const paint_delay = 50;
const retry_delay = 1000;
const retry_counter = 'download_exercise_reload';

/** Fetches the viewed day's workout and puts it on the training screen. */
export function downloadDay(reason: Reason = 'refresh', is_repeated = false): void {
  const meaning: Meaning = meanings[reason];
  QVApp.workout.coverForDownload(meaning, is_repeated);
  const asked = dayRequest();
  if (!meaning.is_unasked) downloadWhenIdle(() => downloadWeek(asked, meaning));
  const ask = () => void downloadOneDay(asked, reason);
  if (QVApp.workout.isTrainingOpen()) after(paint_delay, ask);
  else ask();
}

/** Brings the viewed day up to date with what other devices have made of it, once no set is under way here. */
export function refreshDay(): void {
  if (session.was_day_shown) downloadDay('other_device');
}

async function downloadWeek(asked: DayRequest, { is_quiet }: Meaning): Promise<void> {
  const reply = await QVApp.net.post(
    'stringtest_workouts_week_mobile_wizard_auth',
    { ...QVApp.net.commonFields(), mobile_wiz_date: asked.day },
    { probe: false },
  );
  const week = reply.ok ? readExercises(reply.text) : undefined;
  if (!week) return;
  keepComingDays(week, asked.day, reply.asked_at);
  if (is_quiet || !isStillViewed(asked)) return;
  QVApp.projected_plan.takeInWeek(week);
}

async function downloadOneDay(asked: DayRequest, reason: Reason): Promise<void> {
  const { ok, text } = await QVApp.net.post(day_script, requestedDay(asked.day, reason));
  takeInDownload(ok ? text : '', asked, reason);
}

/** The fields that ask for a day, and for a further workout on it. */
export function requestedDay(day: string, reason: Reason): ReturnType<typeof dayForm> {
  return dayForm({ user_id, current_lang, language }, day, {
    type: meanings[reason].type,
    time_to_add: extra_workout.minutes,
    workoutClassToAdd: extra_workout.type,
  });
}

/** Takes in what the server has answered, and asks again where that is no day. */
export function takeInDownload(reply: string, asked: DayRequest, reason: Reason): void {
  // The day that the user went on to has a download of its own.
  if (!isStillViewed(asked)) return;
  const { is_of_one = false, is_unasked }: Meaning = meanings[reason];
  const day = readDay(reply);
  // A user who is at a set, resting after one or changing it is left in peace.
  const isFree = ({ set, edited }: Session) => is_of_one || (!set && (!edited || edited.is_saved === true));
  if (!day && is_unasked) QVApp.net.whenServerIsWell(refreshDay);
  else if (!day) dayFailed(asked, reason);
  else {
    whenSession(isFree, () => {
      if (isStillViewed(asked)) dayArrived(day, asked, reason);
    });
  }
}

function dayArrived(day: DayReply, asked: DayRequest, reason: Reason): void {
  QVApp.net.clearFailures(retry_counter);
  takeInDay(day, meanings[reason], asked);
  if (reason === 'recovery_workout') QVApp.preferences.giveAnswer({ type: reason });
}

function dayFailed(asked: DayRequest, reason: Reason): void {
  if (QVApp.net.countFailure(retry_counter, 2)) {
    after(retry_delay, () => {
      if (isStillViewed(asked)) downloadDay(reason, true);
    });
  } else QVApp.workout.tellDownloadFailed();
}

import { QVApp } from '../app';
import { current_day, viewed_day } from '../common/days';
import { app_horizontal_version, languageFields } from '../common/device';
import { error_title_icon } from '../common/screen/constants';
import * as stored from '../common/stored';
import { markup, richText } from '../platform/markup';
import { plainLines } from '../platform/plain_lines';
import { showAlert } from '../platform/screen';
import { session } from '../training/session/session';
import { are_series_complete, noteUpload, sleep_by_day, steps_by_day } from './series';

const failures = 'upload_healthdata_bulk';

/** Sends steps and sleep to the coach, who may change the workout for them; not while the user is at work on it. */
export async function sendHealthDays(end_of_workout = false, form = healthForm()): Promise<void> {
  if (!are_series_complete) return;
  QVApp.dashboard.recountHistories();
  if (mustWait(end_of_workout)) return noteUpload('held_back');
  noteUpload('sent');
  const request = QVApp.net.post('stringtest_healthdata_save_bulk', form, { is_sentence: true });
  QVApp.net.reportUsage('health_data', 'upload');
  const reply = await request;
  if (reply.ok) {
    if (isMessage(reply.text)) tellAdaptation(reply.text, end_of_workout);
    QVApp.net.clearFailures(failures);
  } else if (QVApp.net.countFailure(failures)) {
    noteUpload('failed');
    // The coach may have changed the workout by now, and says so under the same number alone.
    await sendHealthDays(end_of_workout, form);
  }
}

function healthForm() {
  return {
    ...QVApp.net.numbered('health days'),
    ...QVApp.net.commonFields(),
    date_holder: viewed_day,
    app_horizontal_version,
    steps_record: JSON.stringify(steps_by_day),
    sleep_record: JSON.stringify(sleep_by_day),
    block_adaptation: String(stored.health_data_adapt_disabled.isOn()),
    ...languageFields(),
  };
}

function mustWait(end_of_workout: boolean): boolean {
  const is_at_work =
    QVApp.ui.isAt('settings') ||
    stored.started_workout.isOf(current_day) ||
    stored.started_interacting_with_workout.isOf(current_day);
  return (
    QVApp.exercises.isLibraryOpen() ||
    QVApp.workout.isAddingExercise() ||
    (is_at_work && !end_of_workout) ||
    stored.started_exercise_more.isOf(current_day) ||
    viewed_day !== current_day
  );
}

/** Whether the coach has something to say: neither a whole page nor data, which come from a server in trouble. */
export function isMessage(reply: string): boolean {
  return reply.length > 2 && !/^\s*(<(?!br)|[[{]|(null|true|false)\s*$)/i.test(reply);
}

/** Tells that the workout has changed for the health data, and fetches it. After a workout there is nothing to tell. */
function tellAdaptation(message: string, end_of_workout: boolean): void {
  if (!end_of_workout) {
    const title = markup`${error_title_icon}${richText('dialogs_header_workout_changed')}`;
    showAlert(title, plainLines(message));
  }
  if (session.was_day_shown) QVApp.plan.downloadDay();
  if (are_series_complete) QVApp.dashboard.downloadCharts();
}

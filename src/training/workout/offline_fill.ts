import { QVApp } from '../../app';
import { viewed_day } from '../../common/days';
import { endBusy } from '../../common/screen/busy_mask';
import { showError, tellOffline, tellOfflineOn } from '../../common/screen/dialogs';
import { dayNotStored } from '../../common/screen/empty_message';
import { type Component, withClass } from '../../platform/screen';
import { dayOfExercises } from '../session/day';
import { change, session } from '../session/session';
import { note } from '../session/steps';
import { followDay } from './followed_day';
import { emptyMenu } from './list/menu_rows';
import { releaseStart } from './pages/start_page';
import { showInsteadOfWorkout } from './pages/workout_parts';
import { fillTraining } from './training_fill';
import { isTrainingOpen } from './training_screen';

/** Shows the viewed day's workout as far as it is on the phone, and tells whether it is. */
export function showStoredDay(): boolean {
  if (!QVApp.plan.readStoredDay(viewed_day)) return false;
  followDay();
  fillTraining();
  return true;
}

/** Shows the viewed day's workout without the server, or a page that asks for a connection. */
export function fillTrainingOffline(is_start = false): void {
  if (!showStoredDay()) showNothingStored();
  else if (is_start) tellOffline('dialogs_body_text_workout_no_connection');
}

/** Tells that the viewed day can't be had from the server, and shows it as far as it is on the phone. */
export function tellDownloadFailed(): void {
  releaseStart();
  const is_shown = session.is_stored_day_shown;
  // What stands in its place is the message: the day may come while nobody has closed that.
  change(note({ was_day_shown: true, is_stored_day_shown: false }));
  // The list of the day that was left would pass for this one's.
  if (dayOfExercises() !== viewed_day) emptyMenu();
  endBusy('training_carousel');
  QVApp.net.whenServerIsWell(downloadMissingDay);
  tellNotLoaded(() => {
    // A user who is training already, or has gone on to the nutrition, is left in peace.
    if (!is_shown && isTrainingOpen()) fillTrainingOffline();
  });
}

/** Tells that the workout can't be shown as it should be. */
export function tellNotLoaded(afterwards?: () => void): void {
  showError('dialogs_header_workout_load_offline', 'dialogs_body_text_workout_load_offline', afterwards);
}

/** What couldn't be had comes without a further word, unless the user is elsewhere or has it by now. */
function downloadMissingDay(): void {
  if (isTrainingOpen() && !QVApp.plan.isDayStored(viewed_day)) QVApp.plan.refreshDay();
}

function showNothingStored(): void {
  change(note({ was_day_shown: true }));
  QVApp.net.whenServerIsWell(downloadMissingDay);
  showInsteadOfWorkout([
    {
      ...dayNotStored('workout_no_workout_stored', () => QVApp.plan.downloadDay('change_day')),
      listeners: {
        initialize: (page: Component) => {
          offerInsights(false);
          tellOfflineOn(page, 'dialogs_body_text_workout_no_connection_library');
        },
        destroy: () => offerInsights(true),
      },
    },
  ]);
  endBusy('training_carousel');
}

/** The tab goes behind a message. Its room stays, so that the others don't move. */
function offerInsights(are_offered: boolean): void {
  for (const { element } of withClass('more_context_button')) {
    element.style.visibility = are_offered ? '' : 'hidden';
  }
}

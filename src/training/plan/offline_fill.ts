/*
 * Fills the training screen from what the phone has stored, when the server can't be asked. The
 * stored day is drawn only if its formats are there too. Otherwise a page with a reload button
 * takes the place of the workout, and a dialog tells about the missing connection.
 */
import { QVApp } from '../../app';
import { loadingStopped } from '../../common/busy_mask';
import { button_xtype, no_internet_connection_title_dialog } from '../../common/constants';
import { todays_date } from '../../common/days';
import { markup, richText } from '../../platform/markup';
import { showAlert, withClass } from '../../platform/screen';
import { text } from '../../res';
import { hasFormats, isDayStored, loadStoredDay } from './day_stores';
import { noteLoadedExperience } from './plan_state';
import { showInsteadOfWorkout } from './workout_parts';

/** Shows the viewed day's workout as far as it is on the phone, and tells whether it is. */
export function showStoredDay(): boolean {
  // hasFormats also loads the persisted formats when their store is still empty, so it does more
  // than look.
  if (!isDayStored(todays_date) || !hasFormats()) return false;
  loadStoredDay(todays_date);
  QVApp.health.setExerciseListStoreData('fillTrainingCardOffline');
  return true;
}

/** Shows the viewed day's workout without the server, or a page that asks for a connection. */
export function fillTrainingCardOffline(
  source: 'downloadtrainingdata' | 'offlinehandling',
  loadtype?: string,
): void {
  // The call draws the day as well as answering, so the branch below runs with the workout already
  // shown. An 'experience_switch' gets the stored day without a dialog, and so does
  // 'downloadtrainingdata'.
  if (!showStoredDay()) showNothingStored();
  else if (source === 'offlinehandling' && loadtype !== 'experience_switch') {
    tellOffline('dialogs_body_text_workout_no_connection');
  }
}

function tellOffline(key: string): void {
  showAlert(no_internet_connection_title_dialog, richText(key));
}

function showNothingStored(): void {
  noteLoadedExperience();
  tellOffline('dialogs_body_text_workout_no_connection_library');
  // The buttons are looked up once, so that those hidden here are the very ones that return when
  // the page is destroyed.
  const more_buttons = withClass('more_context_button');
  for (const button of more_buttons) button.hide();
  const showMoreButtons = () => {
    for (const button of more_buttons) button.show();
  };
  showInsteadOfWorkout([
    {
      cls: 'no_workout',
      listeners: { destroy: showMoreButtons },
      items: [
        {
          cls: 'sub_text',
          content: markup`<div class="no_workout_message"><span class="qv-icon-no-wifi"></span>${richText('workout_no_workout_stored')}</div>`,
        },
        {
          type: button_xtype,
          id: 'exercise_today_button',
          cls: 'primary_button single_button',
          text: text('buttons_reload'),
          handler: () => QVApp.shell.hardAppReload('no_workout'),
        },
      ],
    },
  ]);
  loadingStopped('training_carousel');
}

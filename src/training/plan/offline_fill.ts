import { QVApp } from '../../app';
import { findStore } from '../../platform/data';
import { markup, trusted } from '../../platform/markup';
import { type Description, find, showAlert, withClass } from '../../platform/screen';
import { text } from '../../res';
import { isDayStored, loadStoredDay } from './day_storage';
import { showInsteadOfWorkout } from './no_workout_page';
import { noteLoadedExperience, noteStoredDayShown } from './plan_state';

/** Shows the viewed day's workout from storage, or a page that asks for a connection when another day is stored. */
export function fillTrainingCardOffline(
  source: 'downloadtrainingdata' | 'offlinehandling',
  loadtype?: string,
): void {
  const { todays_date } = QVApp.shell;
  noteStoredDayShown(false);
  if (!isDayStored(todays_date)) {
    showNothingStored();
    return;
  }
  if (source === 'offlinehandling' && loadtype !== 'experience_switch') {
    tellOffline('dialogs_body_text_workout_no_connection');
  }
  findStore('protocol_formats')?.load();
  loadStoredDay(todays_date);
  QVApp.health.setExerciseListStoreData('fillTrainingCardOffline', true);
  QVApp.net.loadStoredData();
  if (QVApp.net.getStoredDataCount() > 0) QVApp.net.checkInternetConnection();
}

function tellOffline(key: string): void {
  showAlert(QVApp.shell.no_internet_connection_title_dialog, trusted(text(key)));
}

function showNothingStored(): void {
  noteLoadedExperience();
  tellOffline('dialogs_body_text_workout_no_connection_library');
  // They show another day.
  for (const number of [1, 2, 3]) find(`exercise_tab${number}`)?.destroy();
  for (const id of ['no_workout', 'completed_workout', 'completed_workout_panel']) find(id)?.destroy();
  showInsteadOfWorkout(reloadPage());
  QVApp.shell.loadingStopped('training_carousel');
}

function reloadPage(): Description {
  const more_buttons = withClass('more_context_button');
  for (const button of more_buttons) button.hide();
  return {
    id: 'no_workout',
    cls: 'no_workout_page',
    z: 1,
    listeners: {
      destroy() {
        for (const button of more_buttons) button.show();
      },
    },
    items: [
      {
        cls: 'no_workout',
        items: [
          {
            cls: 'sub_text',
            content: markup`<div class="no_workout_message"><span class="qv-icon-no-wifi"></span>${trusted(text('workout_no_workout_stored'))}</div>`,
          },
          {
            type: QVApp.shell.button_xtype,
            id: 'exercise_today_button',
            cls: 'primary_button single_button',
            text: text('buttons_reload'),
            handler: () => QVApp.shell.hardAppReload('no_workout'),
          },
        ],
      },
    ],
  };
}

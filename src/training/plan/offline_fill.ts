import './plan.css';
import { QVApp } from '../../app';
import { findStore } from '../../platform/data';
import { markup, trusted } from '../../platform/markup';
import { Container, find, showAlert, withClass } from '../../platform/screen';
import { readStored } from '../../platform/storage';
import { text } from '../../res';
import { dayStore } from './day_stores';
import { noteLoadedExperience } from './plan_state';

/** Shows the viewed day's workout from storage, or a page that asks for a connection when another day is stored. */
export function fillTrainingCardOffline(
  source: 'downloadtrainingdata' | 'offlinehandling',
  loadtype?: string,
): void {
  if (readStored('downloaded_exercise_date') !== QVApp.shell.todays_date) {
    showNothingStored();
    return;
  }
  if (source === 'offlinehandling' && loadtype !== 'experience_switch') {
    tellOffline('dialogs_body_text_workout_no_connection');
  }
  findStore('protocol_formats')?.load();
  dayStore()?.load();
  QVApp.health.setExerciseListStoreData('fillTrainingCardOffline', true);
  QVApp.net.loadStoredData();
  if (QVApp.net.getStoredDataCount() > 0) QVApp.net.checkInternetConnection();
}

function tellOffline(key: string): void {
  showAlert(QVApp.shell.no_internet_connection_title_dialog, trusted(text(key)));
}

function showNothingStored(): void {
  noteLoadedExperience();
  const more_buttons = withClass('more_context_button');
  for (const button of more_buttons) button.hide();
  tellOffline('dialogs_body_text_workout_no_connection_library');
  const cards = find('exercises_carousel', Container);
  cards?.replaceItems([
    {
      id: 'no_workout',
      cls: 'no_workout_page',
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
              cls: 'primary_button',
              text: text('buttons_reload'),
              handler: () => QVApp.shell.hardAppReload('no_workout'),
            },
          ],
        },
      ],
    },
  ]);
  find('training_carousel', Container)?.setActive(1);
  cards?.show();
  QVApp.shell.loadingStopped('training_carousel');
}

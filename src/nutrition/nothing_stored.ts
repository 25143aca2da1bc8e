import { QVApp } from '../app';
import { button_xtype, no_internet_connection_title_dialog } from '../common/constants';
import { markup, richText } from '../platform/markup';
import { Container, find, showAlert } from '../platform/screen';
import { text } from '../res';

/** Says that the viewed day can't be shown without a connection, in place of the pages. */
export function showNothingStored(): void {
  showAlert(no_internet_connection_title_dialog, richText('dialogs_body_workout_open_offline'));
  find('nutrition_carousel', Container)?.replaceItems([
    {
      id: 'no_workout',
      cls: 'no_workout_page',
      items: [
        {
          cls: 'no_workout',
          items: [
            {
              cls: 'sub_text',
              content: markup`<div class="no_workout_message"><span class="qv-icon-no-wifi"></span>${richText('nutrition_no_data_reload')}</div>`,
            },
            {
              type: button_xtype,
              id: 'exercise_today_button',
              cls: 'primary_button single_button',
              text: text('buttons_reload'),
              handler: () => QVApp.shell.hardAppReload('no_workout_nutrition'),
            },
          ],
        },
      ],
    },
  ]);
  QVApp.ui.modifyFloatingBackButton({
    title: richText('basic_words_nutrition'),
    right_button: undefined,
    is_back_hidden: true,
  });
}

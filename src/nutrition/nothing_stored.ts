import { QVApp } from '../app';
import { button_xtype } from '../common/constants';
import { emptyMessage } from '../common/empty_message';
import { richText } from '../platform/markup';
import { Container, find } from '../platform/screen';
import { text } from '../res';

/** Says in place of the pages that the viewed day isn't on the phone, and offers another try. */
export function showNothingStored(): void {
  find('nutrition_carousel', Container)?.replaceItems([
    {
      id: 'no_workout',
      cls: 'no_workout_page',
      items: [
        {
          cls: 'no_workout',
          items: [
            {
              type: 'component',
              content: emptyMessage('qv-icon-no-wifi', richText('nutrition_no_data_reload')),
            },
            {
              type: button_xtype,
              id: 'exercise_today_button',
              cls: 'primary_button single_button',
              text: text('buttons_reload'),
              handler: () => QVApp.nutrition.loadNutrition(),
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

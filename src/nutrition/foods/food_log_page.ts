import './food_rows.css';
import { emptyMessage } from '../../common/empty_message';
import { markup, richText } from '../../platform/markup';
import type { Description, RowTouch } from '../../platform/screen';
import { text } from '../../res';
import { pageHeader } from '../page_header';
import { foodPicture } from './food_pictures';
import { showFood } from './food_sheet';
import { foodSearchBar } from './search_bar';

/** What was eaten on the viewed day. */
export function foodLogPage(): Description {
  return {
    layout: 'vertical',
    items: [
      pageHeader('nutrition_menu_foodlog'),
      {
        type: 'list',
        id: 'food_log_list',
        spoken_name: text('nutrition_menu_foodlog'),
        cls: 'food_list',
        flex: 1,
        store: 'food_log',
        keep_scroll: true,
        empty_text: emptyMessage('ion-ios-nutrition', richText('nutrition_foodlog_no_foods')),
        template: food =>
          markup`<div class="food_list_item"><div class="list_image_container">${foodPicture(food.data())}</div><div class="name">${food.get('food_name')}</div></div>`,
        listeners: {
          rowtap: (_, { record }: RowTouch) => showFood('edit', record),
        },
      },
      foodSearchBar(),
    ],
  };
}

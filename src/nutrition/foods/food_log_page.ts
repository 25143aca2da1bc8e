import './food_rows.css';
import { emptyMessage } from '../../common/empty_message';
import { markup, richText } from '../../platform/markup';
import { type Description, find, type List, type RowTouch } from '../../platform/screen';
import { text } from '../../res';
import { pageHeader } from '../page_header';
import { foodLog } from '../records';
import { foodPicture } from './food_pictures';
import { openFoodSearch } from './food_search';
import { showFoodItem } from './food_sheet';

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
          rowtap: (_, { record }: RowTouch) => showFoodItem('edit', record),
          redraw: offerFirstFood,
        },
      },
      {
        type: 'button',
        id: 'log_first_food',
        cls: 'primary_button single_button',
        docked: 'bottom',
        hidden: foodLog()?.count() !== 0,
        text: richText('nutrition_add_food_button'),
        handler: () => openFoodSearch(),
      },
    ],
  };
}

/** The search is for whoever has nothing in the log; others find it on the page of the day. */
function offerFirstFood(log: List): void {
  find('log_first_food')?.[log.rowElements.length ? 'hide' : 'show']();
}

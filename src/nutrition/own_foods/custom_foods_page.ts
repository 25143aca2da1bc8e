import { type Markup, markup, richText } from '../../platform/markup';
import { type Description, find, List, type RowTouch } from '../../platform/screen';
import { after } from '../../platform/tasks';
import { text } from '../../res';
import { noPicture } from '../foods/food_pictures';
import { foodRow, noFoods } from '../foods/food_row';
import { pageHeader } from '../page_header';
import { create_food_row, customFoods } from '../records';
import { showCustomFood } from './custom_food_form';

const rest_after_tap = 1000;

/** The foods that the user has built, and the way to build another one. */
export function customFoodsPage(): Description {
  return {
    layout: 'vertical',
    items: [
      pageHeader('nutrition_custom_foods'),
      {
        type: 'list',
        id: 'custom_food_list',
        spoken_name: text('nutrition_custom_foods'),
        cls: 'food_list',
        flex: 1,
        store: 'custom_foods_store',
        keep_scroll: true,
        template: food =>
          food.get('NDB_no') === create_food_row
            ? createFoodRow(customFoods()?.count() === 1 && noFoods(richText('nutrition_custom_foods')))
            : foodRow(noPicture(), food.get('food_name')),
        listeners: { rowtap: openFood },
      },
    ],
  };
}

/** The row that leads to the making of a food. Where it is all that the list has, it stands below `message`. */
export function createFoodRow(message: Markup | false): Markup {
  const plus = markup`<span class="ion-plus" aria-hidden="true"></span>`;
  const name = richText('nutrition_create_a_food');
  return message
    ? markup`${message}<div class="create_first_food">${plus}&nbsp;${name}</div>`
    : markup`<div class="food_list_item list_operation"><div class="list_image_container">${plus}</div>${name}</div>`;
}

function openFood(_: unknown, { record }: RowTouch): void {
  showCustomFood(record.get('NDB_no') === create_food_row ? undefined : record);
  after(rest_after_tap, () => find('custom_food_list', List)?.deselect());
}

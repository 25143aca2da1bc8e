/*
 * Describes the page that lists the user's own foods and leads to the form for making or changing
 * one. The list draws on `custom_foods_store`, in which the way to a new food is a record of its
 * own, told apart by `create_food_row`. That record decides both how a row looks and what a tap on
 * it opens. If the foods are missing when the list is set up, a download starts, and an otherwise
 * empty list says why it is empty.
 */
import '../../common/screen/settings_rows.css';
import './custom_foods_page.css';
import { emptyMessage } from '../../common/screen/empty_message';
import { type Markup, markup, richText } from '../../platform/markup';
import { type Description, find, List, type RowTouch } from '../../platform/screen';
import { after } from '../../platform/tasks';
import { text } from '../../res';
import { noPicture } from '../foods/food_pictures';
import { foodRow, noFoods } from '../foods/food_row';
import { are_custom_foods_missing, downloadCustomFoods } from '../list_downloads';
import { pageHeader } from '../page_header';
import { create_food_row, customFoods } from '../records';
import { showCustomFood } from './custom_food_form';

/**
 * How long a tapped row stays selected.
 */
const rest_after_tap = 1000;

/** The foods that the user has built, and the way to build another one. */
export function customFoodsPage(): Description {
  return {
    layout: 'vertical',
    items: [
      pageHeader('nutrition_custom_foods'),
      {
        type: 'list',
        opens: true,
        id: 'custom_food_list',
        spoken_name: text('nutrition_custom_foods'),
        cls: 'food_list',
        flex: 1,
        store: 'custom_foods_store',
        keep_scroll: true,
        // The row for making a food counts as a record too, so a count of 1 means that there are
        // no foods, and the message goes above the button.
        template: food =>
          food.get('NDB_no') === create_food_row
            ? createFoodButton(customFoods()?.count() === 1 && noneHere())
            : foodRow(noPicture(), food.get('food_name'), markup`<span class="in_row leads_on"></span>`),
        listeners: {
          rowtap: openFood,
          initialize: () => {
            // Nothing waits for the download, so the page can show before the foods are there.
            if (are_custom_foods_missing) void downloadCustomFoods();
          },
        },
      },
    ],
  };
}

/**
 * Reads the flag at each call: foods that couldn't be had show the connection error, while a list
 * that is truly empty says that there are none.
 */
const noneHere = (): Markup =>
  are_custom_foods_missing
    ? emptyMessage('qv-icon-no-wifi', richText('dialogs_body_text_basic_error'))
    : noFoods(richText('nutrition_custom_foods'));

/**
 * Hidden from screen readers, as the text beside it already names the action.
 */
const plus = (): Markup => markup`<span class="ion-plus" aria-hidden="true"></span>`;

/** The row that leads to the making of a food. Where it is all that the list has, it stands below `message`. */
export function createFoodRow(message: Markup | false): Markup {
  // Without a message it looks like an ordinary row of a food list, with the plus in place of a
  // picture.
  return message
    ? createFoodButton(message)
    : markup`<div class="in_row food_list_item list_operation"><div class="disc list_image_container">${plus()}</div>${richText('nutrition_create_a_food')}</div>`;
}

function createFoodButton(message: Markup | false): Markup {
  return markup`${message}<div class="heading create_food_button">${plus()}&nbsp;${richText('nutrition_create_a_food')}</div>`;
}

function openFood(_: unknown, { record }: RowTouch): void {
  // Without a record the form starts a new food.
  showCustomFood(record.get('NDB_no') === create_food_row ? undefined : record);
  // The list is looked up only when the time is over, since the page may have been closed by then.
  after(rest_after_tap, () => find('custom_food_list', List)?.deselect());
}

/*
 * Shows the foods of the viewed day in one card per meal. Each card has its own store, and one
 * update function refills them all from the food log and rewrites the calories in the headers. It
 * runs when the component is initialized and again at each save of the log. Taps lead from the
 * copied rows back to the log's own entries.
 */
import './meal_log.css';
import { rowOpener } from '../../common/screen/row_opener';
import { createStore } from '../../platform/data';
import { type Markup, markup, richText } from '../../platform/markup';
import { type Component, type Description, find, type RowTouch } from '../../platform/screen';
import { type TextKey, text } from '../../res';
import { foodPicture } from '../foods/food_pictures';
import { foodName, foodRow } from '../foods/food_row';
import { openFoodSearch } from '../foods/food_search';
import { openLoggedFood } from '../foods/food_sheet';
import { type FoodItem, foodLog } from '../records';

/** As the records have them, in the order of the day. */
const meals = [1, 3, 5, 0];

/** What was eaten on the viewed day, meal by meal, each with a way to add to it. */
export function mealLog(): Description {
  // A Map keeps the order of insertion, so the cards stand in the order of the meals above.
  const stores = new Map(meals.map(meal => [meal, createStore<FoodItem>({ record: 'Food_Item' })]));
  const update = () => {
    for (const [meal, store] of stores) {
      // Without a log the list is empty, which clears rows and calories instead of leaving old
      // ones.
      const foods = (foodLog()?.records() ?? [])
        .map(record => record.data())
        .filter(food => food.meal_class_number === meal);
      store.replaceAll(foods);
      find(`meal_calories_${meal}`)?.setContent(caloriesText(foods));
    }
  };
  return {
    id: 'meal_log',
    show_motion: { kind: 'fade' },
    items: [...stores].map(([meal, store]) => ({
      id: `meal_log_item_${meal}`,
      cls: 'framed_card meal_log_item',
      items: [
        mealHeader(meal),
        {
          type: 'dataview',
          id: `meal_log_list_${meal}`,
          cls: 'food_list',
          scroll: false,
          selection: 'none',
          store,
          template: food => foodRow(foodPicture(food.data()), rowOpener(foodName(food.get('food_name')))),
          listeners: { rowtap: openLogged },
        },
        {
          type: 'button.ripple',
          id: `meal_log_item_add_food_${meal}`,
          cls: 'pale_button',
          icon: 'ion-plus',
          text: richText('nutrition_header_add_food'),
          handler: () => openFoodSearch(meal, `${text('nutrition_header_add_food')} - ${mealName(meal)}`),
        },
      ],
    })),
    listeners: {
      initialize(log: Component): void {
        // The first filling waits for initialize, because it looks up the calorie headers by their
        // ids.
        update();
        // What on() returns is run at destroy, which ends the listening together with the
        // component. The log must exist by now.
        log.on('destroy', foodLog()!.on('before_save', update));
      },
    },
  };
}

function mealHeader(meal: number): Description {
  return {
    cls: 'heading meal_log_item_header',
    layout: 'horizontal',
    align: 'center',
    items: [
      {
        content: markup`<img src="resources/images/system_icons/meal/meal_${meal}.png" width="40" height="40" alt="">${mealName(meal)}`,
      },
      { id: `meal_calories_${meal}`, cls: 'calorie_count' },
    ],
  };
}

const mealName = (meal: number): string => text(`basic_words_meal_${meal}` as TextKey);

function caloriesText(foods: readonly FoodItem[]): Markup | '' {
  // Missing nutrients count as 0, and rounding comes after the sum, so that small fractions of
  // many foods aren't lost.
  const calories = Math.round(foods.reduce((sum, { nutrients }) => sum + Number(nutrients?.[208] ?? 0), 0));
  // A sum of 0 gives an empty text, so an empty meal shows its name alone.
  return (calories && markup` - ${calories} ${richText('nutrient_208')}`) || '';
}

/** The rows are copies: what is changed is the entry of the log. */
function openLogged(_: unknown, { record }: RowTouch): void {
  // The entry may have left the log since the row was drawn; then the tap does nothing.
  const entry = foodLog()?.find('nutrition_record_id', record.get('nutrition_record_id'));
  if (entry) openLoggedFood(entry);
}

import { QVApp } from '../../app';
import * as stored from '../../common/stored';
import type { DataRecord } from '../../platform/data';
import { LateCode } from '../../platform/late_code';
import { type Content, markup, richText } from '../../platform/markup';
import { type Component, Container, type Description, find, say } from '../../platform/screen';
import { DropDownField } from '../../platform/screen/fields/pickers';
import { today } from '../../platform/tasks';
import { text } from '../../res';
import { type FoodItem, foodLog } from '../records';
import { growBars, refreshTargetBars } from '../targets/target_bars';
import { closeFood, confirmAmount, endNumber, openFood } from './food_frame';
import { foodPicture } from './food_pictures';
import { type Amount, inServings, mealAt, measureOf } from './food_quantity';
import { measureFor } from './measure_name';

type Food = DataRecord<FoodItem>;

// It shows foods that open here.
const { recommendAnew } = new LateCode(() => import('../list_downloads')).whenThere;

/**
 * Opens a food, to add it to the food log or to change or remove what is logged. A food belongs to the meal of the
 * present hour unless another is given.
 */
export function showFood(mode: 'add' | 'edit', food: Food, meal?: number): void {
  const opened = food.data();
  let servings = opened.serving_number || 1;
  let measure = mode === 'add' ? measureOf(opened) : undefined;
  const change = () => {
    food.set(inServings(opened, servings, measure));
    const shown_name = find(measure ? 'food_measure_name' : 'food_item_serving_type');
    shown_name?.setContent(measureName(food.get('serving_type'), servings));
    refreshTargetBars();
  };
  if (mode === 'add') food.set(inServings(opened, servings, measure));
  openFood({
    mode,
    title: richText(mode === 'add' ? 'nutrition_header_add_food' : 'nutrition_header_edit_food'),
    name: opened.food_name,
    picture: foodPicture(opened),
    servings,
    measure: measure
      ? measureChoice(opened, measure.name, servings, name => {
          measure = { name, grams: Number(opened.measurement_types![name]) };
          endNumber();
          change();
        })
      : {
          id: 'food_item_serving_type',
          content: measureName(opened.serving_type ?? '', servings),
        },
    buttons:
      mode === 'add'
        ? [
            addButton(
              opened.food_name,
              () => food.data(),
              () => addFood(food, meal ?? mealAt(today().getHours())),
            ),
          ]
        : editButtons(food),
    nutrients: () => food.get('nutrients'),
    changeServings(wanted) {
      servings = wanted;
      change();
      if (mode === 'edit') saveChange(food);
      QVApp.net.reportUsage('food_item', 'edit');
    },
  });
}

/** "ear, medium (6-3/4" to 7-1/2" long) yields" takes smaller letters than "cup". */
function measureName(measure: string, servings: number): Content {
  const name = measureFor(servings, measure);
  return name.length > 16 ? markup`<small>${name}</small>` : name;
}

function measureChoice(
  { measurement_types }: FoodItem,
  value: string,
  servings: number,
  choose: (name: string) => void,
): Description {
  const choice: Description = {
    type: DropDownField,
    id: 'food_item_serving_type_select_container',
    input_id: 'food_item_serving_type_select',
    options: Object.keys(measurement_types ?? {}).map(name => ({ value: name, text: name })),
    value,
    spoken_name: text('food_measurement'),
    listeners: {
      change: (_: unknown, name: string) => choose(name),
    },
  };
  // Screen readers have it from the choice.
  const shown: Description = {
    id: 'food_measure_name',
    content: measureName(value, servings),
    listeners: { initialize: ({ element }: Component) => element.setAttribute('aria-hidden', 'true') },
  };
  return { cls: 'food_measure', items: [choice, shown] };
}

/** Puts what is open into the food log, and shows on the page beneath how far the day has come. */
export function addButton(name: string, amount: () => Amount, add: () => void): Description {
  return {
    type: 'button.ripple',
    id: 'food_item_add',
    cls: 'primary_button',
    icon: 'ion-plus',
    text: richText('basic_words_additional'),
    handler: () =>
      confirmAmount(amount(), () => {
        growBars();
        find('nutrition_dashboard_carousel_item', Container)?.scrollTo({ top: 0 });
        add();
        say(`${text('spoken_added')} ${name}`);
      }),
  };
}

function editButtons(food: Food): Description[] {
  return [
    {
      type: 'button.ripple',
      id: 'food_item_done',
      cls: 'primary_button',
      icon: 'ion-checkmark',
      text: richText('basic_words_done_completed'),
      handler: () => confirmAmount(food.data(), closeFood),
    },
    {
      type: 'button.ripple',
      id: 'food_item_remove',
      cls: 'primary_button bad_button',
      text: text('workout_remove_exercise'),
      handler: () => removeFood(food),
    },
  ];
}

function addFood(food: Food, meal: number): void {
  const log = foodLog();
  if (!log) return;
  food.set('meal_class_number', meal);
  const [entry] = log.add(food.copy());
  const { NDB_no, serving_number, serving_type, quantity_in_grams, entry_source, meal_class_number } =
    food.data();
  QVApp.net.sendAddedFood({
    NDB_no,
    serving_number,
    serving_type,
    quantity_in_grams: quantity_in_grams / serving_number,
    entry_source,
    nutrition_search_term: stored.nutrition_search_term.get() ?? '',
    nutrition_search_position: stored.nutrition_search_position.get() ?? 0,
    food_log_position: log.indexOf(entry!),
    meal_no: meal_class_number,
  });
  recommendAnew();
  closeFood();
}

function saveChange(food: Food): void {
  foodLog()?.save();
  const { serving_number, quantity_in_grams, nutrition_record_id, meal_class_number } = food.data();
  QVApp.net.sendFoodQuantity(serving_number, quantity_in_grams, nutrition_record_id, meal_class_number);
  recommendAnew();
}

function removeFood(food: Food): void {
  foodLog()?.remove(food);
  foodLog()?.save();
  QVApp.net.sendRemovedFood(food.get('nutrition_record_id'));
  recommendAnew();
  QVApp.net.reportUsage('food_item', 'remove');
  closeFood();
  refreshTargetBars();
}

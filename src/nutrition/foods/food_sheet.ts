/*
 * Opens a food either to be added to the log or to be changed there, and hands the food frame
 * callbacks that share one record. Adding works on a copy, which reaches the log only through
 * addFood; a logged food is set in place, and each new amount is saved and sent at once. Adding,
 * changing and removing all ask for new recommendations.
 */
import { QVApp } from '../../app';
import * as stored from '../../common/stored';
import type { DataRecord } from '../../platform/data';
import { LateCode } from '../../platform/late_code';
import { richText } from '../../platform/markup';
import { today } from '../../platform/tasks';
import { sendAddedFood, sendFoodQuantity, sendRemovedFood } from '../log/food_uploads';
import { type FoodItem, foodLog } from '../records';
import { openFood } from './food_frame';
import { foodPicture } from './food_pictures';
import { inServings, mealAt, measureOf } from './food_quantity';

type Food = DataRecord<FoodItem>;

// It shows foods that open here.
const { recommendAnew } = new LateCode(() => import('../list_downloads')).whenThere;

/** Opens a food to add it to the log: to the meal of the present hour unless another is given. */
export function openFoodToAdd(listed: Food, meal?: number): void {
  // An amount that the user gives up leaves no trace in the list.
  const food = listed.copy();
  const opened = food.data();
  // A missing or zero count starts at 1.
  const proposed = opened.serving_number || 1;
  const first = measureOf(opened);
  let measure = first;
  // Undefined until the user gives a number, which then stays the same when the measure changes.
  let typed: number | undefined;
  const count = (servings: number) => food.set(inServings(opened, servings, measure));
  const measures = first && {
    grams: opened.measurement_types!,
    chosen: first.name,
    choose(name: string) {
      // Set before count runs, which reads it.
      measure = { name, grams: Number(opened.measurement_types![name]) };
      // A proposed number belongs to its measure: of another one it is about as much.
      const as_much = Math.max(1, Math.round((proposed * first.grams) / measure.grams));
      // From 1 of 240 g, a measure of 30 g proposes 8; from 2 of 30 g, one of 240 g comes to 0.25,
      // which rounds to 0 and is raised to 1.
      count(typed ?? (name === first.name ? proposed : as_much));
    },
  };
  count(proposed);
  openFood({
    title: richText('nutrition_header_add_food'),
    name: opened.food_name,
    picture: foodPicture(opened),
    amount: () => food.data(),
    changeServings(servings) {
      typed = servings;
      count(servings);
    },
    measures,
    // The hour is read when the food is added, not when it is opened; a given meal 0 is kept.
    add: () => addFood(food, meal ?? mealAt(today().getHours())),
  });
}

/** Opens a food of the log, to change or remove it. */
export function openLoggedFood(food: Food): void {
  const opened = food.data();
  openFood({
    title: richText('nutrition_header_edit_food'),
    name: opened.food_name,
    picture: foodPicture(opened),
    amount: () => food.data(),
    changeServings(servings) {
      food.set(inServings(opened, servings));
      saveChange(food);
    },
    remove: () => removeFood(food),
  });
}

function addFood(food: Food, meal: number): void {
  const log = foodLog();
  if (!log) return;
  food.set('meal_class_number', meal);
  // The entry that comes back is what indexOf looks for below.
  const [entry] = log.add(food.copy());
  const { NDB_no, serving_number, serving_type, quantity_in_grams, entry_source, meal_class_number } =
    food.data();
  sendAddedFood({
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
}

/**
 * Expects the new amount in the record already. The whole weight is sent, where addFood sends that
 * of one serving: 300 g in 2 servings go out as 300 here and as 150 there.
 */
function saveChange(food: Food): void {
  foodLog()?.save();
  const { serving_number, quantity_in_grams, nutrition_record_id, meal_class_number } = food.data();
  sendFoodQuantity(serving_number, quantity_in_grams, nutrition_record_id, meal_class_number);
  recommendAnew();
}

function removeFood(food: Food): void {
  foodLog()?.remove(food);
  foodLog()?.save();
  sendRemovedFood(food.get('nutrition_record_id'));
  recommendAnew();
  QVApp.net.reportUsage('food_item', 'remove');
}

/*
 * Fills the food sheet with a recipe and logs it from there. The number of servings lives in one
 * variable that the sheet's callbacks share: a change redraws the ingredients, and the amount and
 * the logging read the latest value. The instructions are built anew from the recipe each time,
 * never scaled from what is shown.
 */
import './meal_sheet.css';
import { QVApp } from '../../app';
import { type Markup, markup, richText } from '../../platform/markup';
import { find } from '../../platform/screen';
import { today } from '../../platform/tasks';
import { type TextKey, text } from '../../res';
import { openFood, weightBehind } from '../foods/food_frame';
import { mealPicture } from '../foods/food_pictures';
import { mealAt, scaled } from '../foods/food_quantity';
import { amountOf } from '../foods/food_row';
import { measureFor } from '../foods/measure_name';
import type { MealItem } from '../records';
import { sendEatenMeal } from './eaten_meal';
import { cuisineName } from './meal_filters';

/** Opens a recipe, to log it as breakfast, lunch or dinner and in so many servings. */
export function showMeal(meal: MealItem): void {
  let servings = 1;
  openFood({
    title: richText('nutrition_header_add_meal'),
    name: meal.title,
    picture: mealPicture(meal.meal_id),
    recipe: { id: 'meal_details', content: mealInstructions(meal, servings) },
    // A function rather than a value, so that each call scales the nutrients to the servings
    // chosen by then.
    amount: () => ({
      serving_number: servings,
      serving_type: text('basic_words_food_serving'),
      quantity_in_grams: 0,
      nutrients: scaled(meal.nutrients, servings),
    }),
    // The new number has to be set first, since a later change or the logging reads the shared
    // variable.
    changeServings(wanted) {
      servings = wanted;
      find('meal_details')?.setContent(mealInstructions(meal, servings));
    },
    // The hour is read when the user adds the recipe, so a sheet opened before noon and used after
    // it goes by the later time.
    add: () => sendEatenMeal(mealAt(today().getHours()), meal, servings),
  });
}

/** What so many servings of a meal take, and how it is made. */
function mealInstructions(
  { prep_time, cuisine, food_details, instructions }: MealItem,
  servings: number,
): Markup {
  const is_metric = QVApp.preferences.preferenceText('measurement_system') === 'metric';
  // Object.values takes a list as well as an object with keys, and null becomes an empty list.
  const ingredients = Object.values(food_details ?? {});
  const steps = Object.values(instructions ?? {});
  const header = (key: TextKey) => markup`<h2 class="heading">${richText(key)}</h2>`;
  // Amounts grow with the servings: a size of 2 with a weight of 30 gives 6 and 180 grams for 3
  // servings. Without metric units the grams are passed as 0. A single step is drawn as a
  // paragraph, as a list numbered only "1." would look odd.
  return markup`<p class="sub_text meal_facts"><span><span class="ion-clock" aria-hidden="true"></span> ${richText('nutrition_meal_prep_time')}${prep_time}</span>
    <span><span class="ion-pizza" aria-hidden="true"></span> ${richText('nutrition_meal_cuisine')}${cuisineName(cuisine)}</span></p>
    ${
      ingredients.length > 0 &&
      markup`${header('basic_words_ingredients')}<ul>${ingredients.map(
        ({ serving_size, serving_type, serving_weight, name }) => {
          const size = servings * Number(serving_size);
          const grams = is_metric ? size * Number(serving_weight) : 0;
          // "3 medium" are onions, while "3 cups" are of milk.
          const food = /^(?:small|medium|large)$/.test(serving_type) ? measureFor(size, name) : name;
          return markup`<li><b>${amountOf({ serving_number: size, serving_type })}${weightBehind(serving_type, grams)}</b> ${food}</li>`;
        },
      )}</ul>`
    }
    ${
      steps.length > 0 &&
      markup`${header('ex_info_header_instructions')}${
        steps.length === 1
          ? markup`<p>${steps[0]}</p>`
          : markup`<ol>${steps.map(step => markup`<li>${step}</li>`)}</ol>`
      }`
    }`;
}

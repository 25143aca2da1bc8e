import './meal_sheet.css';
import { type Markup, markup, richText } from '../../platform/markup';
import { formatNumber } from '../../platform/numbers';
import { today } from '../../platform/tasks';
import { type TextKey, text } from '../../res';
import { openFood } from '../foods/food_frame';
import { mealPicture } from '../foods/food_pictures';
import { mealAt, scaled } from '../foods/food_quantity';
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
    recipe: { id: 'meal_details', content: mealInstructions(meal) },
    amount: () => ({
      serving_number: servings,
      serving_type: text('basic_words_food_serving'),
      quantity_in_grams: 0,
      nutrients: scaled(meal.nutrients, servings),
    }),
    changeServings(wanted) {
      servings = wanted;
    },
    add: () => sendEatenMeal(mealAt(today().getHours()), meal, servings),
  });
}

/** What a meal takes, and how it is made. */
function mealInstructions({ prep_time, cuisine, food_details, instructions }: MealItem): Markup {
  const ingredients = Object.values(food_details ?? {});
  const steps = Object.values(instructions ?? {});
  const header = (key: TextKey) => markup`<h2 class="heading">${richText(key)}</h2>`;
  return markup`<p class="sub_text meal_facts"><span><span class="ion-clock" aria-hidden="true"></span> ${richText('nutrition_meal_prep_time')}${prep_time}</span>
    <span><span class="ion-pizza" aria-hidden="true"></span> ${richText('nutrition_meal_cuisine')}${cuisineName(cuisine)}</span></p>
    ${
      ingredients.length > 0 &&
      markup`${header('basic_words_ingredients')}<ul>${ingredients.map(
        ({ serving_size, serving_type, name }) =>
          markup`<li><b>${formatNumber(Number(serving_size), 2)} ${measureFor(Number(serving_size), serving_type)}</b> ${name}</li>`,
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

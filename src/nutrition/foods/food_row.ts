import './food_rows.css';
import { type Markup, markup, richText } from '../../platform/markup';
import { formatNumber } from '../../platform/numbers';
import type { FoodItem } from '../records';
import { foodPicture } from './food_pictures';

/** A food in a list; `details` stand beneath its name, `end` beside both. */
export function foodRow(picture: Markup, name: string, end?: Markup | false, details?: string): Markup {
  return markup`<div class="food_list_item"><div class="list_image_container">${picture}</div><div class="food_words"><div class="name">${name}</div>${details && markup`<div class="food_details">${details}</div>`}</div>${end}</div>`;
}

/** A food with how much of it was eaten. */
export function loggedFood(food: FoodItem): Markup {
  const { food_name, serving_number, serving_type } = food;
  const amount = serving_type && `${formatNumber(serving_number, 2)} ${serving_type}`;
  return foodRow(foodPicture(food), food_name, energyText([food]), amount);
}

/** The energy of foods, as it stands at the end of a row. */
export function energyText(foods: readonly FoodItem[]): Markup {
  const energy = foods.reduce((sum, { nutrients }) => sum + (Number(nutrients?.[208]) || 0), 0);
  return markup`<span class="food_energy">${Math.round(energy)} ${richText('measurements_kcal_short')}</span>`;
}

import './food_rows.css';
import '../../common/screen/empty_message.css';
import { energyNumber } from '../../common/amounts/energy';
import { type Content, type Markup, markup, richText } from '../../platform/markup';
import { formatNumber } from '../../platform/numbers';
import type { FoodItem } from '../records';
import { foodPicture } from './food_pictures';
import type { Amount } from './food_quantity';
import { measureFor } from './measure_name';

/** A food in a list; `details` stand beneath its name, `end` beside both. */
export function foodRow(
  picture: Markup,
  name: string | Markup,
  end?: Markup | false,
  details?: string,
): Markup {
  const words = typeof name === 'string' ? foodName(name) : name;
  return markup`<div class="in_row food_list_item"><div class="disc list_image_container">${picture}</div><div class="food_words"><div class="name">${words}</div>${details && markup`<div class="food_details">${details}</div>`}</div>${end}</div>`;
}

/** "Pears, raw": the eye finds a food by what stands before the first comma. */
export function foodName(name: string): Markup {
  const [kind = ''] = name.split(/, |，| \(/);
  return markup`<b>${kind}</b>${name.slice(kind.length)}`;
}

/** A food with how much of it was eaten, and the energy that it brought. */
export function loggedFood(food: FoodItem, energy: number): Markup {
  return foodRow(foodPicture(food), food.food_name, energyText(energy), food.serving_type && amountOf(food));
}

/** "2 cups", "2 × 1/4 cup" */
export function amountOf({
  serving_number,
  serving_type,
}: Pick<Amount, 'serving_number' | 'serving_type'>): string {
  const measure = measureFor(serving_number, serving_type);
  return `${formatNumber(serving_number, 2)} ${/^\d/.test(measure) ? '× ' : ''}${measure}`;
}

/** Energy as it stands at the end of a row. */
export function energyText(energy: number): Markup {
  return markup`<span class="food_energy"><b>${energyNumber(energy)}</b> ${richText('measurements_kcal_short')}</span>`;
}

/** An avocado, an apple and an egg */
const still_life = [9037, 9003, 1123];

/** Stands where foods are still to come. */
export function noFoods(words: Content): Markup {
  const pictures = still_life.map(NDB_no => foodPicture({ NDB_no, food_group: 0 }));
  return markup`<div class="empty_message"><span class="food_still_life">${pictures}</span>${words}</div>`;
}

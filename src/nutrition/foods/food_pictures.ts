import { type Markup, markup } from '../../platform/markup';
import type { Food_Item } from '../records';
import shipped from './shipped_pictures.json';

const folder = 'resources/images/nutrition';
const [foods, groups, meals] = [shipped.foods, shipped.food_groups, shipped.meals].map(
  numbers => new Set<number>(numbers),
) as [Set<number>, Set<number>, Set<number>];
const targets = new Set(shipped.recommended_foods);

/** The picture of a food, or of its group; a sign where neither has one. */
export function foodPicture({ NDB_no, food_group }: Pick<Food_Item, 'NDB_no' | 'food_group'>): Markup {
  if (foods.has(NDB_no)) return picture(`foods/${NDB_no}.jpg`);
  if (groups.has(food_group)) return picture(`food_groups/${String(food_group).padStart(4, '0')}.jpg`);
  return noPicture();
}

export function mealPicture(meal_id: number): Markup {
  return meals.has(meal_id) ? picture(`meals/meal_${meal_id}.jpg`) : noPicture();
}

/** What stands for foods that are rich in a nutrient. */
export function targetPicture(target: string): Markup {
  return picture(`recommended_foods/${targets.has(target) ? target : 'multiple'}.png`);
}

const picture = (file: string): Markup => markup`<img src="${folder}/${file}" alt="" decoding="async">`;

const noPicture = (): Markup => markup`<span class="ion-ios-nutrition" aria-hidden="true"></span>`;

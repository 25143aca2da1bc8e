import shipped from '../../../protocol/food_pictures.json';
import { type Markup, markup } from '../../platform/markup';
import type { FoodItem } from '../records';

const folder = 'resources/images/nutrition';
/** From which food number on, which food's picture is shown; 0: that of the group. */
const foods = shipped.foods as [from: number, like: number][];
const groups = new Set(shipped.food_groups);
const meals = new Set(shipped.meals);
const targets = new Set(shipped.recommended_foods);

type Pictured = Pick<FoodItem, 'NDB_no' | 'food_group'> & Partial<Pick<FoodItem, 'meal_identifier'>>;

/** The picture of a food or of one that looks like it, else of its group; a sign where none has one. */
export function foodPicture({ NDB_no, food_group, meal_identifier }: Pictured): Markup {
  // A logged meal that the server has made no foods of yet.
  if (!NDB_no && meal_identifier) return mealPicture(meal_identifier);
  const file = fileOf(NDB_no, food_group);
  return file ? picture(file) : noPicture();
}

/** Where the same picture lies, for a food of which only the number is known; nothing without one. */
export function foodPictureAddress(NDB_no: number): string | undefined {
  // The numbers of a group begin alike.
  const file = fileOf(NDB_no, 100 * Math.floor(NDB_no / 1000));
  return file && `${folder}/${file}`;
}

function fileOf(NDB_no: number, food_group: number): string | undefined {
  const like = foods.findLast(([from]) => from <= NDB_no)?.[1];
  if (like) return `foods/${like}.jpg`;
  return groups.has(food_group) ? `food_groups/${String(food_group).padStart(4, '0')}.jpg` : undefined;
}

export function mealPicture(meal_id: number): Markup {
  return meals.has(meal_id) ? picture(`meals/meal_${meal_id}.jpg`) : noPicture();
}

/** What stands for foods that are rich in a nutrient. */
export function targetPicture(target: string): Markup {
  return picture(`recommended_foods/${targets.has(target) ? target : 'multiple'}.png`);
}

const picture = (file: string): Markup => markup`<img src="${folder}/${file}" alt="" decoding="async">`;

/** The sign of a food that has no picture. */
export const noPicture = (): Markup => markup`<span class="ion-ios-nutrition" aria-hidden="true"></span>`;

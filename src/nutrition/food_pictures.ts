import { type Markup, markup } from '../platform/markup';
import { notBuilt } from '../platform/not_built';
import type { Food_Item } from './records';

/** The picture of a food, or of its group. */
export function foodPicture(_food: Pick<Food_Item, 'NDB_no' | 'food_group'>): Markup {
  notBuilt('foodPicture');
  return markup`<span class="ion-ios-nutrition" aria-hidden="true"></span>`;
}

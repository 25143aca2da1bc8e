import './search_bar.css';
import { markup, richText } from '../../platform/markup';
import type { Description } from '../../platform/screen';
import { openFoodSearch } from './food_search';

/** The way to log a food, at the lower edge of a page. */
export function foodSearchBar(): Description {
  return {
    cls: 'food_search_bar',
    docked: 'bottom',
    items: [
      {
        type: 'button',
        cls: 'add_food_button',
        content: markup`<span class="ion-android-search" aria-hidden="true"></span><span class="q-button-text">${richText('nutrition_add_food_button')}</span>`,
        handler: () => openFoodSearch(),
      },
    ],
  };
}

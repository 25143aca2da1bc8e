import './dashboard_page.css';
import { QVApp } from '../app';
import { device_type } from '../common/device';
import { markup, richText } from '../platform/markup';
import type { Description } from '../platform/screen';
import { openFoodSearch } from './foods/food_search';
import { comingFoods } from './foods/recommended_foods';

/** The viewed day: what was eaten against the targets, what would help, and the way to log a food. */
export function dashboardPage(): Description {
  const days = device_type !== 'Tablet' && [
    QVApp.ui.loadDateHeaderForwardButton('nutrition_dashboard'),
    QVApp.ui.loadDateHeaderBackwardButton('nutrition_dashboard'),
  ];
  return {
    scroll: 'vertical',
    // The panel of targets comes in front.
    items: [
      ...(days || []),
      { id: 'recommended_foods', items: [comingFoods()] },
      {
        id: 'food_search_container',
        docked: 'bottom',
        items: [
          {
            type: 'button',
            cls: 'add_food_button',
            content: markup`<span class="ion-android-search" aria-hidden="true"></span>${richText('nutrition_add_food_button')}`,
            handler: openFoodSearch,
          },
        ],
      },
    ],
  };
}

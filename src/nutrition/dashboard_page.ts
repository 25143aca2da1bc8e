import './dashboard_page.css';
import { QVApp } from '../app';
import { device_type } from '../common/device';
import { flags } from '../common/device/flags';
import { type Description, later } from '../platform/screen';
import { comingFoods } from './foods/recommended_foods';
import { foodSearchBar } from './foods/search_bar';
import { pageHeader } from './page_header';

/** The viewed day: what was eaten against the targets, what would help, and the way to log a food. */
export function dashboardPage(): Description {
  const is_phone = device_type !== 'Tablet';
  return {
    scroll: 'vertical',
    // The panel of targets comes in front.
    items: [
      is_phone && QVApp.ui.dayButton('backward', 'nutrition_dashboard'),
      is_phone && QVApp.ui.dayButton('forward', 'nutrition_dashboard'),
      flags.nutrition_meal_based_logging &&
        later(() => import('./meals/meal_log').then(log => log.mealLog())),
      holderOfRecommendations(),
      !flags.nutrition_meal_based_logging && { ...foodSearchBar(), id: 'food_search_container' },
    ],
  };
}

/** What would help, as a page of its own. */
export function recommendedFoodsPage(): Description {
  return {
    scroll: 'vertical',
    items: [pageHeader('nutrition_recommended_foods'), holderOfRecommendations()],
  };
}

function holderOfRecommendations(): Description {
  return { id: 'recommended_foods', items: [comingFoods()] };
}

import { QVApp } from '../../app';
import type { Insight } from '../../notifications';
import { findStore } from '../../platform/data';
import { text } from '../../res';
import { downloadFoodLog, downloadTargets } from '../day_loading';
import { downloadRecommendedMeals } from '../list_downloads';

/** Shows what a meal has added to the day, and what would fit now. The list of recipes alone wouldn't tell. */
export function showLoggedMeal(title: string): void {
  findStore<Insight>('notification_single')?.replaceAll([
    { type: 'eat', icon: 'ion-checkmark', group_title: text('nutrition_menu_foodlog'), short_text: title },
  ]);
  QVApp.notifications.showBanner();
  downloadFoodLog();
  downloadTargets();
  void downloadRecommendedMeals();
}

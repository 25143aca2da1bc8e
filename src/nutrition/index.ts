import { QVApp } from '../app';
import { notBuilt } from '../platform/not_built';
import { Container, type Description, find } from '../platform/screen';

export { closeNutrition, isFoodOpen, isNutritionOpen, loadNutrition } from './plain_page';

export function downloadNutritionData(): void {
  notBuilt('downloadNutritionData');
}

/** Shows the nutrition of the day that is viewed now in place of another day's. */
export function showOtherDay(): void {
  find('recommended_foods', Container)?.removeAll();
  downloadNutritionData();
}

export function fillNutritionData(): void {
  notBuilt('fillNutritionData');
}

export function fillNutritionDataOffline(_source?: string, _loadtype?: string): void {
  notBuilt('fillNutritionDataOffline');
}

export function loadNutritionInterface(): void {
  notBuilt('loadNutritionInterface');
}

export function downloadNutritionTargets(_external_load?: boolean): void {
  notBuilt('downloadNutritionTargets');
}

export function downloadRecommendedFoods(): void {
  notBuilt('downloadRecommendedFoods');
}

export function downloadRecommendedMeals(): void {
  notBuilt('downloadRecommendedMeals');
}

export function loadCustomTargetsCarouselItem(_source?: string, _type?: string): Description {
  return QVApp.ui.missingPage('nutrient targets');
}

export function loadNutritionSettingsCarouselItem(_source?: string, _type?: string): Description {
  return { ...QVApp.ui.missingPage('food preferences'), id: 'nutrition_settings_carousel_item' };
}

/** Whether the page of the food preferences is open, in the nutrition or in the questionnaire. */
export function areFoodPreferencesOpen(): boolean {
  return find('nutrition_settings_carousel_item') !== undefined;
}

export function loadNutritionDashboard(): void {
  notBuilt('loadNutritionDashboard');
}

export function loadLongitudinalNutrition(): void {
  notBuilt('loadLongitudinalNutrition');
}

export function hideFoodItem(): void {
  notBuilt('hideFoodItem');
}

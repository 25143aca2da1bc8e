import { notBuilt } from '../platform/not_built';
import type { Description } from '../platform/screen';

export { loadNutrition } from './plain_page';

export function downloadNutritionData(): void {
  notBuilt('downloadNutritionData');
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
  notBuilt('loadCustomTargetsCarouselItem');
  return {};
}

export function loadNutritionSettingsCarouselItem(_source?: string, _type?: string): Description {
  notBuilt('loadNutritionSettingsCarouselItem');
  return {};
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

import { notBuilt } from '../platform/not_built';

/** Opens the server's page about a food, or about all of them. */
export function loadFoodExplorer(_food_id?: number): void {
  notBuilt('loadFoodExplorer');
}

/** Opens the server's page about what the user has eaten of late. */
export function loadLongitudinalNutrition(): void {
  notBuilt('loadLongitudinalNutrition');
}

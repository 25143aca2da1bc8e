import { notBuilt } from '../platform/not_built';

/** Opens the search for a food to log. */
export function showFoodSearch(): void {
  notBuilt('showFoodSearch');
}

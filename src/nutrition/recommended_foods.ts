import { notBuilt } from '../platform/not_built';

/** Shows in `recommended_foods`, on the page of the day, the foods that help with what is missing. */
export function loadRecommendedFoods(): void {
  notBuilt('loadRecommendedFoods');
}

import type { Category } from '../category_switch';
import type { AnyChart } from './chart';

type Charts = Record<string, AnyChart>;

/** The charts of each tab in their order: small ones in a grid of two columns, and below it large ones. */
export const chart_list: Record<Exclude<Category, 'recs'>, { small: Charts; large: Charts }> = {
  train: { small: {}, large: {} },
  calories: { small: {}, large: {} },
  steps: { small: {}, large: {} },
};

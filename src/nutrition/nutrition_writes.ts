import { QVApp } from '../app';
import { meal_filter } from './meals/filter_write';
import { own_food } from './own_foods/custom_food_write';

/** Makes the writes of the nutrition known, which may wait since an earlier start. */
export function defineNutritionWrites(): void {
  QVApp.net.defineWrites(meal_filter, own_food);
}

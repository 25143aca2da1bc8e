import { QVApp } from '../app';
import { add_food, edit_food, remove_food } from './log/food_writes';
import { logged_meal } from './log/meal_writes';
import { meal_filter } from './meals/filter_write';
import { own_food } from './own_foods/custom_food_write';

/** Makes known what the user changes in the food log, which may wait since an earlier start. */
export function defineLogWrites(): void {
  QVApp.net.defineWrites(edit_food, remove_food, add_food, logged_meal);
}

/** The same for what else the nutrition writes. */
export function defineNutritionWrites(): void {
  QVApp.net.defineWrites(meal_filter, own_food);
}

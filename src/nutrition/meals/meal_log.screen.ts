/*
 * Draws the meal log in a real document and checks its text, before and after a food moves to
 * another meal.
 */
import { expect, test, vi } from 'vitest';
import { bindWith } from '../../../tests/neighbours';
import { startToday } from '../../common/days';
import { find, viewport } from '../../platform/screen';
import { startStores } from '../day_state';
import { foodLog } from '../records';
import { mealLog } from './meal_log';

test('each meal shows its foods and calories, and follows the food log', () => {
  bindWith({ net: { reportUsage: vi.fn() } });
  startToday();
  startStores();
  const food = (meal_class_number: number, food_name: string, calories: number) => ({
    meal_class_number,
    food_name,
    nutrients: { 208: calories },
  });
  foodLog()!.add([food(3, 'Rice', 100.4), food(0, 'Apple', 50), food(3, 'Beans', 200.3)]);
  viewport.add(mealLog());
  const meals = () => [...document.querySelectorAll('.meal_log_item')].map(item => item.textContent);
  const add = 'nutrition_header_add_food';
  // 100.4 and 200.3 are added before rounding: 300.7 shows as 301, followed by both names in the
  // order logged.
  const lunch = `basic_words_meal_3 - 301 nutrient_208RiceBeans${add}`;
  const snacks = `basic_words_meal_0 - 50 nutrient_208Apple${add}`;
  expect(meals()).toEqual([`basic_words_meal_1${add}`, lunch, `basic_words_meal_5${add}`, snacks]);
  // The apple is the second entry, hence place 1. The cards follow at the save, since before_save
  // is what they listen to.
  foodLog()!.at(1)!.set({ meal_class_number: 1 });
  foodLog()!.save();
  expect(find('meal_log_item_1')!.element.textContent).toContain('Apple');
  expect(meals()[3]).toBe(`basic_words_meal_0${add}`);
});

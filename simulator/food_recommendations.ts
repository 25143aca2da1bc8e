import type { NutrientTarget, RecommendedFood } from '../protocol';
import { weekdayIndex, weekNumber } from './dates';
import { usualAmountFor } from './food_amounts';
import { foodIn } from './food_languages';
import { meantFood } from './food_names';
import { findFood, foodRecord } from './food_table';
import { amountLeft, nutrientTargets } from './nutrient_targets';
import { isAllowed } from './refused_foods';
import type { Account } from './world';

/** Nutrients that foods are recommended for, with the word that goes out. */
const wanted: Record<number, string> = {
  203: 'protein',
  204: 'fat',
  205: 'carbohydrate',
  291: 'fiber',
  301: 'calcium',
  304: 'magnesium',
  309: 'zinc',
};

/** What a dietitian would name for each, so that every diet finds some of it. */
const good_sources: Record<string, string> = {
  protein:
    'chicken breast, greek yogurt, lentils, salmon, boiled egg, tofu, turkey, cottage cheese, black beans, tuna, chickpeas, tempeh, quinoa, edamame, almonds, pumpkin seeds',
  fat: 'avocado, almonds, salmon, olive oil, walnuts, pistachios, peanut butter, hazelnuts, pumpkin seeds, dark chocolate',
  carbohydrate:
    'oatmeal, potato, banana, wholegrain bread, brown rice, kidney beans, wholegrain pasta, sweet potato, apple, quinoa',
  fiber:
    'lentils, raspberries, wholegrain bread, broccoli, black beans, pear, oatmeal, peas, chickpeas, apple, almonds',
  calcium:
    'low fat milk, cooked kale, swiss cheese, yogurt, sardines, white beans, fortified soy milk, tofu, almonds, orange',
  magnesium:
    'pumpkin seeds, cooked spinach, black beans, almonds, quinoa, dark chocolate, cashews, avocado, brown rice, banana',
  zinc: 'steak, pumpkin seeds, lentils, crab, oatmeal, swiss cheese, chickpeas, cashews, pork, peas, cooked mushrooms',
};

/** So much, in kcal, a food brings that helps. */
const least_helpful = 100;

/** Three foods for each of the three targets that the day still misses most, if it has room for them; others every day. */
export function recommendedFoods(account: Account, date: string, language: string): RecommendedFood[] {
  const targets = nutrientTargets(account, date, 'en');
  if (amountLeft(targets, 208) < least_helpful) return [];
  const open = targets
    .filter(target => wanted[target.nutrient_id] && isMissed(target))
    .sort((a, b) => a.current_value / a.target_value - b.current_value / b.target_value);
  const day = weekNumber(date) * 7 + weekdayIndex(date);
  return open.slice(0, 3).flatMap(({ nutrient_id }) => {
    const recommendation_target = wanted[nutrient_id]!;
    const foods = good_sources[recommendation_target]!.split(', ')
      .map(name => findFood(account, meantFood(name)!)!)
      .filter(food => isAllowed(account, food));
    const first = (3 * day) % Math.max(1, foods.length);
    return [...foods.slice(first), ...foods.slice(0, first)]
      .slice(0, 3)
      .map(food => foodIn(language, food))
      .map(food => ({ ...foodRecord(food, usualAmountFor(account, food)), recommendation_target }));
  });
}

/** About as much as a range asks for is enough. */
function isMissed({ current_value, target_value, prescription_type }: NutrientTarget): boolean {
  if (prescription_type === 'max') return false;
  return current_value < target_value * (prescription_type === 'range' ? 0.95 : 1);
}

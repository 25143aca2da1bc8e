import type { AnswerGroups, RecommendedFood } from '../protocol';
import { weekdayIndex, weekNumber } from './dates';
import { meantFood } from './food_names';
import { type Food, findFood, foodRecord } from './food_table';
import { nutrientTargets } from './nutrient_targets';
import { type Account, isOn } from './world';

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

type Restricted = AnswerGroups['restricted_food_group'][0];

const groups_of: Record<string, number[]> = {
  dairy: [100],
  fish: [1500],
  grains: [800, 1800, 2000],
  legumes: [1600],
  meat: [500, 700, 1000, 1300, 1700],
  nuts: [1200],
} satisfies Partial<Record<Restricted, number[]>>;
const names_of: Record<string, RegExp> = {
  egg: /\beggs?\b/i,
  shellfish: /^(crustaceans|mollusks)/i,
  peanuts: /peanut/i,
  legumes: /^(beans|peas)\b/i,
} satisfies Partial<Record<Restricted, RegExp>>;

/** Whether the person eats such a food. */
export function isAllowed(account: Account, food: Food): boolean {
  const refused = (group: string) => isOn(account, group as Restricted);
  if (Object.keys(names_of).some(group => refused(group) && names_of[group]!.test(food.food_name)))
    return false;
  // Eggs stand among the dairy products, and shellfish among the fish.
  if (food.food_group === 100 && names_of.egg!.test(food.food_name)) return true;
  if (names_of.shellfish!.test(food.food_name)) return true;
  return !Object.keys(groups_of).some(group => refused(group) && groups_of[group]!.includes(food.food_group));
}

/** Three foods for each of the three targets that the day still misses most; others every day. */
export function recommendedFoods(account: Account, date: string): RecommendedFood[] {
  const open = nutrientTargets(account, date, 'en')
    .filter(target => wanted[target.nutrient_id] && target.prescription_type !== 'max')
    .filter(target => target.current_value < target.target_value)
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
      .map(food => ({ ...foodRecord(food), recommendation_target }));
  });
}

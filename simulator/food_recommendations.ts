import type { AnswerGroups, RecommendedFood } from '../protocol';
import { weekdayIndex, weekNumber } from './dates';
import { type Food, foodRecord, table_foods } from './food_table';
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

/** Groups that nobody needs more of: spices, fats, soups, sausages, drinks, baked things, sweets, fast food. */
const passed_over = [200, 400, 600, 700, 1400, 1800, 1900, 2100, 2500, 3600];

/** Nothing that anybody eats by itself, or should. */
const no_meal = /^(soy sauce|lemons|butter|pork, cured)/i;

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
  egg: /\begg/i,
  shellfish: /^(crustaceans|mollusks)/i,
  peanuts: /peanut/i,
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

/** Four foods for each of the three targets that the day still misses most; others every day. */
export function recommendedFoods(account: Account, date: string): RecommendedFood[] {
  const open = nutrientTargets(account, date, 'en')
    .filter(target => wanted[target.nutrient_id] && target.prescription_type !== 'max')
    .filter(target => target.current_value < target.target_value)
    .sort((a, b) => a.current_value / a.target_value - b.current_value / b.target_value);
  const allowed = table_foods.filter(
    food =>
      food.rank === 1 &&
      !passed_over.includes(food.food_group) &&
      !no_meal.test(food.food_name) &&
      isAllowed(account, food),
  );
  const day = weekNumber(date) * 7 + weekdayIndex(date);
  return open.slice(0, 3).flatMap(({ nutrient_id }) => {
    const rich = richest(allowed, nutrient_id);
    const chosen = Array.from(
      { length: Math.min(4, rich.length) },
      (_, i) => rich[(day + 3 * i) % rich.length]!,
    );
    return chosen.map(food => ({ ...foodRecord(food), recommendation_target: wanted[nutrient_id]! }));
  });
}

/** The dozen foods with most of a nutrient for their energy, one of a kind. */
function richest(foods: Food[], nutrient: number): Food[] {
  const density = (food: Food) => (food.nutrients[nutrient] ?? 0) / Math.max(30, food.nutrients[208] ?? 0);
  const kinds = new Set<string>();
  return [...foods]
    .sort((a, b) => density(b) - density(a))
    .filter(food => {
      const kind = food.food_name
        .split(',')
        .slice(0, food.food_group === 1500 ? 2 : 1)
        .join();
      return !kinds.has(kind) && kinds.add(kind);
    })
    .slice(0, 12);
}

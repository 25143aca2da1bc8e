import type { NutrientTarget } from '../protocol';
import { nutrientTitle, unitTitle } from './catalogue';
import { totalNutrients } from './food_table';
import { type Account, preference } from './world';

const grams = new Set([
  203, 204, 205, 209, 221, 255, 269, 291, 501, 502, 503, 504, 505, 506, 507, 508, 509, 510, 511, 512, 513,
  514, 515, 516, 517, 518, 521, 605, 606, 618, 645, 646, 670, 685, 851, 855, 991,
]);
const micrograms = new Set([317, 319, 320, 321, 322, 324, 326, 334, 337, 338, 417, 418, 430, 431, 432, 435]);

/** The targets of a day, the user's own ones among them where they manage them. */
export function nutrientTargets(account: Account, date: string, language: string): NutrientTarget[] {
  const eaten = totalNutrients(account.food_log[date] ?? []);
  const own = preference(account, 'nutrition_custom_targets') === 'selfManage' ? ownTargets(account) : [];
  const targets = new Map(goalTargets(account).map(each => [each.nutrient_id, each]));
  for (const each of own) {
    const name = targets.get(each.nutrient_id)?.nutrient_name;
    targets.set(each.nutrient_id, {
      ...each,
      nutrient_name: name ?? nutrientTitle(String(each.nutrient_id), 'en'),
    });
  }
  return [...targets.values()].map(target => ({
    ...target,
    ...(language !== 'en' && {
      nutrient_name: nutrientTitle(String(target.nutrient_id), language),
      unit: unitTitle(target.unit, language),
    }),
    current_value: Math.round(eaten[target.nutrient_id] ?? 0),
  }));
}

function goalTargets(account: Account): NutrientTarget[] {
  const calories = caloriesNeeded(account);
  const share = (percent: number, calories_per_gram: number) =>
    (calories * percent) / 100 / calories_per_gram;
  return [
    target('calories', 208, 1, 'range', calories),
    target('protein', 203, 2, 'variable_range', share(25, 4), share(35, 4)),
    target('carbohydrate', 205, 2, 'variable_range', share(40, 4), share(55, 4)),
    target('fat', 204, 2, 'range', share(25, 9)),
    target('fiber', 291, 3, 'min', 30),
    target('calcium', 301, 3, 'min', 1000),
    target('sodium', 307, 3, 'max', 2300),
    target('saturated_fat', 606, 3, 'max', 20),
  ];
}

/** Ranges that the user set; a nutrient without any number yet has none. */
function ownTargets(account: Account): NutrientTarget[] {
  return account.preferences.flatMap(record => {
    if (record.group !== 'nutrient_target' || !record.detail) return [];
    const range = JSON.parse(record.detail) as Record<string, string | number>;
    const low = Number(range.range_low) || 0;
    const high = Number(range.range_high) || 0;
    if (low === 0 && high === 0) return [];
    const end = high === 0 ? undefined : Math.max(low, high);
    return [target('', Number(record.type), Number(range.priority) || 2, 'variable_range', low, end)];
  });
}

function target(
  name: string,
  id: number,
  priority: number,
  type: NutrientTarget['prescription_type'],
  value: number,
  high?: number,
): NutrientTarget {
  return {
    nutrient_name: name,
    nutrient_id: id,
    target_value: Math.round(value),
    current_value: 0,
    unit: unitOf(id),
    priority,
    upper_limit: 0,
    prescription_type: type,
    range_high: high === undefined ? '' : String(Math.round(high)),
  };
}

/** The unit that amounts of a nutrient are in. */
export function unitOf(id: number): string {
  if (id === 208) return 'kcal';
  if (id === 318) return 'IU';
  if (grams.has(id)) return 'g';
  return micrograms.has(id) ? 'mcg' : 'mg';
}

/** Energy for a day by body and goal; someone who hasn't told is taken for average. */
function caloriesNeeded(account: Account): number {
  const body = (type: 'weight' | 'height' | 'age', average: number, factor = 1) =>
    Number(preference(account, type)) * factor || average;
  const rest =
    10 * body('weight', 75, 0.45359237) +
    6.25 * body('height', 175, 2.54) -
    5 * body('age', 35) +
    (preference(account, 'gender') === 'female' ? -161 : 5);
  const by_goal: Record<string, number> = { lean: 0.8, bulk: 1.1 };
  return rest * 1.4 * (by_goal[preference(account, 'goal')] ?? 1);
}

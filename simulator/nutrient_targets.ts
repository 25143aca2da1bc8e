import type { Goal, NutrientTarget } from '../protocol';
import { adult_from, type Body, bodyOf, goalOf } from './body';
import { nutrientTitle, unitTitle } from './catalogue';
import { addDays } from './dates';
import { totalNutrients } from './food_table';
import { isTrainingDay, minutesOf } from './schedule';
import { type Account, preference } from './world';

const grams = new Set([
  203, 204, 205, 209, 221, 255, 269, 291, 501, 502, 503, 504, 505, 506, 507, 508, 509, 510, 511, 512, 513,
  514, 515, 516, 517, 518, 521, 605, 606, 618, 645, 646, 670, 685, 851, 855, 991,
]);
const micrograms = new Set([317, 319, 320, 321, 322, 324, 326, 334, 337, 338, 417, 418, 430, 431, 432, 435]);

/** What a gram of protein, fat and carbohydrate brings. */
export const kcal_per_gram = { 203: 4, 204: 9, 205: 4 };

/** Goals that build or keep muscle, which takes more protein. */
const muscle_goals = new Set<Goal>(['lean', 'bulk', 'lifting', 'meso', 'cross_train']);

/** The targets of a day, the user's own ones among them where they manage them. */
export function nutrientTargets(account: Account, date: string, language: string): NutrientTarget[] {
  const eaten = totalNutrients(account.food_log[date] ?? []);
  const own = preference(account, 'nutrition_custom_targets') === 'selfManage' ? ownTargets(account) : [];
  const targets = new Map(goalTargets(asOf(account, date), date, own).map(each => [each.nutrient_id, each]));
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

/** With the goal that the user had on that day: a new one makes no day wrong that is over. */
function asOf(account: Account, date: string): Account {
  const [change] = Object.entries(account.earlier_goals ?? {})
    .filter(([day]) => day > date)
    .sort(([a], [b]) => a.localeCompare(b));
  if (!change) return account;
  const [, text] = change;
  const preferences = account.preferences.map(record =>
    record.type === 'goal' ? { ...record, text } : record,
  );
  return { ...account, preferences };
}

/** What a dietitian would advise for that body, goal and training, beside the targets that the user has set. */
function goalTargets(account: Account, date: string, own: NutrientTarget[]): NutrientTarget[] {
  const { kilograms, metres, age, is_woman } = bodyOf(account);
  // Fat needs no protein: heavy people need as much as people who are just not slim.
  const fed_kilograms = Math.min(kilograms, 27 * metres ** 2);
  const per_kilogram = muscle_goals.has(goalOf(account)) ? [1.6, 2.2] : [1.2, 1.8];
  const [least, most] = per_kilogram.map(protein => protein * fed_kilograms) as [number, number];
  const needed = { energy: caloriesNeeded(account, date), protein: (least + most) / 2 };
  const { energy, carbohydrate, fat } = balanced(needed, own);
  return [
    target('calories', 208, 1, 'range', energy),
    target('protein', 203, 2, 'variable_range', least, most),
    target('carbohydrate', 205, 2, 'variable_range', 0.85 * carbohydrate, 1.15 * carbohydrate),
    target('fat', 204, 2, 'range', fat),
    target('fiber', 291, 3, 'min', (14 * energy) / 1000),
    target('calcium', 301, 3, 'min', age > (is_woman ? 50 : 70) ? 1200 : 1000),
    target('sodium', 307, 3, 'max', 2300),
    target('saturated_fat', 606, 3, 'max', (0.1 * energy) / 9),
  ];
}

/** Energy and what brings it, in kcal and grams: what the user hasn't set takes what their own targets leave. */
function balanced(needed: { energy: number; protein: number }, own: NutrientTarget[]) {
  const ownAmount = (id: number) => own.filter(each => each.nutrient_id === id).map(aim)[0];
  const [own_energy, own_carbohydrate] = [ownAmount(208), ownAmount(205)];
  const protein = ownAmount(203) ?? needed.protein;
  const energy = own_energy ?? needed.energy;
  const left = energy - 4 * protein;
  const for_fat = own_carbohydrate === undefined ? 0.38 * left : left - 4 * own_carbohydrate;
  // Nobody lives without any.
  const fat = ownAmount(204) ?? Math.max(for_fat, 0.2 * energy) / 9;
  const carbohydrate = own_carbohydrate ?? Math.max(0, left - 9 * fat) / 4;
  return { energy: own_energy ?? 4 * (protein + carbohydrate) + 9 * fat, carbohydrate, fat };
}

/** The one amount that a target stands for: the middle of its range, or the end that it has. */
function aim({ target_value, range_high }: NutrientTarget): number {
  const ends = [target_value, Number(range_high)].filter(end => end > 0);
  return ends.reduce((sum, end) => sum + end, 0) / Math.max(1, ends.length);
}

/** How much of a nutrient may still be eaten that day: below 0 it was too much. */
export function amountLeft(targets: NutrientTarget[], nutrient: 208 | 203 | 204 | 205): number {
  const target = targets.find(({ nutrient_id }) => nutrient_id === nutrient)!;
  return aim(target) - target.current_value;
}

/** What nobody has to reach: alcohol, caffeine, sugar, sodium, cholesterol, trans and saturated fat. */
const needless = new Set([221, 262, 269, 307, 601, 605, 606]);

/** Ranges that the user set, whichever end was typed first; a nutrient without any number yet has none. */
function ownTargets(account: Account): NutrientTarget[] {
  return account.preferences.flatMap(record => {
    if (record.group !== 'nutrient_target' || !record.detail) return [];
    const range = JSON.parse(record.detail) as Record<string, string | number>;
    const low = Number(range.range_low) || 0;
    const high = Number(range.range_high) || 0;
    if (low === 0 && high === 0) return [];
    const [id, priority] = [Number(record.type), Number(range.priority) || 2];
    if (low === 0 && needless.has(id)) return [target('', id, priority, 'max', high, high)];
    // A user who says only how much is enough hasn't had it at breakfast.
    const begin = low || 0.9 * high;
    const [start, end] = high === 0 ? [low] : [Math.min(begin, high), Math.max(begin, high)];
    return [target('', id, priority, 'variable_range', start!, end)];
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

/** Energy for a day by body, goal and the week's hours of training. */
function caloriesNeeded(account: Account, date: string): number {
  const body = bodyOf(account);
  // Users who still grow get lean by training alone.
  const by_goal: Partial<Record<Goal, number>> = { lean: body.age < adult_from ? 1 : 0.85, bulk: 1.1 };
  const share = by_goal[goalOf(account)] ?? 1;
  return Math.max(1200, caloriesAtRest(body) * (1.4 + 0.04 * weeklyHours(account, date)) * share);
}

/** By the equation of Mifflin and St Jeor, and for users who still grow by that of Schofield. */
function caloriesAtRest({ kilograms, metres, age, is_woman }: Body): number {
  if (age >= adult_from) return 10 * kilograms + 625 * metres - 5 * age + (is_woman ? -161 : 5);
  return is_woman ? 8.4 * kilograms + 466 * metres + 200 : 16.3 * kilograms + 137 * metres + 516;
}

function weeklyHours(account: Account, date: string): number {
  const minutes = Array.from({ length: 7 }, (_, days) => addDays(date, days))
    .filter(day => isTrainingDay(account, day))
    .map(day => minutesOf(account, day, {}));
  return minutes.reduce((sum, each) => sum + each, 0) / 60;
}

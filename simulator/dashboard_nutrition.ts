/*
 * Turns the foods logged on the given days into a pie, a stack for each day, a tree of nutrients
 * and a ranking of foods for each nutrient. The foods of all days are summed once for the pie and
 * the tree, while the stack sums each day by itself. The ranking adds up each food separately.
 * Pie, tree and ranking leave as JSON texts, the stack as an array.
 */
import type { Charts, LoggedFood, NutrientTree } from '../protocol';
import { totalNutrients } from './food_table';
import { kcal_per_gram, unitOf } from './nutrient_targets';

/** Nutrients by group, under the names that the charts know. */
const groups: Record<string, Record<string, number>> = {
  minerals: {
    calcium: 301,
    iron: 303,
    magnesium: 304,
    phosphorus: 305,
    potassium: 306,
    sodium: 307,
    zinc: 309,
    copper: 312,
    manganese: 315,
    selenium: 317,
  },
  'vitamins(10x)': {
    'vitamin a rae': 320,
    retinol: 319,
    'carotene beta': 321,
    'carotene alpha': 322,
    'cryptoxanthin beta': 334,
    lycopene: 337,
    'lutein and zeaxanthin': 338,
    'vitamin c': 401,
    thiamin: 404,
    riboflavin: 405,
    niacin: 406,
    'pantothenic acid': 410,
    'vitamin b6': 415,
    folate: 417,
    'folate food': 432,
    'folic acid': 431,
    'vitamin b12': 418,
    choline: 421,
    'vitamin d': 324,
    'vitamin e': 323,
    'vitamin k': 430,
  },
  carbohydrate: { sugars: 269, fiber: 291 },
  fat: { 'saturated fat': 606, 'monounsaturated fat': 645, 'polyunsaturated fats': 646, cholesterol: 601 },
  protein: { protein: 203 },
};

const milligrams: Record<string, number> = { g: 1000, mg: 1, mcg: 0.001 };
/**
 * Stands before group_numbers, which calls it while the module loads. A nutrient whose unit isn't
 * in the table above would turn its sums into NaN.
 */
const milligramsIn = (nutrient: number) => milligrams[unitOf(nutrient)]!;

/** The numbers under which whole groups are asked for, with what each nutrient counts in them. */
const group_numbers: Record<string, Record<string, number>> = {
  1104: Object.fromEntries(Object.values(groups.minerals!).map(number => [number, milligramsIn(number)])),
  1105: kcal_per_gram,
};

const most_foods = 30;

/** The charts of what was eaten on some days. */
export function nutritionCharts(log: Record<string, LoggedFood[]>, dates: string[]): Charts {
  const foods = dates.flatMap(date => log[date] ?? []);
  if (foods.length === 0) {
    // The last one is the text 'null', since readers parse this chart as JSON.
    return { nutrition_pie: null, nutrition_stacked: [], nutrient_totals_by_food: 'null' };
  }
  const totals = totalNutrients(foods);
  const { carbs, fats, protein } = energyBySource(totals);
  const slices = [
    { label: 'Carbs', value: carbs },
    { label: 'Fats', value: fats },
    { label: 'Protein', value: protein },
  ];
  return {
    nutrition_pie: JSON.stringify(slices).slice(1, -1),
    nutrition_stacked: dates.map(date => ({
      Date: date,
      ...energyBySource(totalNutrients(log[date] ?? [])),
    })),
    nutrition_probable_starburst: JSON.stringify(nutrientTree(totals)),
    nutrient_totals_by_food: JSON.stringify(totalsByFood(foods, Object.keys(totals))),
  };
}

/** In kcal: by weight, fat would seem to matter less than it does. */
function energyBySource(amounts: Record<string, number>) {
  // A nutrient that no food has counts as 0.
  const energyOf = (nutrient: keyof typeof kcal_per_gram) =>
    Math.round((amounts[nutrient] ?? 0) * kcal_per_gram[nutrient]);
  return { carbs: energyOf(205), fats: energyOf(204), protein: energyOf(203) };
}

/** Roots bring the groups closer to each other, and the nutrients in each, so that each can be tapped. */
function nutrientTree(totals: Record<string, number>): NutrientTree {
  // Cube roots keep small amounts visible: 1000 mg and 1 mg have the roots 10 and 1. Their group
  // gets 25 * cbrt(1001), about 250, which is shared 10 to 1 as 227 and 23.
  const children = Object.entries(groups).map(([name, nutrients]) => {
    const roots = Object.entries(nutrients).map(([nutrient, number]) => {
      const amount = (totals[number] ?? 0) * milligramsIn(number);
      return { name: nutrient, root: Math.cbrt(amount) };
    });
    // A group of which nothing was eaten divides by 1 instead of 0, so its sizes are 0 and not
    // NaN.
    const sum = roots.reduce((all, each) => all + each.root, 0) || 1;
    // Cubing the roots gives the milligrams back. The factor of 10 for the vitamins makes their
    // part about 2.15 times as large, as it is applied before the root.
    const amount = roots.reduce((all, each) => all + each.root ** 3, 0) * (name.includes('10x') ? 10 : 1);
    const part = 25 * Math.cbrt(amount);
    const leaves = roots.map(each => ({ name: each.name, size: Math.round((each.root / sum) * part) }));
    // A group with a single nutrient becomes a leaf itself, without a level that holds only one
    // child. That leaf stays even at size 0, while empty ones inside a group are dropped.
    return leaves.length === 1 ? leaves[0]! : { name, children: leaves.filter(leaf => leaf.size > 0) };
  });
  return { name: 'nutrients', children };
}

/** For each nutrient the foods that brought most of it. */
function totalsByFood(foods: LoggedFood[], numbers: string[]): Record<string, object> {
  const eaten = new Map<number, { name: string; nutrients: Record<string, number> }>();
  for (const food of foods) {
    const { nutrients } = eaten.get(food.NDB_no) ?? { nutrients: {} };
    // The sum so far goes in as if it were a food, so a food logged several times is one entry
    // under its latest name.
    eaten.set(food.NDB_no, { name: food.food_name, nutrients: totalNutrients([{ nutrients }, food]) });
  }
  const largest = (wanted: Record<string, number>) => {
    const entries = [...eaten].map(([id, { name, nutrients }]) => {
      const size = Object.entries(wanted).reduce(
        (sum, [number, weight]) => sum + weight * (nutrients[number] ?? 0),
        0,
      );
      // Three digits are kept: 1234.5 becomes 1230.
      return [id, { name, size: Number(size.toPrecision(3)) }] as const;
    });
    const found = entries.filter(([, food]) => food.size > 0).sort((a, b) => b[1].size - a[1].size);
    // The sort decides which foods stay. It doesn't set their order in the result, because an
    // object lists number keys in ascending order.
    return Object.fromEntries(found.slice(0, most_foods));
  };
  return Object.fromEntries([
    ...numbers.map(number => [number, largest({ [number]: 1 })]),
    ...Object.entries(group_numbers).map(([number, members]) => [number, largest(members)]),
  ]);
}

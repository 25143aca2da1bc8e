import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { LoggedFood, OwnFood } from '../protocol';
import { ownServings, scale_units } from '../protocol/nutrition';
import dishes from './data/dishes.json';
import type { Account } from './world';

/** A food of the public table or one that the user built. */
export interface Food {
  NDB_no: number;
  food_name: string;
  food_group: number;
  table_source: string;
  entry_source: string;
  /** 1 for what everybody has at home, 2 for what people eat, 3 for the rest. */
  rank: number;
  /** Grams by the name of a serving; the first one is the usual. */
  measurement_types: Record<string, number>;
  /** Amounts in 100 g by nutrient number. Only what is known: an unknown amount is absent, not 0. */
  nutrients: Record<string, number>;
}

const [heading = '', ...lines] = readFileSync(join(import.meta.dirname, 'data/foods.tsv'), 'utf8')
  .trimEnd()
  .split('\n');
const nutrient_numbers = heading.split('\t');

/** Grams, what the cook calls it, and its number in the table. */
type Ingredient = [number, string, number];

interface Dish {
  number: number;
  name: string;
  servings: string;
  /** What it is made of; water that a pan takes away counts below zero. */
  ingredients: Ingredient[];
}

/** The public table, and the dishes that it lacks. */
export const table_foods: Food[] = [
  ...lines.map(line => {
    const [number, rank, group, name = '', servings = '', amounts = ''] = line.split('\t');
    const known = {
      NDB_no: Number(number),
      food_name: name,
      food_group: Number(group),
      rank: Number(rank) || 3,
    };
    return tableFood(known, servings, () => readAmounts(amounts));
  }),
  ...(dishes as unknown as Dish[]).map(({ number, name, servings, ingredients }) => {
    // The numbers of a group begin alike.
    const known = { NDB_no: number, food_name: name, food_group: 100 * Math.floor(number / 1000), rank: 2 };
    return tableFood(known, servings, () => amountsTogether(ingredients));
  }),
];

/** A food whose amounts are read when they are first asked for. */
function tableFood(
  known: Pick<Food, 'NDB_no' | 'food_name' | 'food_group' | 'rank'>,
  servings: string,
  readNutrients: () => Food['nutrients'],
): Food {
  let nutrients: Food['nutrients'] | undefined;
  return {
    ...known,
    table_source: 'USDA',
    entry_source: 'usda',
    measurement_types: readServings(servings),
    get nutrients() {
      nutrients ??= readNutrients();
      return nutrients;
    },
  };
}

export const foods_by_number = new Map(table_foods.map(food => [food.NDB_no, food]));

/** Grams by the name of a serving. Whatever is counted in tablespoons may also come by the teaspoon. */
function readServings(text: string): Record<string, number> {
  const servings: Record<string, number> = {};
  for (const serving of (text || '100:100 g').split('|')) {
    const colon = serving.indexOf(':');
    servings[serving.slice(colon + 1)] = Number(serving.slice(0, colon));
  }
  if (servings.tbsp) servings.tsp ??= Number((servings.tbsp / 3).toFixed(1));
  return { ...servings, ...scale_units };
}

function readAmounts(text: string): Record<string, number> {
  const known = text.split(' ').map((amount, index) => [nutrient_numbers[index], Number(amount)] as const);
  return Object.fromEntries(known.filter(([, amount]) => !Number.isNaN(amount)));
}

/** What 100 g of a dish hold. */
function amountsTogether(ingredients: Ingredient[]): Record<string, number> {
  const weight = ingredients.reduce((sum, [grams]) => sum + grams, 0);
  return totalNutrients(
    ingredients.map(([grams, , number]) => ({
      nutrients: nutrientsOf(foods_by_number.get(number), (100 * grams) / weight),
    })),
  );
}

/** The food with that number, the account's own ones included. */
export function findFood(account: Account, number: number): Food | undefined {
  const own = account.custom_foods.find(food => food.NDB_no === number);
  return own ? ownFood(own) : foods_by_number.get(number);
}

/** A food that the user built, like one of the table. */
export function ownFood(food: OwnFood): Food {
  return {
    NDB_no: food.NDB_no,
    food_name: food.food_name,
    food_group: 0,
    table_source: 'custom',
    entry_source: 'custom',
    rank: 0,
    measurement_types: ownServings(food.default_measurement, food.weight),
    nutrients: food.nutrients,
  };
}

/** What so many grams of a food hold. */
export function nutrientsOf(food: Food | undefined, grams: number): Record<string, number> {
  return timesAsMuch(food?.nutrients ?? {}, grams / 100);
}

export function timesAsMuch(nutrients: Record<string, number>, times: number): Record<string, number> {
  return Object.fromEntries(
    Object.entries(nutrients).map(([number, amount]) => [number, Number((amount * times).toPrecision(5))]),
  );
}

/** As much as people eat at once, counted as they count it: two eggs, and not one serving of two. */
export function usualAmount({ measurement_types }: Food): [number, string] {
  const [[usual, weight] = ['', 1], ...others] = Object.entries(measurement_types);
  const several = Number(/^serving \((\d+) /.exec(usual)?.[1]);
  const piece = others.find(
    ([name, grams]) => !/^(?:oz|serving)\b/.test(name) && Math.abs((several * grams) / weight - 1) < 0.15,
  );
  return piece ? [several, piece[0]] : [1, usual];
}

/** Some servings of a food, as lists of foods show it; as much as is usual if nothing else is said. */
export function foodRecord(
  food: Food,
  [number, serving]: [number, string] = usualAmount(food),
): Omit<LoggedFood, 'nutrition_record_id' | 'meal_class_number'> {
  const grams = number * (food.measurement_types[serving] ?? 100);
  const { rank, nutrients, ...record } = food;
  return {
    ...record,
    serving_number: number,
    serving_type: serving,
    quantity_in_grams: grams,
    nutrients: nutrientsOf(food, grams),
  };
}

/** The sum of some foods by nutrient number. */
export function totalNutrients(entries: { nutrients: Record<string, number> }[]): Record<string, number> {
  const totals: Record<string, number> = {};
  for (const { nutrients } of entries) {
    for (const [number, amount] of Object.entries(nutrients)) {
      totals[number] = (totals[number] ?? 0) + amount;
    }
  }
  return totals;
}

/** Amounts as they are read. */
export function wholeAmounts(nutrients: Record<string, number>): Record<string, number> {
  return Object.fromEntries(
    Object.entries(nutrients).map(([number, amount]) => [number, Math.round(amount)]),
  );
}

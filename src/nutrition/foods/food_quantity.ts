import { withPoint } from '../../platform/numbers';
import type { FoodItem, Nutrients } from '../records';

/** How much of a food there is. */
export type Amount = Pick<FoodItem, 'serving_number' | 'serving_type' | 'quantity_in_grams' | 'nutrients'>;
type Quantity = Amount & Pick<FoodItem, 'measurement_types'>;

interface Measure {
  name: string;
  grams: number;
}

/** So much of a food, counted in its own servings or in others. What it held before stays out of it. */
export function inServings(food: Quantity, servings: number, measure?: Measure): Amount {
  const own_grams = food.quantity_in_grams / (food.serving_number || 1);
  const grams_of_one = measure?.grams ?? own_grams;
  const share = (servings / (food.serving_number || 1)) * (own_grams > 0 ? grams_of_one / own_grams : 1);
  return {
    serving_number: servings,
    serving_type: measure?.name ?? food.serving_type,
    quantity_in_grams: servings * grams_of_one,
    nutrients: scaled(food.nutrients, share),
  };
}

export function scaled(nutrients: Nutrients | null, share: number): Nutrients {
  const amounts = Object.entries(nutrients ?? {});
  return Object.fromEntries(amounts.map(([id, amount]) => [id, Number(amount) * share]));
}

/** The number of servings that was typed: undefined when it is no number, and at 0 what there was before. */
export function typedServings(typed: string, before: number): number | undefined {
  const servings = Number.parseFloat(withPoint(typed));
  if (Number.isNaN(servings)) return undefined;
  return servings > 0 ? servings : before || 1;
}

/** So many grams or kcal nobody eats at once. */
const a_days_worth = 2500;

/** Whether the number was hardly meant for the measure beside it, as with "300 cups" of milk. */
export function isTooMuch({ quantity_in_grams, nutrients }: Amount): boolean {
  return quantity_in_grams > a_days_worth || Number(nutrients?.[208]) > a_days_worth;
}

/** The measure in which a food comes, or else the first one that it can be counted in. */
export function measureOf({ serving_type, measurement_types }: Quantity): Measure | undefined {
  const measures = Object.entries(measurement_types ?? {});
  const [name, grams] = measures.find(([each]) => each === serving_type) ?? measures[0] ?? [];
  return name === undefined ? undefined : { name, grams: Number(grams) };
}

/** Breakfast, lunch or dinner, as the records have it. */
export function mealAt(hour: number): number {
  if (hour < 11) return 1;
  return hour < 17 ? 3 : 5;
}

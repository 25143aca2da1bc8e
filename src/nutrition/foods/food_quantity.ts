import type { FoodItem, Nutrients } from '../records';

type Quantity = Pick<
  FoodItem,
  'serving_number' | 'serving_type' | 'quantity_in_grams' | 'nutrients' | 'measurement_types'
>;

interface Measure {
  name: string;
  grams: number;
}

/** So much of a food, counted in its own servings or in others. What it held before stays out of it. */
export function inServings(
  food: Quantity,
  servings: number,
  measure?: Measure,
): Omit<Quantity, 'measurement_types'> {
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

/** More than anybody eats: what is counted by the spoon or the gram may have three digits. */
export const mostServings = (grams_of_one: number): number => (grams_of_one < 10 ? 999 : 99);

/** The number of servings that was typed: undefined when it is no number, and at 0 what there was before. */
export function typedServings(typed: string, before: number, most: number): number | undefined {
  const servings = Number.parseFloat(typed.replace(',', '.'));
  if (Number.isNaN(servings)) return undefined;
  return servings > 0 ? Math.min(servings, most) : before || 1;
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

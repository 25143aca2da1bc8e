import type { OwnFood, TypedFood, Unread } from '../../../protocol';
import { shownAmount } from './changed_fields';

/** What the server gets for a field: the exact amount that it was filled with, unless the user typed another. */
export function sentAmount(typed: string, exact: number | undefined): string {
  return exact !== undefined && typed === String(shownAmount(exact)) ? String(exact) : typed;
}

type ListedFood = Pick<Unread<OwnFood>, keyof Omit<OwnFood, 'NDB_no'>>;

/** What one serving of a listed food has of a nutrient. */
export function amountInServing({ nutrients, weight }: ListedFood, id: number | string): number | undefined {
  const amount = Object(nutrients)[id] ?? '';
  return amount === '' ? undefined : (Number(amount) / 100) * Number(weight);
}

/** A listed food as its form sends it. */
export function typedFood(food: ListedFood): TypedFood {
  const amounts = Object.keys(Object(food.nutrients)).map(id => [
    `nutrients_${id}`,
    String(amountInServing(food, id) ?? ''),
  ]);
  return {
    custom_food_builder_name: String(food.food_name),
    custom_food_builder_measurement: String(food.default_measurement),
    custom_food_builder_weight: String(food.weight),
    ...Object.fromEntries(amounts),
  };
}

function typedNutrients(fields: TypedFood): [id: string, amount: number][] {
  return Object.entries(fields)
    .filter(([name, amount]) => name.startsWith('nutrients_') && amount)
    .map(([name, amount]) => [name.slice('nutrients_'.length), Number(amount)]);
}

/** A typed food as it is logged: one serving of it. */
export function servingOf(fields: TypedFood) {
  const serving_type = fields.custom_food_builder_measurement;
  const weight = Number(fields.custom_food_builder_weight);
  return {
    food_name: fields.custom_food_builder_name,
    serving_type,
    quantity_in_grams: weight,
    serving_number: 1,
    measurement_types: { [serving_type]: weight, g: 1 },
    nutrients: Object.fromEntries(typedNutrients(fields)),
  };
}

/** A typed food as the list of own foods has it, with its amounts in 100 g. */
export function listedFood(fields: TypedFood): Omit<OwnFood, 'NDB_no'> {
  const { food_name, serving_type, quantity_in_grams: weight } = servingOf(fields);
  const amounts = typedNutrients(fields).map(([id, amount]) => [id, (amount / weight) * 100]);
  return {
    food_name: food_name.trim(),
    default_measurement: serving_type,
    weight,
    nutrients: Object.fromEntries(amounts),
  };
}

import type { OwnFood, TypedFood, Unread } from '../../../protocol';
import { scale_units } from '../../../protocol/nutrition';

type ListedFood = Pick<Unread<OwnFood>, keyof Omit<OwnFood, 'NDB_no'>>;

/** What stands in the fields of a form, by their names. */
export type Fields = [name: string, value: string][];

/** A listed food as its form sends it, with its amounts in one serving. */
export function typedFood({ food_name, default_measurement, weight, nutrients }: ListedFood): TypedFood {
  const amounts = Object.entries(Object(nutrients)).map(([id, amount]) => [
    `nutrients_${id}`,
    (amount ?? '') === '' ? '' : String((Number(amount) / 100) * Number(weight)),
  ]);
  return {
    custom_food_builder_name: String(food_name),
    custom_food_builder_measurement: String(default_measurement),
    custom_food_builder_weight: String(weight),
    ...Object.fromEntries(amounts),
  };
}

/** The fields of a food as its form shows them, with amounts short enough to be read off a label. */
export function shownFields(food: TypedFood): Fields {
  return Object.entries(food).map(([name, value]) => {
    if (!name.startsWith('nutrients_') || value === '') return [name, value];
    const amount = Number(value);
    const decimals = amount >= 100 ? 0 : amount >= 10 ? 1 : amount >= 1 ? 2 : 3;
    return [name, String(Number(amount.toFixed(decimals)))];
  });
}

/** What the server gets: where the user typed nothing else, exactly what the form was opened with. */
export function sentFood(typed: Fields, opened = {} as TypedFood): TypedFood {
  const shown = new Map(shownFields(opened));
  return Object.fromEntries(
    typed.map(([name, value]) => [name, value === shown.get(name) ? opened[name as keyof TypedFood] : value]),
  ) as unknown as TypedFood;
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
    measurement_types: { [serving_type]: weight, ...scale_units },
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

import type { OwnFood, TypedFood, Unread } from '../../../protocol';
import { ownServings } from '../../../protocol/nutrition';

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

/** A user who leaves out the weight has read a label, which tells of 100 g, or guesses a meal, which may hold more. */
export function withGuesses(fields: TypedFood, serving: string): TypedFood {
  const { custom_food_builder_measurement: measurement, custom_food_builder_weight: weight } = fields;
  const { energy, grams } = contentsOf(fields);
  return {
    ...fields,
    custom_food_builder_measurement: measurement.trim() ? measurement : serving,
    custom_food_builder_weight:
      weight || String(weightIn(measurement) || Math.ceil(Math.max(100, energy / richest, grams - rounding))),
  };
}

/** A measurement such as "350 g" tells the weight itself. */
export const weightIn = (measurement: string): number =>
  Number(/^([\d.]+) ?(?:g|ml)$/i.exec(measurement.trim())?.[1]) || 0;

/** Not even oil has more, in kcal a gram. */
const richest = 9.5;
/** In g: each of three amounts on a label may be rounded up by a half. */
const rounding = 1.5;

/**
 * What is more than a food of that weight can have: its energy, or the weight of what is in it. A user who reads the weight
 * off scales that show ounces may not see that grams are asked for.
 */
export function tooMuchIn(fields: TypedFood): { amount: number; unit: 'kcal' | 'gram' } | undefined {
  const weight = Number(fields.custom_food_builder_weight);
  const { energy, grams } = contentsOf(fields);
  if (energy > richest * weight) return { amount: energy, unit: 'kcal' };
  return grams > weight + rounding ? { amount: grams, unit: 'gram' } : undefined;
}

/** Its energy in kcal, and what its protein, fat and carbohydrate weigh. */
function contentsOf(fields: TypedFood): { energy: number; grams: number } {
  const amounts = Object.fromEntries(typedNutrients(fields));
  const [energy = 0, ...solids] = [208, 203, 204, 205].map(id => amounts[id] ?? 0);
  return { energy, grams: solids.reduce((sum, amount) => sum + amount, 0) };
}

function typedNutrients(fields: TypedFood): [id: string, amount: number][] {
  return Object.entries(fields)
    .filter(([name, amount]) => name.startsWith('nutrients_') && amount)
    .map(([name, amount]) => [name.slice('nutrients_'.length), Number(amount)]);
}

/** A typed food as it is logged: one serving of it. */
export function servingOf(fields: TypedFood) {
  const weight = Number(fields.custom_food_builder_weight);
  const measurement_types = ownServings(fields.custom_food_builder_measurement, weight);
  const [serving_type = ''] = Object.keys(measurement_types);
  return {
    food_name: fields.custom_food_builder_name,
    serving_type,
    quantity_in_grams: weight,
    serving_number: 1,
    measurement_types,
    nutrients: Object.fromEntries(typedNutrients(fields)),
  };
}

/** A typed food as the list of own foods has it, with its amounts in 100 g. */
export function listedFood(fields: TypedFood): Omit<OwnFood, 'NDB_no'> {
  const { food_name, quantity_in_grams: weight } = servingOf(fields);
  const amounts = typedNutrients(fields).map(([id, amount]) => [id, (amount / weight) * 100]);
  return {
    food_name: food_name.trim(),
    default_measurement: fields.custom_food_builder_measurement,
    weight,
    nutrients: Object.fromEntries(amounts),
  };
}

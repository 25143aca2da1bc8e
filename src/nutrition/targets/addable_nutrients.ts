import { type Nutrient, nutrients } from '../../common/amounts/nutrients';
import { type Markup, markup, richText, trusted } from '../../platform/markup';
import { type TextKey, text } from '../../res';

export interface AddableNutrient extends Pick<Nutrient, 'id' | 'unit'> {
  /** Stands on the label of a food. */
  primary?: true;
  /** A food can't do without it. */
  required?: true;
  /** Is a part of the one above. */
  indented?: true;
}

const of_label: readonly AddableNutrient[] = [
  { id: 208, unit: 'kcal', primary: true, required: true },
  { id: 204, unit: 'gram', primary: true },
  { id: 606, unit: 'gram', primary: true, indented: true },
  { id: 605, unit: 'gram', primary: true, indented: true },
  { id: 601, unit: 'milligram', primary: true },
  { id: 307, unit: 'milligram', primary: true },
  { id: 205, unit: 'gram', primary: true },
  { id: 291, unit: 'gram', primary: true, indented: true },
  { id: 269, unit: 'gram', primary: true, indented: true },
  { id: 203, unit: 'gram', primary: true },
];

/** It has gone from the list of the others to the label: their keys are still those that they had beside it. */
const trans_fat = 605;

const others = nutrients.filter(({ id }) => id === trans_fat || !of_label.some(each => each.id === id));

/** What a food of the user's own or a target can name: the ten of a food label, then all others by their names. */
export const addable_nutrients: Readonly<Record<number, AddableNutrient>> = Object.fromEntries([
  ...of_label.map((nutrient, place) => [1 + place, nutrient] as const),
  ...others
    .map(({ id, unit }, place) => [20 + place, { id, unit }] as const)
    .filter(([, { id }]) => id !== trans_fat),
]);

/** The nutrient's name, by its number. */
export const nutrientText = (id: number): string => text(`nutrient_${id}` as TextKey);

/** The nutrient's name with the short form of its unit, as "Sodium (mg)". */
export function nutrientLabel({ id, unit }: AddableNutrient): Markup {
  return markup`${trusted(nutrientText(id))}${unitInBrackets(unit)}`;
}

/** The short form of a unit with a blank before it; nothing for units that have none. */
export function unitInBrackets(unit: Nutrient['unit']): Markup | false {
  return unit !== 'IU' && markup` (${richText(`measurements_${unit}_short`)})`;
}

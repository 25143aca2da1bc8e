import { current_lang } from '../../common/device';
import { type Markup, markup, richText, trusted } from '../../platform/markup';
import { type TextKey, text } from '../../res';

type Unit = 'kcal' | 'gram' | 'milligram' | 'microgram' | 'IU';

export interface AddableNutrient {
  /** The nutrient's number; `nutrient_<id>` is its name in the catalogue. */
  id: number;
  unit: Unit;
  /** Stands on the label of a food. */
  primary?: true;
  /** A food can't do without it. */
  required?: true;
  /** Is a part of the one above. */
  indented?: true;
}

/** The ten of a food label, in its order. */
const on_label: readonly AddableNutrient[] = [
  { id: 208, unit: 'kcal', primary: true, required: true },
  { id: 204, unit: 'gram', primary: true, required: true },
  { id: 606, unit: 'gram', primary: true, indented: true },
  { id: 605, unit: 'gram', primary: true, indented: true },
  { id: 601, unit: 'milligram', primary: true },
  { id: 307, unit: 'milligram', primary: true },
  { id: 205, unit: 'gram', primary: true, required: true },
  { id: 291, unit: 'gram', primary: true, indented: true },
  { id: 269, unit: 'gram', primary: true, indented: true },
  { id: 203, unit: 'gram', primary: true, required: true },
];

/** The numbers of all others, by their units. */
const others: Partial<Record<Unit, readonly number[]>> = {
  gram: [
    209, 221, 255, 501, 502, 503, 504, 505, 506, 507, 508, 509, 510, 511, 512, 513, 514, 515, 516, 517, 518,
    521, 618, 645, 646, 670, 685, 851, 855, 991,
  ],
  milligram: [
    262, 263, 301, 303, 304, 305, 306, 309, 312, 313, 315, 323, 325, 328, 341, 342, 343, 401, 404, 405, 406,
    410, 415, 421, 454, 573, 578, 621, 629, 631, 636, 638, 639, 641, 990,
  ],
  microgram: [317, 319, 320, 321, 322, 324, 326, 334, 337, 338, 417, 418, 430, 431, 432, 435],
  IU: [318],
};

/** What a food of the user's own or a target can name: the ten of a food label, then all others by their names. */
export function addableNutrients(): AddableNutrient[] {
  const rest = Object.entries(others).flatMap(([unit, ids]) => ids.map(id => ({ id, unit: unit as Unit })));
  const { compare } = new Intl.Collator(current_lang);
  rest.sort((one, other) => compare(nutrientText(one.id), nutrientText(other.id)));
  return [...on_label, ...rest];
}

/** The nutrient's name, by its number. */
export const nutrientText = (id: number): string => text(`nutrient_${id}` as TextKey);

/** The nutrient's name with the short form of its unit, as "Sodium (mg)". */
export function nutrientLabel({ id, unit }: AddableNutrient): Markup {
  return markup`${trusted(nutrientText(id))}${unitInBrackets(unit)}`;
}

/** The short form of a unit with a blank before it; nothing for units that have none. */
export function unitInBrackets(unit: Unit): Markup | false {
  return unit !== 'IU' && markup` (${richText(`measurements_${unit}_short`)})`;
}

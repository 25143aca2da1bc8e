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

/** What a food of the user's own or a target can name: the ten of a food label, then all others by their names. */
export const addable_nutrients: Readonly<Record<number, AddableNutrient>> = {
  1: { id: 208, unit: 'kcal', primary: true, required: true },
  2: { id: 204, unit: 'gram', primary: true, required: true },
  3: { id: 606, unit: 'gram', primary: true, indented: true },
  4: { id: 605, unit: 'gram', primary: true, indented: true },
  5: { id: 601, unit: 'milligram', primary: true },
  6: { id: 307, unit: 'milligram', primary: true },
  7: { id: 205, unit: 'gram', primary: true, required: true },
  8: { id: 291, unit: 'gram', primary: true, indented: true },
  9: { id: 269, unit: 'gram', primary: true, indented: true },
  10: { id: 203, unit: 'gram', primary: true, required: true },
  20: { id: 851, unit: 'gram' },
  21: { id: 513, unit: 'gram' },
  22: { id: 221, unit: 'gram' },
  23: { id: 855, unit: 'gram' },
  24: { id: 511, unit: 'gram' },
  25: { id: 514, unit: 'gram' },
  26: { id: 454, unit: 'milligram' },
  27: { id: 641, unit: 'milligram' },
  28: { id: 262, unit: 'milligram' },
  29: { id: 301, unit: 'milligram' },
  30: { id: 639, unit: 'milligram' },
  31: { id: 322, unit: 'microgram' },
  32: { id: 321, unit: 'microgram' },
  33: { id: 421, unit: 'milligram' },
  34: { id: 670, unit: 'gram' },
  35: { id: 312, unit: 'milligram' },
  36: { id: 334, unit: 'microgram' },
  37: { id: 507, unit: 'gram' },
  38: { id: 621, unit: 'milligram' },
  39: { id: 631, unit: 'milligram' },
  40: { id: 629, unit: 'milligram' },
  41: { id: 313, unit: 'milligram' },
  42: { id: 417, unit: 'microgram' },
  43: { id: 435, unit: 'microgram' },
  44: { id: 432, unit: 'microgram' },
  45: { id: 431, unit: 'microgram' },
  46: { id: 685, unit: 'gram' },
  47: { id: 515, unit: 'gram' },
  48: { id: 516, unit: 'gram' },
  49: { id: 512, unit: 'gram' },
  50: { id: 521, unit: 'gram' },
  51: { id: 303, unit: 'milligram' },
  52: { id: 503, unit: 'gram' },
  53: { id: 504, unit: 'gram' },
  54: { id: 618, unit: 'gram' },
  55: { id: 338, unit: 'microgram' },
  56: { id: 337, unit: 'microgram' },
  57: { id: 505, unit: 'gram' },
  58: { id: 304, unit: 'milligram' },
  59: { id: 315, unit: 'milligram' },
  60: { id: 506, unit: 'gram' },
  61: { id: 645, unit: 'gram' },
  62: { id: 406, unit: 'milligram' },
  63: { id: 990, unit: 'milligram' },
  64: { id: 991, unit: 'gram' },
  65: { id: 410, unit: 'milligram' },
  66: { id: 508, unit: 'gram' },
  67: { id: 305, unit: 'milligram' },
  68: { id: 636, unit: 'milligram' },
  69: { id: 646, unit: 'gram' },
  70: { id: 306, unit: 'milligram' },
  71: { id: 517, unit: 'gram' },
  72: { id: 319, unit: 'microgram' },
  73: { id: 405, unit: 'milligram' },
  74: { id: 317, unit: 'microgram' },
  75: { id: 518, unit: 'gram' },
  76: { id: 209, unit: 'gram' },
  77: { id: 638, unit: 'milligram' },
  78: { id: 263, unit: 'milligram' },
  79: { id: 404, unit: 'milligram' },
  80: { id: 502, unit: 'gram' },
  81: { id: 341, unit: 'milligram' },
  82: { id: 343, unit: 'milligram' },
  83: { id: 342, unit: 'milligram' },
  85: { id: 501, unit: 'gram' },
  86: { id: 509, unit: 'gram' },
  87: { id: 510, unit: 'gram' },
  88: { id: 318, unit: 'IU' },
  89: { id: 320, unit: 'microgram' },
  90: { id: 418, unit: 'microgram' },
  91: { id: 578, unit: 'milligram' },
  92: { id: 415, unit: 'milligram' },
  93: { id: 401, unit: 'milligram' },
  94: { id: 324, unit: 'microgram' },
  95: { id: 328, unit: 'milligram' },
  96: { id: 325, unit: 'milligram' },
  97: { id: 326, unit: 'microgram' },
  98: { id: 323, unit: 'milligram' },
  99: { id: 573, unit: 'milligram' },
  100: { id: 430, unit: 'microgram' },
  101: { id: 255, unit: 'gram' },
  102: { id: 309, unit: 'milligram' },
};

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

import type { Goal } from '../protocol';
import { type Account, type Person, preference } from './world';

export interface Body {
  age: number;
  metres: number;
  kilograms: number;
  /** Weight for height: kilograms for each square metre. */
  mass_index: number;
  /** Only where both weight and height are known. */
  is_underweight: boolean;
  /** In kilograms, what first weights are a share of. */
  lifting_mass: number;
  is_woman: boolean;
}

export const kilograms_in_pound = 0.45359237;

/** From this mass index on a kilogram more is mostly fat, which lifts nothing. */
const lean_up_to = 26;

export const adult_from = 18;

/** What the user has told of their body; what they haven't told is taken for average. */
export function bodyOf(person: Person): Body {
  const told = (type: 'weight' | 'height' | 'age') => Number(preference(person, type));
  const kilograms = told('weight') * kilograms_in_pound || 75;
  const metres = told('height') * 0.0254 || 1.75;
  const square_metres = metres ** 2;
  const mass_index = kilograms / square_metres;
  return {
    age: told('age') || 35,
    metres,
    kilograms,
    mass_index,
    is_underweight: mass_index < 18.5 && told('weight') > 0 && told('height') > 0,
    lifting_mass: Math.min(kilograms, lean_up_to * square_metres),
    is_woman: preference(person, 'gender') === 'female',
  };
}

/** What the user weighed on a day: as they had told last by then, else as they told first. */
export function kilogramsOn(account: Account, date: string): number {
  const { weights = {} } = account;
  const told = Object.keys(weights).sort();
  const day = told.findLast(each => each <= date) ?? told[0];
  return day ? weights[day]! * kilograms_in_pound : bodyOf(account).kilograms;
}

/** What the user is planned for: their goal, unless it is nothing for their body or age. */
export function goalOf(person: Person): Goal {
  const goal = preference(person, 'goal') || 'healthy';
  const { age, is_underweight } = bodyOf(person);
  const is_unfit = (goal === 'lean' && is_underweight) || (goal === 'sex_olympian' && age < adult_from);
  return is_unfit ? 'healthy' : goal;
}

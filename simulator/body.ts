import { type Person, preference } from './world';

export interface Body {
  age: number;
  metres: number;
  /** Weight for height: kilograms for each square metre. */
  mass_index: number;
  /** In kilograms, what first weights are a share of. */
  lifting_mass: number;
  is_woman: boolean;
}

/** From this mass index on a kilogram more is mostly fat, which lifts nothing. */
const lean_up_to = 26;

/** What somebody has told of their body; who hasn't is taken for average. */
export function bodyOf(person: Person): Body {
  const told = (type: 'weight' | 'height' | 'age') => Number(preference(person, type));
  const kilograms = told('weight') * 0.45359237 || 75;
  const metres = told('height') * 0.0254 || 1.75;
  const square_metres = metres ** 2;
  return {
    age: told('age') || 35,
    metres,
    mass_index: kilograms / square_metres,
    lifting_mass: Math.min(kilograms, lean_up_to * square_metres),
    is_woman: preference(person, 'gender') === 'female',
  };
}

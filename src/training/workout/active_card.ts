import { type Component, Container, find } from '../../platform/screen';

export const card_numbers = [1, 2, 3] as const;

/** The exercise card in front. */
export function activeCard(): Component | undefined {
  return find('exercises_carousel', Container)?.activeItem;
}

/** The card of that number, 1 to 3 from the top. */
export function cardNumbered(card_number: number): Container | undefined {
  return find(`exercise_tab${card_number}`, Container);
}

/** The number of the card that shows an exercise, in front or beside it; cards change places with each swipe. */
export function cardOf(ex_ord: number): number | undefined {
  return card_numbers.find(card_number => cardNumbered(card_number)?.own.ex_ord === ex_ord);
}

import { type Component, Container, find } from '../../platform/screen';
import { session } from '../session/session';

/** The exercise card in front. */
export function activeCard(): Component | undefined {
  return find('exercises_carousel', Container)?.activeItem;
}

/** The number of the card in front, if that is the one of this exercise. */
export function cardShowing(ex_ord: number): number | undefined {
  return session.in_front === ex_ord ? activeCard()?.own.card_number : undefined;
}

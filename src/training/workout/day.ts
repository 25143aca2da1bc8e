import { type DataRecord, findStore, type Store } from '../../platform/data';
import { type Component, Container, find } from '../../platform/screen';
import type { Exercise_Info } from '../plan';

/** The viewed day's exercises in their order on screen; undefined before training was first opened. */
export function exercisesStore(): Store<Exercise_Info> | undefined {
  return findStore<Exercise_Info>('exercises_store');
}

/** The exercise at a place of the day. */
export function exerciseAt(i: number): DataRecord<Exercise_Info> | undefined {
  return exercisesStore()?.at(i);
}

/** The exercise card in front. */
export function activeCard(): Component | undefined {
  return find('exercises_carousel', Container)?.activeItem;
}

/** What the exercise in front is known by, whatever stands on the cards meanwhile. */
export function ordInFront(): number | undefined {
  return activeCard()?.own.ex_ord;
}

/** The number of the card in front, if that is the one of this exercise. */
export function cardShowing(i: number): number | undefined {
  const card = activeCard();
  return card?.own.training_location_exercise === i ? card.own.card_number : undefined;
}

export interface CardPlaces {
  /** The card, from 1, on which the exercise in front stands. */
  active: number;
  /** The places in the day of what the three cards hold, top to bottom; undefined for an empty card. */
  exercises: readonly (number | undefined)[];
}

/**
 * How the day's exercises stand on the three cards while one of them is in front: in the middle, but for the
 * first and the last one, so that each neighbour is a swipe away.
 */
export function placeOnCards(i: number, count: number): CardPlaces {
  const active = i === 0 ? 1 : i === count - 1 && count > 2 ? 3 : 2;
  const places = [1, 2, 3].map(card => i - active + card);
  return { active, exercises: places.map(place => (place < count ? place : undefined)) };
}

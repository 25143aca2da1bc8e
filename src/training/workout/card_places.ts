/** What stands on a card: the place of an exercise in the day, or nothing. */
export type CardExercise = number | 'dead';

export interface CardPlaces {
  /** The card, from 1, on which the exercise in front stands. */
  active: number;
  /** What the three cards hold, top to bottom. */
  exercises: readonly [CardExercise, CardExercise, CardExercise];
}

/**
 * How the day's exercises stand on the three cards while one of them is in front: in the middle, but for the
 * first and the last one, so that each neighbour is a swipe away.
 */
export function placeOnCards(i: number, count: number): CardPlaces {
  const active = i === 0 ? 1 : i === count - 1 && count > 2 ? 3 : 2;
  const exerciseAt = (card: number): CardExercise => {
    const place = i - active + card;
    return place < count ? place : 'dead';
  };
  return { active, exercises: [exerciseAt(1), exerciseAt(2), exerciseAt(3)] };
}

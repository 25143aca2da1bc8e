/**
 * The card, from 1, on which the exercise at place `i` of the day stands while it is in front, and the places of what the
 * three cards hold. It is in the middle, but for the first and the last one, so that each neighbour is a swipe away.
 */
export function placeOnCards(i: number, count: number): { active: number; places: number[] } {
  const active = i === 0 ? 1 : i === count - 1 && count > 2 ? 3 : 2;
  return { active, places: [1, 2, 3].map(card => i - active + card) };
}

/**
 * What a finger came down on; while a carousel turns, what will stand there: whoever turns a page knows where its
 * buttons are, and taps them before they have arrived.
 */
export function touchedAtRest({ target, clientX, clientY }: PointerEvent): Element {
  const turns = document.getAnimations().filter(isTurn);
  const times = turns.map(({ currentTime }) => currentTime);
  for (const turn of turns) turn.currentTime = turn.effect!.getComputedTiming().endTime!;
  const found = document.elementFromPoint(clientX, clientY);
  for (const [index, turn] of turns.entries()) turn.currentTime = times[index]!;
  return found ?? (target as Element);
}

const isTurn = ({ effect }: Animation): boolean =>
  (effect as KeyframeEffect).target?.matches('.q-strip') ?? false;

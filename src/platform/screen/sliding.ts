/** Looks at the screen as it will stand once the page that turns has arrived. Nobody sees that. */
export function atRest<Found>(look: () => Found): Found {
  const turns = document.getAnimations().filter(isTurn);
  const times = turns.map(({ currentTime }) => currentTime);
  for (const turn of turns) turn.currentTime = turn.effect!.getComputedTiming().endTime!;
  const found = look();
  for (const [index, turn] of turns.entries()) turn.currentTime = times[index]!;
  return found;
}

const isTurn = ({ effect }: Animation): boolean =>
  (effect as KeyframeEffect).target?.matches('.q-strip') ?? false;

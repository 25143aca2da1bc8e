import { partWay } from './motion';

/** Looks at the screen as it will stand once the page that turns has arrived. */
export function atRest<Found>(look: () => Found): Found {
  return partWay(document.getAnimations().filter(isTurn), 1, look);
}

const isTurn = ({ effect }: Animation): boolean =>
  (effect as KeyframeEffect).target?.matches('.q-strip') ?? false;

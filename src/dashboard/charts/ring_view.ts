/** The place of a slice: its angles as parts of the whole circle, its ring, and how many rings lie outside it. */
interface Extent {
  x0: number;
  x1: number;
  depth: number;
  height: number;
}

/** What of the rings is on the screen: one slice as the disc in the middle, and what lies outside it. */
export type RingView = Extent;

export interface Slice {
  startAngle: number;
  endAngle: number;
  innerRadius: number;
  outerRadius: number;
}

/** Rings beyond the second in view are thin until a zoom brings them closer: few nutrients have any. */
function widthOf(rings: number): number {
  return Math.min(rings, 2) + 0.25 * Math.max(rings - 2, 0);
}

/**
 * Where a slice is in a view of that radius. One without parts reaches the rim, so that the circle has no gaps. The rings
 * are deeper than the disc in the middle, whose name has two lines: level names fit.
 */
export function sliceIn(view: RingView, { x0, x1, depth, height }: Extent, radius: number): Slice {
  const hub = radius / (1.5 + widthOf(view.height));
  const angle = (x: number) => Math.min(Math.max((x - view.x0) / (view.x1 - view.x0), 0), 1) * 2 * Math.PI;
  const distance = (rings: number) =>
    rings <= 0
      ? hub * Math.max(1 + rings, 0)
      : hub + (radius - hub) * Math.min(widthOf(rings) / widthOf(view.height), 1);
  return {
    startAngle: angle(x0),
    endAngle: angle(x1),
    innerRadius: distance(depth - view.depth - 1),
    outerRadius: height === 0 ? radius : distance(depth - view.depth),
  };
}

/** A view on the way from one to another. */
export function between(from: RingView, to: RingView, share: number): RingView {
  const at = (side: keyof RingView) => from[side] * (1 - share) + to[side] * share;
  return { x0: at('x0'), x1: at('x1'), depth: at('depth'), height: at('height') };
}

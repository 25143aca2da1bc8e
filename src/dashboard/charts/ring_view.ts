/** The place of a slice: its angles as parts of the whole circle, its distances as parts of the depth. */
interface Extent {
  x0: number;
  x1: number;
  y0: number;
  y1: number;
}

/** What of the rings is on the screen: one slice all around, and what lies outside it. */
export type RingView = Pick<Extent, 'x0' | 'x1' | 'y0'>;

export const whole: RingView = { x0: 0, x1: 1, y0: 0 };

export interface Slice {
  startAngle: number;
  endAngle: number;
  innerRadius: number;
  outerRadius: number;
}

/** Rings beyond the third in view are thin until a zoom brings them closer: few nutrients have any. */
function depthOf(rings: number): number {
  return Math.min(rings, 3) + 0.2 * Math.max(rings - 3, 0);
}

/** Where a slice is in a view. What lies within the chosen slice shrinks to the disc in the middle. */
export function sliceIn(view: RingView, { x0, x1, y0, y1 }: Extent, disc: number, radius: number): Slice {
  const angle = (x: number) => Math.min(Math.max((x - view.x0) / (view.x1 - view.x0), 0), 1) * 2 * Math.PI;
  const distance = (y: number) => {
    const share = depthOf((y - view.y0) / (y1 - y0)) / depthOf((1 - view.y0) / (y1 - y0));
    return Math.max(disc + (radius - disc) * share, 0);
  };
  return {
    startAngle: angle(x0),
    endAngle: angle(x1),
    // The centre has no hole.
    innerRadius: y0 === 0 ? 0 : distance(y0),
    outerRadius: distance(y1),
  };
}

/** A view on the way from one to another. */
export function between(from: RingView, to: RingView, share: number): RingView {
  const at = (side: keyof RingView) => from[side] * (1 - share) + to[side] * share;
  return { x0: at('x0'), x1: at('x1'), y0: at('y0') };
}

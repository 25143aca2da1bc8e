import { markup } from '../../platform/markup';

/** The sign that leads out again, around its middle. */
export const way_back = markup`<path d="M3,-7 L-4,0 L3,7"/>`;

const duration = 500;

/** Slow at both ends. */
function eased(share: number): number {
  return share < 0.5 ? 4 * share ** 3 : 1 - 4 * (1 - share) ** 3;
}

/** Moves a drawing from one view to another. */
export class Zoom {
  private frame = 0;

  /** Calls `step` in each frame with how far it is, from 0 to 1. A zoom that still runs stops, and never comes to its `end`. */
  run(step: (share: number) => void, end: () => void): void {
    cancelAnimationFrame(this.frame);
    const wants_calm = matchMedia('(prefers-reduced-motion: reduce)').matches;
    let start: number | undefined;
    const next = (time: number) => {
      start ??= time;
      const share = wants_calm ? 1 : Math.min((time - start) / duration, 1);
      step(eased(share));
      if (share < 1) this.frame = requestAnimationFrame(next);
      else end();
    };
    this.frame = requestAnimationFrame(next);
  }
}

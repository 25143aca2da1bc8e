import { type Markup, markup } from '../../platform/markup';
import { text } from '../../res';

/** The button that leads out again, in a corner that a round drawing leaves free. */
export function backButton(): Markup {
  return markup`<g class="way_back" role="button" tabindex="0" aria-label="${text('buttons_back')}" transform="translate(22, 22)"><circle r="22"/><path d="M3,-7 L-4,0 L3,7"/></g>`;
}

/** Keeps keys among what is seen when another part comes into view. Out of the last one the way back goes, too. */
export function keepKeysInView(holder: HTMLElement, last_left?: Element): void {
  // The one that was the stop for the tab key may go.
  for (const button of holder.querySelectorAll<SVGElement>('[role="button"]')) button.tabIndex = 0;
  if (document.activeElement?.matches('.way_back')) (last_left as SVGElement)?.focus({ preventScroll: true });
}

const duration = 500;

/** Slow at both ends. */
function eased(share: number): number {
  return share < 0.5 ? 4 * share ** 3 : 1 - 4 * (1 - share) ** 3;
}

/** Moves a drawing from one view to another. */
export class Zoom {
  private frame = 0;
  is_running = false;

  /** Calls `step` in each frame with how far it is, from 0 to 1. A zoom that still runs stops, and never comes to its `end`. */
  run(step: (share: number) => void, end: () => void): void {
    cancelAnimationFrame(this.frame);
    const wants_calm = matchMedia('(prefers-reduced-motion: reduce)').matches;
    let start: number | undefined;
    const next = (time: number) => {
      start ??= time;
      const share = wants_calm ? 1 : Math.min((time - start) / duration, 1);
      step(eased(share));
      this.is_running = share < 1;
      if (this.is_running) this.frame = requestAnimationFrame(next);
      else end();
    };
    this.is_running = true;
    this.frame = requestAnimationFrame(next);
  }
}

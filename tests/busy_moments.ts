import type { Page } from 'playwright';

/**
 * What the page has just heard or done when it gets busy: a finger came down or left, its tap was told, another page or
 * card is in front, or a timer's sheet has come or gone.
 */
export const busy_causes = ['pointerdown', 'pointerup', 'click', 'page', 'timer'] as const;

export interface BusyMoment {
  after: (typeof busy_causes)[number];
  /** For so long the page does nothing else. */
  ms: number;
}

declare global {
  /** Ends those that have not come. */
  var busy_moments: AbortController | undefined;
}

/** The page gets busy at each of these moments, once, and no longer at those that it was to before. */
export const beBusy = (page: Page, ...moments: BusyMoment[]): Promise<void> =>
  page.evaluate(awaitMoments, moments);

/** Runs in the page. */
function awaitMoments(moments: BusyMoment[]): void {
  globalThis.busy_moments?.abort();
  globalThis.busy_moments = new AbortController();
  const { signal } = globalThis.busy_moments;
  const elements = { page: '.q-slot', timer: '#exercise_timer_container' };
  for (const { after, ms } of moments) {
    const work = () => {
      const end = performance.now() + ms;
      while (performance.now() < end);
    };
    if (after !== 'page' && after !== 'timer') {
      window.addEventListener(after, work, { once: true, signal });
      continue;
    }
    const observer = new MutationObserver(changes => {
      if (!changes.some(({ target }) => (target as Element).matches(elements[after]))) return;
      observer.disconnect();
      work();
    });
    observer.observe(document, { subtree: true, attributeFilter: ['class', 'inert'] });
    signal.addEventListener('abort', () => observer.disconnect());
  }
}

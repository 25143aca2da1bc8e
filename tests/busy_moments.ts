import type { Page } from 'playwright';

/**
 * What the page has just heard or done when it gets busy: a finger came down or left, its tap was told, another page or
 * card is in front, or a timer's sheet has come or gone.
 */
export const busy_causes = ['pointerdown', 'pointerup', 'click', 'page', 'timer'] as const;

interface BusyMoment {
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
      const changed = changes
        .map(({ target }) => target as Element)
        .find(each => each.matches(elements[after]));
      if (!changed) return;
      observer.disconnect();
      // It slides away without the page's help, and was seen to: that counts as painted.
      if (changed.matches('.q-hidden')) requestAnimationFrame(() => setTimeout(work));
      else work();
    });
    observer.observe(document, { subtree: true, attributeFilter: ['class', 'inert'] });
    signal.addEventListener('abort', () => observer.disconnect());
  }
}

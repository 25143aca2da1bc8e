import type { Page } from 'playwright';

/**
 * What the page has just heard or done when it gets busy: a finger came down or left, its tap was told, another page or
 * card is in front, a timer's sheet has come or gone, or something that lies over the screen sets off.
 */
export const busy_causes = ['pointerdown', 'pointerup', 'click', 'page', 'timer', 'layer'] as const;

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

/** Resolves as soon as the page gets busy: it can't be asked then. */
export async function whenBusy(page: Page): Promise<void> {
  await page.waitForEvent('console', message => message.text() === 'busy');
}

/** Runs in the page. */
function awaitMoments(moments: BusyMoment[]): void {
  globalThis.busy_moments?.abort();
  globalThis.busy_moments = new AbortController();
  const { signal } = globalThis.busy_moments;
  const elements: Partial<Record<BusyMoment['after'], string>> = {
    page: '.q-slot',
    timer: '#exercise_timer_container',
    layer: '.q-sheet:not(.q-hidden)',
  };
  const setOff = (element: Element) => Promise.allSettled(element.getAnimations().map(({ ready }) => ready));
  for (const { after, ms } of moments) {
    const work = () => {
      console.debug('busy');
      const end = performance.now() + ms;
      while (performance.now() < end);
    };
    const watched = elements[after];
    if (!watched) {
      window.addEventListener(after, work, { once: true, signal });
      continue;
    }
    const observer = new MutationObserver(changes => {
      const changed = changes.map(({ target }) => target as Element).find(each => each.matches(watched));
      if (!changed) return;
      observer.disconnect();
      // It slides without the page's help, and was seen to set off: that counts as painted.
      if (after === 'layer' || changed.matches('.q-hidden'))
        requestAnimationFrame(() => void setOff(changed).then(() => setTimeout(work)));
      else work();
    });
    observer.observe(document, { subtree: true, attributeFilter: ['class', 'inert'] });
    signal.addEventListener('abort', () => observer.disconnect());
  }
}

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

/** The page gets busy once, as soon as that happens. */
export const beBusy = (page: Page, moment: BusyMoment): Promise<void> => page.evaluate(block, moment);

/** Runs in the page. */
function block({ after, ms }: BusyMoment): void {
  const work = () => {
    const end = performance.now() + ms;
    while (performance.now() < end);
  };
  const changed = { page: '.q-slot', timer: '#exercise_timer_container' }[after as 'page' | 'timer'];
  if (!changed) return window.addEventListener(after, work, { once: true });
  const observer = new MutationObserver(changes => {
    if (!changes.some(({ target }) => (target as Element).matches(changed))) return;
    observer.disconnect();
    work();
  });
  observer.observe(document, { subtree: true, attributeFilter: ['class', 'inert'] });
}

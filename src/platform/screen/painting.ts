import { after } from '../tasks';
import type { Component } from './component';

const watched = new Map<Element, { component: Component; drawn: boolean }>();
let observer: ResizeObserver | undefined;

function look(entries: ResizeObserverEntry[]): void {
  for (const { target } of entries) {
    const state = watched.get(target);
    if (!state) continue;
    const drawn = target.getClientRects().length > 0 && (target as HTMLElement).offsetHeight > 0;
    // In a task of its own: a listener that changed sizes here would have the browser report an error.
    if (drawn && !state.drawn) after(0, () => state.component.fire('painted'));
    state.drawn = drawn;
  }
}

/** Fires `painted` each time the component begins to be laid out with a size, wherever it is scrolled to. */
export function watchPainting(component: Component): void {
  if (watched.has(component.element)) return;
  observer ??= new ResizeObserver(look);
  watched.set(component.element, { component, drawn: false });
  observer.observe(component.element);
}

export function stopWatching(component: Component): void {
  if (!watched.delete(component.element)) return;
  observer?.unobserve(component.element);
}

/** Whether an element has a place on the page, seen or not. Safari up to 17.3 can't be asked. */
export function isLaidOut(element: Element): boolean {
  return element.checkVisibility ? element.checkVisibility() : element.getClientRects().length > 0;
}

/** A slow phone lays out and paints for long after it has begun a frame. Nothing comes before this, where it can say so. */
export function afterPainting(run: () => void): void {
  requestAnimationFrame(() => {
    if ('scheduler' in window) void scheduler.postTask(run, { priority: 'user-blocking' });
    else setTimeout(run);
  });
}

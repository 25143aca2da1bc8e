import type { Component } from './component';
import type { Container } from './container';
import type { Direction, Motion } from './description';
import { pageChanged } from './layers';
import { noteNewPage } from './taps';

/** The card layout: one page of a container is shown, the others are hidden. */
export class Cards {
  active: Component | undefined;

  constructor(private readonly container: Container) {}

  /** A page came into the container: the first one is shown. */
  take(page: Component): void {
    if (!this.active) this.active = page;
    else if (!page.isHidden) page.silently(() => page.hide(false));
  }

  /** A page left: the next one follows the shown one, else the one before it. */
  release(page: Component, index: number): void {
    if (page !== this.active) return;
    const { pages } = this.container;
    this.active = pages[index] ?? pages[index - 1];
    this.active?.show(false);
  }

  /** Hides the shown page and shows another one, sliding or at once. */
  setActive(to: number | Component, animated: boolean): void {
    const { pages } = this.container;
    const before = this.active;
    const page = pages.find((item, index) => item === to || index === to);
    if (!page || page === before) return;
    const direction = before && pages.indexOf(page) < pages.indexOf(before) ? 'previous' : 'next';
    this.active = page;
    if (before) pageChanged(before.element, page.element);
    noteNewPage(page.element);
    before?.hide(animated && this.motion(direction, 'out'));
    page.show(animated && this.motion(direction, 'in'));
    this.container.fire('activechange', page, before, direction);
  }

  private motion(direction: Direction, way: 'in' | 'out'): Motion {
    return { kind: 'slide', edge: (direction === 'next') === (way === 'in') ? 'bottom' : 'top' };
  }
}

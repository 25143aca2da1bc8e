import { Carousel, type Component } from '../platform/screen';
import { is_editing_set } from '../training/session/session';

declare module '../platform/screen/description' {
  interface OwnSettings {
    /** Whether the pages stay where a drag would lead to that one. */
    blocks_drag: ((page: Component | undefined) => boolean) | undefined;
  }
}

/** Moves only by code: it never follows a finger. */
export class NoDragCarousel extends Carousel {
  override onDrag(): void {}
}

/** Follows the finger only towards a page that is there, and not while a screen forbids to leave its page. */
export class NoOverDragCarousel extends Carousel {
  override onDrag(way: number): void {
    const offset = this.followDrag(way);
    const edge = this.drag_direction > 0 ? 0 : this.lastIndex;
    if (this.drag_direction && this.activeIndex === edge) return;
    if (!this.isBlocked()) this.offset = offset;
  }

  // A screen may say itself when its pages stay: it gets the page that the drag leads to.
  private isBlocked(): boolean {
    const { blocks_drag } = this.own;
    return is_editing_set || blocks_drag?.(this.pages[this.activeIndex - this.drag_direction]) === true;
  }
}

import { QVApp } from '../app';
import { Carousel, type DragMove, find } from '../platform/screen';

/** Moves only by code: it never follows a finger. */
export class NoDragCarousel extends Carousel {
  override onDrag(): void {}
}

/** Follows the finger only towards a page that is there, and not while a screen forbids to leave its page. */
export class NoOverDragCarousel extends Carousel {
  override onDrag(move: DragMove): void {
    const offset = this.followDrag(move);
    const edge = this.drag_direction > 0 ? 0 : this.lastIndex;
    if (this.drag_direction && this.activeIndex === edge) return;
    if (!this.isBlocked()) this.offset = offset;
  }

  private isBlocked(): boolean {
    if (QVApp.workout.block_all_navigation) return true;
    if (this.id === 'training_carousel') return find('no_workout') !== undefined;
    return this.id === 'exercises_carousel' && (isShown('pre_workout_carousel') || this.headsToPlaceholder());
  }

  /** Whether the card that the drag leads to stands in for an exercise that the day doesn't have. */
  private headsToPlaceholder(): boolean {
    if (!this.drag_direction) return false;
    const card_number = this.activeIndex + 1 - this.drag_direction;
    return QVApp.workout.isCardEmpty(card_number);
  }
}

function isShown(id: string): boolean {
  return find(id)?.isHidden === false;
}

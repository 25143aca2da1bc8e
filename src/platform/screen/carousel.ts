import { momentOf } from '../tasks';
import type { Component, ComponentSettings } from './component';
import { Container, isInFlow } from './container';
import type { Direction, Items, Settings } from './description';
import { pageChanged } from './layers';
import { pageEasingFrom, passingMotions } from './motion';
import { noteNewPage } from './taps';

/** A finger that came down. */
interface Finger {
  pointer: number;
  x: number;
  y: number;
  /** Where its drag began, along the carousel's direction. */
  start: number;
}

/** So far a finger may stray in a tap, in px. */
const slop = 8;
/** In its last ms before the finger lifts a flick goes at least so many px. */
const flick = { length: 20, time: 300 };
/** A finger that lifts trembles: so far back, in px, is no change of direction. */
const tremble = 3;

/** How fast a finger goes that lifts, show its last ms. */
const time_of_speed = 50;

/** The drag that a carousel took, so that those around it leave the finger alone. */
let taken: { pointer: number; by: Carousel } | undefined;

/** Whether a page follows a finger or slides to its place, or a layer does: what lies where shows only when they stand. */
export function areScreensMoving(): boolean {
  const isScreen = ({ effect }: Animation) =>
    (effect as KeyframeEffect).target?.matches('.q-strip, .q-laid-over') ?? false;
  return taken?.by.dragging === true || passingMotions().some(isScreen);
}

interface CarouselSettings extends ComponentSettings {
  items?: Items;
  item_defaults?: Settings;
  /** Which way the pages run. */
  direction?: 'horizontal' | 'vertical';
}

/**
 * Shows one of its pages and follows the finger to the next one. All pages are laid out side by side in a strip
 * that moves by transforms alone. A hidden page keeps its place; laid-over and docked items are no pages.
 */
export class Carousel extends Container {
  static override css = `${Container.css} q-carousel`;

  declare readonly settings: CarouselSettings;

  /** Whether the finger on the screen is one that the carousel follows. */
  dragging = false;
  drag_start_offset = 0;
  /** 1 towards the previous page, -1 towards the next one, 0 before the first movement. */
  drag_direction: -1 | 0 | 1 = 0;
  /** The movements in one direction so far: where the page was before each, and when it came. */
  private trail: { offset: number; time: number }[] = [];
  private moved_at = 0;

  private strip!: HTMLElement;
  private active: Component | undefined;
  private is_built = false;
  private finger: Finger | undefined;
  private last_way = 0;
  private shown_offset = 0;
  /**
   * So many pages the strip is moved on by `transform`, and back again by `translate`. A slide, which is a
   * transition of the first, doesn't notice then that pages have changed places.
   */
  private pages_ahead = 0;
  /** The finger that dragged last: its click is none. */
  private dragged_by = -1;
  /** The last slide was the app's doing, not the finger's. */
  private led = false;
  private readonly untold: [Component, Component | undefined, Direction][] = [];
  private is_telling = false;

  override build(): void {
    super.build();
    this.element.classList.toggle('q-carousel-vertical', this.isVertical);
    this.element.addEventListener('pointerdown', event => this.touch(event));
    this.element.addEventListener('pointermove', event => this.move(event));
    this.element.addEventListener('pointerup', event => this.release(event));
    this.element.addEventListener('pointercancel', event => this.release(event));
    this.element.addEventListener('click', event => this.swallowTap(event), { capture: true });
    this.element.addEventListener('touchmove', event => this.keepFlick(event), { passive: false });
    this.is_built = true;
  }

  get isVertical(): boolean {
    return this.settings.direction === 'vertical';
  }

  // Pages

  override get activeItem(): Component | undefined {
    return this.active;
  }

  get lastIndex(): number {
    return this.pages.length - 1;
  }

  /** Goes to a page, by its place or itself; one that isn't there changes nothing. */
  override setActive(to: number | Component, animated = true): void {
    const page = this.pageAt(to);
    if (!page) return;
    this.dragging = false;
    this.led = page !== this.active;
    if (this.led) noteNewPage(page.element);
    this.change(page, () => this.slide(animated));
    this.tellChanges();
  }

  /**
   * Puts a page that looks like the active one in its place, without a visible step and without a word: a slide or
   * drag under way goes on. So a few pages can serve for many.
   */
  swapActive(to: number | Component): void {
    const [page, before] = [this.pageAt(to), this.active];
    if (!page || !before || page === before) return;
    this.pages_ahead += this.activeIndex - this.pages.indexOf(page);
    this.active = page;
    this.placeStrip();
    pageChanged(before.element, page.element);
    this.guardPages();
  }

  private pageAt(to: number | Component): Component | undefined {
    return this.pages.find((page, index) => page === to || index === to);
  }

  private change(page: Component, show: () => void, since = performance.now()): void {
    const before = this.active;
    const direction = this.pages.indexOf(page) < this.activeIndex ? 'previous' : 'next';
    this.active = page;
    show();
    if (page === before) return;
    this.untold.push([page, before, direction]);
    if (before) pageChanged(before.element, page.element);
    this.guardPages();
    this.fire('turn', page, since);
  }

  // A listener may move on to another page. That change is told when all have heard of this one.
  private tellChanges(): void {
    if (this.is_telling) return;
    this.is_telling = true;
    for (let change = this.untold.shift(); change; change = this.untold.shift()) {
      this.fire('activechange', ...change);
    }
    this.is_telling = false;
  }

  /** Pages beside the active one take neither the focus nor a touch. */
  private guardPages(): void {
    for (const page of this.pages) page.element.parentElement!.inert = page !== this.active;
  }

  protected override put(page: Component, at: number): void {
    if (!isInFlow(page)) return super.put(page, at);
    const next = this.items.slice(at + 1).find(isInFlow);
    const slot = document.createElement('div');
    slot.className = 'q-slot';
    slot.append(page.element);
    this.makeStrip().insertBefore(slot, next?.element.parentElement ?? null);
    if (this.active) {
      slot.inert = true;
      this.keepActiveAfter(this.pages.indexOf(page));
    } else if (this.is_built) this.setActive(page, false);
    else this.active = page;
  }

  private makeStrip(): HTMLElement {
    if (!this.strip) {
      this.strip = document.createElement('div');
      this.strip.className = 'q-strip';
      this.body.append(this.strip);
    }
    return this.strip;
  }

  override forget(item: Component): void {
    const [index, slot] = [this.pages.indexOf(item), item.element.parentElement];
    super.forget(item);
    if (index < 0) return;
    slot?.remove();
    if (this.isDestroyed) return;
    if (item === this.active) this.inherit(item, index);
    else this.keepActiveAfter(index);
  }

  protected override passOn(before: Component, page: Component): void {
    if (this.active === before) this.active = page;
  }

  /** The next page, else the previous one, takes the place of the active page that left. */
  private inherit(item: Component, index: number): void {
    this.dragging = false;
    this.active = this.pages[index] ?? this.pages[index - 1];
    this.slide(false);
    if (!this.active) return;
    pageChanged(item.element, this.active.element);
    this.guardPages();
    this.untold.push([this.active, item, this.pages[index] ? 'next' : 'previous']);
    this.tellChanges();
  }

  /** Pages that come or go in front of the active one move it along the strip, not on the screen. */
  private keepActiveAfter(index: number): void {
    if (index <= this.activeIndex) this.offset = this.shown_offset;
  }

  // Position

  /** How far the active page is from its place, in px; positive shows some of the previous page. */
  get offset(): number {
    return this.shown_offset;
  }

  set offset(offset: number) {
    this.shown_offset = offset;
    this.pages_ahead = 0;
    this.strip.style.transition = 'none';
    this.placeStrip();
  }

  private slide(animated: boolean, easing = ''): void {
    this.shown_offset = 0;
    this.strip.style.transition = animated ? '' : 'none';
    this.strip.style.transitionTimingFunction = easing;
    this.placeStrip();
  }

  private placeStrip(): void {
    const pages = Math.max(0, this.activeIndex) + this.pages_ahead;
    const along = `calc(${-100 * pages}% + ${this.shown_offset}px)`;
    const back = `${100 * this.pages_ahead}%`;
    const { style } = this.strip;
    style.transform = this.isVertical ? `translate3d(0, ${along}, 0)` : `translate3d(${along}, 0, 0)`;
    style.translate = this.isVertical ? `0 ${back}` : back;
  }

  private get pageSize(): number {
    return this.isVertical ? this.body.clientHeight : this.body.clientWidth;
  }

  /** The offset in the middle of a slide. */
  private measureOffset(): number {
    const { m41, m42 } = new DOMMatrix(getComputedStyle(this.strip).transform);
    return (this.isVertical ? m42 : m41) + (this.activeIndex + this.pages_ahead) * this.pageSize;
  }

  override wasArriving(time: number): boolean {
    return (this.led && Math.abs(this.measureOffset()) > this.pageSize / 10) || super.wasArriving(time);
  }

  // Dragging

  private touch({ isPrimary, button, pointerId, pointerType, clientX, clientY, target }: PointerEvent): void {
    this.dragged_by = -1;
    // The last drag has brought another page, and this finger means that one.
    if (this.untold.length > 0) this.tellChanges();
    // Two fingers that spread turn no page.
    if (!isPrimary && !this.dragging) this.finger = undefined;
    if (!isPrimary || button !== 0 || !this.active || this.isDisabled) return;
    const scrolled = this.isVertical ? '.q-scroll-vertical' : '.q-scroll-horizontal';
    if ((target as Element).closest(`.q-own-drags, ${scrolled}, .q-enlarged`)) return;
    // A mouse selects text there.
    if (pointerType === 'mouse' && (target as Element).matches('input, textarea')) return;
    taken = undefined;
    this.finger = { pointer: pointerId, x: clientX, y: clientY, start: 0 };
  }

  private move(event: PointerEvent): void {
    const { finger } = this;
    if (!finger || event.pointerId !== finger.pointer) return;
    if (event.buttons === 0) {
      this.release(event); // The mouse was let go outside the page.
      return;
    }
    const [x, y] = [event.clientX - finger.x, event.clientY - finger.y];
    const [along, across] = this.isVertical ? [y, x] : [x, y];
    this.moved_at = momentOf(event.timeStamp);
    if (!this.dragging && Math.hypot(x, y) > slop) this.take(finger, along, across);
    if (this.dragging) this.drag(along - finger.start);
  }

  /** Follows the finger if it set off along the carousel's direction, and no carousel further in has it. */
  private take(finger: Finger, along: number, across: number): void {
    if (Math.abs(along) <= Math.abs(across) || taken?.pointer === finger.pointer) {
      this.finger = undefined;
      return;
    }
    taken = { pointer: finger.pointer, by: this };
    // What the finger went until now was no drag yet: the page sets off without a jump.
    finger.start = Math.sign(along) * slop;
    this.element.setPointerCapture(finger.pointer);
    this.dragging = true;
    this.dragged_by = finger.pointer;
    this.led = false;
    this.offset = this.measureOffset();
    this.drag_start_offset = this.offset;
    this.drag_direction = 0;
    this.last_way = 0;
  }

  private drag(way: number): void {
    const step = way - this.last_way;
    if (step * this.drag_direction < 0 && Math.abs(step) < tremble) return;
    this.last_way = way;
    this.onDrag(way);
  }

  /** The finger is so many px from where its drag began. Classes that limit drags replace this. */
  onDrag(way: number): void {
    this.offset = this.followDrag(way);
  }

  /** The offset that a movement leads to, damped beyond the ends. Notes the direction and the way there. */
  protected followDrag(way: number): number {
    const { activeIndex, lastIndex } = this;
    const is_beyond = (activeIndex === 0 && way > 0) || (activeIndex === lastIndex && way < 0);
    const offset = this.drag_start_offset + (is_beyond ? way / 2 : way);
    const direction = (Math.sign(offset - this.offset) || this.drag_direction) as -1 | 0 | 1;
    if (direction !== this.drag_direction || !direction) this.trail = [];
    this.trail.push({ offset: this.offset, time: this.moved_at });
    this.drag_direction = direction;
    return offset;
  }

  private release(event: PointerEvent): void {
    this.finger = undefined;
    if (taken?.by === this) taken = undefined;
    if (!this.dragging) return;
    this.dragging = false;
    const lifted_at = momentOf(event.timeStamp);
    const step = this.stepAtEnd(lifted_at);
    const page = this.pageAt(this.activeIndex - step) ?? this.active;
    // It goes on from where the finger has left it, and as fast.
    const way = (page === this.active ? 0 : step * this.pageSize) - this.offset;
    const easing = pageEasingFrom(this.speedAt(lifted_at), way);
    if (page) this.change(page, () => this.slide(true, easing), event.timeStamp);
    if (this.untold.length > 0) requestAnimationFrame(() => void this.tellOnTheWay());
  }

  /** The page is seen on its way before anybody works on the change: the slide then runs beside that work. */
  private async tellOnTheWay(): Promise<void> {
    // A slide that was called off by the next touch has been told by then.
    await Promise.allSettled(this.strip.getAnimations().map(({ ready }) => ready));
    requestAnimationFrame(() => setTimeout(() => this.tellChanges()));
  }

  /** How fast the page went with the finger until it lifted, in px a ms. */
  private speedAt(lifted_at: number): number {
    const place = this.trail.findLastIndex(({ time }) => lifted_at - time >= time_of_speed);
    const [since, next] = [this.trail[Math.max(0, place)], this.trail[Math.max(0, place) + 1]];
    return since && next ? (this.offset - next.offset) / (lifted_at - since.time) : 0;
  }

  /** Which way a drag that ends here has moved the page: judged by what is shown, never by the finger. */
  private stepAtEnd(lifted_at: number): number {
    const dragged = this.offset - this.drag_start_offset;
    // A finger that may not move the page doesn't call it back from a slide either.
    if (dragged === 0) return 0;
    const since = this.trail.find(({ time }) => lifted_at - time <= flick.time);
    const flicked = since ? this.offset - since.offset : 0;
    if (Math.abs(flicked) >= flick.length) {
      // A flick back to where the drag began only takes it back.
      return Math.sign(flicked) === Math.sign(dragged) ? Math.sign(flicked) : 0;
    }
    return Math.abs(this.offset) > this.pageSize / 2 ? Math.sign(this.offset) : 0;
  }

  /** Else the web view would follow the flick as well, and take the next tap for the one that stops it. */
  private keepFlick(event: TouchEvent): void {
    if (this.dragging && event.cancelable) event.preventDefault();
  }

  /** The web view reports a click at the end of a drag by mouse. Clicks by code and keyboard are none of those. */
  private swallowTap(event: MouseEvent): void {
    if ((event as PointerEvent).pointerId !== this.dragged_by || event.detail === 0) return;
    event.stopPropagation();
    event.preventDefault();
  }
}

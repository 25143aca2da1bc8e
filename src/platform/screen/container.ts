import { Cards } from './cards';
import { Component, type ComponentSettings } from './component';
import { createItem } from './create';
import type { Description, Edge, Items, Settings } from './description';
import { layersChanged } from './layers';

export interface ContainerSettings extends ComponentSettings {
  items?: Items;
  /** Settings for every item that doesn't set them itself. */
  item_defaults?: Settings;
  /** "fit": every item fills the container; "card": likewise, but one item is shown at a time. */
  layout?: 'vertical' | 'horizontal' | 'fit' | 'card';
  pack?: 'start' | 'center' | 'end' | 'justify';
  align?: 'start' | 'center' | 'end' | 'stretch';
  scroll?: 'vertical' | 'horizontal' | false;
}

/**
 * Holds items: in the flow, docked at an edge, or laid over its area. Docked items stand outside the flow and
 * outside what scrolls; the first one lies at the edge, the next one inside it.
 */
export class Container extends Component {
  static override css = `${Component.css} q-container`;

  declare readonly settings: ContainerSettings;

  /** Holds the flow, and scrolls. */
  protected body!: HTMLElement;
  private content_element: HTMLElement | undefined;
  /** Holds the body between items docked left and right, once there are any. */
  private row: HTMLElement | undefined;
  private held: Component[] = [];
  private cards: Cards | undefined;

  override build(): void {
    const { layout, pack, align, scroll, items } = this.settings;
    this.body = document.createElement('div');
    this.body.className = 'q-body';
    this.element.append(this.body);
    if (layout) this.body.classList.add(`q-${layout}`);
    if (layout === 'card') this.cards = new Cards(this);
    if (pack) this.body.classList.add(`q-pack-${pack}`);
    if (align) this.body.classList.add(`q-align-${align}`);
    if (scroll) this.setScroll(scroll);
    super.build();
    if (items) this.addAll(items);
  }

  protected override get contentElement(): HTMLElement {
    if (!this.content_element) {
      this.content_element = document.createElement('div');
      this.content_element.className = 'q-content';
      this.body.prepend(this.content_element);
    }
    return this.content_element;
  }

  // Items

  /** Every item, docked and laid-over ones too. */
  get items(): readonly Component[] {
    return this.held;
  }

  /** The items of the flow: pages, rows, cells. */
  get pages(): Component[] {
    return this.held.filter(item => isInFlow(item));
  }

  /** The item inside with that id, at any depth, also while a newer component elsewhere has taken the id over. */
  findInside(id: string): Component | undefined {
    for (const item of this.held) {
      const found = item.id === id ? item : item instanceof Container && item.findInside(id);
      if (found) return found;
    }
    return undefined;
  }

  /** Adds one item, at the end or at a position that counts every item. One that sits elsewhere moves. */
  add<C extends Component>(item: C, position?: number): C;
  add(item: Description, position?: number): Component;
  add(item: Description | Component, position = this.held.length): Component {
    const added = createItem(item, this.settings.item_defaults);
    if (this.isDestroyed) {
      // A late step of a screen that is gone leaves nothing behind.
      if (!added.parent) added.destroy();
      return added;
    }
    added.parent?.forget(added);
    added.parent = this;
    const at = Math.min(position, this.held.length);
    this.held.splice(at, 0, added);
    this.put(added, at);
    if (isInFlow(added)) this.cards?.take(added);
    this.fire('add', added);
    return added;
  }

  /** Adds several items, leaving out empty entries. */
  addAll(items: Items, position = this.held.length): Component[] {
    let at = position;
    return items.filter(Boolean).map(item => this.add(item as Description, at++));
  }

  /** Ends all items; docked ones only if that is said. */
  removeAll({ docked = false } = {}): void {
    for (const item of [...this.held]) if (docked || !item.settings.docked) item.destroy();
  }

  /** Puts other items in place of all but the docked ones. */
  replaceItems(items: Items): Component[] {
    this.removeAll();
    return this.addAll(items);
  }

  /** Puts a new item in the place of one, which ends. A page that was active stays so, and no event tells of it. */
  exchange(before: Component, item: Settings): Component {
    const made = createItem(item, this.settings.item_defaults);
    const at = this.held.indexOf(before);
    if (isInFlow(before) && isInFlow(made)) {
      before.parent = undefined;
      made.parent = this;
      this.held[at] = made;
      before.element.replaceWith(made.element);
      this.passOn(before, made);
      this.fire('add', made);
    } else this.add(made, at);
    before.destroy();
    return made;
  }

  /** The active page has a new one in its place. */
  protected passOn(before: Component, page: Component): void {
    if (this.cards?.active === before) this.cards.active = page;
  }

  /** For an item that ends or moves: it no longer counts here. */
  forget(item: Component): void {
    const index = this.pages.indexOf(item);
    const at = this.held.indexOf(item);
    if (at >= 0) this.held.splice(at, 1);
    item.parent = undefined;
    if (!this.isDestroyed) this.cards?.release(item, index);
  }

  protected override destroyInner(): void {
    for (const item of [...this.held]) item.destroy();
  }

  /** Puts the element of a new item into its place. */
  protected put(item: Component, at: number): void {
    const { docked } = item.settings;
    if (docked) this.dock(item, docked, at);
    else if (item.settings.laid_over) {
      this.layOver(item);
      layersChanged(item);
    } else {
      const next = this.held.slice(at + 1).find(isInFlow);
      this.body.insertBefore(item.element, next?.element ?? null);
    }
  }

  private layOver({ element, settings }: Component): void {
    if (settings.read === 'first') this.element.prepend(element);
    else if (settings.read) this.body.append(element);
    else this.element.append(element);
  }

  private dock(item: Component, edge: Edge, at: number): void {
    const across = edge === 'left' || edge === 'right';
    item.element.classList.add(`q-docked-${edge}`);
    if (across && !this.row) {
      this.row = document.createElement('div');
      this.row.className = 'q-row';
      this.body.replaceWith(this.row);
      this.row.append(this.body);
    }
    const beside = this.held.filter(other => other !== item && other.settings.docked === edge);
    const next = beside.find(other => this.held.indexOf(other) > at) ?? beside.find(isReadAfterFlow);
    const neighbour = next?.element ?? (across ? this.body : (this.row ?? this.body));
    if (edge === 'top' || edge === 'left') neighbour.before(item.element);
    else neighbour.after(item.element);
  }

  // Scrolling

  setScroll(direction: 'vertical' | 'horizontal' | false): void {
    this.body.classList.toggle('q-scroll-vertical', direction === 'vertical');
    this.body.classList.toggle('q-scroll-horizontal', direction === 'horizontal');
  }

  /** How far the flow is scrolled, in px. */
  get scrollOffset(): { left: number; top: number } {
    return { left: this.body.scrollLeft, top: this.body.scrollTop };
  }

  /** The offset at the very end of what is scrolled, in px. */
  get greatestOffset(): { left: number; top: number } {
    const { scrollWidth, clientWidth, scrollHeight, clientHeight } = this.body;
    return { left: scrollWidth - clientWidth, top: scrollHeight - clientHeight };
  }

  scrollTo(offset: { left?: number; top?: number }, animated = false): void {
    this.body.scrollTo({ ...offset, behavior: animated ? 'smooth' : 'instant' });
  }

  /** Brings an inner element to the top of what is scrolled, with `room` px above it. */
  scrollToElement(element: Element, room = 0): void {
    const top = element.getBoundingClientRect().top - this.body.getBoundingClientRect().top;
    this.scrollTo({ top: this.body.scrollTop + top - room }, true);
  }

  // Pages: the card layout shows one at a time, a carousel lays them side by side. A plain container, which stands
  // in for a carousel on tablets, has none active.

  get activeItem(): Component | undefined {
    return this.cards?.active;
  }

  get activeIndex(): number {
    return this.activeItem ? this.pages.indexOf(this.activeItem) : -1;
  }

  next(animated?: boolean): void {
    this.setActive(this.activeIndex + 1, animated);
  }

  previous(animated?: boolean): void {
    this.setActive(this.activeIndex - 1, animated);
  }

  /** Goes to a page, by its place or itself; one that isn't there changes nothing. */
  setActive(page: number | Component, animated = true): void {
    this.cards?.setActive(page, animated);
  }
}

const isReadAfterFlow = ({ settings }: Component): boolean => settings.read === 'after_flow';

/** Docked and laid-over items are neither pages nor rows. */
export function isInFlow(item: Component): boolean {
  return !item.settings.docked && !item.settings.laid_over;
}

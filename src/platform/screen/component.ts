import { type Content, contentText } from '../markup';
import { after, type Task } from '../tasks';
import type { Container } from './container';
import { showContent } from './content';
import type { Edge, EventArguments, EventName, Length, Listener, Motion, OwnSettings } from './description';
import { Listeners, type ListenOptions } from './events';
import { layersChanged } from './layers';
import { durationOf, play, wasFarFromPlace } from './motion';
import { stopWatching, watchPainting } from './painting';
import { type ComponentClass, find, leave, newId } from './registry';
import { isAskedFor } from './taps';
import { letBeThere, letLeaveBeSeen, reaction, time_to_aim } from './unseen';
import type { WayBack } from './way_back';

/** So long, in ms, a hidden screen waits to be opened again before it ends. */
const hidden_life = 2000;

const sizes = ['width', 'height', 'min_height', 'top', 'left', 'right', 'margin'] as const;
type Sizes = Pick<ComponentSettings, (typeof sizes)[number]>;

/** What every component knows, whatever its class. */
export interface ComponentSettings {
  id?: string | number;
  /** A second name, by which code that knows the component's surroundings finds it: which button of a message box. */
  item_id?: string;
  /** Style classes, separated by blanks; those of the class stay. */
  cls?: string;
  content?: Content;
  /** What it is to a screen reader, where its class doesn't say so. */
  role?: 'main' | 'navigation' | 'heading' | 'group' | 'img' | 'status' | 'alert';
  /** What a screen reader calls it, where no text on the screen names it. */
  spoken_name?: string;
  own?: Partial<OwnSettings>;
  /** They add up with those of class and container: none takes the place of another. */
  listeners?: { [E in EventName]?: Listener | readonly Listener[] };
  /** What becomes of it once it is hidden, after its listeners have heard of that; else it stays to be shown again. */
  once_hidden?: 'ends' | 'ends_later' | 'returns';
  /** What the phone's back key does while this is on the screen. */
  back?: WayBack;

  hidden?: boolean;
  disabled?: boolean;
  /** Style class of the disabled state, where the usual look doesn't fit. */
  disabled_class?: string;
  show_motion?: Motion | false;
  hide_motion?: Motion | false;

  width?: Length;
  height?: Length;
  min_height?: Length;
  top?: Length;
  left?: Length;
  right?: Length;
  /** One to four lengths, as in CSS. */
  margin?: Length;
  opacity?: number;
  /** Stacking order among the items of one container; higher is in front. */
  z?: number;
  /** An inline style text. */
  style?: string;

  // As an item of a container
  docked?: Edge;
  /** The item's share of a horizontal or vertical layout. */
  flex?: number;
  /** Lies over the container's area: no page, and not moved with pages. Sheets always do. */
  laid_over?: boolean;
  /**
   * What is laid over is read, and reached by keys, after all else, unless it comes first or right after the flow. So
   * does what is docked at the foot, before whatever else is.
   */
  read?: 'first' | 'after_flow';
  full_screen?: boolean;
}

/**
 * A piece of screen with an element of its own. Made by `create`, which gives the constructor settings that are
 * already merged from class and description, calls `build`, and fires `initialize`.
 */
export class Component {
  /** Settings that an instance has unless its description says otherwise. */
  static defaults: ComponentSettings = {};
  /** The element's tag, and the layer's own style classes. */
  static tag = 'div';
  static css = 'q-component';
  /** Sheets and their like: hidden until shown, whatever they are added to. */
  static starts_hidden = false;

  readonly element: HTMLElement;
  readonly id: string;
  readonly own: OwnSettings;
  readonly item_id: string | undefined;
  parent: Container | undefined;

  protected readonly listeners = new Listeners(this);
  private is_destroyed = false;
  private leaving: Task | undefined;
  protected motion: Animation | undefined;
  private shown_text = '';
  /** Ends the time for which it is disabled. */
  private enabling: Task | undefined;

  constructor(readonly settings: ComponentSettings) {
    const made = this.constructor as ComponentClass & typeof Component;
    this.element = document.createElement(made.tag);
    this.element.className = `${made.css} ${settings.cls ?? ''}`.trim();
    this.own = { ...settings.own } as OwnSettings;
    this.item_id = settings.item_id;
    this.id = settings.id === undefined ? newId() : String(settings.id);
    this.element.classList.toggle('q-hidden', settings.hidden ?? made.starts_hidden);
    for (const [event, listeners] of Object.entries(settings.listeners ?? {})) {
      for (const listener of [listeners ?? []].flat()) this.on(event as EventName, listener);
    }
  }

  /** Makes what is inside. Runs once, after the constructors of all classes. */
  build(): void {
    const { settings } = this;
    if (settings.style) this.element.style.cssText = settings.style;
    if (settings.laid_over) this.element.classList.add('q-laid-over');
    if (settings.full_screen) this.element.classList.add('q-full-screen');
    this.setSizes(settings);
    if (settings.opacity !== undefined) this.setOpacity(settings.opacity);
    if (settings.z !== undefined) this.element.style.zIndex = String(settings.z);
    if (settings.flex !== undefined) this.element.style.flex = `${settings.flex} ${settings.flex} 0`;
    if (settings.content !== undefined) this.setContent(settings.content);
    if (settings.role) this.element.role = settings.role;
    if (settings.role === 'heading') this.element.ariaLevel = '2';
    if (settings.spoken_name !== undefined) this.spokenElement.ariaLabel = settings.spoken_name;
    if (settings.disabled) this.setDisabled(true);
  }

  // Style classes. Those that begin with "q-" belong to the layer and stay out of sight.

  get classes(): string[] {
    return [...this.element.classList].filter(name => !name.startsWith('q-'));
  }

  set classes(names: string[]) {
    const layer = [...this.element.classList].filter(name => name.startsWith('q-'));
    this.element.className = [...layer, ...names].join(' ');
  }

  hasClass(name: string): boolean {
    return this.element.classList.contains(name);
  }

  /** Adds style classes, given one by one or in one text; each at most once. */
  addClass(...names: string[]): void {
    this.element.classList.add(...splitNames(names));
  }

  removeClass(...names: string[]): void {
    this.element.classList.remove(...splitNames(names));
  }

  toggleClass(name: string, on?: boolean): void {
    this.element.classList.toggle(name, on);
  }

  // Content

  /** The element that content goes to; classes with parts of their own name another. */
  protected get contentElement(): HTMLElement {
    return this.element;
  }

  /** The element that a screen reader speaks of. */
  protected get spokenElement(): HTMLElement {
    return this.element;
  }

  /** The markup text last set. */
  get content(): string {
    return this.shown_text;
  }

  /** Shows markup or plain text. Setting what is there already leaves alone what was drawn into it. */
  setContent(content: Content): void {
    const text = contentText(content);
    if (text === this.shown_text) return;
    this.shown_text = text;
    showContent(this.contentElement, content);
  }

  /** The first inner element that matches a selector. */
  query<E extends HTMLElement = HTMLElement>(selector: string): E | null {
    return this.element.querySelector<E>(selector);
  }

  // Size and look

  setSizes(given: Sizes): void {
    for (const name of sizes) {
      const value = given[name];
      if (value === undefined) continue;
      const length = typeof value === 'number' ? `${value}px` : value;
      this.element.style.setProperty(name.replace('_', '-'), length);
    }
  }

  /** Makes it see-through. At 0 it keeps its place, but nobody can touch what can't be seen, or come to it by keys. */
  setOpacity(opacity: number): void {
    this.element.style.opacity = String(opacity);
    this.element.style.visibility = opacity === 0 ? 'hidden' : '';
  }

  /** Where it stands on the screen, in px; all 0 while it is not drawn. */
  bounds(): DOMRect {
    return this.element.getBoundingClientRect();
  }

  // Showing and hiding

  /** The component's own flag, whatever its parents do. While it slides or fades out it is still shown. */
  get isHidden(): boolean {
    return this.hasClass('q-hidden');
  }

  show(motion: Motion | false = this.settings.show_motion ?? false): void {
    if (this.is_destroyed) return;
    if (this.leaving) this.stay();
    if (!this.isHidden) return;
    this.fire('beforeshow');
    this.motion?.cancel();
    this.appear();
    // A listener may measure it where it will stand, and may hide it again.
    this.fire('show');
    const stays = !this.isHidden && !this.leaving && !this.is_destroyed;
    if (motion && stays) this.motion = play(this.element, motion, 'in');
  }

  /** Brings the element into sight: of laid-over items with equal stacking, the one shown last is in front. */
  protected appear(): void {
    if (this.settings.laid_over) letBeThere(this.element);
    // Moved only when needed, as that takes its insides back to their start.
    const is_movable = this.settings.laid_over && !this.settings.read;
    const is_covered = is_movable && this.element.matches(':has(~ .q-component:not(.q-hidden))');
    if (is_covered) this.parent?.element.append(this.element);
    this.element.classList.remove('q-hidden');
    this.tellLayers();
  }

  hide(motion: Motion | false = this.settings.hide_motion ?? false): void {
    if (this.is_destroyed || this.isHidden) return;
    if (!this.leaving) {
      this.motion?.cancel();
      // A user who closes something knows what lies beneath.
      const [time, aiming] = isAskedFor() ? [time_to_aim, 0] : [reaction, time_to_aim];
      if (this.settings.laid_over) letLeaveBeSeen(this.element, motion ? time : 0, aiming);
    }
    if (!motion) this.finishHiding();
    else if (!this.leaving) {
      this.motion = play(this.element, motion, 'out');
      this.leaving = after(durationOf(motion), () => this.finishHiding());
      this.tellLayers();
    }
  }

  /** It slides or fades out, or what holds it does. */
  get isLeaving(): boolean {
    return this.leaving !== undefined || (this.parent?.isLeaving ?? false);
  }

  /** At that time it slid in, or what holds it did, and was so far away that nobody can have aimed at it. */
  wasArriving(time: number): boolean {
    return wasFarFromPlace(this.motion, time) || (this.parent?.wasArriving(time) ?? false);
  }

  private stay(): void {
    this.leaving?.cancel();
    this.leaving = undefined;
    this.motion?.cancel();
  }

  private finishHiding(): void {
    this.stay();
    this.element.classList.add('q-hidden');
    this.tellLayers();
    this.fire('hide');
    const { once_hidden } = this.settings;
    if (once_hidden === 'ends') this.destroy();
    else if (once_hidden === 'returns') this.show();
    else if (once_hidden === 'ends_later') endLater(this.id);
  }

  private tellLayers(): void {
    if (this.settings.laid_over) layersChanged(this);
  }

  /** Takes the component off the screen and back without events and without a change of the hidden flag. */
  setDrawn(drawn: boolean): void {
    this.element.classList.toggle('q-undrawn', !drawn);
  }

  // Events

  on<E extends EventName>(
    event: E,
    listener: (component: this, ...details: EventArguments[E]) => unknown,
    options?: ListenOptions,
  ): void {
    if (this.is_destroyed) return;
    this.listeners.add(event, listener as Listener, options);
    if (event === 'painted') watchPainting(this);
  }

  /** Removes every listener, those of class and description too; the component goes on working. */
  clearListeners(): void {
    this.listeners.clear();
  }

  /** Runs the listeners; false when one of them answered false. */
  fire<E extends EventName>(event: E, ...details: EventArguments[E]): boolean {
    return this.listeners.fire(event, details);
  }

  /** Changes something that its listeners don't hear of. */
  silently(change: () => void): void {
    this.listeners.silently(change);
  }

  // Enabled state

  get isDisabled(): boolean {
    return this.element.getAttribute('aria-disabled') === 'true';
  }

  /** A disabled component runs no handler of its own, but listeners on its element still hear the tap. */
  setDisabled(disabled: boolean): void {
    this.enabling?.cancel();
    if (disabled) this.element.setAttribute('aria-disabled', 'true');
    else this.element.removeAttribute('aria-disabled');
    const names = splitNames([this.settings.disabled_class ?? 'q-disabled']);
    for (const name of names) this.element.classList.toggle(name, disabled);
  }

  /** For what must not happen twice by one double tap, or before the user has seen what the first tap has done. */
  disableFor(time: number): void {
    this.setDisabled(true);
    this.enabling = after(time, () => this.setDisabled(false));
  }

  // End

  get isDestroyed(): boolean {
    return this.is_destroyed;
  }

  /** Ends the component and all it holds at once. Later calls on it do nothing. */
  destroy(): void {
    if (this.is_destroyed) return;
    this.is_destroyed = true;
    this.stay();
    this.destroyInner();
    this.parent?.forget(this);
    this.tellLayers();
    stopWatching(this);
    this.element.remove();
    leave(this);
    this.fire('destroy');
    this.clearListeners();
  }

  protected destroyInner(): void {}
}

/** A screen that is opened again meanwhile goes on as it was. */
function endLater(id: string): void {
  after(hidden_life, () => {
    const found = find(id);
    if (found?.isHidden) found.destroy();
  });
}

function splitNames(names: string[]): string[] {
  return names.flatMap(name => name.split(/\s+/)).filter(Boolean);
}

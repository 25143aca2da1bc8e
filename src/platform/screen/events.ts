import type { Component } from './component';
import type { EventName, Listener, Touch } from './description';
import { ownerOf } from './registry';
import { hearScrollEnd } from './scroll_end';

interface Entry {
  listener: Listener;
  once: boolean;
  /** Only touches of inner elements that match this selector. */
  within: string | undefined;
}

export interface ListenOptions {
  once?: boolean;
  within?: string;
}

const touch_events: Partial<Record<EventName, string>> = { tap: 'click', touchstart: 'pointerdown' };
const scroll_events: readonly EventName[] = ['scroll', 'scrollend'];

/** The listeners of one component. What makes a component work is not among them, so all may be removed. */
export class Listeners {
  private readonly entries = new Map<EventName, Entry[]>();
  private readonly heard = new Set<EventName>();
  private is_silent = false;

  constructor(private readonly component: Component) {}

  add(event: EventName, listener: Listener, options: ListenOptions = {}): void {
    const entries = this.entries.get(event) ?? [];
    this.entries.set(event, [...entries, { listener, once: options.once ?? false, within: options.within }]);
    if (this.heard.has(event)) return;
    this.heard.add(event);
    if (event in touch_events) this.hearTouches(event);
    else if (scroll_events.includes(event)) this.hearScrolling(event);
  }

  clear(): void {
    this.entries.clear();
  }

  silently(change: () => void): void {
    const was_silent = this.is_silent;
    this.is_silent = true;
    change();
    this.is_silent = was_silent;
  }

  /** Runs the listeners; false when one of them answered false. One that throws stops neither the others nor us. */
  fire(event: EventName, details: unknown[]): boolean {
    if (this.is_silent) return true;
    let agreed = true;
    for (const entry of this.entries.get(event) ?? []) {
      // An earlier one may have removed it, or ended the component.
      if (!this.entries.get(event)?.includes(entry)) continue;
      let given = details;
      if (entry.within) {
        const touch = details[0] as Touch;
        const target = touch.target.closest(entry.within);
        if (!target || !this.component.element.contains(target)) continue;
        given = [{ ...touch, target }];
      }
      if (entry.once)
        this.entries.set(
          event,
          this.entries.get(event)!.filter(other => other !== entry),
        );
      try {
        if (entry.listener(this.component, ...given) === false) agreed = false;
      } catch (error) {
        reportError(error);
      }
    }
    return agreed;
  }

  // One listener on the element serves all that are added here, those for inner elements too.
  private hearTouches(event: EventName): void {
    this.component.element.addEventListener(touch_events[event]!, happened => {
      if (this.component.isDisabled) return;
      const target = happened.target as Element;
      this.fire(event, [{ target, owner: ownerOf(target), event: happened } satisfies Touch]);
    });
  }

  // What scrolls is the component's body; what scrolls further inside doesn't count.
  private hearScrolling(event: EventName): void {
    const hear = (happened: Event) => {
      const target = happened.target as Element;
      if (target.matches('.q-body') && ownerOf(target) === this.component) this.fire(event, []);
    };
    const { element } = this.component;
    if (event === 'scrollend') hearScrollEnd(element, hear);
    else element.addEventListener(event, hear, { capture: true, passive: true });
  }
}

/** What has come, changed or gone a moment ago: a finger that came down before it could be seen didn't mean it. */

import { goesByKeys } from './keyboard_focus';
import { afterPainting } from './painting';

/** Nobody has seen something and aimed at it within so many ms. */
export const reaction = 180;
/** A busy phone may hear of a finger so many ms late. */
const longest_delay = 2000;
/** What can be tapped. Titles stay in reach: keys and screen readers begin there. */
const tappable = 'button, a, input, .q-item, [tabindex="0"]';

interface News {
  elements: readonly Element[];
  /** Where something has gone from, so that what it uncovers takes no tap that was aimed at it. */
  place?: DOMRect;
  /** From when on a finger can have meant it. */
  seen_at: number;
  /** The user awaits it, and may tap once more before it is there. */
  is_awaited?: boolean;
}

let news: News[] = [];
/** What is out of reach here, and for how many reasons. Others keep things out of reach, too. */
const held = new Map<HTMLElement, number>();

/** This follows from what the user has done, who awaits it: a finger may mean it as soon as it is there. */
export function letBeThere(...elements: Element[]): void {
  const item = add({ elements, is_awaited: true });
  // What has made it may go on for long.
  queueMicrotask(() => {
    item.seen_at = performance.now();
  });
}

/** This comes unasked, such as a message or late results: it takes no tap before somebody can have seen it. */
export function letBeSeen(...elements: HTMLElement[]): void {
  const letBeReached = keepOutOfReach(elements);
  void letReact({ elements }).then(letBeReached);
}

/** This stays where it is, and from now on means something else: what was aimed at it before does nothing. */
export function letChangeBeSeen(element: Element): void {
  void letReact({ elements: [element] });
}

/** This goes unasked: what it uncovers takes no tap that was aimed at it. */
export function letLeaveBeSeen(element: Element): void {
  void letReact({ elements: [], place: element.getBoundingClientRect() }, [element]);
}

/**
 * This goes, as the user wants. Until it has gone, and could be seen to go for so many ms also on a busy phone, something
 * clear in its place takes the taps that may still be meant for it.
 */
export async function keepPlace(element: HTMLElement, time: number): Promise<void> {
  const place = element.getBoundingClientRect();
  if (getComputedStyle(element).pointerEvents === 'none') return;
  const stand_in = document.createElement('div');
  stand_in.className = 'q-gone';
  const { left, top, width, height } = place;
  stand_in.style.cssText = `left: ${left}px; top: ${top}px; width: ${width}px; height: ${height}px`;
  element.closest('.q-viewport')?.append(stand_in);
  await letReact({ elements: [], place }, [element], time);
  stand_in.remove();
}

/**
 * Waits until what changes is painted and no longer moves or fades, nor a layer in it, and then for as long as somebody
 * needs to react. Who has asked for the change reacts while it goes on: their time, if given, runs from its first picture.
 */
async function letReact(
  change: Omit<News, 'seen_at'>,
  moving: readonly Element[] = change.elements,
  time_from_start?: number,
): Promise<void> {
  const item = add(change);
  await new Promise<void>(afterPainting);
  const begun = performance.now();
  const motions = moving
    .flatMap(element => element.getAnimations({ subtree: true }))
    .filter(({ effect }) => {
      const { target } = effect as KeyframeEffect;
      const is_whole = target && (moving.includes(target) || target.matches('.q-laid-over'));
      // What moves for ever does so in its place.
      return is_whole && Number.isFinite(effect!.getComputedTiming().endTime);
    });
  if (motions.length > 0) {
    await Promise.allSettled(motions.map(({ finished }) => finished));
    await new Promise<void>(afterPainting);
  }
  const time = time_from_start === undefined ? reaction : begun + time_from_start - performance.now();
  item.seen_at = performance.now() + Math.max(time, 0);
  await new Promise(resolve => setTimeout(resolve, time));
}

/** Gives the way to end it. What has come twice stays out of reach until both could be seen. */
function keepOutOfReach(elements: readonly HTMLElement[]): () => void {
  // Keys go to what they have reached, and may do so at once.
  if (goesByKeys()) return () => {};
  const controls = elements
    .flatMap(element =>
      element.matches(tappable) ? element : [...element.querySelectorAll<HTMLElement>(tappable)],
    )
    .filter(control => !control.inert || held.has(control));
  for (const control of controls) {
    held.set(control, (held.get(control) ?? 0) + 1);
    control.inert = true;
  }
  return () => {
    for (const control of controls) {
      const others = held.get(control)! - 1;
      if (others > 0) held.set(control, others);
      else held.delete(control);
      control.inert = others > 0;
    }
  };
}

/** What lies there, the uppermost first, without what only keeps the place of a layer that has been closed. */
export const elementsAt = (x: number, y: number): Element[] =>
  document.elementsFromPoint(x, y).filter(element => !element.matches('.q-gone'));

/** What is seen there. A web view gives the taps of what is out of reach to a neighbour, or to what lies beneath. */
export function seenAt(x: number, y: number): Element | null {
  const controls = [...held.keys()];
  for (const control of controls) control.inert = false;
  const found = document.elementFromPoint(x, y);
  for (const control of controls) control.inert = true;
  return found;
}

function add(given: Omit<News, 'seen_at'>): News {
  const item = { ...given, seen_at: Number.POSITIVE_INFINITY };
  const still_needed = performance.now() - longest_delay;
  news = [...news.filter(({ seen_at }) => seen_at > still_needed), item];
  return item;
}

/** Shows something that nobody has asked for: the layers that come with it have to be seen. */
export function showUnasked(show: () => void): void {
  const layers = () => document.querySelectorAll<HTMLElement>('.q-laid-over, dialog');
  const before = new Set(layers());
  show();
  for (const layer of layers()) if (!before.has(layer)) letBeSeen(layer);
}

/** What lies over the screen and holds it, if anything does. */
export const layerOf = (element: Element): Element | null => element.closest('.q-laid-over, dialog');

/** Whether a finger that came down at that time can't have meant this; what is awaited, only so many ms later. */
export function isUnseen(control: Element, time: number, margin = 0): boolean {
  return news.some(
    ({ elements, seen_at, is_awaited }) =>
      time < seen_at + (is_awaited ? margin : 0) && elements.some(element => element.contains(control)),
  );
}

/** Whether a finger that came down there and then was meant for something that has gone since. */
export function wasCovered(x: number, y: number, time: number): boolean {
  const isThere = ({ left, right, top, bottom }: DOMRect) =>
    x >= left && x <= right && y >= top && y <= bottom;
  return news.some(({ place, seen_at }) => place && time < seen_at && isThere(place));
}

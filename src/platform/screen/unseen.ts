/**
 * What has come, changed or gone a moment ago: a finger that came down before it could be seen didn't mean it. This is the
 * second of the rules in `taps.ts`.
 */

import { arrivalOf, partWay, passingMotions } from './motion';
import { afterPainting } from './painting';

/** Nobody has seen the first picture of something and touched it within so many ms. */
export const reaction = 200;
/** What has slid over a screen, or been uncovered, is there for so many ms before a finger is that was aimed at it. */
export const time_to_aim = 150;
/** What slides away uncovers the screen bit by bit: so many parts of its way are told apart. */
const parts_of_way = 4;
/** By ear it takes so many ms more to notice where the focus is now. */
const time_to_hear = 400;
/** A busy phone may hear of a finger so many ms late. */
export const longest_delay = 2000;

type Place = Pick<DOMRect, 'left' | 'right' | 'top' | 'bottom'>;

interface News {
  elements: readonly Element[];
  /** Where something has gone from, so that what it uncovers takes no tap that was aimed at it. */
  place?: Place;
  /** From when on a finger can have meant it. */
  seen_at: number;
  /** The user awaits it, and may tap once more before it is there. */
  is_awaited?: boolean;
}

let news: News[] = [];

/** On a screen that begins nothing has come or gone yet. */
export function forgetNews(): void {
  news = [];
}

/** The user has asked for this: a finger may mean it as soon as it is there. */
export function letBeThere(...elements: Element[]): void {
  const item = add({ elements, is_awaited: true });
  // What has made it may go on for long.
  queueMicrotask(() => {
    item.seen_at = performance.now();
  });
}

/**
 * This comes unasked, or means something else from now on: it takes no tap before it stands and the user has had the time
 * to react to its first picture.
 */
export function letBeSeen(element: Element | readonly Element[]): void {
  const elements = element instanceof Element ? [element] : element;
  const is_layer = elements.some(each => each.matches('.q-laid-over'));
  void noteWhenSeen(add({ elements }), is_layer ? time_to_aim : 0);
}

/**
 * These are drawn anew, and look as they did: what stands now is as new as what stood there, and no newer. Else rows that
 * each reply draws once more would take no tap for as long as replies come.
 */
export function beSeenLike(successors: ReadonlyMap<Element, Element>): void {
  for (const item of news) item.elements = item.elements.map(element => successors.get(element) ?? element);
}

/** This goes: what it uncovers takes no tap that was aimed at it. Layers that the user closes say so by themselves. */
export function letLeaveBeSeen(element: Element, time = reaction, aiming = time_to_aim): void {
  const place = element.getBoundingClientRect();
  // What lets taps through, or lies beneath something itself, uncovers nothing.
  const hit = document.elementFromPoint(place.x + place.width / 2, place.y + place.height / 2);
  if (element.contains(hit)) void noteWhenUncovered(add({ elements: [], place }), element, time, aiming);
}

/** Shows something that nobody has asked for: the layers that come with it have to be seen. */
export function showUnasked(show: () => void): void {
  const layers = () => document.querySelectorAll('.q-laid-over, dialog');
  const before = new Set(layers());
  show();
  letBeSeen([...layers()].filter(layer => !before.has(layer)));
}

/** Whether a finger that came down there and then can't have meant this. What is awaited takes `margin` ms more. */
export function isUnseen(
  control: Element,
  { x, y, time }: { x: number; y: number; time: number },
  margin = 0,
): boolean {
  const isThere = ({ left, right, top, bottom }: Place) => x >= left && x <= right && y >= top && y <= bottom;
  return news.some(
    ({ elements, place, seen_at, is_awaited }) =>
      time < seen_at + (is_awaited ? margin : 0) &&
      (elements.some(element => element.contains(control)) || (place && isThere(place))),
  );
}

/** Whether this has come or changed unasked so shortly before a key was pressed on it that another control was meant. */
export function isUnnoticed(control: Element, time: number): boolean {
  return news.some(
    ({ elements, seen_at, is_awaited }) =>
      !is_awaited && time < seen_at + time_to_hear && elements.some(element => element.contains(control)),
  );
}

function add(given: Omit<News, 'seen_at'>): News {
  const item = { ...given, seen_at: Number.POSITIVE_INFINITY };
  const still_needed = performance.now() - longest_delay;
  news = [...news.filter(({ seen_at }) => seen_at > still_needed), item];
  return item;
}

/**
 * It can be meant once the user has reacted to the first picture of its change, and it has stood for as long as aiming
 * takes.
 */
async function noteWhenSeen(item: News, aiming: number): Promise<void> {
  const { begun, motions } = await firstPicture(item);
  const arrival = arrivalOf(motions);
  const reckon = () => {
    item.seen_at = Math.max(begun + reaction, timeOf(motions, arrival, begun) + aiming);
  };
  reckon();
  // A slow phone may take a while to set off.
  await Promise.allSettled(motions.map(({ ready }) => ready));
  reckon();
}

/** The same for what lies beneath something that goes: each place as soon as it has been free for as long as aiming takes. */
async function noteWhenUncovered(item: News, element: Element, time: number, aiming: number): Promise<void> {
  const { begun, motions: all } = await firstPicture({ elements: [element] });
  await Promise.allSettled(all.map(({ ready }) => ready));
  item.seen_at = begun + time;
  // A busy phone may have come to the end before it began to slide.
  const motions = all.filter(({ playState }) => playState !== 'idle');
  if (motions.length === 0) return;
  const step = arrivalOf(motions) / parts_of_way;
  for (let part = 0; part < parts_of_way; part++) {
    const now = partWay(motions, part * step, () => element.getBoundingClientRect());
    // It may slide behind something else, and covers nothing there.
    const place = sharedPart(item.place!, now);
    const free_at = timeOf(motions, (part + 1) * step, begun);
    add({ elements: [], place }).seen_at = free_at + aiming;
  }
}

function sharedPart(one: Place, other: Place): Place {
  return {
    left: Math.max(one.left, other.left),
    right: Math.min(one.right, other.right),
    top: Math.max(one.top, other.top),
    bottom: Math.min(one.bottom, other.bottom),
  };
}

/** When the change is painted first, and what moves these from then on. */
async function firstPicture(
  item: Pick<News, 'elements'>,
): Promise<{ begun: number; motions: readonly Animation[] }> {
  await new Promise<void>(afterPainting);
  const motions = passingMotions().filter(motion => isMovedBy(motion, item.elements));
  return { begun: performance.now(), motions };
}

/**
 * When motions have gone so much of their time. The web view moves things without the page, which hears of their end late
 * while it is busy.
 */
function timeOf(motions: readonly Animation[], share: number, begun: number): number {
  const times = motions.map(
    ({ startTime, effect }) =>
      Number(startTime ?? begun) + share * Number(effect!.getComputedTiming().endTime),
  );
  return Math.max(...times);
}

/** Whether that moves or fades one of them as a whole, or a layer in it. */
function isMovedBy({ effect }: Animation, elements: readonly Element[]): boolean {
  const { target } = effect as KeyframeEffect;
  if (!target) return false;
  return elements.some(
    element => target.contains(element) || (element.contains(target) && target.matches('.q-laid-over')),
  );
}

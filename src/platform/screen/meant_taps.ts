import { wasSeen } from './aim';
import { ownerOf } from './registry';
import {
  controls,
  noteDragged,
  noteFinger,
  noteResize,
  noteScrollEnd,
  noteScrolling,
  noteStep,
  noteWriting,
} from './sight';
import { layers, type Touch as Spot, surpriseWith } from './surprises';

/** Two taps that follow each other within so many ms, at most so many px apart, are a double tap. */
export const double_tap = { time: 500, way: 30 };
/** Who taps a field so many ms after something else most likely means it, and the focus alone does no harm. */
const time_to_field = 300;
/** Nobody has seen a new screen and aimed at it within so many ms. */
const reaction = 150;
/** A finger that goes further, in px, doesn't tap. */
const tap_way = 8;

interface Tap extends Spot {
  /** What it was meant for. */
  control: Element;
  /** The page that it has brought. */
  led_to?: Element;
}

let first: Tap | undefined;
/** Where and when a finger or a mouse came down. */
interface Touch extends Spot {
  pointer: number;
  is_mouse: boolean;
}

/** The latest ones, the newest last: a busy phone hears of several before it hears of the first one's click. */
let touches: Touch[] = [];
/** When the latest screen came. */
let new_screen = 0;

/**
 * A tap means what the eye saw. What has come, gone or moved by itself takes none until it could be seen, and what slides
 * away takes none at all. People also tap twice, out of habit or in haste, and by then the first tap may have closed or
 * opened something: the second one counts only for the control that the first one was meant for. Keys, screen readers and
 * code aren't held to that.
 */
export function guardTaps(): void {
  first = undefined;
  const capture = { capture: true };
  window.addEventListener('pointerdown', notePointer, capture);
  window.addEventListener('pointerup', noteLift, capture);
  // The web view scrolls from here on.
  window.addEventListener('pointercancel', noteDragged, capture);
  window.addEventListener('scroll', noteScrolling, { capture: true, passive: true });
  window.addEventListener('scrollend', noteScrollEnd, capture);
  window.addEventListener('resize', noteResize);
  window.addEventListener('popstate', noteBackKey, capture);
  window.addEventListener('input', noteTyping, capture);
  // Comes with a tap, never with a swipe. It would give a field the focus, and open the phone's keyboard.
  window.addEventListener('mousedown', guard, capture);
  window.addEventListener('click', guard, capture);
}

/** When the finger came down whose tap this is; a busy phone hears of it late. A key has no such moment. */
export function touchTime(tap: Event): number {
  const touch = touches.findLast(({ pointer }) => pointer === (tap as PointerEvent).pointerId);
  return touch?.time ?? tap.timeStamp;
}

function notePointer(event: PointerEvent): void {
  const { pointerId: pointer, pointerType, clientX: x, clientY: y, timeStamp: time } = event;
  touches = [...touches, { pointer, x, y, time, is_mouse: pointerType === 'mouse' }].slice(-8);
  noteFinger(true);
}

function noteLift({ clientX, clientY }: PointerEvent): void {
  // The finger may have come down before the app was there.
  const { x, y } = touches.at(-1) ?? { x: clientX, y: clientY };
  if (Math.hypot(clientX - x, clientY - y) > tap_way) noteDragged();
  else noteFinger(false);
}

/** Whoever went back by the phone's key has seen what their last tap did: the next one doesn't repeat it. */
function noteBackKey(): void {
  first = undefined;
  noteStep();
}

function noteTyping(event: Event): void {
  if (event instanceof InputEvent) noteWriting(event.target as Element);
}

/** The app shows another page, most likely since a tap has asked for it. */
export function noteNewPage(page: Element): void {
  noteNewScreen();
  if (first) first.led_to = page;
}

/** On a slow phone a new screen comes late, and who taps once more in vain still means the one before. */
export function noteNewScreen(): void {
  new_screen = performance.now();
}

function guard(event: MouseEvent): void {
  if (!event.isTrusted || event.detail === 0) {
    // What changes now answers a key or a screen reader.
    if (event.type === 'click') noteStep();
    return;
  }
  const control = controlOf(event.target as Element);
  const touch = touches.findLast(({ time }) => time <= event.timeStamp);
  const is_mouse = touch?.is_mouse ?? false;
  const longest = control.matches('input:not([type=checkbox]), textarea') ? time_to_field : double_tap.time;
  const before = first && isSecond(event, first, is_mouse, longest) ? first : undefined;
  const counts =
    !ownerOf(control)?.isLeaving &&
    (!before || isMeant(control, before) || wasNewsSeen(control, before, event.timeStamp)) &&
    (is_mouse || !touch || wasSeen(control, touch));
  if (counts) {
    if (event.type !== 'click') return;
    const { clientX: x, clientY: y, timeStamp: time } = event;
    first = { control, x, y, time };
    noteStep();
    return;
  }
  event.stopImmediatePropagation();
  event.preventDefault();
}

function isMeant(control: Element, before: Tap): boolean {
  return isSame(control, before.control) ? !hasLedOn(before) : isBeside(control, before);
}

/** It has come by itself after the first tap, and could be seen since. */
function wasNewsSeen(control: Element, { time }: Tap, now: number): boolean {
  const news = surpriseWith(control);
  return news !== undefined && news.since > time && news.seen_at <= now;
}

/** A bar that stays while the pages change has its arrow for each of them: this one has done its work. */
function hasLedOn({ led_to }: Tap): boolean {
  return led_to !== undefined && led_to.clientHeight > innerHeight / 2;
}

function isSecond(
  { clientX, clientY, timeStamp, detail }: MouseEvent,
  { x, y, time }: Tap,
  is_mouse: boolean,
  longest: number,
): boolean {
  // The clicks of a mouse are counted by its system.
  if (is_mouse && detail === 1) return false;
  const is_soon = timeStamp <= Math.max(time + longest, new_screen + reaction);
  return is_soon && Math.hypot(clientX - x, clientY - y) <= double_tap.way;
}

/** Nothing has changed where the first tap was: the second one is meant for a neighbour, such as the next key. */
function isBeside(control: Element, { control: touched, x, y }: Tap): boolean {
  const hit = document.elementFromPoint(x, y);
  return hit !== null && isSame(controlOf(hit), touched) && hit.closest(layers) === control.closest(layers);
}

/** What was drawn anew under the same id is the same control. */
function isSame(one: Element, other: Element): boolean {
  return one === other || (one.id !== '' && one.id === other.id);
}

function controlOf(target: Element): Element {
  return target.closest(controls) ?? ownerOf(target)?.element ?? target;
}

/**
 * A tap means what the eye saw. Four rules see to that on all screens:
 *
 * - It belongs to what the finger came down on, however late a busy phone hears of it.
 * - What could not be seen yet as the finger came down takes no tap: a new page or layer not before it is there, and
 *   what comes, changes or goes unasked only when somebody can have aimed at it (`letBeSeen`).
 * - A page that turns is tapped where it comes to rest. Where a layer slides away nothing takes a tap before it has gone.
 * - People also tap twice, out of habit or in haste, and by then the first tap may have closed or opened something: of
 *   two quick taps at one place the second counts only for the control that the first one was meant for.
 *
 * Keys, screen readers and code aren't held to that.
 */

import { isLaidOut } from './painting';
import { ownerOf } from './registry';
import { touchedAtRest } from './sliding';
import { isUnseen, layerOf, letBeThere, wasCovered } from './unseen';

/** What takes taps. */
const controls = 'button, a, input, select, textarea, label, summary, .q-item, [tabindex]';

/** Two taps that follow each other within so many ms, at most so many px apart, are a double tap. */
export const double_tap = { time: 500, way: 30 };
/** Who taps a field so many ms after something else most likely means it. */
const time_to_field = 300;
/** Nobody has seen a new screen and aimed anew at it within so many ms. */
const time_to_look = 150;

/** What changes later than so many ms after a tap has come by itself. */
const longest_answer = 500;

/** A finger or a mouse that came down. */
interface Touch {
  pointer: number;
  x: number;
  y: number;
  time: number;
  target: Element;
  /** What takes the tap there. */
  control: Element;
  /** It came down on something else, which had gone when a busy phone heard of it. */
  is_stray: boolean;
  is_mouse: boolean;
}

interface Tap extends Touch {
  /** The page that it has brought. */
  led_to?: Element;
}

/** The latest ones, the newest last: a busy phone hears of several before it hears of the first one's click. */
let touches: Touch[] = [];
/** The last tap that counted. */
let first: Tap | undefined;

export function guardTaps(): void {
  first = undefined;
  const capture = { capture: true };
  window.addEventListener('pointerdown', noteTouch, capture);
  // Whoever went back by the phone's key has seen what their last tap did: the next one doesn't repeat it.
  window.addEventListener('popstate', () => (first = undefined), capture);
  // Comes with a tap, never with a swipe. It would give a field the focus, and open the phone's keyboard.
  window.addEventListener('mousedown', guard, capture);
  window.addEventListener('click', guard, capture);
}

function noteTouch(event: PointerEvent): void {
  const { pointerId: pointer, pointerType, clientX: x, clientY: y, timeStamp: time } = event;
  const target = touchedAtRest(event);
  const touch = {
    pointer,
    x,
    y,
    time,
    target,
    control: controlOf(target),
    // A question lies over whatever goes.
    is_stray: !target.closest('dialog') && wasCovered(x, y, time),
    is_mouse: pointerType === 'mouse',
  };
  touches = [...touches.slice(-7), touch];
}

/** When the finger came down whose tap this is. A key has no such moment. */
export function touchTime(tap: Event): number {
  return touchBy(tap)?.time ?? tap.timeStamp;
}

function touchBy(event: Event): Touch | undefined {
  return touches.findLast(({ pointer }) => pointer === (event as PointerEvent).pointerId);
}

/** The app shows another page, most likely since a tap has asked for it. */
export function noteNewPage(page: Element): void {
  letBeThere(page);
  if (first) first.led_to = page;
}

/** Moves what a finger may aim at: at once where that follows from the user's last tap, else with the next one. */
export function moveWithTap(move: () => void): void {
  if (first && performance.now() - first.time < longest_answer) move();
  else window.addEventListener('click', move, { once: true });
}

function guard(event: MouseEvent): void {
  if (!event.isTrusted || event.detail === 0) return;
  // A press of the mouse, which also comes with a finger, doesn't say whose it is. Its time may be rounded.
  const touch = touchBy(event) ?? touches.findLast(({ time }) => time < event.timeStamp + 1);
  // The finger came down before the app was there.
  if (!touch) return;
  const hit = event.target as Element;
  const meant = whatWasMeant(hit, touch);
  const control = controlOf(meant);
  const counts = isLaidOut(meant) && isMeant(control, touch, event);
  if (counts && event.type === 'click') first = { ...touch, control };
  if (counts && meant === hit) return;
  event.stopImmediatePropagation();
  event.preventDefault();
  if (counts && event.type === 'click') tapAnew(meant, event as PointerEvent);
}

/**
 * What the finger came down on. Where that takes no taps itself, the web view looks for the nearest that does, but not
 * beneath a layer that has gone since.
 */
function whatWasMeant(hit: Element, { target, control, is_mouse }: Touch): Element {
  if (is_mouse || isSame(controlOf(hit), control)) return hit;
  if (!control.matches(controls) && layerOf(control) === layerOf(hit)) return hit;
  // Its words may have changed since.
  return target.isConnected ? target : control;
}

function isMeant(control: Element, touch: Touch, { detail }: MouseEvent): boolean {
  if (ownerOf(control)?.isLeaving) return false;
  const before = first && isAtPlaceOf(first, touch) ? first : undefined;
  // A tap only gives it the focus, which does no harm.
  const is_field = control.matches('input:not([type=checkbox], [type=radio]), textarea');
  // Who taps once more in vain, since a slow phone brings a new screen late, still means the one before.
  const is_unseen = touch.is_stray || isUnseen(control, touch.time, before && time_to_look);
  if (is_unseen && !touch.is_mouse && !is_field) return false;
  const longest = is_field ? time_to_field : double_tap.time;
  // The clicks of a mouse are counted by its system.
  const is_second = before && touch.time <= before.time + longest && !(touch.is_mouse && detail === 1);
  if (!is_second) return true;
  return isSame(control, before.control) ? !hasLedOn(before, control) : isBeside(control, before);
}

function isAtPlaceOf(first: Tap, { x, y }: Touch): boolean {
  return Math.hypot(x - first.x, y - first.y) <= double_tap.way;
}

/**
 * A bar that stays while the pages change has its arrow for each of them: this one has done its work. What has changed
 * out of sight leads nowhere.
 */
function hasLedOn({ led_to }: Tap, control: Element): boolean {
  if (!led_to || led_to.contains(control)) return false;
  const { left, right, height } = led_to.getBoundingClientRect();
  return height > innerHeight / 2 && left < innerWidth && right > 0;
}

/** Nothing has changed where the first tap was: the second one is meant for a neighbour, such as the next key. */
function isBeside(control: Element, { control: touched, x, y }: Tap): boolean {
  const hit = document.elementFromPoint(x, y);
  return hit !== null && isSame(controlOf(hit), touched) && layerOf(hit) === layerOf(control);
}

/** The web view has brought the tap to what has come there since. */
function tapAnew(target: Element, { clientX, clientY, detail, pointerId }: PointerEvent): void {
  const field = target.closest<HTMLElement>('input, textarea');
  field?.focus();
  const place = { clientX, clientY, detail, pointerId };
  target.dispatchEvent(
    new PointerEvent('click', { ...place, bubbles: true, cancelable: true, composed: true, view: window }),
  );
}

/** What was drawn anew under the same id is the same control. */
function isSame(one: Element, other: Element): boolean {
  return one === other || (one.id !== '' && one.id === other.id);
}

function controlOf(target: Element): Element {
  const found = target.closest(controls) ?? ownerOf(target)?.element ?? target;
  // The web view has a tap on a label followed by one on its field.
  return (found instanceof HTMLLabelElement && found.control) || found;
}

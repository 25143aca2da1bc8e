/**
 * A tap means what the user saw. These rules hold on all screens, for a finger and for a mouse, also when a busy phone hears
 * of them late:
 *
 * 1. A tap counts for what the finger came down on. A row that comes in above pushes "Save" away from under the finger: the
 *    tap saves all the same. A mouse that is let go of elsewhere taps nothing.
 * 2. What comes or changes by itself takes no tap before the user could see that, nor does what lies beneath something that
 *    goes. A rest ends just as the user taps "Skip": the set beneath isn't ticked. What the user has opened takes taps at
 *    once, or as soon as it has nearly slid into its place.
 * 3. The second of two quick taps at one place does nothing if the first has changed that place or the page. Two taps on
 *    "Next" turn one page, two on "+" add two.
 *
 * Keys and screen readers are held to the second rule alone, where the focus has gone on by itself. A key that is held
 * presses once, and no key presses what slides away. Code may always click.
 *
 * Pages that turn, and layers that the user opens and closes, need nothing for this. A screen says what nobody else knows:
 *
 * - `letBeSeen(element)`: it has just come by itself, or means something else now, such as a hint that a reply brings.
 *   `showUnasked(show)` says so of all layers that `show` opens.
 * - `letLeaveBeSeen(element)`: it is about to go by itself.
 * - `button.disableFor(2000)`: it must not act twice, wherever the second tap comes down on it, such as a wide "Next".
 * - `touchTime(tap)` tells when the finger came down, to a button that stands for something else after each tap, such as the
 *   tick of a set.
 */

import { gliding, partWay, passingMotions } from './motion';
import { isLaidOut } from './painting';
import { ownerOf } from './registry';
import { led_focus } from './screen_focus';
import { forgetNews, isUnnoticed, isUnseen, letBeThere, time_to_aim } from './unseen';

/** What takes taps. */
const controls = 'button, a, input, select, textarea, label, .q-label, summary, .q-item, [tabindex]';

/** What each key presses. Native ticks count it once by themselves; elsewhere it types or scrolls. */
const pressed_by: Record<string, string> = {
  Enter: ':not(textarea)',
  ' ': 'button, [role="button"], [role="option"], [role="checkbox"]',
};

/** Two taps that follow each other within so many ms, at most so many px apart, are a double tap. */
export const double_tap = { time: 500, way: 30 };
/** What comes later than so many ms after a tap comes unasked. */
const longest_answer = 500;

/** So far from a finger, in px, the web view looks for what it may mean. */
const width_of_finger = 24;

/** A finger that came down. */
interface Touch {
  pointer: number;
  x: number;
  y: number;
  time: number;
  /** What takes the tap there. */
  control: Element;
  /** The page that this is on was still far from its place. */
  is_early: boolean;
  /** Its tap has brought this page. */
  led_to?: Element;
}

/** The latest ones, the newest last: a busy phone hears of several before it hears of the first one's click. */
let touches: Touch[] = [];
let last_tap: Touch | undefined;

export function guardTaps(): void {
  last_tap = undefined;
  forgetNews();
  const capture = { capture: true };
  window.addEventListener('pointerdown', noteTouch, capture);
  // Comes with a tap, never with a swipe. It would give a field the focus, and open the phone's keyboard.
  window.addEventListener('mousedown', guard, capture);
  window.addEventListener('click', guard, capture);
  window.addEventListener('keydown', guardKeyDown, capture);
}

function noteTouch({ pointerId, clientX, clientY, timeStamp, target }: PointerEvent): void {
  touches = [...touches.slice(-7), touchAt(clientX, clientY, timeStamp, pointerId, target as Element)];
}

function touchAt(
  x: number,
  y: number,
  time: number,
  pointer: number,
  target = document.body as Element,
): Touch {
  const control = controlOf(atRest(() => document.elementFromPoint(x, y)) ?? target);
  return { pointer, x, y, time, control, is_early: ownerOf(control)?.wasArriving(time) ?? false };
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
  if (last_tap) last_tap.led_to = page;
}

/** Whether the user has most likely asked for what comes now, by their last tap. */
export function isAskedFor(): boolean {
  return last_tap !== undefined && performance.now() - last_tap.time < longest_answer;
}

function guard(event: MouseEvent): void {
  if (!event.isTrusted) return;
  if (event.detail === 0) return guardKey(event);
  // A press of the mouse, which also comes with a finger, doesn't say whose it is. Its time may be rounded.
  const touch = touchBy(event) ?? touches.findLast(({ time }) => time < event.timeStamp + 1);
  // The finger came down before the app was there.
  if (!touch) return;
  // A user who presses a mouse and lets go elsewhere has thought better of it.
  if ((event as PointerEvent).pointerType === 'mouse' && !isAtPlaceOf(touch, event)) {
    // Or has selected text, and the browser clicks what holds both places.
    const is_selection = touch.control.matches('input, textarea') && touch.control !== event.target;
    if (is_selection) event.stopImmediatePropagation();
    return;
  }
  const hit = controlOf(event.target as Element);
  // The first rule. It may have been drawn anew.
  const is_hit = isSame(touch.control, hit) || isNearest(hit, touch);
  const control = is_hit ? hit : touch.control;
  const counts = canBeMeant(control, touch);
  const is_click = event.type === 'click';
  if (counts && is_click) last_tap = { ...touch, control };
  if (counts && is_hit) return;
  event.stopImmediatePropagation();
  event.preventDefault();
  if (counts && is_click) tapAnew(control, event as PointerEvent);
}

/** Where nothing takes taps, the web view looks for the nearest that does. What only glides past there isn't meant. */
function isNearest(hit: Element, { control, x, y }: Touch): boolean {
  if (control.matches(controls)) return false;
  const { left, right, top, bottom } = partWay(passingMotions(), 1, () => hit.getBoundingClientRect());
  const way = [Math.max(left - x, 0, x - right), Math.max(top - y, 0, y - bottom)];
  return Math.hypot(...way) <= width_of_finger;
}

function guardKey(press: MouseEvent): void {
  const control = press.target as Element;
  if (control !== led_focus || !isUnnoticed(control, press.timeStamp)) return;
  press.stopImmediatePropagation();
  press.preventDefault();
}

function guardKeyDown(press: KeyboardEvent): void {
  const control = press.target as Element;
  const pressed = pressed_by[press.key];
  if (!pressed || !control.matches(pressed) || !(press.repeat || ownerOf(control)?.isLeaving)) return;
  press.stopImmediatePropagation();
  press.preventDefault();
}

function canBeMeant(control: Element, touch: Touch): boolean {
  return isLaidOut(control) && couldBeSeen(control, touch) && !isSpent(control, touch);
}

/** The second rule. */
function couldBeSeen(control: Element, touch: Touch): boolean {
  if (touch.is_early || ownerOf(control)?.isLeaving) return false;
  // To give a field the focus does no harm.
  if (control.matches('input:not([type=checkbox], [type=radio]), textarea')) return true;
  // A user who taps once more, since a slow phone brings a new screen late, still means the one before.
  const margin = last_tap && isAtPlaceOf(last_tap, touch) ? time_to_aim : 0;
  return !isUnseen(control, touch, margin);
}

/** The third rule. */
function isSpent(control: Element, touch: Touch): boolean {
  const before = last_tap;
  if (!before || touch.time > before.time + double_tap.time || !isAtPlaceOf(before, touch)) return false;
  return atRest(() => !isStillThere(before) || hasLedOn(before, control));
}

/** Looks at the screen as it will stand once the page that turns, or what glides to a known place, has arrived. */
function atRest<Found>(look: () => Found): Found {
  const isTurn = ({ id, effect }: Animation) =>
    id === gliding || ((effect as KeyframeEffect).target?.matches('.q-strip') ?? false);
  return partWay(document.getAnimations().filter(isTurn), 1, look);
}

function isAtPlaceOf(touch: Touch, { x, y }: Pick<Touch, 'x' | 'y'>): boolean {
  return Math.hypot(x - touch.x, y - touch.y) <= double_tap.way;
}

function isStillThere({ x, y, control }: Touch): boolean {
  const hit = document.elementFromPoint(x, y);
  return hit !== null && isSame(controlOf(hit), control);
}

/**
 * A bar that stays while the pages change has its arrow for each of them: the second tap would turn another one. A small
 * page, or one that has changed out of sight, leads nowhere.
 */
function hasLedOn({ led_to }: Touch, control: Element): boolean {
  if (!led_to || led_to.contains(control)) return false;
  const { left, right, height } = led_to.getBoundingClientRect();
  return height > innerHeight / 2 && left < innerWidth && right > 0;
}

/** Taps what the finger came down on: the web view has brought the tap to what stands there now. */
function tapAnew(control: Element, { clientX, clientY, detail, pointerId }: PointerEvent): void {
  if (control.matches('input, textarea')) (control as HTMLElement).focus();
  const place = { clientX, clientY, detail, pointerId };
  control.dispatchEvent(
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

declare global {
  /** For tests that walk through the app: whether a finger that comes down there now would do anything. */
  var takesTap: ((x: number, y: number) => boolean) | undefined;
}
if (import.meta.env.MODE === 'test') {
  globalThis.takesTap = (x, y) => {
    const touch = touchAt(x, y, performance.now(), 0);
    return canBeMeant(touch.control, touch);
  };
}

import { ownerOf } from './registry';

/** Two taps that follow each other within so many ms, at most so many px apart, are a double tap. */
export const double_tap = { time: 500, way: 30 };

const controls = 'button, a, input, select, textarea, label, summary, [tabindex], .q-item';
const layers = '.q-laid-over, dialog';

interface Tap {
  /** What it was meant for. */
  control: Element;
  x: number;
  y: number;
  time: number;
}

let first: Tap | undefined;
let is_mouse = false;

/**
 * People tap twice, out of habit or in haste, and by then the first tap may have closed or opened something: the
 * second one lands on what nobody aimed at. So it counts only for the control that the first one was meant for, and
 * nothing counts on a screen that slides away. Keys, screen readers and code aren't held to that.
 */
export function guardSecondTaps(): void {
  first = undefined;
  window.addEventListener('pointerdown', notePointer, { capture: true });
  // Comes with a tap, never with a swipe. It would give a field the focus, and open the phone's keyboard.
  window.addEventListener('mousedown', guard, { capture: true });
  window.addEventListener('click', guard, { capture: true });
}

function notePointer({ pointerType }: PointerEvent): void {
  is_mouse = pointerType === 'mouse';
}

function guard(event: MouseEvent): void {
  if (!event.isTrusted || event.detail === 0) return;
  const control = controlOf(event.target as Element);
  const meant = meantBy(event, control);
  if (event.type === 'click') {
    first = { control: meant, x: event.clientX, y: event.clientY, time: event.timeStamp };
  }
  if (isSame(control, meant) && !ownerOf(control)?.isLeaving) return;
  event.stopImmediatePropagation();
  event.preventDefault();
}

/** What a tap on a control was meant for. Somebody impatient taps on and on, and means one thing. */
function meantBy(event: MouseEvent, control: Element): Element {
  return first && isSecond(event, first) && !isBeside(control, first) ? first.control : control;
}

function isSecond({ clientX, clientY, timeStamp, detail }: MouseEvent, { x, y, time }: Tap): boolean {
  // The clicks of a mouse are counted by its system.
  if (is_mouse && detail === 1) return false;
  return timeStamp - time <= double_tap.time && Math.hypot(clientX - x, clientY - y) <= double_tap.way;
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

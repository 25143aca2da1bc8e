import { Followed, onceMore } from '../followed';
import type { Component } from './component';
import {
  isFocusLeft,
  isFocusLost,
  isReachable,
  isShown,
  layer,
  leadFocus,
  noteScreens,
} from './screen_focus';

/** Covers what lies beneath it, but is no screen of its own. */
const docked_keypad = '.q-keypad.q-docked';
/** What the layer puts around components. A carousel keeps its slots by itself. */
const parts = '.q-component, .q-body, .q-row, .q-strip, .q-slot';
/** Keeps the place of what is on its way. */
const coming_contents = '.q-waiting[aria-busy]';
/** How long that has the processor to itself, in ms. */
const head_start = 200;

/** Holds all screens. */
let root: HTMLElement;
/** The layers on the screen, the newest last. */
let open: HTMLElement[] = [];
/** What was taken out of reach here. */
let covered = new Set<HTMLElement>();
let is_due = false;

/** From now on this holds all screens. */
export function watchLayers(screens: HTMLElement): void {
  root = screens;
  open = [];
  covered = new Set();
  noteScreens(screens);
  window.addEventListener('focusout', noteLoss);
}

/** How often something has come to lie over the screen, or gone, or a page has taken the place of another. */
export const layer_changes = new Followed(0);

/**
 * To be called when a layer has come, goes or has its contents. What it covers can't be reached by keys and screen
 * readers until it has gone. They begin at the title of a layer that comes, and go on where they were when it has left.
 */
export function layersChanged(component: Component): void {
  layer_changes.change(onceMore);
  const changed = component.element.closest(`${layer}, ${docked_keypad}`);
  if (!changed) return;
  // What goes out of reach is styled anew, which would hold up contents that are about to come.
  if (changed.matches(coming_contents) || changed.querySelector(coming_contents))
    setTimeout(arrangeSoon, head_start);
  else arrangeSoon();
}

/** One page takes the place of another: keys and screen readers that were there come along, and find back. */
export function pageChanged(before: HTMLElement, page: HTMLElement): void {
  layer_changes.change(onceMore);
  if (isFocusLeft(before, page)) arrangeSoon();
}

/** What had the focus may have gone, such as a button that has done its work. */
function noteLoss({ target, relatedTarget }: FocusEvent): void {
  if (!relatedTarget) afterFrame(() => isFocusLost(target as HTMLElement) && arrange());
}

function arrangeSoon(): void {
  if (is_due) return;
  is_due = true;
  afterFrame(arrange);
}

/** Whatever moves sets off first: the rest then runs beside that. */
function afterFrame(run: () => void): void {
  requestAnimationFrame(() => setTimeout(run));
}

function arrange(): void {
  is_due = false;
  const shown = allShown(layer);
  const coming = shown.filter(element => !open.includes(element));
  open = [...open.filter(element => shown.includes(element)), ...coming];
  cover();
  leadFocus(open.findLast(isReachable), coming.findLast(isReachable));
}

const allShown = (kind: string): HTMLElement[] =>
  [...root.querySelectorAll<HTMLElement>(kind)].filter(isShown);

function cover(): void {
  const found = new Set([...open, ...allShown(docked_keypad)].flatMap(element => [...beneath(element)]));
  for (const element of covered) if (!found.has(element)) element.inert = false;
  // What was out of reach for another reason stays so.
  covered = new Set([...found].filter(element => covered.has(element) || !element.inert));
  for (const element of covered) element.inert = true;
}

/** The parts of the screen that a layer hides wholly: all else beside or around it stays in reach. */
function* beneath(element: HTMLElement): Generator<HTMLElement> {
  const areas = areasOf(element);
  for (let at = element; at !== root; at = at.parentElement!) {
    for (const other of at.parentElement!.children as Iterable<HTMLElement>) {
      if (other !== at && isOver(at, other)) for (const area of areas) yield* partsWithin(other, area);
    }
  }
}

/** Where it will stand, though it or what holds it may still slide there. */
function areasOf(element: HTMLElement): DOMRect[] {
  const holder = element.offsetParent ?? root;
  const { left, top } = holder.getBoundingClientRect();
  const { offsetLeft, offsetTop, offsetWidth, offsetHeight } = element;
  const [x, y] = slidden(holder);
  const own = new DOMRect(left - x + offsetLeft, top - y + offsetTop, offsetWidth, offsetHeight);
  // A phone on its side has no room for the ground: the keypad floats there, and what is beside it can be tapped.
  if (!element.matches(docked_keypad) || getComputedStyle(element, '::after').content === 'none')
    return [own];
  // The ground of a docked keypad fills the foot of the screen: beside a column, as high as the navigation bar.
  const start = element.matches('.q-in-column')
    ? innerHeight - Number.parseFloat(getComputedStyle(element, '::before').height)
    : offsetTop;
  return [own, new DOMRect(0, start, innerWidth, innerHeight)];
}

/** How far from its place something is that slides, with all around it, in px. */
function slidden(element: Element): [x: number, y: number] {
  let [x, y] = [0, 0];
  for (let at: Element | null = element; at && at !== root; at = at.parentElement) {
    if (at.getAnimations().length === 0) continue;
    const { e, f } = new DOMMatrix(getComputedStyle(at).transform);
    [x, y] = [x + e, y + f];
  }
  return [x, y];
}

function isOver(element: HTMLElement, other: HTMLElement): boolean {
  const higher = stacking(element) - stacking(other);
  return higher === 0
    ? other.compareDocumentPosition(element) === Node.DOCUMENT_POSITION_FOLLOWING
    : higher > 0;
}

const stacking = (element: HTMLElement): number => Number.parseInt(getComputedStyle(element).zIndex, 10) || 0;

function* partsWithin(element: HTMLElement, area: DOMRect): Generator<HTMLElement> {
  const { x, y, width, height } = element.getBoundingClientRect();
  const [dx, dy] = slidden(element);
  const { left, right, top, bottom } = new DOMRect(x - dx, y - dy, width, height);
  const is_apart = left >= area.right || right <= area.left || top >= area.bottom || bottom <= area.top;
  if (!element.matches(parts) || !width || !height || is_apart) return;
  const is_inside =
    left > area.left - 1 && right < area.right + 1 && top > area.top - 1 && bottom < area.bottom + 1;
  if (is_inside && !element.matches('.q-slot')) yield element;
  else for (const part of element.children as Iterable<HTMLElement>) yield* partsWithin(part, area);
}

import type { Component } from './component';
import { ownerOf } from './registry';
import { noteNewScreen } from './second_taps';

/** What lies over others as a screen of its own; bars, banners and the keypad are no screens. */
const layer = '.q-sheet, .q-laid-over.q-full-screen, .q-floating-panel';
/** Covers what lies beneath it, but is no screen either. */
const docked_keypad = '.q-keypad.q-docked';
const controls = 'button, a, input, select, textarea, .q-item';
const headings = 'h1, h2, h3, [role="heading"]';
/** What the layer puts around components. A carousel keeps its slots by itself. */
const parts = '.q-component, .q-body, .q-row, .q-strip, .q-slot';

/** Holds all screens. */
let root: HTMLElement;
/** The layers on the screen, the newest last. */
let open: HTMLElement[] = [];
/** What was taken out of reach here. */
let covered = new Set<HTMLElement>();
/** Where the user last was in each layer, and beneath them all. */
const last_places = new WeakMap<Element, HTMLElement>();
/** From where each page was opened. */
const openers = new WeakMap<Element, Element>();
let is_due = false;
/** The page, or the place on one, that the focus is to come to. */
let next_place: HTMLElement | undefined;

/** From now on this holds all screens. */
export function watchLayers(screens: HTMLElement): void {
  root = screens;
  open = [];
  covered = new Set();
  window.addEventListener('focusin', noteFocus);
}

/**
 * To be called when a layer has come, goes or has its contents. What it covers can't be reached by keys and screen
 * readers until it has gone. They begin at the title of a layer that comes, and go on where they were when it has left.
 */
export function layersChanged(component: Component): void {
  if (component.element.closest(`${layer}, ${docked_keypad}`)) arrangeSoon();
}

/** One page takes the place of another: keys and screen readers that were there come along, and find back. */
export function pageChanged(before: Element, page: HTMLElement): void {
  const { activeElement: active, body } = document;
  const was_there = before.contains(active);
  if (!was_there && active !== body) return;
  const opener = openers.get(before) as HTMLElement | undefined;
  next_place = opener && page.contains(opener) ? opener : page;
  if (was_there && next_place === page) openers.set(page, active!);
  arrangeSoon();
}

function arrangeSoon(): void {
  if (is_due) return;
  is_due = true;
  // Whatever moves sets off first: the rest then runs beside that.
  requestAnimationFrame(() => setTimeout(arrange));
}

/** A layer that closes leads back there. */
function noteFocus({ target }: FocusEvent): void {
  const place = target as HTMLElement;
  const screen = place.closest(`${layer}, dialog`) ?? root;
  if (screen !== place) last_places.set(screen, place);
}

function arrange(): void {
  is_due = false;
  const shown = allShown(layer);
  const coming = shown.filter(element => !open.includes(element));
  open = [...open.filter(element => shown.includes(element)), ...coming];
  if (coming.length > 0) noteNewScreen();
  cover();
  placeFocus(coming);
  next_place = undefined;
}

const allShown = (kind: string): HTMLElement[] =>
  [...root.querySelectorAll<HTMLElement>(kind)].filter(isShown);

function isShown(element: HTMLElement): boolean {
  return element.checkVisibility({ visibilityProperty: true }) && !ownerOf(element)?.isLeaving;
}

function isReachable(element: HTMLElement): boolean {
  return isShown(element) && !element.closest('[inert]') && (modalBox() ?? root).contains(element);
}

/** An open message box keeps everything else out of reach by itself. */
const modalBox = (): HTMLElement | undefined =>
  [...root.querySelectorAll<HTMLElement>('dialog:modal')].at(-1);

// What lies beneath

function cover(): void {
  const found = new Set([...open, ...allShown(docked_keypad)].flatMap(element => [...beneath(element)]));
  for (const element of covered) if (!found.has(element)) element.inert = false;
  // Who keeps something out of reach for a reason of its own goes on doing so.
  covered = new Set([...found].filter(element => covered.has(element) || !element.inert));
  for (const element of covered) element.inert = true;
}

/** The parts of the screen that a layer hides wholly: all else beside or around it stays in reach. */
function* beneath(element: HTMLElement): Generator<HTMLElement> {
  const area = areaOf(element);
  for (let at = element; at !== root; at = at.parentElement!) {
    for (const other of at.parentElement!.children as Iterable<HTMLElement>) {
      if (other !== at && isOver(at, other)) yield* partsWithin(other, area);
    }
  }
}

/** Where it will stand, though it may still slide there. */
function areaOf(element: HTMLElement): DOMRect {
  const { left, top } = (element.offsetParent ?? root).getBoundingClientRect();
  const { offsetLeft, offsetTop, offsetWidth, offsetHeight } = element;
  // The ground of a docked keypad fills the foot of the screen on phones.
  const is_wide = element.matches(docked_keypad) && getComputedStyle(element, '::before').display !== 'none';
  return is_wide
    ? new DOMRect(0, offsetTop, innerWidth, innerHeight)
    : new DOMRect(left + offsetLeft, top + offsetTop, offsetWidth, offsetHeight);
}

function isOver(element: HTMLElement, other: HTMLElement): boolean {
  const higher = stacking(element) - stacking(other);
  return higher === 0
    ? other.compareDocumentPosition(element) === Node.DOCUMENT_POSITION_FOLLOWING
    : higher > 0;
}

const stacking = (element: HTMLElement): number => Number.parseInt(getComputedStyle(element).zIndex, 10) || 0;

function* partsWithin(element: HTMLElement, area: DOMRect): Generator<HTMLElement> {
  const { left, right, top, bottom, width, height } = element.getBoundingClientRect();
  const is_apart = left >= area.right || right <= area.left || top >= area.bottom || bottom <= area.top;
  if (!element.matches(parts) || !width || !height || is_apart) return;
  const is_inside =
    left > area.left - 1 && right < area.right + 1 && top > area.top - 1 && bottom < area.bottom + 1;
  if (is_inside && !element.matches('.q-slot')) yield element;
  else for (const part of element.children as Iterable<HTMLElement>) yield* partsWithin(part, area);
}

// The focus

function placeFocus(coming: HTMLElement[]): void {
  const active = document.activeElement as HTMLElement;
  // A layer has it itself as long as it has no title.
  const is_lost = active === document.body || active.matches(layer) || !isReachable(active);
  const newest = coming.findLast(isReachable);
  if (newest) {
    const is_typing = !is_lost && active.matches('input, textarea');
    if (!newest.contains(active) && !is_typing) enter(newest);
  } else if (is_lost) goOn();
}

/** Gives the focus to a control, or to the title of a screen, else to the screen itself. */
function enter(screen: HTMLElement): void {
  const is_control = screen.matches(controls);
  const title = is_control ? screen : (titleIn(screen) ?? titleIn(screen.closest(layer) ?? root) ?? screen);
  if (title.tabIndex < 0) title.tabIndex = -1;
  title.focus({ preventScroll: true });
}

const titleIn = (screen: Element): HTMLElement | undefined =>
  [...screen.querySelectorAll<HTMLElement>(headings)].find(isReachable);

/** Leads to a new page, else back to where the user was in the foremost layer, or beneath all of them. */
function goOn(): void {
  const front = open.findLast(isReachable);
  if (next_place && isReachable(next_place)) return enter(next_place.contains(front!) ? front! : next_place);
  const place = last_places.get(front ?? modalBox() ?? root);
  // A text field would open the phone's keyboard.
  if (place && isReachable(place) && !place.matches('input, textarea')) place.focus({ preventScroll: true });
  else if (front) enter(front);
}

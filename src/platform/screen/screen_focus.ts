import { goesByKeys, noteWay } from './keyboard_focus';
import { isLaidOut } from './painting';
import { ownerOf } from './registry';

/** What lies over others as a screen of its own; bars, banners and the keypad are no screens. */
export const layer = '.q-sheet, .q-laid-over.q-full-screen, .q-floating-panel';
const headings = 'h1, h2, h3, [role="heading"]';
/** Is read out by itself: what turns in there, such as a notice, is no page that anybody goes to. */
const read_out = '[role="status"]';
/** Leads to the next page, and stays beneath it. */
const way_on = '.way_on';

/** Holds all screens. */
let root: HTMLElement;
/** Where the user last was in each layer, in each message box, and beneath them all. */
const last_focused = new WeakMap<Element, HTMLElement>();
/** From where each page and each layer was opened. */
const openers = new WeakMap<Element, Element>();
/** The title that got the focus last, and its words. It may stand above its page, in a bar with the way back. */
let entered_title: HTMLElement | undefined;
let entered_words: string | undefined;
/** What the latest place lay in, from the inside. */
let around: EventTarget[] = [];
/** From where the page was opened that was left, until the focus moves on. */
let latest_opener: HTMLElement | undefined;
/** The page that the focus is to come to, and its place there. */
let next: { page: HTMLElement; opener: HTMLElement | undefined } | undefined;
/** The control that has the focus since the app has led it there, and not the user. */
export let led_focus: HTMLElement | undefined;

export function noteScreens(screens: HTMLElement): void {
  root = screens;
  next = undefined;
  latest_opener = undefined;
  window.addEventListener('focusin', noteFocus);
  window.addEventListener('keydown', noteWay, { capture: true });
  window.addEventListener('pointerdown', noteWay, { capture: true });
}

function noteFocus(event: FocusEvent): void {
  const focused = event.target as HTMLElement;
  around = event.composedPath();
  latest_opener = undefined;
  led_focus = undefined;
  const screen = focused.closest(`${layer}, dialog`) ?? root;
  if (screen !== focused) last_focused.set(screen, focused);
}

export function isShown(element: HTMLElement): boolean {
  const is_hidden = getComputedStyle(element).visibility !== 'visible';
  return isLaidOut(element) && !is_hidden && !ownerOf(element)?.isLeaving;
}

export function isReachable(element: HTMLElement): boolean {
  return isShown(element) && !element.closest('[inert]') && (modalBox() ?? root).contains(element);
}

/** An open message box keeps everything else out of reach by itself. */
const modalBox = (): HTMLElement | undefined =>
  [...root.querySelectorAll<HTMLElement>('dialog:modal')].at(-1);

/** Whether the focus went with what had it. */
export const isFocusLost = (held: HTMLElement): boolean =>
  document.activeElement === document.body && !isReachable(held);

/** One page takes the place of another: whether the focus has to come along, which `leadFocus` then sees to. */
export function isFocusLeft(before: HTMLElement, page: HTMLElement): boolean {
  if (page.closest(read_out)) return false;
  const active = document.activeElement!;
  const head = active.closest('.q-toolbar') ?? active;
  const was_there =
    before.contains(active) || head.contains(entered_title ?? null) || active.closest(way_on) !== null;
  const opener = openers.get(before) as HTMLElement | undefined;
  latest_opener = opener;
  if (!was_there && active !== document.body) return false;
  const leads_back = opener !== undefined && page.contains(opener);
  next = { page, opener: leads_back ? opener : undefined };
  if (was_there && !leads_back) openers.set(page, active);
  return true;
}

/**
 * The focus begins at the title of the newest layer or page. Else it stays where it is, or when that has gone, leads back
 * to where the user was in the layer in front, or beneath all of them.
 */
export function leadFocus(front: HTMLElement | undefined, newest: HTMLElement | undefined): void {
  const active = document.activeElement as HTMLElement;
  const { page, opener } = next ?? {};
  next = undefined;
  // A layer has it itself as long as it has no title.
  const is_lost = active === document.body || active.matches(layer) || !isReachable(active);
  const is_typing = !is_lost && active.matches('input, textarea');
  if (is_typing || ((newest ?? page)?.contains(active) && !is_lost)) return;
  if (newest) {
    if (around[0]) openers.set(newest, around[0] as Element);
    enter(newest);
  } else if (page && isReachable(page)) {
    if (opener && isReachable(opener)) leadTo(opener);
    else enter(front && page.contains(front) ? front : page);
  } else if (is_lost) goOn(front);
}

function goOn(front: HTMLElement | undefined): void {
  // Beneath it the user may have been in the bar of the tabs meanwhile.
  const left = around.find(part => part instanceof HTMLElement && part.matches(layer) && !isShown(part));
  const opener = left && (openers.get(left as HTMLElement) as HTMLElement | undefined);
  const last = last_focused.get(front ?? modalBox() ?? root);
  // What was drawn anew under the same id is the same control. The way back may have stood in a bar that went with it.
  const candidates = [opener, last, last?.id ? document.getElementById(last.id) : undefined, latest_opener];
  // A text field would open the phone's keyboard.
  const target = candidates.find(each => each && isReachable(each) && !each.matches('input, textarea'));
  if (target) leadTo(target);
  else enter(titledPart(front ?? root));
}

/** Gives a control the focus. The browser would mark it for a finger, too, once something was typed. */
function leadTo(control: HTMLElement): void {
  if (!goesByKeys()) {
    control.classList.add('q-unmarked');
    control.addEventListener('blur', () => control.classList.remove('q-unmarked'), { once: true });
  }
  control.focus({ preventScroll: true });
  led_focus = control;
}

/** The innermost part of a screen that the latest place lay in, and that has a title. */
function titledPart(screen: HTMLElement): HTMLElement {
  const parts = around.filter(part => part instanceof HTMLElement && screen.contains(part)) as HTMLElement[];
  return parts.find(part => isReachable(part) && titleIn(part)) ?? screen;
}

/** Gives the focus to the title of a screen, which may stand in a bar around it, else to the screen itself. */
function enter(screen: HTMLElement): void {
  const around_it = screen.closest(layer) ?? root;
  const bar = around_it.querySelector(':scope > :is(.q-toolbar, .q-docked-top)');
  // The bar above the pages has the title or the question of the one in front.
  const title = (bar && titleIn(bar)) ?? titleIn(screen) ?? titleIn(around_it) ?? screen;
  if (title === root) return;
  const words = title.textContent;
  if (title === document.activeElement && words === entered_words) return;
  entered_title = title;
  entered_words = words;
  if (title.tabIndex < 0) title.tabIndex = -1;
  // Else nobody would hear that its words have changed.
  title.blur();
  title.focus({ preventScroll: true });
}

const titleIn = (screen: Element): HTMLElement | undefined =>
  [...screen.querySelectorAll<HTMLElement>(headings)].find(isReachable);

/** What the user saw, and where, and did: kept for a moment, so that a tap can be compared with what it was aimed at. */

import {
  afterPainting,
  delay_of_touches,
  forgetSurprises,
  holds,
  layers,
  reaction,
  type Touch,
} from './surprises';

export const rows = '.q-item';
/** What takes taps by its kind, also where no key leads to it. */
const plain_controls = `button, a, input, select, textarea, label, summary, ${rows}`;
/** All that takes taps. */
export const controls = `${plain_controls}, [tabindex]`;
/** Where the focus of keys and screen readers begins: no finger aims at that. */
const starting_points = `[tabindex="-1"]:not(${plain_controls})`;

/** What changes within so many ms after a tap most likely follows from it; on a slow phone or line the first change does. */
const answer_time = { any: 1500, first: 3000 };
/** After a tap the phone has other things to do first, for so many ms. */
const rest = 250;
/** What slides or fades in is looked at again after so many ms. */
const next_look = 100;
/** The web view has scrolled smoothly after so many ms. */
const longest_scroll = 700;
/** Whoever moves less, in px, stands still. */
const tremble = 8;

export interface Seen {
  control: Element;
  id: string;
  meaning: unknown;
  layer: Element | null;
  row: Element | null;
  place: DOMRect;
}

export interface Picture {
  /** When the change began that it shows. */
  since: number;
  /** When the first of it was painted. */
  begun: number;
  /** Nothing has changed since then: what has come was in sight on its way. */
  sliding_since?: number;
  /** When it was painted. */
  time: number;
  /** It shows what the user's own tap has brought. */
  is_answer: boolean;
  seen: Seen[];
  /** What lay over the screen, the topmost last. */
  over: { layer: Element; place: DOMRect }[];
}

interface Change {
  is_answer: boolean;
  since: number;
  /** The first frame that showed some of it, and the latest. */
  begun?: number;
  painted?: number;
}

let root: Element;
/** Those of the last moments, and the one that stood before them. The newest is the last. */
export let pictures: Picture[] = [];
/** What no picture shows yet. */
export let change: Change | undefined;
let is_look_due = false;
let last_look = 0;
let is_frame_due = false;
/** When the user last did something that the screen answers. */
export let last_step = Number.NEGATIVE_INFINITY;
export let last_move = Number.NEGATIVE_INFINITY;
/** The layer, or the page, that the user has written into since then. */
export let written_into: { layer: Element | null } | undefined;
/** The list that the app itself moves, and until when at most. */
let own_scroll: { list: Element; end: number } | undefined;
let is_touched = false;
let observer: MutationObserver;
const meanings = new WeakMap<Element, unknown>();

/** From now on this holds all that can be seen. */
export function watchSight(screens: Element): void {
  root = screens;
  pictures = [];
  forgetSurprises();
  change = undefined;
  last_step = Number.NEGATIVE_INFINITY;
  observer?.disconnect();
  observer = new MutationObserver(noteChange);
  const attributeFilter = ['class', 'style', 'hidden', 'inert', 'open'];
  observer.observe(root, { subtree: true, childList: true, attributeFilter });
}

/** Says what a tap on a control is about, where another thing may come to stand in the same place. */
export function setMeaning(control: Element, meaning: unknown): void {
  meanings.set(control, meaning);
}

/** What a tap on a control is about, as it was last said. */
export function meaningOf(control: Element): unknown {
  return meanings.get(control);
}

/** What waits for the user's next step. */
let due_moves: (() => void)[] = [];

/** Moves what a finger may aim at: at once where that follows from the user's last tap, else with the next one. */
export function moveWithTap(move: () => void): void {
  if (isAnswering()) move();
  else due_moves.push(move);
}

/** The user has done something: what changes now is the answer. */
export function noteStep(): void {
  last_step = performance.now();
  written_into = undefined;
  for (const move of due_moves.splice(0)) move();
}

/** The user moves what is on the screen. */
function noteMove(): void {
  noteStep();
  last_move = last_step;
}

/** A finger comes down, or leaves. */
export function noteFinger(is_down: boolean): void {
  is_touched = is_down;
}

/** A finger moves what is on the screen, also what the app was moving. */
export function noteDragged(): void {
  is_touched = false;
  own_scroll = undefined;
  noteMove();
}

/** The user writes, and has seen the form around the field. What is found for a text comes in its own time. */
export function noteWriting(field: Element): void {
  last_step = Number.NEGATIVE_INFINITY;
  written_into = { layer: field.closest(layers) };
}

/** The app moves this list on by itself, which takes a moment. */
export function noteOwnScroll(list: Element): void {
  own_scroll = { list, end: performance.now() + longest_scroll };
}

/** Moves the list around something on by itself, until that can be seen. */
export function bringIntoSight(element: Element): void {
  const list = element.closest('.q-scroll-vertical');
  if (list) noteOwnScroll(list);
  element.scrollIntoView({ block: 'nearest', behavior: 'smooth' });
}

/** Whoever turns the phone, or opens its keyboard, moves all that is on the screen. */
export function noteResize(): void {
  noteMove();
  noteChange();
}

/** A list moves on: unless the app does so, the user has set it off. */
export function noteScrolling({ target }: Event): void {
  if (own_scroll?.list !== target || performance.now() > own_scroll.end) noteMove();
  noteChange();
}

/** A list has arrived. */
export function noteScrollEnd({ target }: Event): void {
  if (own_scroll?.list === target) own_scroll = undefined;
}

function isAnswering(): boolean {
  const time = performance.now() - last_step;
  const is_first = (pictures.at(-1)?.time ?? 0) < last_step;
  return time <= (is_first ? answer_time.first : answer_time.any);
}

function noteChange(): void {
  change ??= { is_answer: false, since: performance.now() };
  change.is_answer ||= isAnswering();
  if (!is_frame_due) afterPainting(notePainting);
  is_frame_due = true;
  if (!is_look_due) lookAfter(0);
}

/** The phone may have time to look only later. */
function notePainting(): void {
  is_frame_due = false;
  if (!change) return;
  change.painted = performance.now();
  change.begun ??= change.painted;
}

function lookAfter(delay: number): void {
  is_look_due = true;
  // What follows the finger, and what answers it, has the phone to itself.
  const wait = Math.max(delay, is_touched ? next_look : 0, last_step + rest - performance.now());
  if (wait > 0) setTimeout(lookAfter, wait, 0);
  // It is painted by then, so that nothing has to be laid out for this.
  else requestAnimationFrame(() => setTimeout(takePicture));
}

let tellOfLook = (): void => {};

/** Has something done whenever the screen has changed, once that is painted and the phone has time. */
export function whenLookedAt(run: () => void): void {
  tellOfLook = run;
}

function takePicture(): void {
  is_look_due = false;
  tellOfLook();
  const before = pictures.at(-1);
  // What has changed since the latest frame is yet to be painted.
  const time = (!is_frame_due && change?.painted) || performance.now();
  const picture: Picture = {
    since: change?.since ?? performance.now(),
    begun: change?.begun ?? time,
    ...(!change && { sliding_since: last_look }),
    time,
    is_answer: change?.is_answer ?? before?.is_answer ?? false,
    seen: [...root.querySelectorAll(controls)].flatMap(control => look(control) ?? []),
    over: [...root.querySelectorAll(layers)].map(layer => ({ layer, place: layer.getBoundingClientRect() })),
  };
  change = undefined;
  last_look = time;
  if (before && isSamePicture(before, picture)) return;
  const end = performance.now() - reaction - delay_of_touches;
  const newest_of_old = pictures.findLastIndex(({ time }) => time <= end);
  pictures = [...pictures.slice(Math.max(0, newest_of_old)), picture];
  // It may still be on its way.
  lookAfter(next_look);
}

function look(control: Element): Seen | undefined {
  // No finger hits what is out of reach. To find out what lies over a control takes the phone much longer.
  if (control.matches(starting_points) || control.closest('[inert]')) return undefined;
  const place = control.getBoundingClientRect();
  const { left, right, top, bottom } = place;
  if (left === right || top === bottom) return undefined;
  if (right <= 0 || bottom <= 0 || left >= innerWidth || top >= innerHeight) return undefined;
  const x = (Math.max(left, 0) + Math.min(right, innerWidth)) / 2;
  const y = (Math.max(top, 0) + Math.min(bottom, innerHeight)) / 2;
  if (!control.contains(document.elementFromPoint(x, y))) return undefined;
  return {
    control,
    id: control.id,
    meaning: meanings.get(control),
    layer: control.closest(layers),
    row: control.closest(rows),
    place,
  };
}

function isSamePicture({ seen: before }: Picture, { seen }: Picture): boolean {
  return (
    before.length === seen.length &&
    seen.every(({ control, meaning, place }, index) => {
      const other = before[index]!;
      const way = Math.hypot(place.x - other.place.x, place.y - other.place.y);
      return control === other.control && meaning === other.meaning && way < tremble;
    })
  );
}

/** Whether pictures name it. */
export const isLookedAt = (control: Element): boolean =>
  control.matches(controls) && !control.matches(starting_points);

/** Whether it can still be seen, also when it was drawn anew. */
export function isInSight(seen: Seen): boolean {
  if (seen.control.isConnected) return look(seen.control) !== undefined;
  const drawn_anew = seen.id
    ? [document.getElementById(seen.id)]
    : [...root.querySelectorAll(seen.control.tagName)].filter(other => isSame(seen, other));
  return drawn_anew.some(control => control && look(control) !== undefined);
}

/** What a picture shows at a place. */
export function seenAt({ seen }: Picture, touch: Touch): Seen[] {
  return seen.filter(({ place }) => holds(place, touch));
}

/** The topmost layer that a picture shows at a place. */
export function layerAt({ over }: Picture, touch: Touch): Element | null {
  return over.findLast(({ place }) => place.width > 0 && holds(place, touch))?.layer ?? null;
}

/** What was drawn anew under the same id, for the same thing or with the same words, is the same control. */
export function isSame({ control, id, meaning, row }: Seen, other: Element): boolean {
  const is_same_thing = meaning === meanings.get(other);
  if (control === other || (id !== '' && id === other.id)) return is_same_thing;
  if (control.tagName !== other.tagName) return false;
  if (meaning !== undefined && is_same_thing) return true;
  // Each row may have a button of the same name.
  const other_row = other.closest(rows);
  if (!row || !other_row) return row === other_row && nameOf(control) === nameOf(other);
  return row === other_row || isSameRow(row, other_row);
}

function isSameRow(row: Element, other: Element): boolean {
  const meaning = meanings.get(row);
  return (meaning !== undefined && meaning === meanings.get(other)) || nameOf(row) === nameOf(other);
}

function nameOf(control: Element): string {
  const labels =
    control instanceof HTMLSelectElement || control instanceof HTMLInputElement ? control.labels : null;
  return [control, ...(labels ?? [])]
    .map(({ textContent, ariaLabel }) => textContent + (ariaLabel ?? ''))
    .join();
}

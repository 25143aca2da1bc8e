/** What comes, changes or goes by itself, whatever the user is doing: no tap can be meant for it before it could be seen. */

export const layers = '.q-laid-over, dialog';
/** Who aims at something has seen it for so many ms. */
export const reaction = 220;
/** A busy phone may hear of a finger so many ms late: what was seen until then is still needed. */
export const delay_of_touches = 2000;

/** So many ms after a surprise could be seen there is nothing special about its place any more. */
const aftermath = 1000;
/** What comes or goes has arrived after so many ms; what moves on only decorates it. */
const longest_motion = 500;

/** Where and when a finger came down. */
export interface Touch {
  x: number;
  y: number;
  time: number;
}

/** Something has come, changed or gone by itself, whatever the user was doing. */
export interface Surprise {
  element: Element;
  /** When it began. */
  since: number;
  /** What it covered before. */
  place: DOMRect;
  /** From when on a finger can have aimed at what is there now. */
  seen_at: number;
  /** It was in sight out of reach until then. */
  was_held?: boolean;
}

/** Of each element the latest, the newest last. */
let surprises: Surprise[] = [];

export function forgetSurprises(): void {
  surprises = [];
}

/**
 * This comes, changes or goes by itself right now. Until that could be seen neither it nor what lies beneath takes a tap
 * that was aimed at something else; from then on any tap on it is meant.
 */
export function noteSurprise(element: Element, was_held = false): void {
  const since = performance.now();
  const place = element.getBoundingClientRect();
  const surprise = { element, since, place, seen_at: Number.POSITIVE_INFINITY, was_held };
  const end = since - delay_of_touches;
  const others = surprises.filter(other => other.element !== element);
  surprises = [...others.filter(({ element, seen_at }) => element.isConnected || seen_at > end), surprise];
  afterPainting(async () => {
    await arrived(element);
    surprise.seen_at = performance.now() + reaction;
  });
}

/** Waits until neither it nor the layer around it slides or fades, with which a slow phone begins late. */
async function arrived(element: Element): Promise<void> {
  const moving = new Set([element, element.closest(layers) ?? element]);
  const motions = [...moving].flatMap(each => each.getAnimations()).map(({ finished }) => finished);
  const patience = new Promise(resolve => setTimeout(resolve, longest_motion));
  if (motions.length > 0) await Promise.race([Promise.allSettled(motions), patience]);
}

/** Shows something that nobody has asked for: the layers that come with it are a surprise. */
export function surprise(show: () => void): void {
  const before = new Set(document.querySelectorAll(layers));
  show();
  for (const layer of document.querySelectorAll(layers)) if (!before.has(layer)) noteSurprise(layer);
}

/** Keeps a question that comes unasked out of reach until it could be seen. From then on any tap on it is meant. */
export function letBeSeen(element: HTMLElement): void {
  noteSurprise(element, true);
  element.inert = true;
  afterPainting(async () => {
    await arrived(element);
    setTimeout(() => {
      element.inert = false;
    }, reaction);
  });
}

/** A slow phone lays out and paints for long after it has begun a frame. Nothing comes before this, where it can say so. */
export function afterPainting(run: () => void): void {
  requestAnimationFrame(() => {
    if ('scheduler' in window) void scheduler.postTask(run, { priority: 'user-blocking' });
    else setTimeout(run);
  });
}

/** The latest surprise that a control is part of. */
export function surpriseWith(control: Element): Surprise | undefined {
  return surprises.findLast(({ element }) => element.contains(control));
}

/** The latest surprise beside a control that covered its place a moment ago. */
export function surpriseOver(control: Element, touch: Touch): Surprise | undefined {
  const isRecent = ({ seen_at }: Surprise) => touch.time < seen_at + aftermath;
  return surprises.findLast(
    other => isRecent(other) && !other.element.contains(control) && holds(other.place, touch),
  );
}

export const holds = ({ left, right, top, bottom }: DOMRect, { x, y }: Touch): boolean =>
  x >= left && x <= right && y >= top && y <= bottom;

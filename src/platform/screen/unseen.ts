/** What has come, changed or gone a moment ago: a finger that came down before it could be seen didn't mean it. */

/** Nobody has seen something and aimed at it within so many ms. */
const reaction = 200;
/** A busy phone may hear of a finger so many ms late. */
const longest_delay = 2000;

interface News {
  elements: readonly Element[];
  /** Where it stood, so that what it uncovers takes no tap that was aimed at it. */
  place: DOMRect | undefined;
  /** From when on a finger can have meant it. */
  seen_at: number;
}

let news: News[] = [];

/** This follows from what the user has done, who awaits it: a finger may mean it as soon as it is painted. */
export function letBePainted(elements: readonly Element[], place?: DOMRect): void {
  note(elements, place, 0);
}

/**
 * This comes, changes or goes unasked right now: a rest's end, a message, late results. Neither it nor what stands in
 * its place takes a tap before somebody can have seen that.
 */
export function letBeSeen(element: Element): void {
  note([element], element.getBoundingClientRect(), reaction);
}

/** The same for some of the rows of a list. */
export function letRowsBeSeen(rows: readonly Element[]): void {
  note(rows, undefined, reaction);
}

function note(elements: readonly Element[], place: DOMRect | undefined, delay: number): void {
  const item = { elements, place, seen_at: Number.POSITIVE_INFINITY };
  const still_needed = performance.now() - longest_delay;
  news = [...news.filter(({ seen_at }) => seen_at > still_needed), item];
  afterPainting(painted_at => {
    item.seen_at = painted_at + delay;
  });
}

/** Shows something that nobody has asked for: the layers that come with it have to be seen. */
export function showUnasked(show: () => void): void {
  const layers = () => document.querySelectorAll('.q-laid-over, dialog');
  const before = new Set(layers());
  show();
  for (const layer of layers()) if (!before.has(layer)) letBeSeen(layer);
}

/** Whether a finger that came down there and then can't have meant this, or only so many ms later. */
export function isUnseen(
  control: Element,
  { x, y, time }: { x: number; y: number; time: number },
  margin = 0,
): boolean {
  return news.some(
    ({ elements, place, seen_at }) =>
      time < seen_at + margin &&
      (elements.some(element => element.contains(control)) ||
        (place && x >= place.left && x <= place.right && y >= place.top && y <= place.bottom)),
  );
}

/**
 * Tells when the present change began to be painted, which takes a slow phone long, and again when it was: what it
 * hears of between the two came after the first.
 */
function afterPainting(tell: (time: number) => void): void {
  const tellNow = () => tell(performance.now());
  requestAnimationFrame(() => {
    tellNow();
    if ('scheduler' in window) void scheduler.postTask(tellNow, { priority: 'user-blocking' });
    else setTimeout(tellNow);
  });
}

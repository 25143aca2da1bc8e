/** What moves by itself for a reason that no room kept beforehand can cure, by its name or a part of it. */
const known_moves: Record<string, string> = {
  '#music_affordance': 'when a rest ends, the way back stands where it was',
  '#new_notification_0':
    'a message rises with the coming plan and is its head; until it stands it takes no tap',
};

export const isKnownMove = (move: string): boolean =>
  Object.keys(known_moves).some(name => move.includes(name));

/**
 * Runs in the page, and calls `tellMove` for each control in sight that has moved by 8 px or more although the user
 * did nothing for half a second. What slides by a transform doesn't count.
 */
export function watchMoves(): void {
  const controls = 'button, a, input, select, textarea, label, summary, .q-item[tabindex], [tabindex="0"]';
  const least = 8;
  // Counted in steps of the page's own time: on a busy machine the answer to a tap is late, too.
  const step = 100;
  const quiet = { looked_at: 3, counted: 5 };
  let quiet_steps = 0;
  /** Where the controls stood that a finger could reach, at the latest looks. */
  const looks: { time: number; places: Map<Element, DOMRect> }[] = [];
  /** While nothing happens, the latest look holds. */
  let has_changed = true;

  for (const event of ['pointerdown', 'pointerup', 'click', 'keydown', 'input', 'popstate', 'resize'])
    addEventListener(event, () => (quiet_steps = 0), { capture: true });
  for (const event of ['load', 'scroll', 'animationend', 'transitionend', 'resize'])
    addEventListener(event, () => (has_changed = true), { capture: true });
  new MutationObserver(() => (has_changed = true)).observe(document, {
    subtree: true,
    childList: true,
    characterData: true,
    attributes: true,
  });

  /** Where it can be aimed at; undefined where it is out of sight or covered. */
  const placeOf = (control: Element): DOMRect | undefined => {
    const place = control.getBoundingClientRect();
    if (place.width === 0 || place.bottom < 0 || place.top > innerHeight) return undefined;
    const hit = document.elementFromPoint(place.x + place.width / 2, place.y + place.height / 2);
    return hit && control.contains(hit) ? place : undefined;
  };

  setInterval(() => {
    // The page hears of a move at once. Looks from before would hold on to what has left it.
    while (looks[1] && looks[1].time < performance.now() - 1000) looks.shift();
    if (++quiet_steps < quiet.looked_at || !has_changed) return;
    has_changed = false;
    const places = new Map<Element, DOMRect>();
    for (const control of document.querySelectorAll(controls)) {
      const place = placeOf(control);
      if (place) places.set(control, place);
    }
    looks.push({ time: performance.now(), places });
  }, step);

  const tell = (node: Node | null, time: number) => {
    const before = looks.findLast(look => look.time < time)?.places ?? [];
    for (const [control, from] of before) {
      const to = node?.contains(control) && placeOf(control);
      const way = to ? Math.round(Math.max(Math.abs(from.x - to.x), Math.abs(from.y - to.y))) : 0;
      if (way < least) continue;
      const words = control.textContent?.trim().replace(/\s+/g, ' ').slice(0, 30);
      return tellMove(`#${control.closest('[id]')?.id} "${words}" moved by ${way} px`);
    }
  };

  new PerformanceObserver(list => {
    for (const { hadRecentInput, sources, startTime } of list.getEntries() as LayoutShift[]) {
      if (hadRecentInput || quiet_steps < quiet.counted) continue;
      for (const { node } of sources) tell(node, startTime);
    }
  }).observe({ type: 'layout-shift' });
}

declare const tellMove: (move: string) => void;

interface LayoutShift extends PerformanceEntry {
  hadRecentInput: boolean;
  sources: { node: Node | null }[];
}

const steps: Record<string, number> = {
  ArrowLeft: -1,
  ArrowDown: -1,
  ArrowRight: 1,
  ArrowUp: 1,
  Home: -Infinity,
  End: Infinity,
};

/** Which of so many places an arrow key leads to from this one; nothing for other keys. */
export function placeAfterKey(event: Event, place: number, count: number): number | undefined {
  const step = steps[(event as KeyboardEvent).key];
  if (!step) return undefined;
  // It would scroll.
  event.preventDefault();
  return Math.min(Math.max(place + step, 0), count - 1);
}

/**
 * Lets the user choose a bar: the nearest to the finger, over the whole height and also while that slides along, or by
 * the arrow keys the one beside the marked one.
 */
export function letChooseBar(
  holder: Element,
  bars: () => Iterable<Element>,
  answer: (place: number) => void,
): void {
  const choose = ({ clientX }: MouseEvent) => {
    const distances = [...bars()].map(bar => {
      const { left, right } = bar.getBoundingClientRect();
      return Math.abs((left + right) / 2 - clientX);
    });
    answer(distances.indexOf(Math.min(...distances)));
  };
  let came_down = { x: 0, y: 0 };
  holder.addEventListener('pointerdown', event => {
    const { x, y } = event as PointerEvent;
    came_down = { x, y };
  });
  holder.addEventListener('pointermove', event => {
    const { x, y, buttons } = event as PointerEvent;
    // Up or down it scrolls the page.
    if (buttons > 0 && Math.abs(x - came_down.x) > Math.abs(y - came_down.y)) choose(event as PointerEvent);
  });
  holder.addEventListener('click', event => choose(event as MouseEvent));
  holder.addEventListener('keydown', event => {
    const all = [...bars()];
    const marked = all.findIndex(bar => bar.matches('.is_latest, .is_chosen'));
    const next = placeAfterKey(event, marked, all.length);
    if (next !== undefined) answer(next);
  });
}

/** Keys and screen readers come to a drawing as to a slider, which stands at the marked one of its bars. */
export function nameMarkedBar(drawing: Element, name: string, place: number, words: string[]): void {
  drawing.setAttribute('tabindex', '0');
  Object.assign(drawing, {
    role: 'slider',
    ariaLabel: name,
    ariaValueMin: '1',
    ariaValueMax: String(words.length),
    ariaValueNow: String(place + 1),
    ariaValueText: words[place],
  });
}

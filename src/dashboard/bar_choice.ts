/** Tells which bar is the nearest to the finger, over the whole height and also while the finger slides along. */
export function followFinger(
  holder: Element,
  bars: () => Iterable<Element>,
  answer: (place: number) => void,
): void {
  const tell = (event: Event) => {
    const { clientX, buttons, type } = event as PointerEvent;
    if (type === 'pointermove' && buttons === 0) return;
    const distances = [...bars()].map(bar => {
      const { left, right } = bar.getBoundingClientRect();
      return Math.abs((left + right) / 2 - clientX);
    });
    answer(distances.indexOf(Math.min(...distances)));
  };
  holder.addEventListener('pointerdown', tell);
  holder.addEventListener('pointermove', tell);
}

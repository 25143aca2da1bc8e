import { RestartableTask } from '../tasks';

/** In ms: what moves scrolls in each frame, also on a busy phone. */
const longest_frame = 150;

/**
 * Hears when what scrolls in an element has come to rest. Safari up to 26.1 and web views up to 113 don't tell: there it
 * has, when nothing has moved for a moment and no finger holds it.
 */
export function hearScrollEnd(element: HTMLElement, hear: (event: Event) => void): void {
  const options = { capture: true, passive: true };
  if ('onscrollend' in window) return element.addEventListener('scrollend', hear, options);
  let latest: Event | undefined;
  let is_held = false;
  const rest = new RestartableTask(() => {
    if (!latest || is_held) return;
    hear(latest);
    latest = undefined;
  }, longest_frame);
  const noteFingers = ({ touches }: TouchEvent) => {
    is_held = touches.length > 0;
    rest.start();
  };
  for (const event of ['touchstart', 'touchend', 'touchcancel'] as const)
    element.addEventListener(event, noteFingers, options);
  element.addEventListener(
    'scroll',
    event => {
      latest = event;
      rest.start();
    },
    options,
  );
}

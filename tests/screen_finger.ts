import { cdp } from 'vitest/browser';

interface Point {
  x: number;
  y: number;
}

interface TouchSession {
  send(
    method: 'Input.dispatchTouchEvent',
    touch: { type: string; touchPoints: Point[]; timestamp?: number },
  ): Promise<unknown>;
}

let at: Point = { x: 0, y: 0 };

async function send(type: string, touch_points: Point[], timestamp?: number): Promise<void> {
  // The page under test is a frame of the test runner's page, which may shrink it.
  const frame = window.frameElement?.getBoundingClientRect() ?? new DOMRect(0, 0, innerWidth, innerHeight);
  const scale = frame.width / innerWidth;
  const points = touch_points.map(({ x, y }) => ({ x: frame.left + x * scale, y: frame.top + y * scale }));
  await (cdp() as unknown as TouchSession).send('Input.dispatchTouchEvent', {
    type,
    touchPoints: points,
    timestamp,
  });
}

/** The page has heard of the finger, and done what follows at once. */
async function answer(): Promise<void> {
  await new Promise(requestAnimationFrame);
  await new Promise(resolve => setTimeout(resolve, 20));
}

/** A real finger on the screen, for tests. */
export const finger = {
  /** Touches an element in its middle, or at other shares of its width and height. */
  async touch(element: Element, across = 0.5, down = 0.5): Promise<void> {
    const { left, top, width, height } = element.getBoundingClientRect();
    at = { x: left + width * across, y: top + height * down };
    await send('touchStart', [at]);
  },

  /** Taps so many ms after the page was opened, by the finger's own clock: a busy machine changes nothing. */
  async tap(element: Element, ms: number, across = 0.5, down = 0.5): Promise<void> {
    const { left, top, width, height } = element.getBoundingClientRect();
    // The page's own property is that of the tests' world.
    const opened = Reflect.get(Performance.prototype, 'timeOrigin', performance);
    const time = (opened + ms) / 1000;
    // No tap comes from the future.
    await new Promise(resolve => setTimeout(resolve, ms - performance.now()));
    await send('touchStart', [{ x: left + width * across, y: top + height * down }], time);
    await send('touchEnd', [], time);
    await answer();
  },

  /** Moves on by so many px, in steps as a finger does. */
  async move(x: number, y = 0, steps = 4): Promise<void> {
    for (let step = 0; step < steps; step++) {
      at = { x: at.x + x / steps, y: at.y + y / steps };
      await send('touchMove', [at]);
    }
    await new Promise(requestAnimationFrame); // The page hears of movements once a frame.
  },

  /** Lets go, and waits until the page has answered. */
  async lift(): Promise<void> {
    // A busy page hears of it later than the driver says. Where a scroll has taken the finger over, it never does.
    const heard = new Promise(resolve => {
      window.addEventListener('pointerup', resolve, { capture: true, once: true });
      setTimeout(resolve, 500);
    });
    await send('touchEnd', []);
    await heard;
    await answer();
  },
};

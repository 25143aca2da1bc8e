import { beforeEach, vi } from 'vitest';
import { create, type Description, Sheet, viewport } from '../src/platform/screen';
import { finger } from './screen_finger';

export const button = (id: string, handler: () => unknown, style = 'width: 100%; height: 100%') => ({
  type: 'button' as const,
  id,
  text: id,
  style,
  handler,
});
/** The finger is quick, and a machine that isn't may bring its tap when the change could be seen. */
export const in_real_time = { retry: 4 };

let start = 0;
/** In ms since the test began. */
export const now = () => performance.now() - start;

/** What has come or gone until now is painted, and may be tapped. */
export async function begin(): Promise<void> {
  await new Promise(requestAnimationFrame);
  start = performance.now();
}
beforeEach(begin);

export const tap = (id: string, ms: number, across?: number, down?: number) =>
  finger.tap(document.getElementById(id)!, start + ms, across, down);

/** The picture on the screen has been there for a while. */
export const lookAround = () => new Promise(resolve => setTimeout(resolve, 900));

/** A sheet that fills the screen with one button, at once unless a motion is given. */
export const sheetWith = (item: ReturnType<typeof button>, show_motion: Description['show_motion'] = false) =>
  create(Sheet, { full_screen: true, show_motion, items: [item] });

/** A sheet over a button; both fill the screen. */
export async function coveredButton(onSheet: () => unknown) {
  const beneath = vi.fn();
  viewport.add({ ...button('beneath', beneath), laid_over: true });
  const sheet = viewport.add(sheetWith(button('close', onSheet)));
  await begin();
  return { beneath, sheet };
}

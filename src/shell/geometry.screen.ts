/*
 * Checks how the app shares out the window between viewport, bands, sheets and keyboard, using a
 * faked device size. The mocked getters read one shared size on every access, so a test can change
 * the window at will. The remembered device_height follows only after readDevice or a resize
 * event, and a keyboard is recognised by the gap between the two.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { bindWith } from '../../tests/neighbours';
import { device_height, readDevice } from '../common/device';
import { phone } from '../platform/phone';
import { viewport } from '../platform/screen';
import { TextField } from '../platform/screen/fields/text_field';
import * as ui from '../ui';
import { isKeyboardOpen, setViewportHeight, watchGeometry } from './geometry';

let size = { width: 360, height: 640 };

function setWindow(width: number, height: number): void {
  size = { width, height };
}

beforeEach(() => {
  vi.spyOn(phone.device, 'width', 'get').mockImplementation(() => size.width);
  vi.spyOn(phone.device, 'height', 'get').mockImplementation(() => size.height);
  // Vitest runs a function returned from beforeEach after the test, which puts the real getters
  // back.
  return () => vi.restoreAllMocks();
});

test('a very tall screen is not used to its edges, and then knows no keyboard', () => {
  setWindow(360, 740);
  readDevice();
  setViewportHeight();
  expect(device_height).toBe(740);

  // The limit is 781.2 for a width of 360, so a height of 800 leaves 18.8, half of it (9.4) above
  // the app.
  setWindow(360, 800);
  readDevice();
  setViewportHeight();
  expect(device_height).toBeCloseTo(781.2);
  expect(viewport.bounds().height).toBeCloseTo(781.2, 0);
  expect(viewport.bounds().top).toBeCloseTo(9.4, 0);
  setWindow(360, 500);
  // At that limit the answer is false whatever the height, although 781.2 - 40 is more than 500.
  expect(isKeyboardOpen()).toBe(false);
});

test('the bands beside a very tall screen go on in the colours that they touch', async () => {
  // 2.5 times the width is beyond the limit, so there are bands to colour.
  setWindow(innerWidth, innerWidth * 2.5);
  readDevice();
  setViewportHeight();
  const head = viewport.add({ docked: 'top', style: 'height: 40px; background: rgb(0, 66, 118)' });
  const bands = () => document.body.style.backgroundImage;
  await vi.waitFor(() => expect(bands()).toMatch(/^linear-gradient\(rgb\(0, 66, 118\) 50%/), 5000);
  head.element.style.background = 'rgb(217, 235, 248)';
  await vi.waitFor(() => expect(bands()).toMatch(/^linear-gradient\(rgb\(217, 235, 248\) 50%/), 5000);
  head.destroy();
});

test('a window that has lost more than a status bar to the bottom shows a keyboard', () => {
  setWindow(360, 640);
  readDevice();
  const shows = (width: number, height: number) => {
    setWindow(width, height);
    return isKeyboardOpen();
  };
  // With 640 known, a height below 600 means a keyboard: 360 does, 610 doesn't. The last window
  // has another width, which rules a keyboard out.
  expect([shows(360, 360), shows(360, 610), shows(640, 360)]).toEqual([true, false, false]);
});

test('a window that was low for a while knows a keyboard again', () => {
  bindWith({ net: { reportUsage: vi.fn() } });
  setWindow(360, 640);
  readDevice();
  watchGeometry();
  const resize = (height: number) => {
    setWindow(360, height);
    window.dispatchEvent(new Event('resize'));
  };
  resize(400);
  const field = viewport.add({ type: TextField });
  field.element.querySelector('input')!.focus();
  resize(640);
  // Were the height still known as 400, 400 - 40 would not exceed 360 and no keyboard would be
  // seen.
  resize(360);
  expect(isKeyboardOpen()).toBe(true);
  field.destroy();
});

test.each([
  {
    of: 'a tablet, and keeps its height above a keyboard',
    is_typing: true,
    windows: ['1024x768', '768x1024', '1024x768', '1024x400'],
    heights: [768, 1024, 768, 768],
  },
  {
    of: 'a window on a desk, whatever height that is given',
    windows: ['1024x768', '1024x500', '1024x600', '1024x550'],
    heights: [768, 500, 600, 550],
  },
  {
    of: 'a very tall phone',
    is_typing: true,
    windows: ['360x800', '360x500', '800x360', '360x800'],
    heights: [781.2, 781.2, 360, 781.2],
  },
  {
    of: 'a phone that lay on its side at first',
    windows: ['800x360', '360x800', '800x360'],
    heights: [360, 781.2, 360],
  },
])('when turned, the screen and its sheets fill $of', ({ windows, heights, is_typing }) => {
  bindWith({ net: { reportUsage: vi.fn() } });
  const turnTo = (window_size: string) =>
    setWindow(...(window_size.split('x').map(Number) as [number, number]));
  turnTo(windows[0]!);
  readDevice();
  setViewportHeight();
  watchGeometry();
  const sheet = viewport.add({ type: 'sheet.fullscreen', ...ui.roomAboveTabs() });
  const field = viewport.add({ type: TextField });
  // With a focused input, followWindow keeps the known height when the window gets lower; without
  // one it takes the new height, as the desk case expects.
  if (is_typing) field.element.querySelector('input')!.focus();
  const seen = windows.map(window_size => {
    turnTo(window_size);
    window.dispatchEvent(new Event('resize'));
    // The height is in pixels only at the limit, else auto. At 360x500 setViewportHeight returns
    // early, which leaves the earlier 781.2 in place.
    const { height } = viewport.element.style;
    return [
      Number.parseFloat(sheet.element.style.height),
      height === 'auto' ? undefined : Number.parseFloat(height),
    ];
  });
  const is_tall = (height: number) => height === 781.2;
  expect(seen).toEqual(heights.map(height => [height, is_tall(height) ? height : undefined]));
  for (const each of [field, sheet]) each.destroy();
});

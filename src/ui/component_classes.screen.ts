/*
 * Checks what the app's own component classes do when they are hidden, shown and dragged. The
 * screens go into the real viewport, timers run on a clock that the tests move by hand, and a
 * simulated finger does the swipes. The session is shared by all tests, and one of them leaves a
 * set in editing, so editing is ended before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { finger } from '../../tests/screen_finger';
import { type Carousel, find, viewport } from '../platform/screen';
import { moveClock, stopClock } from '../platform/tasks';
import { change } from '../training/session/session';
import { edit, endEditing } from '../training/session/steps';
import { defineOwnClasses } from './component_classes';

beforeEach(() => {
  defineOwnClasses();
  change(endEditing);
});

// The first hide is followed by a show after 1500, and the panel outlives its timer. Later two
// hides lie 1000 apart, and the panel is gone 1000 after the second. That is less than the 1500 it
// survived before, so the timer of the earlier hide must have ended it.
test('a hidden screen of a lingering class is opened again as it was, or ends with the first timer', () => {
  stopClock();
  const panel = viewport.add({ type: 'panel.fullscreen.destroydelay', id: 'dashboard' });
  panel.hide();
  moveClock(1500);
  panel.show();
  moveClock(3000);
  expect(find('dashboard')).toBe(panel);
  panel.hide();
  moveClock(1000);
  panel.show();
  panel.hide();
  moveClock(1000);
  expect(find('dashboard')).toBeUndefined();
});

test('a sheet that covers the screen ends when it has left, whatever listens, even out of sight', () => {
  stopClock();
  const hide = vi.fn();
  // The parent is hidden, so the sheet never becomes visible; its end must not depend on that.
  const page = viewport.add({
    hidden: true,
    items: [{ type: 'sheet.fullscreen', id: 'terms_sheet', listeners: { hide } }],
  });
  const sheet = find('terms_sheet')!;
  sheet.show();
  sheet.hide();
  // The sheet still exists right after the call, since it ends only when its way out is over.
  expect(find('terms_sheet')).toBe(sheet);
  moveClock(350);
  expect(find('terms_sheet')).toBeUndefined();
  expect(hide).toHaveBeenCalledTimes(1);
  expect(page.isHidden).toBe(true);
});

test('an exercise card cannot be hidden, only made hidden', () => {
  // Being hidden from the start is a setting and holds; a later call of hide is undone by the
  // class.
  const card = viewport.add({ type: 'container.ExerciseItem', hidden: true });
  expect(card.isHidden).toBe(true);
  card.show();
  card.hide();
  expect(card.isHidden).toBe(false);
});

function showPages(type: 'carousel.base' | 'carousel.nodrag', settings: Carousel['settings'] = {}): Carousel {
  const items = ['a', 'b', 'c'].map(content => ({ content }));
  return viewport.add({ type, items, ...settings }) as Carousel;
}

/** Where a quick swipe over more than half a page leads, from the middle page. */
async function swipe(carousel: Carousel, way: 'next' | 'previous'): Promise<number> {
  carousel.setActive(1, false);
  // The finger starts near the edge it moves away from, so that 0.65 of a page fits: from 0.9 to
  // 0.25 for the next page, from 0.1 to 0.75 for the previous one.
  await finger.touch(carousel.element, way === 'next' ? 0.9 : 0.1, way === 'next' ? 0.9 : 0.1);
  const { width, height } = carousel.bounds();
  const length = (carousel.isVertical ? height : width) * (way === 'next' ? -0.65 : 0.65);
  await finger.move(carousel.isVertical ? 0 : length, carousel.isVertical ? length : 0);
  await finger.lift();
  return carousel.activeIndex;
}

test('no finger leaves a page while a set is being edited', async () => {
  const carousel = showPages('carousel.base');
  expect(await swipe(carousel, 'next')).toBe(2);
  // From here the same swipe that led to page 2 must stay on page 1.
  change(edit({ ex_ord: 1, instance: 1, card_number: 1, is_new: false }));
  expect(await swipe(carousel, 'next')).toBe(1);
  expect(await swipe(showPages('carousel.nodrag'), 'next')).toBe(1);
});

test('a finger that may not turn the page lets it slide in too', async () => {
  const carousel = showPages('carousel.nodrag');
  // Slowed down so that the slide is still under way while the finger moves and lifts.
  carousel.element.style.setProperty('--motion-slow', '3s');
  await finger.touch(carousel.element);
  carousel.next();
  await finger.move(-40);
  await finger.lift();
  expect(carousel.activeIndex).toBe(1);
});

test('a screen says itself which of its pages no finger leads to', async () => {
  // From the middle page a swipe onwards would lead to c and is refused; the way back to a stays
  // free.
  const cards = showPages('carousel.base', {
    direction: 'vertical',
    own: { blocks_drag: page => page?.content === 'c' },
  });
  expect(await swipe(cards, 'next')).toBe(1);
  expect(await swipe(cards, 'previous')).toBe(0);
});

test('nothing is ever seen before the first page', async () => {
  const carousel = showPages('carousel.base');
  const offsets: number[] = [];
  await finger.touch(carousel.element);
  for (const step of [60, -152, 50]) {
    await finger.move(step);
    offsets.push(Math.round(carousel.offset));
  }
  await finger.lift();
  // Where the finger goes back, the page waits for it.
  expect(offsets).toEqual([0, -100, -100]);
});

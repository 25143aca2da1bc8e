/*
 * Tries a carousel in a browser, moved by calls and by a finger. The tests put one on the
 * viewport, with the pages one, two and three unless they bring their own, and then read the
 * active index, the noted changes or where a page stands. The screen is 390 px wide: the active
 * page is at 0 and the next one waits at 390. Some tests stop the clock, so that the speed of a
 * swipe doesn't depend on the machine.
 */
import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { finger } from '../../../tests/screen_finger';
import { moveClock, stopClock } from '../tasks';
import {
  areScreensMoving,
  Carousel,
  type Component,
  type Container,
  create,
  type Description,
  find,
  viewport,
} from './index';

/**
 * The description is spread last, so its own items replace the three pages: an empty list gives an
 * empty carousel.
 */
function showCarousel(description: Description = {}): Carousel {
  const items = ['one', 'two', 'three'].map(id => ({ id, content: id }));
  return viewport.add(create(Carousel, { items, ...description }));
}

/**
 * Notes each change as "one > two next". The listener goes with clearListeners like any other, and
 * the list then stays empty.
 */
function noteChanges(carousel: Carousel): string[] {
  const changes: string[] = [];
  carousel.on('activechange', (_, page, before, direction) => {
    changes.push(`${before?.id} > ${page.id} ${direction}`);
  });
  return changes;
}

const left = (page: string | Component) => (typeof page === 'string' ? find(page)! : page).bounds().left;

test('neighbour pages are drawn, sheets and docked items are no pages and stay where they are', async () => {
  const carousel = showCarousel();
  const painted = vi.fn();
  carousel.add({ id: 'four', content: 'four', listeners: { painted } });
  await vi.waitFor(() => expect(painted).toHaveBeenCalledTimes(1));
  const sheet = carousel.add({ type: 'sheet', hidden: false, content: 'Timer', top: 0, left: 20 });
  carousel.add({ docked: 'top', height: 40 });
  // Four pages end at index 3; the sheet and the docked item would have made it 5.
  expect(carousel.lastIndex).toBe(3);
  await finger.touch(carousel.element);
  await finger.move(-108);
  // Of the 108 px the first 8 don't move the pages: one stands at -100 and two at 390 - 100 = 290,
  // while the sheet keeps its 20.
  expect([left('one'), left('two'), left(sheet)].map(Math.round)).toEqual([-100, 290, 20]);
  await finger.lift();
});

test('the first page is active without an event, unless it comes into an empty carousel', () => {
  const activechange = vi.fn();
  showCarousel({ listeners: { activechange } });
  expect(activechange).not.toHaveBeenCalled();
  const empty = showCarousel({ items: [], listeners: { activechange } });
  empty.add({ content: 'first' });
  empty.add({ content: 'second' });
  // Both carousels share the mock. The one call comes from "first", which found no active page;
  // "second" changes nothing.
  expect(activechange).toHaveBeenCalledTimes(1);
  expect(empty.activeIndex).toBe(0);
});

test('a move within a move: both are told in order, and the page after the hidden one shows', () => {
  const carousel = showCarousel();
  find('two')!.hide();
  // This listener is added before the one that takes notes. Were the inner move told at once, "two
  // > three" would be noted ahead of "one > two".
  carousel.on('activechange', (_, page) => page.isHidden && carousel.next());
  const changes = noteChanges(carousel);
  carousel.next(false);
  expect(changes).toEqual(['one > two next', 'two > three next']);
  expect(left('three')).toBe(0);
  // Three is the last page, so this goes nowhere and tells nothing.
  carousel.next();
  expect(changes).toHaveLength(2);
});

test('pages that come and go leave the active one in place; when it goes itself the next one follows', () => {
  const carousel = showCarousel();
  carousel.setActive(find('two')!, false);
  const changes = noteChanges(carousel);
  // A page put in front moves two from index 1 to 2, and taking out one brings it back to 1. It
  // stays at 0 px throughout, and no change is told.
  carousel.add({ id: 'zero', content: 'zero' }, 0);
  expect([carousel.activeIndex, left('two')]).toEqual([2, 0]);
  find('one')!.destroy();
  expect([carousel.activeIndex, left('two')]).toEqual([1, 0]);
  expect(changes).toEqual([]);
  // Left are zero, two and three. After two comes three; when that goes too, nothing follows it,
  // so the page before it, zero, is shown.
  find('two')!.destroy();
  find('three')!.destroy();
  expect(changes).toEqual(['two > three next', 'three > zero previous']);
  expect(left('zero')).toBe(0);
});

test('without its listeners a carousel still moves and can be swiped', async () => {
  const carousel = showCarousel();
  const changes = noteChanges(carousel);
  carousel.clearListeners();
  carousel.setActive(1, false);
  await finger.touch(carousel.element, 0.9);
  await finger.move(-300);
  await finger.lift();
  expect([carousel.activeIndex, changes.length]).toEqual([2, 0]);
});

// Steps are px along the carousel, or a pause in ms.
test.each([
  ['more than half a page', [-210, '400 ms'], 'two'],
  ['less than half a page', [-100, '400 ms'], 'one'],
  ['a quick flick', [-40], 'two'],
  ['a flick too short to count', [-24], 'one'],
  ['a flick that ends with a tremble', [-60, 2], 'two'],
  ['a flick back to where it began', [-100, '400 ms', 60], 'one'],
  ['a flick after a rest', [-60, '400 ms', -40], 'two'],
  ['a swipe of any length', [-50, '100 ms', -50, '100 ms', -50, '105 ms'], 'two'],
  ['beyond the first page', [250], 'one'],
])('drag end, %s', async (_, steps, shown) => {
  const carousel = showCarousel();
  // From here time passes only by moveClock: a move takes none, so -40 by itself is a quick flick,
  // while 400 ms before lifting make the finger rest. Then half a page decides, 195 px: -210 turns
  // it and -100 doesn't.
  stopClock();
  // A swipe to the left starts near the right edge. The others start at 0.3 of 390, which is 117
  // px, so that both 100 to the left and 250 to the right stay on the screen.
  await finger.touch(carousel.element, shown === 'two' ? 0.9 : 0.3);
  for (const step of steps) {
    if (typeof step === 'string') moveClock(Number.parseInt(step, 10));
    else await finger.move(step);
  }
  await finger.lift();
  expect(carousel.activeItem?.id).toBe(shown);
});

test('a drag is taken along the carousel only, by the innermost one, and is no tap', async () => {
  const tap = vi.fn();
  const inner = create(Carousel, {
    direction: 'vertical',
    items: [
      { type: 'button', text: 'A', listeners: { tap } },
      { type: 'button', text: 'B' },
    ],
  });
  const outer = showCarousel({ items: [inner, { content: 'beside' }] });
  stopClock(); // Each swipe is a quick one, however slow the machine is.
  const swipe = async (x: number, y: number) => {
    await finger.touch(document.body, x < 0 ? 0.9 : 0.5);
    await finger.move(x, y);
    await finger.lift();
  };
  // Mostly upright, so the inner carousel takes it although the finger also strays 20 px sideways.
  // The next swipe brings the inner one back to 0, and the third, mostly sideways, turns the outer
  // one.
  await swipe(-20, -250);
  expect([inner.activeIndex, outer.activeIndex]).toEqual([1, 0]);
  await swipe(20, 250);
  await swipe(-250, 20);
  expect([inner.activeIndex, outer.activeIndex]).toEqual([0, 1]);
  expect(tap).not.toHaveBeenCalled();
});

test('a mouse that selects text turns no page, and taps nothing where it lets go', async () => {
  const carousel = showCarousel({ items: [{ type: 'numpadfield', value: 125 }, { content: 'next' }] });
  const tap = vi.fn();
  // A mouse pressed in the field and let go outside it gives a click on the element that holds
  // both, so it is listened for on the carousel and not on a page.
  carousel.element.addEventListener('click', tap);
  // The way leads at least 245 px to the left, more than half a page: a finger would turn the page
  // with it.
  const [sourcePosition, targetPosition] = [
    { x: 250, y: 5 },
    { x: 5, y: 190 },
  ];
  await userEvent.dragAndDrop(carousel.query('input')!, carousel.element, { sourcePosition, targetPosition });
  expect([carousel.activeIndex, tap.mock.calls.length]).toEqual([0, 0]);
});

test('a sheet over upright pages scrolls by the finger, and turns none', async () => {
  const carousel = showCarousel({ type: Carousel, direction: 'vertical' });
  const sheet = carousel.add({
    type: 'sheet',
    hidden: false,
    full_screen: true,
    scroll: 'vertical',
    items: [{ height: 3000 }],
  });
  await finger.touch(sheet.element);
  await finger.move(0, -200, 8);
  await finger.lift();
  // The sheet and the carousel both go up and down, so the same drag could serve either. The
  // scroll shows that the sheet got it.
  expect((sheet as Container).scrollOffset.top).toBeGreaterThan(100);
  expect(carousel.activeIndex).toBe(0);
});

test('two fingers that spread turn no page', async () => {
  const carousel = showCarousel();
  await finger.touch(carousel.element);
  // Stands for the second finger. The 200 px that follow are more than half a page and would turn
  // it for one finger alone.
  carousel.element.dispatchEvent(new PointerEvent('pointerdown', { isPrimary: false }));
  await finger.move(-200);
  await finger.lift();
  expect(carousel.activeIndex).toBe(0);
});

test('a tap right after a flick counts', async () => {
  const tap = vi.fn();
  showCarousel({
    type: 'carousel',
    direction: 'vertical',
    item_defaults: { type: 'button', listeners: { tap } },
  });
  // Goes to the second page, back and there again, with a tap after each flick.
  for (const way of [-1, 1, -1]) {
    await finger.touch(document.body, 0.5, way < 0 ? 0.8 : 0.2);
    await finger.move(0, way * 300);
    await finger.lift();
    // Each elsewhere: half a second after the last one it would be a second tap.
    await finger.touch(document.body, 0.5 + way * 0.2);
    await finger.lift();
  }
  expect(tap).toHaveBeenCalledTimes(3);
});

test('a finger that comes right after a flick finds the page that it has brought', async () => {
  const carousel = showCarousel();
  const changes = noteChanges(carousel);
  const touch = () => carousel.element.dispatchEvent(new PointerEvent('pointerdown'));
  // Window listeners run in the order they were added: this one touches anew while the first
  // finger is still being lifted, and the check added below then needs the change to have been
  // told already.
  window.addEventListener('pointerup', touch, { once: true });
  await finger.touch(carousel.element, 0.9);
  await finger.move(-300);
  window.addEventListener('pointerup', () => expect(changes).toEqual(['one > two next']), { once: true });
  await finger.lift();
  // The rest of the lift must not turn or tell a second time.
  expect(changes).toHaveLength(1);
});

test('a tap meant for the page that has just left does nothing on the one that comes in', async () => {
  const tap = vi.fn();
  const carousel = showCarousel({ item_defaults: { type: 'button', listeners: { tap } } });
  expect(left('two')).toBe(390);
  carousel.next();
  const [slide] = carousel.element.getAnimations({ subtree: true });
  // Held 50 ms into the slide, page two has barely come in, and a finger that lands on it must
  // have aimed at page one. Once the slide is finished, the same tap counts.
  slide!.pause();
  slide!.currentTime = 50;
  await finger.touch(find('two')!.element, 0.1);
  await finger.lift();
  expect(tap).not.toHaveBeenCalled();
  slide!.finish();
  await finger.touch(document.body);
  await finger.lift();
  expect(tap).toHaveBeenCalledTimes(1);
});

test('a page that looks like the active one takes its place in the middle of a slide without a step', () => {
  const carousel = showCarousel();
  carousel.setActive(1, false);
  expect(left('three')).toBe(390);
  carousel.next();
  const shown = left('three');
  // Taken before the swap, so that the last check asks this very animation and not one that
  // replaced it.
  const [slide] = carousel.element.getAnimations({ subtree: true });
  carousel.swapActive(1);
  expect(shown).toBeGreaterThan(300);
  // Two has taken the place where three was, to within half a pixel, instead of going back to 0.
  expect(left('two')).toBeCloseTo(shown, 0);
  // A slide that began anew would jump back on a slow phone.
  expect(slide?.playState).toBe('running');
});

test('what moves for ever within a layer, or with a scroll, is no sign that screens move', () => {
  const layer = viewport.add({ laid_over: true, height: 40 });
  const slide = layer.element.animate([{ opacity: 0 }, {}], 60_000);
  expect(areScreensMoving()).toBe(true);
  // Without this the first animation, which has an end, would still count in the second check.
  slide.cancel();
  layer.element.animate([{ opacity: 0 }, {}], { duration: 1000, iterations: Number.POSITIVE_INFINITY });
  expect(areScreensMoving()).toBe(false);
});

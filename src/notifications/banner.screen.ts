/*
 * Tests the notification banner in a real page: its text, its coming and going, its place and the
 * taps it takes. `say` stores one insight and shows it, after which `moveClock` drives the app's
 * timers. Animations follow the browser's own time instead, so `comeToRest` ends them by hand, and
 * tests about the moment of a tap also wait in real time.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { finger } from '../../tests/screen_finger';
import { bind } from '../app';
import { setKnown } from '../common/device';
import { findStore } from '../platform/data';
import { Carousel, type Component, find, type KeypadField, theKeypad, viewport } from '../platform/screen';
import { moveClock, stopClock } from '../platform/tasks';
import { hideBanner, showBanner } from './banner';
import { placeBannerAbove } from './banner_place';
import { createInsightStores, type Insight } from './records';

const workout = {
  isTrainingOpen: () => true,
  noticeRoomEnd: vi.fn(),
  showExercise: vi.fn(),
  showExerciseList: vi.fn(),
};
const ui = { openTab: vi.fn(), navigationBarHeight: () => 0, isAt: vi.fn(), isCheckInFront: () => false };
const closeLibrary = vi.fn();
const banner = () => find('notification_banner', Carousel)!;
const item = () => banner().query('.new_notification')!;

/**
 * `subtree` takes in the animations of inner elements. None of them may be endless, since `finish`
 * throws on such a one.
 */
const comeToRest = (moved: Component = banner()) => {
  for (const motion of moved.element.getAnimations({ subtree: true })) motion.finish();
};

/** The page has changed: it is looked at in a moment. */
async function passChange(): Promise<void> {
  // Altering the attribute marks a change without touching the layout. The await then lets pending
  // microtasks run before the clock moves.
  viewport.element.dataset.changes += '.';
  await Promise.resolve();
  moveClock(250);
  comeToRest();
}

function say(short_text: string, more: object = {}, detail?: string): void {
  findStore<Insight>('notification_single')!.replaceAll([{ short_text, ...more }]);
  showBanner(detail);
}

beforeEach(() => {
  stopClock();
  vi.clearAllMocks();
  // `clearAllMocks` forgets calls but not return values, so the 500 that some tests set has to be
  // taken back here.
  workout.noticeRoomEnd.mockReturnValue(undefined);
  bind({
    workout,
    ui,
    exercises: { closeLibrary },
  });
  setKnown({
    user_id: '7',
    current_lang: 'en',
    device_height: 844,
    device_type: 'Phone',
    app_horizontal_version: '',
  });
  // `say` relies on this store being there.
  createInsightStores();
});

test('a text is text, cut with a sign that there is more', () => {
  // The markup has 28 characters and with the 68 letters makes 96, the longest text that is shown
  // uncut.
  say(`<img src=x onerror=alert(1)>${'a'.repeat(68)}`);
  expect(item().querySelector('img')).toBeNull();
  say('b'.repeat(96));
  expect(item().querySelector('.name')!.textContent).toBe('b'.repeat(96));
  say('c'.repeat(97));
  expect(item().querySelector('.name')!.textContent).toBe(`${'c'.repeat(96)}...\u00a0`);
  // The word "null" has no c in it: finding one shows that the text before it has stayed.
  say('null');
  expect(item().querySelector('.name')!.textContent).toContain('c');
});

test('it slides in, a second insight changes it in place, and it leaves 5 s after that', () => {
  say('First');
  moveClock(100);
  expect(banner().activeIndex).toBe(1);
  comeToRest();
  moveClock(3900);
  say('Second');
  expect(item().textContent).toContain('Second');
  // "Second" came at 4000 ms, so this is 8900 ms after the start. Had the 5 s not begun anew with
  // it, the banner would have left at 5000.
  moveClock(4900);
  expect(banner().activeIndex).toBe(1);
  moveClock(600);
  expect(banner().isHidden).toBe(true);
  say('Third');
  moveClock(300);
  expect(banner().isHidden).toBe(false);
  expect(banner().activeIndex).toBe(1);
  comeToRest();
  // 300 and 4900 ms make 5200, just past the 5 s: the banner is on its way out when the fourth
  // text turns it round.
  moveClock(4900);
  expect(banner().activeIndex).toBe(0);
  say('Fourth, as that one leaves');
  moveClock(1000);
  expect(banner().activeIndex).toBe(1);
});

test('it stays for as long again when it still slides in then', () => {
  say('First');
  // Without `comeToRest` the slide is still running in real time when the 5 s end on the app's
  // clock. The banner gets another 5 s then, which are over by 10400 ms.
  moveClock(5400);
  expect(banner().activeIndex).toBe(1);
  comeToRest();
  moveClock(5000);
  expect(banner().activeIndex).toBe(0);
});

test('it waits until the user types no number that it would cover, and leaves when they begin to', async () => {
  const field = viewport.add({ type: 'numpadfield' }) as KeypadField;
  theKeypad().showBy(field);
  say('Well done');
  moveClock(1000);
  expect(banner().isHidden).toBe(true);
  theKeypad().hide();
  comeToRest(theKeypad());
  // The banner looks again at whether it has room when the page changes, so closing the keypad is
  // followed by a change.
  await passChange();
  expect(banner().isHidden).toBe(false);
  moveClock(300);
  theKeypad().showBy(field);
  await passChange();
  moveClock(350);
  expect(banner().isHidden).toBe(true);
  // The keypad is closed again so that it doesn't hold back the banner of the next test.
  theKeypad().hide();
});

test('with an exercise in front it stands over the picture, and takes no tap that was meant for another', async () => {
  workout.noticeRoomEnd.mockReturnValue(500);
  say('Well done');
  // While it slides in, taps go through to what lies beneath; 600 ms later it takes them itself.
  expect(getComputedStyle(item()).pointerEvents).toBe('none');
  moveClock(600);
  expect(getComputedStyle(item()).pointerEvents).toBe('auto');
  comeToRest();
  expect(banner().bounds().bottom).toBe(500);
  // The user goes back to the list while it shows.
  workout.noticeRoomEnd.mockReturnValue(undefined);
  await passChange();
  expect(banner().bounds().bottom).toBe(844);
});

test('a busy phone that comes late to the end of its slide heeds the tap on it', async () => {
  say('Well done');
  moveClock(50);
  // Real time runs on by 900 ms while the app's clock stands at 50, as when timers are late. With
  // 250 more the app has counted just 300 ms, and the tap must count all the same.
  await new Promise(resolve => setTimeout(resolve, 900));
  moveClock(250);
  await finger.tap(item(), performance.now());
  expect(ui.openTab).toHaveBeenCalledOnce();
});

test('where it has moved away by itself a tap that was meant for it does nothing', async () => {
  const press = vi.fn();
  const button = viewport.add({ type: 'button', text: 'Take tests', handler: press, style: 'height: 844px' });
  const { element } = button;
  const lookAround = () => new Promise(resolve => setTimeout(resolve, 500));
  say('Well done');
  moveClock(600);
  comeToRest();
  await lookAround();
  workout.noticeRoomEnd.mockReturnValue(500);
  await passChange();
  // The button is 844 px high, so 0.97 of it is about 819: where the banner stood until it moved
  // up to 500. The tap right after the move is dropped, and the same tap half a second later
  // presses the button.
  await finger.tap(element, performance.now(), 0.5, 0.97);
  expect(press).not.toHaveBeenCalled();
  await lookAround();
  await finger.tap(element, performance.now(), 0.5, 0.97);
  expect(press).toHaveBeenCalledOnce();
  button.destroy();
});

test('it stands above the bar or button at the lower end of a page, and on the list where there is none', async () => {
  const page = viewport.add({
    layout: 'vertical',
    style: 'position:absolute;top:0;width:100%;height:844px',
    items: [
      { flex: 1, scroll: 'vertical', items: [{ height: 2000 }] },
      { id: 'lower_bar', height: 70, items: [{ type: 'button', text: 'Add a food' }] },
    ],
  });
  say('Well done');
  await passChange();
  expect(banner().bounds().bottom).toBe(844 - 70);
  // With the bar gone the list reaches down to 844, and the banner follows it from 774.
  find('lower_bar')!.hide();
  await passChange();
  expect(banner().bounds().bottom).toBe(844);
  page.destroy();
});

test('a tap leads to the insights, or from wherever the user is to the exercise whose rest is over', () => {
  say('Well done', { group: 'victory' });
  item().click();
  const rest = { group: 'timer_completed_oneoff' };
  say('Next set', rest, '4');
  item().click();
  // The detail was given as the text "4" and must arrive as a number. Of the two taps just one
  // closes the library.
  expect(workout.showExercise).toHaveBeenCalledWith(4);
  expect(ui.openTab.mock.calls).toEqual([['insights'], ['training']]);
  expect(closeLibrary).toHaveBeenCalledOnce();
});

test('the coming plan can be closed while the note on it leaves', async () => {
  document.body.style.setProperty('--plan_head', '56px');
  const close = vi.fn();
  const style = 'position:absolute;top:0;right:0;width:50px;height:56px';
  const mark = { type: 'button' as const, id: 'close', text: '×', style, handler: close };
  const plan = viewport.add({ style: 'position:absolute;bottom:0;width:100%;height:200px', items: [mark] });
  placeBannerAbove(plan);
  say('Your week has moved.');
  moveClock(600);
  comeToRest();
  await new Promise(resolve => setTimeout(resolve, 500));
  hideBanner();
  // No time passes on the app's clock after `hideBanner`, so the tap falls while the banner is
  // still leaving.
  await finger.tap(find('close')!.element, performance.now());
  expect(close).toHaveBeenCalledOnce();
  plan.destroy();
  placeBannerAbove(plan);
});

test.each([
  ['goes with the plan from a page of the settings', true],
  ['stays for a user who leaves the settings', false],
])('the note on the coming plan %s', (_, is_in_settings) => {
  const plan = viewport.add({ height: 200 });
  placeBannerAbove(plan);
  say('Your week has moved.');
  ui.isAt.mockReturnValue(is_in_settings);
  plan.hide(false);
  // The plan is hidden by now, so this call decides what becomes of the note: in the settings it
  // goes at once, without any time passing, and elsewhere it stays.
  placeBannerAbove(plan);
  expect(banner().isHidden).toBe(is_in_settings);
});

test('the note stays the head of the coming plan on a phone that is turned', () => {
  const plan = viewport.add({ height: 200 });
  placeBannerAbove(plan);
  say('Your week has moved.');
  const before = banner().element.offsetTop;
  plan.setSizes({ height: 150 });
  // Resizing a component sends no window event, so the turn of the phone is announced by hand. The
  // plan has lost 50 px of its height, and the note on it comes down by as much.
  window.dispatchEvent(new Event('resize'));
  expect(banner().element.offsetTop).toBe(before + 50);
});

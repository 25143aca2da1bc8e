/*
 * Walks through a workout in a real browser against a simulated server: the cards that are swiped,
 * the list, the information of an exercise with its film, and texts that contain markup. Two of
 * the walks begin with the same ten exercises of today, of which only the first is done. What the
 * user would see is checked on the page, and the place in the workout also in localStorage.
 */
import type { Page } from 'playwright';
import { expect } from 'vitest';
import { formatYmd } from '../src/platform/dates';
import { type App, atRest, inFront, signed_in, walk } from './walk';

/**
 * Taken once when the tests are loaded; the workout is planned for this day, and the app has to
 * open on the same one.
 */
const today = formatYmd(new Date());

/** Opens today's workout of ten exercises on its list. */
async function openTenExercises(app: App): Promise<Page> {
  // Each exercise has a single set, and only that of the first is recorded. So the workout has
  // exactly one done exercise and goes on with Exercise 2.
  const exercises = Array.from({ length: 10 }, (_, place) => ({
    ex_ord: place + 1,
    ex_id: place + 1,
    ex_name: `Exercise ${place + 1}`,
    protocol_type: 'set_rep' as const,
    protocol: { 1: { recorded: place === 0 ? '1' : '0', reps: '10', weight: '45' } },
  }));
  await app.simulator.reset({ accounts: [{ user_id: 100001, days: { [today]: { exercises } } }] });
  return app.open({ storage: signed_in });
}

/**
 * The text is matched as a part of the name: "Exercise 1" finds the row of Exercise 10 too, and
 * needs first() to be a single row.
 */
const row = (page: Page, name: string) =>
  page.locator('#training_menu .q-item', { has: page.locator('.workout_item_name', { hasText: name }) });

/** A swipe by so many px across the middle of the screen: by more than half of it, and time doesn't matter. */
async function swipe(page: Page, x: number, y: number): Promise<void> {
  // Playwright's touchscreen only taps, so the drag is sent through the DevTools protocol, which
  // ties these walks to Chromium.
  const phone = await page.context().newCDPSession(page);
  // The finger goes from half the way before the point 195, 400 to half the way after it. With y =
  // -440 it starts at 620, moves 88 px a step and ends at 180. Without a part there are no touch
  // points, as a touchEnd needs.
  const touch = (type: string, part?: number) =>
    phone.send('Input.dispatchTouchEvent', {
      type: type as 'touchMove',
      touchPoints: part === undefined ? [] : [{ x: 195 + x * (part - 0.5), y: 400 + y * (part - 0.5) }],
    });
  await touch('touchStart', 0);
  for (let step = 1; step <= 5; step++) await touch('touchMove', step / 5);
  await touch('touchEnd');
  await phone.detach();
}

walk('ten exercises swiped back and forth on three cards', async ({ app }) => {
  const page = await openTenExercises(app);
  await page.locator('.next_exercise').tap();
  // The first one is done: the workout begins with the next.
  await inFront(page, '.ex_name >> text=/^Exercise 2$/').waitFor();
  await atRest(page);
  // The set keeps every number of cards that is found after a change of the page. The observer is
  // called when a batch of changes is over, so a card that is swapped for another within one batch
  // doesn't count as a fourth.
  await page.evaluate(() => {
    const count = () => document.querySelectorAll('.exercise').length;
    const counts = new Set([count()]);
    new MutationObserver(() => counts.add(count())).observe(document, { childList: true, subtree: true });
    Object.assign(window, { cardCounts: () => [...counts] });
  });
  // The exercise expected after each swipe. The first nine go up, and the ninth finds no card
  // after 10 and stays there; the other ten go down, and the last stays at 1.
  const places = [3, 4, 5, 6, 7, 8, 9, 10, 10, 9, 8, 7, 6, 5, 4, 3, 2, 1, 1];
  for (const [step, place] of places.entries()) {
    await swipe(page, 0, step < 9 ? -440 : 440);
    await inFront(page, `.ex_name >> text=/^Exercise ${place}$/`).waitFor();
    // The stored place counts from zero: with Exercise 3 in front it is "2".
    await expect
      .poll(() => page.evaluate(() => localStorage.getItem('training_location_exercise')))
      .toBe(`${place - 1}`);
  }
  // A single entry means that there were three cards from the first count to the last swipe, at
  // both ends as well.
  expect(await page.evaluate('cardCounts()')).toEqual([3]);

  // The swipes ended on Exercise 1, but that one is done, so a reopened app begins with Exercise 2
  // again.
  const opened = await app.reopen(page);
  await inFront(opened, '.ex_name >> text=/^Exercise 2$/').waitFor();
});

walk('the list shows what is done, leads to any exercise, and to its information', async ({ app }) => {
  const page = await openTenExercises(app);
  await row(page, 'Exercise 1').first().locator('.workout_item_done').waitFor();
  expect(await page.locator('.workout_item_done').count()).toBe(1);
  await page.locator('.next_exercise').tap();
  await inFront(page, '.ex_name >> text=/^Exercise 2$/').waitFor();
  await atRest(page);
  await page.locator('#floating_backbutton_navbar_back').tap();
  // Coming back from a card marks its row in the list, and the button to go on names the same
  // exercise.
  await expect.poll(() => row(page, 'Exercise 2').getAttribute('aria-current')).toBe('true');
  await expect
    .poll(() => page.locator('.next_exercise').allInnerTexts())
    .toEqual([expect.stringMatching(/^Exercise 2\n/)]);
  await row(page, 'Exercise 9').tap();
  await inFront(page, '.ex_name >> text=/^Exercise 9$/').waitFor();
  await atRest(page);
  await inFront(page, '.exercise_tab_image').tap();
  await page.locator('#floating_backbutton_navbar .q-title', { hasText: 'Exercise 9' }).waitFor();
  // Measured before the film starts, because the film is compared with it later, to within 0.05
  // px.
  const { y, width, height } = (await page.locator('.exercise_video_picture').boundingBox())!;
  await page.locator('#video_play_button').tap();
  const film = page.locator('#exercise_video');
  // The time of the film moves on only if it really plays; a visible player alone wouldn't show
  // that.
  await expect.poll(() => film.evaluate((video: HTMLVideoElement) => video.currentTime)).toBeGreaterThan(0);
  // It takes the place of its still, and nothing lies over it until it is touched.
  expect(await film.boundingBox()).toMatchObject({
    y: expect.closeTo(y, 1),
    width: expect.closeTo(width, 1),
    height: expect.closeTo(height, 1),
  });
  expect(await film.getAttribute('controls')).toBeNull();
  await film.tap();
  expect(await film.getAttribute('controls')).not.toBeNull();

  // A swipe to the right, from x = 45 to 345. After it one tap on the way back has to end on the
  // list, with Exercise 9 still marked and the film gone.
  await swipe(page, 300, 0);
  await page.locator('#floating_backbutton_navbar_back').tap();
  await expect.poll(() => row(page, 'Exercise 9').getAttribute('aria-current')).toBe('true');
  expect(await page.locator('#video_content').isVisible()).toBe(false);
});

walk('texts with markup in them stay texts on list, card and information', async ({ app }) => {
  await app.simulator.hostile('all');
  const page = await app.open({ storage: signed_in });
  await page.locator('#get_started_button').tap();
  const name = await inFront(page, '.ex_name').innerText();
  expect(name).toContain('<img src=x');
  await inFront(page, '.exercise_tab_image').tap();
  await page.locator('#floating_backbutton_navbar .q-title', { hasText: '<img src=x' }).waitFor();
  // An image made from the text would fail to load and run its handler only after a while, so the
  // checks below wait for that.
  await page.waitForTimeout(500);
  expect(await page.evaluate('window.hostile')).toBeUndefined();
  expect(await page.locator('[onerror]').count()).toBe(0);
});

/*
 * Trains with a page that is made slow at chosen moments, and checks that late taps and swipes
 * still do what the finger meant. Where a walk slows the page, it arranges this before the finger
 * moves, because the touch itself or a layer sliding in sets off the delay. The finger then acts
 * at fixed pauses, and the ticks, the card in front or the open form tell the result. Those pauses
 * are tuned to the busy times, so the two have to be changed together.
 */
import { setTimeout as pause } from 'node:timers/promises';
import { expect } from 'vitest';
import { beBusy, whenBusy } from './busy_moments';
import { Finger } from './finger';
import { LongWorkout } from './long_workout';
import { inFront, signed_in, walk } from './walk';

/*
 * The phone is busy for a moment while the user trains, and hears late of what their finger has done. What they have ticked
 * is ticked, and nothing else.
 */

/**
 * Runs in the page. A busy phone hears of fingers first: timers wait from the next tap until a swipe is over, and frames
 * from then until another finger has come and gone.
 */
function hearFingersFirst(): void {
  const { setTimeout, requestAnimationFrame } = window;
  const late: (() => void)[] = [];
  let lifts = 0;
  const holdTimers = () => {
    // The caller gets the new length of the list where it expects a timer id. A held delay starts
    // to run only when the call is let go, so its full length counts from the second lift.
    window.setTimeout = ((...timer: Parameters<typeof setTimeout>) =>
      late.push(() => setTimeout(...timer))) as typeof setTimeout;
  };
  const holdFrames = () => {
    window.requestAnimationFrame = run => late.push(() => requestAnimationFrame(run));
  };
  // Three lifts make a round: the first tick holds the timers, the end of the swipe lets them go
  // and holds the frames, and the second tick lets those go and removes the listener. A further
  // round needs the function run in the page again.
  const noteLift = () => {
    lifts++;
    if (lifts === 1) return holdTimers();
    Object.assign(window, { setTimeout, requestAnimationFrame });
    for (const run of late.splice(0)) run();
    if (lifts === 2) holdFrames();
    else window.removeEventListener('pointerup', noteLift, { capture: true });
  };
  window.addEventListener('pointerup', noteLift, { capture: true });
}

walk('a tick after a swipe is for the exercise that the swipe has brought', async ({ app }) => {
  const workout = await LongWorkout.open(app);
  const { page, finger, tick } = workout;
  const ticked: string[] = [];
  for (const first of [1, 3, 5]) {
    await workout.show(first);
    await page.evaluate(hearFingersFirst);
    await finger.tap(tick);
    ticked.push(`Press ${first}: 1`);
    await expect.poll(() => workout.ticksOnPhone()).toEqual(ticked);
    await finger.swipe();
    await pause(350);
    await finger.tap(tick);
    ticked.push(`Press ${first + 1}: 1`);
    await pause(500);
  }
  await workout.expectTicks(ticked);
});

walk('a tick that a busy phone hears of during the next swipe counts', async ({ app }) => {
  const workout = await LongWorkout.open(app);
  const { page, finger, tick } = workout;
  // Each wait is shorter than the 300 ms of being busy, so the swipe begins before the tap has
  // been dealt with. Place 1, for example, shows Press 3 and must end on Press 4.
  for (const [place, wait] of [120, 180, 250].entries()) {
    await workout.show(2 * place + 1);
    await beBusy(page, { after: 'pointerdown', ms: 300 });
    await finger.tap(tick);
    await pause(wait);
    await finger.swipe();
    await inFront(page, `.ex_name >> text=/^Press ${2 * place + 2}$/`).waitFor();
  }
  await workout.expectTicks(['Press 1: 1', 'Press 3: 1', 'Press 5: 1']);
});

walk('a tick after a swipe counts while a message shows, which stays clear of it', async ({ app }) => {
  const workout = await LongWorkout.open(app);
  const { page, finger, tick } = workout;
  const message = page.locator('.new_notification');
  await page.evaluate(() => QVApp.notifications.showNotice('3'));
  await message.tap({ trial: true });
  const ticked: string[] = [];
  // Counting starts at 2 because the swipe away from Press 1 comes before the first tick.
  for (const number of [2, 3, 4, 5]) {
    await finger.swipe();
    await pause(450);
    await finger.tap(tick);
    ticked.push(`Press ${number}: 1`);
    await pause(300);
  }
  await expect(message.isVisible()).resolves.toBe(true);
  await workout.expectTicks(ticked);
});

/** So long is the phone busy, in ms, when a swipe has brought the next card. */
const busy_times = [200, 350, 350, 500, 500, 500];

walk('two quick swipes lead on by two exercises', async ({ app }) => {
  const workout = await LongWorkout.open(app);
  const { page, finger } = workout;
  for (const [place, ms] of busy_times.entries()) {
    await workout.show(3 * place + 1);
    await beBusy(page, { after: 'pointerup', ms });
    await finger.swipe();
    // Shorter than the shortest busy time of 200 ms, so the second swipe comes before the first
    // has been worked off.
    await pause(150);
    await finger.swipe();
    await inFront(page, `.ex_name >> text=/^Press ${3 * place + 3}$/`).waitFor({ timeout: 5000 });
  }
});

walk('a tap on the tick just after a swipe never leads away from the cards', async ({ app }) => {
  const workout = await LongWorkout.open(app);
  const { page, finger, tick } = workout;
  for (const [place, ms] of busy_times.entries()) {
    await workout.show(2 * place + 1);
    await beBusy(page, { after: 'pointerup', ms });
    await finger.swipe();
    await pause(200);
    await finger.tap(tick);
    await pause(ms + 700);
    expect(await page.locator('.q-slot:not([inert]) > #ex_info_sheet').count(), `busy for ${ms} ms`).toBe(0);
  }
});

walk('quick taps on the arrow beside a set lead on, with its form still open', async ({ app }) => {
  const workout = await LongWorkout.open(app);
  const { page, finger } = workout;
  for (const ms of [200, 350, 500]) {
    await inFront(page, '.performance_value >> nth=0').tap();
    // The form has come up with its keypad by then.
    await pause(600);
    // Measured while the page is still free. The quick taps then go to bare coordinates and need
    // no answer from the busy page.
    const { x, y, width, height } = (await page.locator('.set_next .disc').boundingBox())!;
    await beBusy(page, { after: 'pointerdown', ms });
    for (const _ of ['to the second set', 'to the third', 'once too often']) {
      await finger.tap({ x: x + width / 2, y: y + height / 2 }, 40);
      await pause(60);
    }
    await expect.poll(() => page.locator('.setnumbers_current').textContent()).toBe('Set 3 of 3');
    await pause(300);
    await inFront(page, '.done_bar button').tap();
  }
});

walk('what has slid in by itself takes a tap that the phone hears of late', async ({ app }) => {
  const page = await app.open({ storage: signed_in });
  const finger = await Finger.on(page);
  await page.locator('#get_started_button').tap({ trial: true });
  await beBusy(page, { after: 'layer', ms: 1500 });
  // Asked for before the layer is called up and awaited after it, so that the busy moment cannot
  // slip by unnoticed.
  const busy = whenBusy(page);
  await page.evaluate(() => QVApp.onboarding.askForTestsWhenFree());
  await busy;
  await pause(1100);
  await finger.tap({ x: 195, y: 805 });
  await page.locator('dialog', { hasText: 'Remind me later' }).waitFor();
});

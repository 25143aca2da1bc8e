/** How quickly taps and swipes are answered in a workout on a slow phone's processor. */
import type { Browser, CDPSession, Page } from 'playwright';
import { openWorkout } from './accounts';
import { fingerOn } from './finger';
import { type Figures, median, slowDown } from './slowed';

declare global {
  var swipe_answered: Promise<number>;
}

/** Runs in the page: ms from a tap on a tab to the frame that shows it as the current one. */
async function tapTab(id: string): Promise<number> {
  const start = performance.now();
  document.getElementById(id)!.click();
  await new Promise(requestAnimationFrame);
  return performance.now() - start;
}

/** Runs in the page: ms from the end of a swipe to the frame in which the next exercise is on its way. */
function watchCards(): void {
  const strip = document.querySelector('#exercises_carousel .q-strip')!;
  globalThis.swipe_answered = new Promise(resolve => {
    addEventListener(
      'pointerup',
      () => {
        const start = performance.now();
        const before = strip.getBoundingClientRect().top;
        const look = () => {
          if (strip.getBoundingClientRect().top === before) requestAnimationFrame(look);
          else resolve(performance.now() - start);
        };
        requestAnimationFrame(look);
      },
      { once: true, capture: true },
    );
  });
}

async function swipeCard(page: Page, session: CDPSession): Promise<number> {
  await page.evaluate(watchCards);
  const touch = fingerOn(session);
  await touch('touchStart', 700);
  for (let y = 650; y >= 200; y -= 50) await touch('touchMove', y);
  await touch('touchEnd');
  const answered = await page.evaluate(() => globalThis.swipe_answered);
  await page.waitForTimeout(1500);
  return answered;
}

/** The figures by name, measured on the built app at `address`. */
export async function measure(browser: Browser, address: string): Promise<Figures> {
  const page = await openWorkout(browser, address);
  const session = await slowDown(page);
  const swipes = [];
  for (let count = 0; count < 3; count++) swipes.push(await swipeCard(page, session));
  const taps = [];
  for (const id of ['more_context_button', 'training_nav', 'more_context_button', 'training_nav']) {
    taps.push(await page.evaluate(tapTab, id));
    await page.waitForTimeout(1000);
  }
  await page.context().close();
  return {
    'next exercise on its way after a swipe, ms (want: below 50)': median(swipes),
    'tab marked after a tap, ms (want: below 50)': median(taps),
  };
}

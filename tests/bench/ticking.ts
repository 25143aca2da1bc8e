/** How soon a ticked set shows on a slow phone's processor. */

import type { Browser } from 'playwright';
import { openWorkout } from './accounts';
import { type Figures, median, slowDown } from './slowed';

/** Runs in the page: ms from the tap on the button of the set in front until the frame that shows the tick is drawn. */
async function tickSet(): Promise<number> {
  const button = document.querySelector<HTMLElement>('.q-slot:not([inert]) > .exercise .completed_button')!;
  const start = performance.now();
  button.click();
  if (!button.classList.contains('just_ticked')) throw new Error('The tick does not show');
  await new Promise(requestAnimationFrame);
  await new Promise(resolve => setTimeout(resolve));
  return performance.now() - start;
}

/** The figures by name, measured on the built app at `address`. */
export async function measure(browser: Browser, address: string): Promise<Figures> {
  const page = await openWorkout(browser, address);
  await slowDown(page);
  const times = [];
  for (let count = 0; count < 5; count++) {
    times.push(await page.evaluate(tickSet));
    await page.locator('#exercise_timer_skip').waitFor();
    // The rest is looked at first.
    await page.waitForTimeout(600);
    await page.locator('#exercise_timer_skip').tap();
    // The last set of an exercise leads on to the next one.
    await page.waitForTimeout(2500);
  }
  await page.context().close();
  return { 'set ticked after a tap, ms (want: below 50)': median(times) };
}

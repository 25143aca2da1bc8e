/** How quickly the search and the bars answer when a food is logged on a slow phone's processor. */

import type { Browser } from 'playwright';
import { openPhone, signed_in } from './accounts';
import { type Figures, median, slowDown } from './slowed';

declare global {
  /** When rows were drawn last, and how long after each reply. */
  var rows_drawn: number;
  var rows_after: number[];
}

const search_script = 'stringtest_nutrition_food_search_main';

/** Runs in the page: ms from the arrival of each reply to the search to the frame that shows its rows. */
function watchReplies(script: string): void {
  globalThis.rows_after = [];
  new PerformanceObserver(list => {
    for (const { name, responseEnd } of list.getEntries() as PerformanceResourceTiming[]) {
      if (!name.includes(script)) continue;
      const look = () => {
        if (globalThis.rows_drawn > responseEnd)
          globalThis.rows_after.push(globalThis.rows_drawn - responseEnd);
        else requestAnimationFrame(look);
      };
      look();
    }
  }).observe({ type: 'resource' });
  new MutationObserver(() => {
    requestAnimationFrame(() => {
      globalThis.rows_drawn = performance.now();
    });
  }).observe(document.querySelector('#food_search_list .q-body')!, { childList: true });
}

/** Runs in the page: ms from a key of the keypad to the frame after the bars have moved. */
async function pressDigit(digit: string): Promise<number> {
  const keys = [...document.querySelectorAll<HTMLElement>('#numfielditem button')];
  const eaten = () => document.querySelector('#nutrient_current_value_208')!.textContent;
  const [start, before] = [performance.now(), eaten()];
  keys.find(key => key.textContent === digit)!.click();
  while (eaten() === before) await new Promise(requestAnimationFrame);
  await new Promise(requestAnimationFrame);
  return performance.now() - start;
}

/** Runs in the page: ms from a tap on the tab to the frame that shows the bars of the day. */
async function openTab() {
  const start = performance.now();
  document.querySelector<HTMLElement>('#nutrition_nav')!.click();
  while (!document.querySelector('#nutrition_targets_contents')) await new Promise(requestAnimationFrame);
  await new Promise(requestAnimationFrame);
  return performance.now() - start;
}

/** The figures by name, measured on the built app at `address`. */
export async function measure(browser: Browser, address: string): Promise<Figures> {
  const page = await openPhone(browser, signed_in);
  await page.goto(address);
  await page.locator('#nutrition_nav').tap();
  await page.locator('#nutrition_targets_contents').waitFor();
  await page.waitForTimeout(1000);
  await page.reload();
  await slowDown(page);
  await page.locator('#training_menu .q-item').first().waitFor();
  await page.waitForTimeout(4000);
  const bars_after = await page.evaluate(openTab);
  // The page has come without a finger: it is looked at first.
  await page.waitForTimeout(500);
  await page.locator('.add_food_button').tap();
  await page.locator('#food_search_input input').tap();
  await page.waitForTimeout(1000);
  await page.evaluate(watchReplies, search_script);
  await page.keyboard.type('milk', { delay: 300 });
  await page.waitForTimeout(1000);
  const rows_after = await page.evaluate(() => globalThis.rows_after);
  await page.locator('#food_search_list .q-item').first().tap();
  await page.waitForTimeout(2000);
  const digits = [];
  for (const digit of ['2', '5', '0']) {
    digits.push(await page.evaluate(pressDigit, digit));
    await page.waitForTimeout(300);
  }
  await page.context().close();
  return {
    'from the tab to the bars of a day that is on the phone, ms (want: below 700)': bars_after,
    'from the reply to a search to its rows, ms (want: below 100)': median(rows_after),
    'from a digit to the moved bars, ms (want: below 50)': median(digits),
  };
}

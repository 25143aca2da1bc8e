/** How quickly an exercise is found in the library on a slow phone's processor. */

import type { Browser } from 'playwright';
import { openPhone, signed_in } from './accounts';
import { followFrames } from './frames';
import { type Figures, median, slowDown } from './slowed';

/** So long after the last key the search begins, in ms. */
const typing_pause = 500;

/** Runs in the page: ms from a tap until the frame is drawn with the first rows of the library. */
async function openLibrary() {
  const start = performance.now();
  document.querySelector<HTMLElement>('.add_exercise_list_item')!.click();
  do await frameDrawn();
  while (!document.querySelector('#search_list .exercise_choice'));
  return performance.now() - start;
}

/** Runs in the page: ms from the last key until the frame is drawn with other rows. */
async function search() {
  const rows = document.querySelector('#search_list .q-body')!;
  // Frames asked for in the meantime would hold the search up.
  const changed = new Promise(resolve => new MutationObserver(resolve).observe(rows, { childList: true }));
  const start = performance.now();
  document.querySelector('#add_ex_search input')!.dispatchEvent(new Event('keyup'));
  await changed;
  await frameDrawn();
  return performance.now() - start;
}

/** The figures by name, measured on the built app at `address`. */
export async function measure(browser: Browser, address: string): Promise<Figures> {
  const opened: number[] = [];
  const found: number[] = [];
  for (let round = 0; round < 5; round++) {
    const page = await openPhone(browser, signed_in);
    await page.addInitScript(followFrames);
    await page.goto(address);
    await page.locator('.workout_item').first().waitFor();
    await page.waitForTimeout(3000);
    await slowDown(page);
    opened.push(await page.evaluate(openLibrary));
    // A user who types has the phone's keypad on the screen.
    await page.setViewportSize({ width: 390, height: 544 });
    await page.waitForTimeout(1000);
    await page.locator('#add_ex_search input').fill('curl');
    found.push((await page.evaluate(search)) - typing_pause);
    await page.context().close();
  }
  return {
    'from "Add Exercise" to the first rows, ms (want: below 250)': median(opened),
    'from the pause in typing to the hits, ms (want: below 50)': median(found),
  };
}

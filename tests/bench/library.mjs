/** How quickly an exercise is found in the library on a slow phone's processor. */
import { slowDown } from './slowed.mjs';

const signed_in = { session: '100001', ab_test_type: 'settled', healthkit_authorized: 'true' };
/** So long after the last key the search begins, in ms. */
const typing_pause = 500;

/** Runs in the page: ms from now to the frame in which the first row of the library reads otherwise. */
async function nextRows(after) {
  const first = () => document.querySelector('#search_list .exercise_choice')?.textContent;
  const [start, before] = [performance.now(), first()];
  after();
  while (!first() || first() === before) await new Promise(requestAnimationFrame);
  return performance.now() - start;
}

/** The figures by name, measured on the built app at `address`. */
export async function measure(browser, address) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true });
  await context.addInitScript(storage => Object.assign(localStorage, storage), signed_in);
  const page = await context.newPage();
  await page.goto(address);
  await page.locator('.workout_item').first().waitFor();
  await page.waitForTimeout(3000);
  await slowDown(page);
  const run = step => page.evaluate(`(${nextRows})(${step})`);
  const opened = await run(() => document.querySelector('.add_exercise_list_item').click());
  await page.waitForTimeout(1000);
  await page.locator('#add_ex_search input').fill('curl');
  const found = await run(() =>
    document.querySelector('#add_ex_search input').dispatchEvent(new Event('keyup')),
  );
  await context.close();
  return {
    'from "Add Exercise" to the first rows, ms (want: below 250)': opened,
    'from the pause in typing to the hits, ms (want: below 50)': found - typing_pause,
  };
}

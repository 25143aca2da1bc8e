/** How quickly the charts of twelve weeks are there on a slow phone's processor. */
import { framesPerSecond, watchFrames } from './frames.mjs';
import { slowDown } from './slowed.mjs';

const signed_in = {
  session: '100001',
  ab_test_type: 'settled',
  healthkit_authorized: 'true',
  connect_health_data_dashboard_prompt: 'YES',
};

/** Runs in the page: ms from a tap to the first frame that shows the part of that selector. */
async function tapUntil([tapped, awaited]) {
  const start = performance.now();
  document.querySelector(tapped).click();
  do await new Promise(requestAnimationFrame);
  while (!document.querySelector(awaited));
  return performance.now() - start;
}

/** Runs in the page: notes every step that holds up the screen for more than 50 ms. */
function watchLongSteps() {
  globalThis.long_steps = [];
  new PerformanceObserver(list => {
    globalThis.long_steps.push(...list.getEntries().map(entry => entry.duration));
  }).observe({ type: 'longtask' });
}

/** Frames a second while a large chart goes into one of its parts and back. */
async function measureZoom(page, category, parts) {
  await page.locator(`#category_number_${category}`).click();
  await page.waitForTimeout(1500);
  await page.evaluate(() => document.querySelector('.dashboard_tier4_chart').scrollIntoView());
  const rates = [];
  for (const part of parts) {
    await page.waitForTimeout(1000);
    await page.evaluate(() => globalThis.framesSeen());
    await page.locator(part).dispatchEvent('click');
    await page.waitForTimeout(500);
    rates.push(framesPerSecond(await page.evaluate(() => globalThis.framesSeen())));
  }
  return Math.min(...rates);
}

/** The figures by name, measured on the built app at `address`. */
export async function measure(browser, address) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true });
  await context.addInitScript(storage => Object.assign(localStorage, storage), signed_in);
  const page = await context.newPage();
  await page.request.post(`${address}__simulator/past`, { data: { user_id: 100001 } });
  await page.goto(address);
  await page.locator('#get_started_button').waitFor();
  await page.waitForTimeout(3000);
  await slowDown(page);
  const panel = await page.evaluate(tapUntil, ['#more_context_button', '#category_number_train']);
  await page.waitForTimeout(2000);
  await page.evaluate(watchLongSteps);
  const tabs = [];
  for (const category of ['train', 'calories', 'steps', 'train']) {
    const tab = `#category_number_${category}`;
    tabs.push(await page.evaluate(tapUntil, [tab, `.history.${category}`]));
    await page.waitForTimeout(1500);
  }
  const steps = await page.evaluate(() => globalThis.long_steps);
  await page.evaluate(watchFrames);
  const kinds = '.dashboard_exercise_type_bubble';
  const rings = '.dashboard_nutrients_starburst';
  const zooms = [
    await measureZoom(page, 'train', [`${kinds} [aria-label="power"]`, `${kinds} .touched`]),
    await measureZoom(page, 'calories', [`${rings} [data-index="2"]`, `${rings} [data-index="0"]`]),
  ];
  await context.close();
  return {
    'ms from the tap on insights to their tabs, at first (want: below 250)': panel,
    'ms from the tap on a tab to its history, at worst (want: below 100)': Math.max(...tabs),
    'ms of the longest step while charts are drawn (want: below 50)': Math.max(0, ...steps),
    'frames a second in the zoom of the kinds of exercise, at worst (want: 50)': zooms[0],
    'frames a second in the zoom of the nutrients, at worst (want: 50)': zooms[1],
  };
}

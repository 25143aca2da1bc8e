/** How quickly the charts of twelve weeks are there on a slow phone's processor. */
import type { Browser, CDPSession, Page } from 'playwright';
import type { ChartCategory } from '../../src/dashboard/category_page';
import { openPhone, signed_in } from './accounts';
import { fingerOn } from './finger';
import { framesPerSecond, watchDrawnFrames, watchFrames } from './frames';
import { type Figures, slowDown } from './slowed';

declare global {
  var long_steps: number[];
}

const storage = {
  ...signed_in,
  connect_health_data_dashboard_prompt: 'YES',
};

/** Runs in the page: ms from a tap to the first frame that shows the part of that selector. */
async function tapUntil([tapped, awaited]: readonly [string, string]): Promise<number> {
  const start = performance.now();
  document.querySelector<HTMLElement>(tapped)!.click();
  do await new Promise(requestAnimationFrame);
  while (!document.querySelector(awaited));
  return performance.now() - start;
}

/** Runs in the page: notes every step that holds up the screen for more than 50 ms. */
function watchLongSteps(): void {
  globalThis.long_steps = [];
  new PerformanceObserver(list => {
    globalThis.long_steps.push(...list.getEntries().map(entry => entry.duration));
  }).observe({ type: 'longtask' });
}

/** Frames a second while a large chart goes into one of its parts and back. */
async function measureZoom(page: Page, category: ChartCategory, parts: readonly string[]): Promise<number> {
  await page.locator(`#category_number_${category}`).click();
  await page.waitForTimeout(1500);
  await page.evaluate(() => document.querySelector('#dashboard_tier4_charts_row1')!.scrollIntoView());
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

/** Frames a second while a finger scrolls through a tab whose charts are being drawn. */
async function measureScroll(
  browser: Browser,
  page: Page,
  session: CDPSession,
  category: ChartCategory,
): Promise<number> {
  const touch = fingerOn(session);
  await page.evaluate(tapUntil, [`#category_number_${category}`, '#dashboard_tier4_charts'] as const);
  const drawnFrames = await watchDrawnFrames(browser);
  // A finger doesn't wait for answers.
  const moves = [touch('touchStart', 700)];
  for (let y = 690; y > 100; y -= 14) {
    moves.push(touch('touchMove', y));
    await page.waitForTimeout(16);
  }
  const rate = framesPerSecond(await drawnFrames());
  await Promise.all([...moves, touch('touchEnd')]);
  await page.waitForTimeout(1000);
  return rate;
}

/** Opens the insights for the first time; gives how long that took. */
async function openInsights(browser: Browser, address: string) {
  const page = await openPhone(browser, storage);
  await page.request.post(`${address}__simulator/past`, { data: { user_id: 100001 } });
  await page.goto(address);
  await page.locator('#get_started_button').waitFor();
  await page.waitForTimeout(3000);
  const session = await slowDown(page);
  const took = await page.evaluate(tapUntil, ['#more_context_button', '#category_number_train'] as const);
  await page.waitForTimeout(2000);
  return { page, session, took };
}

/** The figures by name, measured on the built app at `address`. */
export async function measure(browser: Browser, address: string): Promise<Figures> {
  const scrolled = await openInsights(browser, address);
  const scrolls = [];
  for (const category of ['train', 'calories'] as const) {
    scrolls.push(await measureScroll(browser, scrolled.page, scrolled.session, category));
  }
  await scrolled.page.context().close();

  const { page, took: panel } = await openInsights(browser, address);
  await page.evaluate(watchLongSteps);
  const tabs = [];
  for (const category of ['train', 'calories', 'steps', 'train']) {
    const tab = `#category_number_${category}`;
    tabs.push(await page.evaluate(tapUntil, [tab, `.history.${category}`] as const));
    await page.waitForTimeout(1500);
  }
  const steps = await page.evaluate(() => globalThis.long_steps);
  await page.evaluate(watchFrames);
  const kinds = '.dashboard_exercise_type_bubble';
  const rings = '.dashboard_nutrients_starburst';
  const zooms = [
    await measureZoom(page, 'train', [`${kinds} [data-index="1"]`, `${kinds} .touched`]),
    await measureZoom(page, 'calories', [`${rings} [data-index="2"]`, `${rings} [data-index="0"]`]),
  ];
  await page.context().close();
  return {
    'ms from the tap on insights to their tabs, at first (want: below 250)': panel,
    'ms from the tap on a tab to its history, at worst (want: below 100)': Math.max(...tabs),
    'ms of the longest step while charts are drawn (want: below 50)': Math.max(0, ...steps),
    'frames a second while charts appear under a scrolling finger, at worst (want: 50)': Math.min(...scrolls),
    'frames a second in the zoom of the kinds of exercise, at worst (want: 50)': zooms[0]!,
    'frames a second in the zoom of the nutrients, at worst (want: 50)': zooms[1]!,
  };
}

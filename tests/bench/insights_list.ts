/** How soon the insights are there and how smoothly they move on a slow phone's processor. */
import type { Browser } from 'playwright';
import { openPhone, signed_in } from './accounts';
import { framesPerSecond, watchFrames } from './frames';
import { type Figures, median, slowDown } from './slowed';

const storage = {
  ...signed_in,
  viewed_quorva_101_full: '2026-01-01',
  notification_intensity: '4',
};
const count = 60;
const sentence = 'Muscles grow with the number of hard sets that they do in a week. ';
const insights = Array.from({ length: count }, (_, place) => ({
  template_id: String(1 + place),
  type: 'goal',
  viewed: '0',
  short_text: `Insight ${place}`,
  long_text: `<p>${sentence.repeat(6)}</p><p>${sentence.repeat(8)}</p><p id="footnote1">1) A source</p>`,
}));

/** Runs in the page: ms from a tap on the tab to the frame with the whole list. */
async function openInsights(wanted: number): Promise<number> {
  const start = performance.now();
  document.getElementById('more_context_button')!.click();
  while (document.querySelectorAll('#notifications_list .q-item').length < wanted) {
    await new Promise(requestAnimationFrame);
  }
  await new Promise(resolve => requestAnimationFrame(() => setTimeout(resolve)));
  return performance.now() - start;
}

/** Runs in the page: the longest time between two frames while all reminders are made anew, in ms. */
async function makeReminders() {
  const begin = performance.now();
  let [longest, last] = [0, begin];
  while (last - begin < 8000) {
    await new Promise(requestAnimationFrame);
    longest = Math.max(longest, performance.now() - last);
    last = performance.now();
  }
  return longest;
}

/** The figures by name, measured on the built app at `address`. */
export async function measure(browser: Browser, address: string): Promise<Figures> {
  const page = await openPhone(browser, storage);
  await page.route('**/notifications_display_all_mobile.php', route =>
    route.fulfill({ body: JSON.stringify(insights) }),
  );
  await page.goto(address);
  await page.locator('#get_started_button').waitFor();
  await page.waitForTimeout(3000);
  await slowDown(page);
  const reminders = await page.evaluate(makeReminders);
  const first = await page.evaluate(openInsights, count);
  await page.waitForTimeout(1000);
  await page.evaluate(watchFrames);
  const rates = [];
  for (let time = 0; time < 3; time++) {
    await page.evaluate(() => globalThis.framesSeen());
    await page.locator('.read_more').first().click();
    await page.waitForTimeout(300);
    rates.push(framesPerSecond(await page.evaluate(() => globalThis.framesSeen())));
    await page.locator('#notifications_back_button button').click();
    await page.waitForTimeout(600);
  }
  await page.context().close();
  return {
    [`list of ${count} insights after the first tap on their tab, ms (want: below 250)`]: first,
    'a cut insight growing, frames a second (want: 50 and more)': median(rates),
    'longest time without a new frame while all reminders are made anew, ms (want: below 50)': reminders,
  };
}

/** How soon the questions before a workout stand and answer on a slow phone's processor. */
import { followFrames } from './frames.mjs';
import { slowDown } from './slowed.mjs';

const storage = { session: '100001', ab_test_type: 'settled', healthkit_authorized: 'true' };

/** Runs in the page: ms from the tap on one element until the frame is drawn that shows another. */
async function timeTap([tapped, shown]) {
  const start = performance.now();
  const element = document.querySelector(tapped);
  element.dispatchEvent(new MouseEvent('click', { bubbles: true }));
  const isSeen = () => {
    const { left, width } = document.querySelector(shown)?.getBoundingClientRect() ?? { width: 0 };
    return width > 0 && left < innerWidth;
  };
  do await frameDrawn();
  while (!isSeen());
  return performance.now() - start;
}

/** The figures by name, measured on the built app at `address`. */
export async function measure(browser, address) {
  const taps = {
    'question after "Start workout"': ['#get_started_button', '#feeling_options1', 150],
    'feeling marked after a tap': ['#feeling_options1', '#feeling_options1.image_button_selected', 50],
    'muscle marked after a tap': ['#muscle_map_tap_calves_1', '.muscle_group_selected', 50],
  };
  const times = Object.fromEntries(Object.keys(taps).map(name => [name, []]));
  for (let round = 0; round < 3; round++) {
    const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true });
    await context.addInitScript(entries => Object.assign(localStorage, entries), storage);
    await context.addInitScript(followFrames);
    const page = await context.newPage();
    await page.goto(address);
    await page.locator('#feeling_options1').waitFor({ state: 'attached' });
    await page.waitForTimeout(1500);
    await slowDown(page);
    for (const [name, [tapped, shown]] of Object.entries(taps)) {
      times[name].push(await page.evaluate(timeTap, [tapped, shown]));
      await page.waitForTimeout(2000);
    }
    await context.close();
  }
  return Object.fromEntries(
    Object.entries(taps).map(([name, [, , wanted]]) => [
      `${name}, ms (want: below ${wanted})`,
      times[name].sort((one, other) => one - other)[1],
    ]),
  );
}

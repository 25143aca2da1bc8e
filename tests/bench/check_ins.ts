/** How soon the questions before a workout stand and answer on a slow phone's processor. */
import type { Browser } from 'playwright';
import { openPhone, signed_in } from './accounts';
import { followFrames } from './frames';
import { type Figures, median, slowDown } from './slowed';

/** Runs in the page: ms from the tap on one element until the frame is drawn that shows another. */
async function timeTap([tapped, shown]: readonly [string, string]) {
  const start = performance.now();
  const element = document.querySelector(tapped)!;
  element.dispatchEvent(new MouseEvent('click', { bubbles: true }));
  const isSeen = () => {
    const seen = document.querySelector(shown)?.getBoundingClientRect();
    return seen !== undefined && seen.width > 0 && seen.left < innerWidth;
  };
  do await frameDrawn();
  while (!isSeen());
  return performance.now() - start;
}

/** The figures by name, measured on the built app at `address`. */
export async function measure(browser: Browser, address: string): Promise<Figures> {
  const taps: Record<string, readonly [tapped: string, shown: string, wanted: number]> = {
    'question after "Start workout"': ['#get_started_button', '#feeling_options1', 150],
    'feeling marked after a tap': ['#feeling_options1', '#feeling_options1.image_button_selected', 50],
    'muscle marked after a tap': ['#muscle_map_tap_calves_1', '.muscle_group_selected', 50],
  };
  const times = new Map(Object.keys(taps).map(name => [name, [] as number[]]));
  for (let round = 0; round < 3; round++) {
    const page = await openPhone(browser, signed_in);
    await page.addInitScript(followFrames);
    await page.goto(address);
    await page.locator('#feeling_options1').waitFor({ state: 'attached' });
    await page.waitForTimeout(1500);
    await slowDown(page);
    for (const [name, [tapped, shown]] of Object.entries(taps)) {
      times.get(name)!.push(await page.evaluate(timeTap, [tapped, shown] as const));
      await page.waitForTimeout(2000);
    }
    await page.context().close();
  }
  return Object.fromEntries(
    Object.entries(taps).map(([name, [, , wanted]]) => [
      `${name}, ms (want: below ${wanted})`,
      median(times.get(name)!),
    ]),
  );
}

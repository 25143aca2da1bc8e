/** How quickly the settings open and answer on a slow phone's processor. */
import type { Browser } from 'playwright';
import { openPhone, signed_in } from './accounts';
import { type Figures, slowDown } from './slowed';

/** Runs in the page: ms from a tap to the first frame in which the part of that selector stands left of `x`. */
async function tapUntil([tapped, awaited, x]: readonly [string, string, number]): Promise<number> {
  const start = performance.now();
  document.querySelector<HTMLElement>(tapped)!.click();
  const isThere = () => (document.querySelector(awaited)?.getBoundingClientRect().left ?? x) < x;
  do await new Promise(requestAnimationFrame);
  while (!isThere());
  return performance.now() - start;
}

/** The figures by name, measured on the built app at `address`. */
export async function measure(browser: Browser, address: string): Promise<Figures> {
  const page = await openPhone(browser, signed_in);
  await page.goto(address);
  await page.locator('#get_started_button').waitFor();
  await page.waitForTimeout(2000);
  await slowDown(page);
  const menu = await page.evaluate(tapUntil, ['#settings_nav', '#settings_list .q-item', 390] as const);
  await page.waitForTimeout(1000);
  const rows = [];
  const joints = 10;
  for (const place of [7, 8, 12, joints]) {
    const row = `#settings_list .q-item:nth-child(${place})`;
    rows.push(await page.evaluate(tapUntil, [row, '#settings_view > .q-body > .q-container', 389] as const));
    await page.waitForTimeout(1000);
  }
  const toggle = await page.evaluate(tapUntil, ['#joints_toggle_knees input', 'input:checked', 390] as const);
  await page.context().close();
  return {
    'ms from the tap on its tab to the menu of the settings': menu,
    'ms from the tap on a row to its page sliding in, at worst': Math.max(...rows),
    'ms from the tap on a switch to its new state': toggle,
  };
}

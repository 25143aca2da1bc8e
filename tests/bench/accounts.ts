import type { Browser, Page } from 'playwright';

/** What the phone of the ready account has stored. */
export const signed_in = { session: '100001', ab_test_type: 'settled', healthkit_authorized: 'true' };

/** An empty page on a phone that has this stored. */
export async function openPhone(browser: Browser, storage: Record<string, string>): Promise<Page> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true });
  await context.addInitScript(stored => Object.assign(localStorage, stored), storage);
  return context.newPage();
}

/** A phone on which today's workout has begun, without questions before it. */
export async function openWorkout(browser: Browser, address: string): Promise<Page> {
  const page = await openPhone(browser, { ...signed_in, recovery_disabled: '1', fatigue_disabled: '1' });
  await page.goto(address);
  await page.locator('#get_started_button').tap();
  await page.waitForTimeout(2000);
  return page;
}

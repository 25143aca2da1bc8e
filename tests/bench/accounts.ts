import type { Browser, Page } from 'playwright';

/** What the phone of the ready account has stored. */
export const signed_in = { session: '100001', ab_test_type: 'settled', healthkit_authorized: 'true' };

/** The same, with no questions before and after its workouts. */
export const unasked = { ...signed_in, recovery_disabled: '1', fatigue_disabled: '1' };

/** An empty page on a phone that has this stored. */
export async function openPhone(browser: Browser, storage: Record<string, string>): Promise<Page> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true });
  await context.addInitScript(stored => Object.assign(localStorage, stored), storage);
  return context.newPage();
}

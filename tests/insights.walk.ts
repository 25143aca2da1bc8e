/*
 * Drives the app through its messages to the user: a notification banner and the list that keeps
 * it, the reminders on a simulated phone, and a message that is pending before the app starts.
 * Each walk opens the app with the same stored session, then taps through the screens and waits
 * for what the page shows. The simulator stands on the other side: it is told beforehand what to
 * hold or to cut, and asked afterwards what was requested. The order counts, as rules and patches
 * affect what is loaded after them.
 */
import type { Page } from 'playwright';
import { expect } from 'vitest';
import { type App, walk } from './walk';

/**
 * The session bears the number of the account that the last walk patches, 100001, so the pending
 * message there reaches this user.
 */
const signed_in = { session: '100001', ab_test_type: 'settled', healthkit_authorized: 'true' };
const single = 'notifications_display_single';

const open = (app: App) => app.open({ storage: signed_in });
/**
 * Reads all titles at one moment, in the order of the page, and waits for nothing. An empty list
 * gives []. Hence the callers poll it.
 */
const titles = (page: Page) =>
  page.locator('#notifications_list .group_title').evaluateAll(all => all.map(title => title.textContent));

/** What has come by itself takes no tap before a user could have seen it. */
const lookAt = (page: Page) => page.waitForTimeout(500);

/** Changes where the user trains, of which the coach has something to say. */
async function trainAtHome(page: Page): Promise<void> {
  await page.locator('#settings_nav').tap();
  await page.locator('#settings_list .q-item', { hasText: 'Equipment' }).tap();
  await page.locator('#gym_0').tap();
}

walk('a change is explained at once, and kept to be read on the way', async ({ app }) => {
  const page = await open(app);
  await page.locator('#get_started_button').waitFor();
  await trainAtHome(page);
  const banner = page.locator('.new_notification', { hasText: 'Home' });
  await banner.waitFor();
  await page.locator('.arriving').waitFor({ state: 'detached' });
  await lookAt(page);
  await banner.tap();
  // The course is on its way, and comes first.
  await expect.poll(() => titles(page), { timeout: 10_000 }).toEqual(['Quorva 101', 'Home']);
  await page.locator('#active_notification_count').waitFor({ state: 'hidden' });

  await page.locator('.read_more').waitFor();
  await lookAt(page);
  await page.locator('.read_more').tap();
  await page.locator('#expanded_insight .footnote').last().waitFor();
  await page.evaluate(() => history.back());
  await page.locator('#expanded_insight').waitFor({ state: 'detached' });
  await page.locator('#category_number_train').tap();
  await page.locator('#notifications_list').waitFor({ state: 'hidden' });
  await page.evaluate(() => history.back());
  await page.locator('#get_started_button').waitFor();

  // From here on requests for notifications are cut, so what the reopened app lists must have been
  // kept on the phone.
  await app.simulator.rule({ path: 'notifications_*', then: 'cut' });
  const again = await app.reopen(page);
  await again.locator('#more_context_button').tap();
  await expect.poll(() => titles(again)).toEqual(['Quorva 101', 'Home']);
  // Counts the requests of the whole walk, before and after reopening: a third one, such as a
  // repeated fetch of an explanation already held, would fail it.
  expect(await app.simulator.log({ path: single })).toHaveLength(2);
});

walk('reminders follow the level that the user chooses, and a log out ends them', async ({ app }) => {
  const page = await open(app);
  // A second page beside the app, so that the reminders can be read while the app moves between
  // its screens.
  const phone = await page.context().newPage();
  await phone.goto('/__simulator/');
  const waiting = () =>
    phone.evaluate(async () => {
      const { simulated_phone } = globalThis as unknown as {
        simulated_phone: { reminders(): Promise<{ id: string }[]> };
      };
      // Keeps the thousands of each id, which tell its group: "2005" gives 2, and "1003" gives 1.
      return (await simulated_phone.reminders()).map(({ id }) => Math.floor(Number(id) / 1000));
    });
  await page.bringToFront();
  await page.locator('#settings_nav').tap();
  await page.locator('#settings_list .q-item', { hasText: 'App Preferences' }).tap();
  const level = (value: number) => page.locator(`#notification_intensity${value}`);
  await level(3).tap();
  await expect.poll(waiting, { timeout: 15_000 }).toContain(2);
  await level(2).tap();
  // Several reminders may share a group, so a set is compared: [1, 1, 1] passes, while [1, 2]
  // shows that some of the former level remain.
  await expect.poll(async () => new Set(await waiting()), { timeout: 15_000 }).toEqual(new Set([1]));
  await page.evaluate(() => history.back());
  await page.locator('#settings_list .q-item', { hasText: 'My Account' }).tap();
  await page.getByText('Log Out').tap();
  await page.locator('dialog').getByRole('button', { name: 'Yes' }).tap();
  await page.locator('#wizard_hardcoded').waitFor();
  // Read once and not polled: the reminders have to be gone by the time the first screen stands.
  expect(await waiting()).not.toContain(1);
});

walk('what was held back for the start is said there, and makes way for the question', async ({ app }) => {
  const pending = { template_id: '64', type: 'completed_workout', viewed: '0', short_text: 'Welcome back' };
  await app.simulator.patch({ accounts: [{ user_id: 100001, pending_insights: [pending] }] });
  const page = await open(app);
  const banner = page.locator('.new_notification', { hasText: 'Welcome back' });
  await banner.waitFor();
  await page.locator('#get_started_button').tap();
  await page.locator('#feeling_sheet').waitFor();
  await banner.waitFor({ state: 'hidden', timeout: 3000 });
});

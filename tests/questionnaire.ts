import type { Page } from 'playwright';
import { expect } from 'vitest';

/** The id of the questionnaire's pane in front. */
export const paneInFront = (page: Page): Promise<string | undefined> =>
  page.evaluate(() => document.querySelector('#wizard_carousel .q-slot:not([inert]) > *')?.id);

/** Turns the panes by a finger, 1 for the next one and -1 for the one before. */
export async function swipe(page: Page, step: 1 | -1 = 1): Promise<void> {
  const before = await paneInFront(page);
  await drag(page, step);
  await expect.poll(() => paneInFront(page)).not.toBe(before);
}

/** The same, where the panes may stay. */
export async function drag(page: Page, step: 1 | -1 = 1): Promise<void> {
  const { width } = page.viewportSize()!;
  // Below the question, and above a slider, which would follow the finger
  const y = 120;
  // More than half a page: on a busy machine the finger is slow.
  await page.mouse.move(width / 2 + step * 150, y);
  await page.mouse.down();
  await page.mouse.move(width / 2 - step * 150, y, { steps: 4 });
  await page.mouse.up();
}

/** Turns the panes to one of them; the last one is that where the user signs up. */
export async function swipeTo(page: Page, pane = 'register_container'): Promise<void> {
  // The panes behind the first one come a moment later.
  await page.locator('#register_container').waitFor({ state: 'attached' });
  while ((await paneInFront(page)) !== pane) await swipe(page);
}

/** Fills in what an account takes. */
export async function fillSignUp(page: Page): Promise<void> {
  await page.locator('#form_user_name input').fill('Ann Miller');
  await page.locator('#form_email input').fill('ann@example.org');
  await page.locator('#form_password input').fill('long enough');
}

import type { Page } from 'playwright';
import { expect } from 'vitest';

/** The id of the questionnaire's pane in front. */
export const paneInFront = (page: Page): Promise<string | undefined> =>
  page.evaluate(() => document.querySelector('#wizard_carousel .q-slot:not([inert]) > *')?.id);

/** Turns the panes by a finger, 1 for the next one and -1 for the one before. */
export async function swipe(page: Page, step: 1 | -1 = 1): Promise<void> {
  const before = await paneInFront(page);
  const { width } = page.viewportSize()!;
  // Below the question, and above a slider, which would follow the finger
  const y = 120;
  await page.mouse.move(width / 2 + step * 100, y);
  await page.mouse.down();
  await page.mouse.move(width / 2 - step * 100, y, { steps: 4 });
  await page.mouse.up();
  await expect.poll(() => paneInFront(page)).not.toBe(before);
}

/** Turns the panes to the last one, where the user signs up. */
export async function swipeToSignUp(page: Page): Promise<void> {
  // The panes behind the first one come a moment later.
  await page.locator('#register_container').waitFor({ state: 'attached' });
  while ((await paneInFront(page)) !== 'register_container') await swipe(page);
}

import type { Page } from 'playwright';
import { expect } from 'vitest';
import { walk } from './walk';

/** The exercises of the preview that are in sight, in order. */
const shownPlan = (page: Page) =>
  page.evaluate(() =>
    [...document.querySelectorAll('#wizard_training_plan .q-item:not(.hidden_opacity) .workout_item')].map(
      item => Number(item.getAttribute('ex_id')),
    ),
  );

walk(
  'the plan follows every answer, and comes back with the next one when it was closed',
  async ({ app }) => {
    const page = await app.open();
    const plans: number[][] = [];
    page.on('response', async response => {
      if (!response.url().includes('preferences_sessions_update')) return;
      const week: { ex_index: number; ex_id: number }[] = await response.json();
      plans.push(week.sort((one, other) => one.ex_index - other.ex_index).map(({ ex_id }) => ex_id));
    });
    await page.locator('#first_pane_get_started_button_hardcoded').tap();
    await page.locator('#gym_1').tap();
    await page.locator('#wizard_training_plan').waitFor();
    expect(await shownPlan(page)).toEqual(plans[0]);

    // Each answer comes while the plan still changes for the one before.
    for (const place of ['gym_0', 'gym_1', 'gym_0']) {
      await page.locator(`#${place}`).tap();
      await page.waitForTimeout(900);
    }
    await expect.poll(() => plans.length).toBe(4);
    expect(plans[3]).not.toEqual(plans[0]);
    await expect.poll(() => shownPlan(page), { timeout: 5000 }).toEqual(plans[3]);

    await page.locator('.close_preview').tap();
    await page.locator('#wizard_training_plan').waitFor({ state: 'hidden' });
    await page.locator('#gym_1').tap();
    await page.locator('#wizard_training_plan').waitFor();
    await expect.poll(() => shownPlan(page), { timeout: 5000 }).toEqual(plans[0]);
  },
);

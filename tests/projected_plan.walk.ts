/*
 * Walks through the app in a browser to check when the preview of the training plan appears, what
 * it shows and where it stays away. The first walk compares the exercises in the preview with the
 * server's replies. The others slow down both the replies and the drawing code, then look whether
 * a late plan turns up in the place where the question was answered, or not at all once the user
 * has moved on to signing up.
 */
import type { Page } from 'playwright';
import { expect } from 'vitest';
import { swipeTo } from './questionnaire';
import { type App, signed_in, walk } from './walk';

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
    // Holds the exercise ids of each reply in order of arrival, sorted by `ex_index` so that they
    // compare with the preview from top to bottom. The first entry belongs to the first tap on
    // `gym_1`.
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
    // One reply for the first answer and three from the loop make four. The last is for `gym_0`
    // and the first for `gym_1`, so they have to differ, or the preview could pass with a plan it
    // had shown before.
    await expect.poll(() => plans.length).toBe(4);
    expect(plans[3]).not.toEqual(plans[0]);
    await expect.poll(() => shownPlan(page), { timeout: 5000 }).toEqual(plans[3]);

    await page.locator('.close_preview').tap();
    await page.locator('#wizard_training_plan').waitFor({ state: 'hidden' });
    await page.locator('#gym_1').tap();
    await page.locator('#wizard_training_plan').waitFor();
    // The answer is `gym_1` again, so the plan of the very first reply is expected, not the one
    // the preview was closed with.
    await expect.poll(() => shownPlan(page), { timeout: 5000 }).toEqual(plans[0]);
  },
);

/** Each reply to an answer, and the code that draws the plan, come later than a user would expect. */
async function holdBack(app: App, page: Page): Promise<void> {
  await app.simulator.rule({ path: 'stringtest_profile_preferences*', delay: 900 });
  await page.route('**/assets/drawing*', async route => {
    await page.waitForTimeout(1500);
    await route.continue();
  });
}

/**
 * Takes one key out of the signed-in storage and keeps the rest. The `feeling_sheet` case needs it
 * gone, as its start button has to lead to that sheet.
 */
const { recovery_disabled: _asked, ...asked_before_workout } = signed_in;
/**
 * One minute in the past, in milliseconds and as text, so the date has already been reached when
 * the page opens.
 */
const reminder = String(new Date(Date.now() - 60_000));

walk.for([
  {
    place: 'wizard_carousel_sheet',
    storage: { ...signed_in, fitness_tests_first_date: reminder },
    way: ['#auth_wizard_prompt_tailor_more', '#wizard_next_button'],
    answer: '#fitness_test_options_847_1',
  },
  {
    place: 'feeling_sheet',
    storage: asked_before_workout,
    way: ['#get_started_button'],
    answer: '#feeling_options1',
  },
  {
    place: 'training_settings',
    storage: signed_in,
    way: ['#settings_nav', '#settings_list .q-item:has-text("Equipment")'],
    answer: '#gym_0',
  },
])(
  'the plan of the first answer comes late to #$place alone',
  async ({ place, storage, way, answer }, { app }) => {
    // The page gets the time zone of the test process, so that both reckon with the same local
    // time.
    const { timeZone } = Intl.DateTimeFormat().resolvedOptions();
    const page = await app.open({ storage, timezoneId: timeZone });
    await holdBack(app, page);
    for (const step of [...way, answer]) await page.locator(step).tap();
    // The selector asks for the preview inside the place of the answer; one drawn elsewhere on the
    // page would not end the wait.
    await page.locator(`#${place} #wizard_training_plan`).waitFor();
    // Nothing lies over the way on.
    if (place !== 'training_settings') return page.locator('#wizard_next_button').tap({ trial: true });
    // It belongs to this page alone.
    await page.goBack();
    await page.locator('#wizard_training_plan').waitFor({ state: 'hidden' });
  },
);

walk('a user who signs up before the first plan is there has the form to themselves', async ({ app }) => {
  const page = await app.open();
  await holdBack(app, page);
  await page.locator('#first_pane_get_started_button_hardcoded').tap();
  await page.locator('#gym_1').tap();
  await swipeTo(page);
  // Longer than both delays of `holdBack` in a row, 900 + 1500 = 2400 ms, so a plan that was still
  // to come would be visible by now.
  await page.waitForTimeout(3000);
  for (const id of ['notification_banner', 'wizard_training_plan'])
    expect(await page.locator(`#${id}`).isVisible()).toBe(false);
});

/*
 * Walks a browser page through the settings and compares what stands on the screen with what
 * localStorage still has to send and what the simulator's account holds. Where a walk needs a
 * certain account, it patches or resets it before the app is opened. Simulator rules then hold,
 * delay, cut or fail single requests, so that a reply or a change arrives at an awkward moment.
 * The screen often changes before the server knows of it, so server state is polled, or read once
 * `changed_settings` is gone.
 */
import type { Page } from 'playwright';
import { expect } from 'vitest';
import { formatYmd } from '../src/platform/dates';
import { type App, inFront, signed_in, walk } from './walk';

/**
 * Taken once when the module loads and used as the key into an account's `days`, for seeding as
 * well as for reading.
 */
const today = formatYmd(new Date());

const open = (app: App) => app.open({ storage: signed_in });
/**
 * Asks the simulator anew on each call. What it returns is a snapshot that later changes don't
 * reach, so a poll has to call it again.
 */
const account = async (app: App) => (await app.simulator.state()).accounts[0]!;
/**
 * Gives undefined while the account has no record of this type, so a poll may begin before the
 * first change has arrived.
 */
const preference = async (app: App, type: string) =>
  (await account(app)).preferences.find(record => record.type === type)?.text;

/**
 * The ids of the planned exercises in the order of the menu, without the rows for operations and
 * calibration. `evaluateAll` doesn't wait for rows: a menu that isn't drawn yet gives an empty
 * list, so callers poll.
 */
const shownExercises = (page: Page) =>
  page
    .locator('#training_menu .workout_item:not(.exercise_operations, .workout_calibration)')
    .evaluateAll(rows => rows.map(row => Number(row.getAttribute('ex_id'))));

/**
 * The name must occur in one row alone, since `hasText` also finds parts of a text and `tap`
 * rejects when several rows match.
 */
async function openRow(page: Page, name: string): Promise<void> {
  await page.locator('#settings_list .q-item', { hasText: name }).tap();
  // The view slides in from the side and has arrived when its left edge is at 0. While it has no
  // box, the value is undefined and the poll goes on.
  await expect.poll(async () => (await page.locator('#settings_view').boundingBox())?.x).toBe(0);
}

walk(
  'every row opens its page and the back key leads to the menu; looking around sends nothing',
  async ({ app }) => {
    // A user who has no weekly time yet gets the best one with the schedule.
    const preferences = [{ type: 'total_time_available' as const, text: '120' }];
    await app.simulator.patch({ accounts: [{ user_id: 100001, preferences }] });
    const page = await open(app);
    await page.locator('#settings_nav').tap();
    // `allInnerTexts` doesn't wait, so the first row has to be there before the names are read.
    await page.locator('#settings_list .q-item').first().waitFor();
    const names = await page.locator('#settings_list .q-item').allInnerTexts();
    // Guards the loop: with an empty list it would open no page and the walk would still pass.
    expect(names).toContain('App Preferences');
    for (const name of names) {
      await openRow(page, name);
      await page.locator('#settings_view .q-waiting').waitFor({ state: 'detached' });
      expect(await page.locator('#settings_toolbar .q-title').innerText()).toBe(name);
      // The menu has to be back at the left edge before the next row is tapped, or the tap would
      // meet a menu that still moves.
      await page.evaluate(() => history.back());
      await expect.poll(async () => (await page.locator('#settings_menu').boundingBox())?.x).toBe(0);
    }
    expect(await app.simulator.log({ path: 'stringtest_profile_preferences_update*' })).toEqual([]);
    // The log alone can't tell a change that was never made from one that still waits to be sent.
    // This rules out the second.
    expect(await page.evaluate(() => localStorage.getItem('changed_settings'))).toBeNull();
  },
);

walk(
  'a page that was open before the settings came shows them, stays where it is, and its button does what it says',
  async ({ app }) => {
    const preferences = [{ type: 'measurement_system' as const, text: 'metric' }];
    await app.simulator.patch({ accounts: [{ user_id: 100001, preferences }] });
    // Both tell the account's units.
    for (const path of ['stringtest_profile_settings_load_mobile', 'stringtest_mobile_protocol_formats'])
      await app.simulator.rule({ path, hold: true });
    const page = await open(app);
    await page.locator('#settings_nav').tap();
    await openRow(page, 'App Preferences');
    const units = page.locator('#measurement_system_button');
    // The button names the units that are not in use. "switch to metric" thus shows that the page
    // still assumes US units, although the account is metric.
    await units.getByText('switch to metric').waitFor();
    const body = page.locator('#preferences > .q-body');
    // A small scroll, so that a page that is built anew and begins at its top would be noticed
    // after the replies are released.
    await body.evaluate(shown => shown.scrollTo({ top: 40 }));
    await app.simulator.release();
    await units.getByText('switch to us customary').waitFor();
    expect(await body.evaluate(shown => shown.scrollTop)).toBe(40);
    await units.getByText('switch to us customary').tap();
    await units.getByText('switch to metric').waitFor();
    await expect.poll(() => preference(app, 'measurement_system')).toBe('us_customary');
  },
);

walk('back at the training tab stands the workout for home, with the set that was done', async ({ app }) => {
  const account_settings = { timer_rest_disabled: 'true' };
  await app.simulator.patch({ accounts: [{ user_id: 100001, account_settings }] });
  const page = await open(app);
  await page.locator('#get_started_button').tap();
  await inFront(page, '.completed_button').tap();
  await page.evaluate(() => history.back());
  // What is done stays, whatever the place allows.
  await page.locator('#training_menu .workout_item').first().tap();
  // Remembered for the comparison after the change of place: the same exercise has to be in front
  // again.
  const exercise = await inFront(page, '.ex_name').innerText();
  await page.locator('#settings_nav').tap();
  await openRow(page, 'Equipment');
  // What the server knows of is marked.
  await page.locator('#equiplist .q-selected').first().waitFor();
  // The change arrives at the second attempt, after the user has left.
  const path = 'stringtest_profile_preferences_update*';
  // The rule is spent after one failure, so the next attempt gets a normal reply.
  await app.simulator.rule({ path, times: 1, then: { status: 500 } });
  await page.locator('#gym_0').tap();
  await page.locator('#training_nav').tap();
  // The entry goes once the change has been delivered. Reading the account earlier could show the
  // equipment and the plan from before it.
  await page.waitForFunction(() => localStorage.getItem('changed_settings') === null);
  const { days, equipment } = await account(app);
  const planned = days[today]!.exercises!;
  expect(equipment).toEqual([22]);
  // Set numbers are integer keys, which JavaScript lists in ascending order, so place 0 is the
  // first set, the one ticked above.
  expect(Object.values(planned[0]!.protocol)[0]).toMatchObject({ recorded: '1' });
  await page.locator('#main_view > .q-mask').waitFor({ state: 'detached' });
  expect(await inFront(page, '.ex_name').innerText()).toBe(exercise);
  await page.evaluate(() => history.back());
  await expect
    .poll(() => shownExercises(page), { timeout: 10_000 })
    .toEqual(planned.map(exercise => exercise.ex_id));
});

walk(
  'new units in the middle of a workout: no set stands in the old ones, and it goes on where it was',
  async ({ app }) => {
    const page = await open(app);
    await page.locator('#get_started_button').tap();
    await page.evaluate(() => history.back());
    // Taking the last row with pounds helps to notice a plan that jumps back to its first exercise
    // when it is renewed.
    await page.locator('#training_menu .workout_item', { hasText: ' lb' }).last().tap();
    await inFront(page, '.performance_unit >> text=lb').waitFor();
    const exercise = await inFront(page, '.ex_name').innerText();
    await page.locator('#settings_nav').tap();
    await openRow(page, 'App Preferences');
    await page.locator('#measurement_system_button').tap();
    // Holding the new workout stretches the moment between the old units and the new ones, so that
    // it can be looked at.
    await app.simulator.rule({ path: 'stringtest_workouts_mobile_test_resttest', hold: true });
    await page.locator('#training_nav').tap();
    await expect.poll(() => app.simulator.held(), { timeout: 10_000 }).toHaveLength(1);
    // Counts in the whole page, not just on the card in front. It runs while the reply is held, so
    // no kilograms can have come from the server yet.
    expect(await page.locator('.performance_unit', { hasText: 'lb' }).count()).toBe(0);
    // The rule goes first, so that a further request for the workout isn't held as well; `release`
    // then answers the one that waits.
    await app.simulator.removeRule();
    await app.simulator.release();
    await inFront(page, '.performance_unit >> text=kg').waitFor();
    expect(await inFront(page, '.ex_name').innerText()).toBe(exercise);
  },
);

walk(
  'what was set while the settings were on their way stays, and a lost change comes later',
  async ({ app }) => {
    // Holds one load, so the page opens without settings, while the load after reopening passes
    // freely.
    await app.simulator.rule({ path: 'stringtest_profile_settings_load_mobile', times: 1, hold: true });
    const page = await open(app);
    await page.locator('#settings_nav').tap();
    await openRow(page, 'Joints');
    await app.simulator.rule({ path: 'stringtest_profile_preferences_update*', then: 'cut' });
    await page.locator('#joints_toggle_knees input').tap();
    // The old settings arrive while the change is still unsent, and they must not undo it. The
    // rule that cuts updates ends after that, so the reopened app can deliver it.
    await app.simulator.release();
    await app.simulator.removeRule();
    const again = await app.reopen(page);
    await expect.poll(() => preference(app, 'knees'), { timeout: 10_000 }).toBe('1');
    // The server has the change by now; this and the checkbox below check that the reopened app
    // has it, too.
    await again.waitForFunction(() => QVApp.preferences.preferenceText('knees') === '1');
    await again.locator('#settings_nav').tap();
    await openRow(again, 'Joints');
    await again.locator('#joints_toggle_knees input:checked').waitFor();
  },
);

walk('a set that arrives late keeps its weight when the units change', async ({ app }) => {
  const set = { recorded: '0', reps: '10', weight: '45' };
  const press = {
    ex_ord: 1,
    ex_id: 7,
    ex_name: 'Press',
    protocol_type: 'set_rep' as const,
    protocol: { 1: set, 2: set },
    rest: 1,
  };
  const preferences = [{ type: 'measurement_system' as const, text: 'us_customary' }];
  const account_settings = { system_of_measurement: 'us_customary' };
  const days = { [today]: { exercises: [press] } };
  await app.simulator.reset({ accounts: [{ user_id: 100001, preferences, account_settings, days }] });
  const page = await open(app);
  // The page is open beforehand, so that the tap comes soon after the set.
  await page.locator('#settings_nav').tap();
  await openRow(page, 'App Preferences');
  const units = page.locator('#measurement_system_button', { hasText: 'metric' });
  await units.waitFor();
  await page.locator('#training_nav').tap();
  await page.locator('#get_started_button').tap();
  const path = 'workouts_exercise_parameters_change*';
  // The delay leaves time to tap the units while the set is still on its way.
  await app.simulator.rule({ path, times: 1, delay: 1500 });
  await inFront(page, '.completed_button').first().tap();
  await page.locator('#settings_nav').tap();
  await units.tap();
  const first_set = async () =>
    (await app.simulator.state()).accounts[0]!.days[today]!.exercises![0]!.protocol['1'];
  // 45 lb × 0.45359237 is 20.4117 kg, rounded to 20.412. A result of 45 would mean that the late
  // set was stored in pounds after the change to metric.
  await expect.poll(first_set, { timeout: 20_000 }).toMatchObject({ recorded: '1', weight: '20.412' });
});

walk('on a small phone a choice stays under the finger when the coming plan slides in', async ({ app }) => {
  const page = await open(app);
  await page.setViewportSize({ width: 360, height: 640 });
  await page.locator('#settings_nav').tap();
  await openRow(page, 'Adaptive Progression');
  const choice = page.locator('#settings_view .button_circle').last();
  const before = await choice.boundingBox();
  await choice.tap();
  await page.locator('#wizard_training_plan').waitFor();
  // Gives the plan time to finish sliding in; measured at once, the box could still be at its old
  // place and move afterwards.
  await page.waitForTimeout(500);
  expect(await choice.boundingBox()).toEqual(before);
});

walk('settings that come late leave a message and an open fitness test as they are', async ({ app }) => {
  const page = await app.open({ storage: signed_in, viewport: { width: 1024, height: 768 } });
  await page.locator('#settings_nav').tap();
  // The first page stands beside the menu, before anything is tapped there.
  await page.locator('#settings_view').getByText('What is your primary goal?').waitFor();
  // `openRow` waits until the view is at x 0, where a page beside the menu need not stand, so rows
  // are tapped directly here.
  const openPage = (name: string) => page.locator('#settings_list .q-item', { hasText: name }).tap();
  await openPage('Rate');
  const message = page.locator('#settings_view textarea');
  await message.fill('Well done');
  // Calls directly what would redraw the page on late settings. The typed message is part of no
  // setting, so a redraw could not bring it back.
  await page.evaluate(() => QVApp.settings.renewPage());
  expect(await message.inputValue()).toBe('Well done');
  await openPage('Fitness Tests');
  await page.locator('#fitness_tests_list').getByText('Push-Up', { exact: true }).tap();
  const test = page.locator('.further_page').getByText("What's the hardest pushup version");
  await test.waitFor();
  await page.evaluate(() => QVApp.settings.renewPage());
  expect(await test.isVisible()).toBe(true);
});

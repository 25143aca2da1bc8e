/*
 * Plays a user on the nutrition pages and compares two things: the figures that the page shows,
 * and the food log that the simulated server holds. A walk opens the app, searches a food, enters
 * an amount and adds it. Only then may the server's log change, so the checks poll it. Between
 * these steps the walks cut replies, take the network away, move the clock or log from another
 * device, to see that an entry keeps its day and amount and isn't doubled.
 */
import type { Page } from 'playwright';
import { expect } from 'vitest';
import { addDays, formatYmd } from '../src/platform/dates';
import { type App, comeBack, signed_in, walk } from './walk';
import { shiftDates } from './world_time';

/**
 * Read once when the file loads, so that all walks look into the server's log under the same two
 * days.
 */
const today = formatYmd(new Date());
const yesterday = addDays(today, -1);

/** The page of the viewed day, on a small phone. */
async function openNutrition(app: App): Promise<Page> {
  // With health data already authorized in the storage, the question for it doesn't come up over
  // the page.
  const page = await app.open({
    viewport: { width: 360, height: 640 },
    storage: { session: '100001', ab_test_type: 'settled', healthkit_authorized: 'true' },
  });
  await page.locator('#nutrition_nav').tap();
  await page.locator('#nutrition_targets_contents').waitFor();
  return page;
}

/**
 * Needs a page with the button for adding a food, and leaves the search open with its list at
 * rest, so that a caller may tap a row at once.
 */
async function find(page: Page, food: string): Promise<void> {
  await page.locator('.add_food_button').tap();
  await page.locator('#food_search_input input').tap();
  await page.keyboard.type(food);
  // The rows move with each letter's reply: a user who taps one looks at it first.
  const list = page.locator('#food_search_list');
  // The list is at rest when its text is the same after half a second. An empty list doesn't
  // count, as its reply may still be on the way. So a search without a hit, such as "zzz", must
  // put some text there too, or the poll runs out.
  const isAtRest = async () => {
    const before = await list.innerText();
    await page.waitForTimeout(500);
    return before !== '' && before === (await list.innerText());
  };
  await expect.poll(isAtRest).toBe(true);
}

/**
 * Taps the keys one at a time: "12" would be a tap on 1 and then one on 2. The match is exact, so
 * that a key isn't taken for another text that contains it.
 */
async function press(page: Page, keys: string): Promise<void> {
  for (const key of keys) await page.locator('#numfielditem').getByText(key, { exact: true }).tap();
}

async function openPage(page: Page, name: string): Promise<void> {
  await page.getByRole('button', { name: 'Back' }).first().tap();
  await page.locator('#nutrition_menu').getByText(name).tap();
}

/**
 * Shows the open food's calories while its sheet is there, and the day's sum on the page itself.
 * An empty text counts as 0, any other text that isn't a number as NaN, which no check here
 * accepts.
 */
const calories = (page: Page) => page.locator('#nutrient_current_value_208').textContent().then(Number);
/**
 * Asks the server, not the page. A day without entries gives an empty list, so "nothing logged
 * yet" can be compared like any other log.
 */
const logged = async (app: App, day = today) =>
  ((await app.simulator.state()).accounts[0]!.food_log[day] ?? []).map(food => [
    food.food_name,
    food.serving_number,
  ]);

walk('a food is found, logged, changed and removed', async ({ app }) => {
  const page = await openNutrition(app);
  await find(page, 'egg');
  await page.locator('#food_search_list').getByText('Egg, whole, raw, fresh').tap();
  await press(page, '2');
  // The value read next is the base of later checks: the day's sum must equal it, and four
  // servings must give twice as much. It may only be read when the 2 has been counted.
  await expect.poll(() => calories(page)).toBeGreaterThan(100);
  const of_two = await calories(page);
  expect(await logged(app)).toEqual([]);
  await page.locator('#food_item_add').tap();
  // Until the sheet has gone, the figure could still be that of the open food instead of the
  // day's.
  await page.locator('#nutrition_sheet').waitFor({ state: 'detached' });
  await expect.poll(() => logged(app)).toEqual([['Egg, whole, raw, fresh', 2]]);
  expect(await calories(page)).toBe(of_two);

  // The figures lead to what they come from.
  await page.locator('#nutrition_targets_contents').tap();
  await page.locator('#food_log_list .q-item').tap();
  await press(page, '4');
  await page.locator('#food_item_done').tap();
  // One entry with 4: the change replaces the 2, and neither adds to it nor makes a second entry.
  await expect.poll(() => logged(app)).toEqual([['Egg, whole, raw, fresh', 4]]);
  await page.locator('#nutrition_sheet').waitFor({ state: 'detached' });
  await page.locator('#food_log_list .q-item').tap();
  await expect.poll(() => calories(page)).toBe(of_two * 2);
  await page.locator('#food_item_remove').tap();
  await expect.poll(() => logged(app)).toEqual([]);
});

walk('what is eaten on another day than today stands under its name', async ({ app }) => {
  const tomorrow = new Date();
  // A day past the end of the month rolls over: January 31 plus one becomes February 1.
  tomorrow.setDate(tomorrow.getDate() + 1);
  const name = tomorrow.toLocaleDateString('en', { weekday: 'long', month: 'long', day: 'numeric' });
  const page = await app.open({ storage: signed_in });
  await page.locator('#date_header_forward_button').tap();
  await page.locator('#nutrition_nav').tap();
  const bar = page.locator('#floating_backbutton_navbar');
  // A user who has looked at tomorrow's workout eats today.
  await expect.poll(() => bar.textContent()).toContain("Today's Nutrition");
  await page.getByRole('button', { name: '+1 Day' }).tap();
  // A visit to another tab keeps the day that was chosen here. Only a tap on the tab that is
  // already open, at the end of this walk, goes back to today.
  await page.locator('#settings_nav').tap();
  await page.locator('#training_settings').waitFor();
  await page.locator('#nutrition_nav').tap();
  await expect.poll(() => bar.textContent()).toContain(name);
  await find(page, 'egg');
  await page.locator('#food_search_list').getByText('Egg, whole, raw, fresh').tap();
  expect(await page.locator('#nutrition_sheet_title').textContent()).toContain(name);
  await page.locator('#food_item_add').tap();
  await page.locator('#nutrition_sheet').waitFor({ state: 'detached' });
  // The tab that is open leads back.
  await page.locator('#nutrition_nav').tap();
  await expect.poll(() => bar.textContent()).toContain("Today's Nutrition");
});

walk(
  'a user who has looked at another day and comes back hours later logs for today, on all tabs',
  async ({ app }) => {
    const page = await openNutrition(app);
    const title = page.locator('#floating_backbutton_navbar');
    // The app hears of the pause before the clock moves, so that it leaves at the old time and
    // returns at the new one. Half an hour is passed on as 1,800,000 ms.
    const beAway = async (hours: number) => {
      await page.evaluate(() => phone_test!.raise('pause'));
      await page.evaluate(shiftDates, hours * 3_600_000);
      await comeBack(page);
    };
    await page.getByRole('button', { name: '−1 Day' }).tap();
    await expect.poll(() => title.textContent()).not.toContain('Today');
    await beAway(0.5);
    // The title is already right before anything happens, so a poll would pass at once. The wait
    // gives a wrong jump to today the time to show.
    await page.waitForTimeout(500);
    expect(await title.textContent()).not.toContain('Today');
    // A food that is being entered stays, with its day.
    await find(page, 'egg');
    await page.locator('#food_search_list').getByText('Egg, whole, raw, fresh').tap();
    await page.locator('#food_item_add').waitFor();
    await page.keyboard.type('3');
    // An hour and a half is enough to bring the page back to today, as the next absence shows, but
    // the entered 3 must still be logged for yesterday.
    await beAway(1.5);
    await page.locator('#food_item_add').tap();
    await expect.poll(() => logged(app, yesterday)).toEqual([['Egg, whole, raw, fresh', 3]]);
    // One that is looked at goes, but for the bars of the day.
    await page.locator('#nutrition_targets_contents').tap();
    await page.locator('#food_log_list .q-item').tap();
    await page.locator('#food_item_done').waitFor();
    await beAway(1.5);
    await page.locator('#nutrition_sheet').waitFor({ state: 'detached' });
    await openPage(page, "Today's Nutrition");
    await expect.poll(() => title.textContent()).toContain("Today's Nutrition");
    // Yesterday's three eggs have no part in today's sum.
    await expect.poll(() => calories(page)).toBe(0);

    await page.locator('#training_nav').tap();
    const rows = page.locator('#training_menu .workout_item_name');
    await rows.first().waitFor();
    // Today's list is the yardstick for the end of the walk. The next day must have other
    // exercises, or the check after the step forward can't pass.
    const today_list = await rows.allTextContents();
    await page.locator('#date_header_forward_button').tap();
    await expect.poll(() => rows.allTextContents()).not.toEqual(today_list);
    // From another day's exercise to today's list.
    await rows.first().tap();
    await page.locator('#settings_nav').tap();
    await page.locator('#training_settings .q-item').first().waitFor();
    await beAway(3);
    await page.locator('#training_nav').tap();
    await page.locator('#get_started_button').waitFor();
    await expect.poll(() => rows.allTextContents()).toEqual(today_list);
  },
);

walk('a food of one’s own is made from the search, offered for logging, and found', async ({ app }) => {
  const page = await openNutrition(app);
  await find(page, 'grandma');
  await page.getByText('Create a Food').tap();
  const fields = {
    custom_food_builder_name: 'Grandma’s soup',
    custom_food_builder_measurement: 'plate',
    custom_food_builder_weight: '250',
    nutrients_208: '300',
    nutrients_204: '9',
    nutrients_205: '30',
    nutrients_203: '12',
  };
  // Called twice with the same values: first with the reply cut off, then with the rule removed,
  // as a user does who was told that it failed.
  const make = async () => {
    for (const [name, value] of Object.entries(fields)) await page.locator(`[name=${name}]`).fill(value);
    await page.locator('#custom_foods_submit').tap();
  };
  // The server has it, and the app can't know.
  await app.simulator.rule({ path: 'nutrition_food_builder_create', then: 'cut', apply: true });
  await make();
  await page.getByRole('dialog').getByRole('button', { name: 'Ok' }).tap();
  await app.simulator.removeRule();
  await page.locator('#custom_food_sheet').getByRole('button', { name: 'Back' }).tap();
  await page.locator('#custom_food_sheet').waitFor({ state: 'detached' });
  await find(page, 'zzz');
  await page.getByText('Create a Food').tap();
  await make();
  await page.locator('#food_item_add').tap();
  await expect.poll(() => logged(app)).toEqual([['Grandma’s soup', 1]]);
  expect(await calories(page)).toBe(300);
  // The words come in another order than in the name, and must find the food all the same.
  await find(page, 'soup grandma');
  await page.locator('#food_search_list').getByText('Grandma’s soup').waitFor();
  // The form was sent twice, and the server had already kept the first one, so the second must not
  // make another food.
  expect((await app.simulator.state()).accounts[0]!.custom_foods).toHaveLength(1);
});

walk('in a cellar an open food is logged, changed and kept until the server hears of it', async ({ app }) => {
  const page = await openNutrition(app);
  await find(page, 'milk');
  // The food is opened and its amount entered while there is still a network. Logging it and
  // changing it from 3 to 1 happen without one.
  await page.locator('#food_search_list .q-item').first().tap();
  await press(page, '3');
  await page.context().setOffline(true);
  await page.locator('#food_item_add').tap();
  await page.locator('#nutrition_sheet').waitFor({ state: 'detached' });
  await openPage(page, 'Food Log');
  await page.locator('#food_log_list .q-item').tap();
  await press(page, '1');
  await page.locator('#food_item_done').tap();
  expect(await logged(app)).toEqual([]);
  await page.context().setOffline(false);
  // Only the last amount may arrive, as a single entry. The longer timeout leaves the app room to
  // notice the network and send what waited.
  await expect.poll(() => logged(app), { timeout: 20_000 }).toEqual([[expect.stringContaining('Milk'), 1]]);
});

walk('the insights lie over an open food search, which is there again afterwards', async ({ app }) => {
  const page = await openNutrition(app);
  await find(page, 'egg');
  await page.locator('#food_search_list').getByText('Egg, whole, raw, fresh').waitFor();
  await page.locator('#more_context_button').tap();
  await page.locator('#category_number_calories').tap();
  await page.locator('#nutrition_nav').tap();
  // Nothing is typed again, so this tap only succeeds if the search is still there with its
  // results.
  await page.locator('#food_search_list').getByText('Egg, whole, raw, fresh').tap();
});

walk(
  'what another device has logged comes with the return to the app and to the food, beside what waits here',
  async ({ app }) => {
    const page = await openNutrition(app);
    const phone = { mobileVersion: '6' };
    // Only requests with this version are cut, so the egg stays waiting on this phone while the
    // other device's apples reach the server under the same path.
    await app.simulator.rule({ path: 'nutrition_add_to_food_log', when: phone, then: 'cut' });
    await find(page, 'egg');
    await page.locator('#food_search_list').getByText('Egg, whole, raw, fresh').tap();
    await page.locator('#food_item_add').tap();
    await page.locator('#nutrition_sheet').waitFor({ state: 'detached' });
    // The egg counts on the page although its request was cut.
    await expect.poll(() => calories(page)).toBeGreaterThan(50);
    const egg = await calories(page);

    const apple = { NDB_no: '9003', meal_of_day: '0', serving_type: 'cup slices', serving_number: '1' };
    const logApple = () => app.sendFromOther('nutrition_add_to_food_log', { ...apple, weight: '109' });
    await logApple();
    await app.sendFromOther('stringtest_profile_preferences_update_mobile', {
      fieldName: 'goal',
      selectionVal: 'bulk',
    });
    await comeBack(page);
    await expect.poll(() => calories(page)).toBe(egg + 56);
    await expect.poll(() => page.locator('#nutrient_target_value_208').textContent()).toContain('2840');

    // This time the app isn't left: a change of tabs must be enough to fetch the second apple.
    await page.locator('#training_nav').tap();
    await page.locator('#training_menu').waitFor();
    await logApple();
    await page.locator('#nutrition_nav').tap();
    // Two apples bring 113 where one brought 56. Twice 56 would be 112, so the sum is made of
    // unrounded amounts.
    await expect.poll(() => calories(page)).toBe(egg + 113);
  },
);

/*
 * Walks through the nutrition pages against the simulated server and compares what the user sees
 * with what that server holds. Each walk enters through `openPage` and goes on with the `turnTo`
 * that it returns, so the app isn't reloaded on the way. Rules cut or fail requests by their path
 * until they are used up or removed, and their place among the taps decides what the app can have
 * loaded by then.
 */
import { expect } from 'vitest';
import { recipes } from '../simulator/recipes';
import { formatYmd } from '../src/platform/dates';
import { type App, walk } from './walk';

const today = formatYmd(new Date());

async function openPage(app: App, name: string) {
  const page = await app.open({
    storage: { session: '100001', ab_test_type: 'settled', healthkit_authorized: 'true' },
  });
  await page.locator('#nutrition_nav').tap();
  await page.locator('#nutrition_targets_contents').waitFor();
  const turnTo = async (other: string) => {
    await page.getByRole('button', { name: 'Back' }).first().tap();
    // The coach may say something just then: a user who taps on has seen the menu.
    await page.waitForTimeout(600);
    await page.locator('#nutrition_menu').getByText(other).tap();
  };
  await turnTo(name);
  return { page, turnTo };
}

/**
 * A day that is missing from the log counts as empty, so that a poll can begin before the first
 * food has arrived.
 */
const logged = async (app: App) => (await app.simulator.state()).accounts[0]!.food_log[today] ?? [];

walk(
  'a recipe is logged once although the reply is lost, and also when the server has trouble with it',
  async ({ app }) => {
    const { page, turnTo } = await openPage(app, 'Recommended Meals');
    const eat = async () => {
      const name = page.locator('#recommended_meals .name').first();
      const title = await name.textContent();
      await name.tap();
      // A notice may have stood where the button is now: a user who taps that has seen it.
      await page.waitForTimeout(400);
      await page.locator('#food_item_add').tap();
      await page.locator('#nutrition_sheet').waitFor({ state: 'detached' });
      return recipes.find(recipe => recipe.title === title)!;
    };
    await app.simulator.rule({ path: '*', then: 'cut' });
    await app.simulator.rule({ path: 'nutrition_meal_add', times: 1, then: 'cut', apply: true });
    const { title, ingredients } = await eat();
    await page.locator('#notification_banner', { hasText: title }).waitFor();
    // Nobody knows what became of it: it is in the day, and the user is not asked to try again.
    await turnTo('Food Log');
    await page.locator('#food_log_list').getByText(title).waitFor();
    // A count of 0 would pass at once, so a dialog that comes late gets time to show.
    await page.waitForTimeout(1600);
    expect(await page.locator('dialog[open]').count()).toBe(0);
    await app.simulator.removeRule();
    // Each ingredient makes one entry: a recipe with four of them must give 4, and 8 would mean
    // that the meal went in twice.
    await expect.poll(async () => (await logged(app)).length).toBe(ingredients.length);
    await expect.poll(() => page.locator('#food_log_list .food_list_item').count()).toBe(ingredients.length);
    await turnTo('Recommended Meals');
    await app.simulator.log({ path: 'nutrition_meal_recommendation_generate', count: 2 });
    expect(await logged(app)).toHaveLength(ingredients.length);
    // Two tries fail, so the third is the first that can get through. After meals of four and five
    // ingredients the log must hold 9.
    await app.simulator.rule({ path: 'nutrition_meal_add', times: 2, then: { status: 500 } });
    const both = ingredients.length + (await eat()).ingredients.length;
    await expect.poll(async () => (await logged(app)).length, { timeout: 15_000 }).toBe(both);
    expect(await page.locator('dialog[open]').count()).toBe(0);
  },
);

walk('recipes that nobody could send come by themselves when the line is back', async ({ app }) => {
  await app.simulator.rule({ path: 'nutrition_meal_recommendation_generate', then: 'cut' });
  const { page, turnTo } = await openPage(app, 'Today');
  // The rest is cut only once the app is open. The recipes were cut from the start, so none can
  // have been loaded beforehand.
  await app.simulator.rule({ path: '*', then: 'cut' });
  await turnTo('Recommended Meals');
  await page.locator('#recommended_meals_carousel_item .q-again').waitFor();
  // The line comes back only after `.q-again` has shown that loading failed. Nobody taps it, so
  // the recipes must come without the user.
  await app.simulator.removeRule();
  await page.locator('#recommended_meals .name').first().waitFor();
});

walk('own targets and foods that nobody wants act on the day without a restart', async ({ app }) => {
  const { page, turnTo } = await openPage(app, 'Custom Nutrient Targets');
  await page.getByText('set my nutrition targets').tap();
  await page.locator('#add_nutrient_select_obj_custom_targets').selectOption({ label: 'Iron' });
  await page.locator('#nutrient_high_range_303 input').fill('18');
  await turnTo('Food Preferences');
  await page.getByText('Meat').tap();
  await turnTo('Today');
  await page.locator('#nutrient_target_303').waitFor();
  const { preferences } = (await app.simulator.state()).accounts[0]!;
  expect(preferences.find(({ type }) => type === 'meat')?.text).toBe('1');
});

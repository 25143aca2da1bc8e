import type { Page } from 'playwright';
import { expect } from 'vitest';
import { inFront, signed_in, walk } from './walk';

const tabs = {
  training_carousel: '#training_nav',
  nutrition_carousel: '#nutrition_nav',
  training_settings: '#settings_nav',
  dashboard: '#more_context_button',
};
type Screen = keyof typeof tabs;

/** Taps a tab and tells what is shown before and in each frame from then on: a screen with something on it, or "nothing". */
function film(page: Page, tab: string, screens: string[]): Promise<string[]> {
  return page.evaluate(
    async ([tab, screens]) => {
      const seen: string[] = [];
      const look = () => {
        // On a busy machine it shows that a screen is still coming, over the one that stands until then.
        // What it covers is inert, and found by no finger.
        const covered = document.querySelectorAll('[inert]');
        for (const element of covered) element.toggleAttribute('inert');
        const middle = document
          .elementsFromPoint(innerWidth / 2, innerHeight * 0.4)
          .find(element => !element.closest('.q-waiting'));
        for (const element of covered) element.toggleAttribute('inert');
        const screen = middle?.closest<HTMLElement>(screens.map(id => `#${id}`).join());
        const shown = screen?.textContent.trim() ? screen.id : 'nothing';
        if (seen.at(-1) !== shown) seen.push(shown);
      };
      // Some changes are done before the next frame.
      look();
      document.querySelector<HTMLElement>(tab)!.click();
      const end = performance.now() + 700;
      while (performance.now() < end || seen.length < 2) {
        await new Promise(requestAnimationFrame);
        look();
      }
      return seen;
    },
    [tab, screens] as const,
  );
}

walk.for([
  ['phone', { width: 390, height: 844 }],
  ['tablet', { width: 820, height: 1180 }],
] as const)('on a %s each tab takes the place of the other in one step', async ([, viewport], { app }) => {
  const page = await app.open({ storage: signed_in, viewport });
  await page.locator('#training_menu .q-item').first().waitFor();
  const screens = Object.keys(tabs) as Screen[];
  const [training, nutrition, settings, insights] = screens as [Screen, Screen, Screen, Screen];
  // Every change there is, the first visits among them
  const way = [nutrition, training, settings, nutrition, insights, training, insights, settings];
  way.push(training, nutrition, settings, insights, nutrition, training);
  let shown = training;
  for (const next of way) {
    expect(await film(page, tabs[next], screens)).toEqual([shown, next]);
    shown = next;
  }
});

walk('the way back from an exercise is there after a look at the menu of the nutrition', async ({ app }) => {
  const page = await app.open({ storage: signed_in });
  const back = page.locator('#floating_backbutton_navbar_back');
  await page.locator('#get_started_button').tap();
  await page.locator('#nutrition_nav').tap();
  await page.locator('#nutrition_targets_contents').waitFor();
  await back.tap();
  await back.waitFor({ state: 'hidden' });
  await page.locator('#training_nav').tap();
  await inFront(page).waitFor();
  await expect.poll(() => back.isVisible()).toBe(true);
});

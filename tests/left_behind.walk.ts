import { expect } from 'vitest';
import { signed_in, walk } from './walk';

/** What leads through the app and back to where it began, layers included. */
const round = [
  '#settings_nav',
  '#settings_list .q-item:has-text("My Account")',
  '#settings_menu_button',
  '#nutrition_nav',
  '.add_food_button',
  '#training_nav',
  '#training_menu .q-item:has-text("Add Exercise")',
  '#more_context_button',
  '#training_nav',
];

walk('what was opened and closed leaves nothing behind', { timeout: 120_000 }, async ({ app }) => {
  const page = await app.open({ storage: signed_in });
  const session = await page.context().newCDPSession(page);
  /** What the page holds afterwards. A follower that nobody removes keeps the screen that it belongs to. */
  const goRoundTwice = async () => {
    for (const part of [...round, ...round]) {
      await page.locator(part).first().tap();
      await page.waitForTimeout(400);
    }
    // Sheets are taken apart a while after they have closed.
    await page.waitForTimeout(3000);
    await session.send('HeapProfiler.collectGarbage');
    const { nodes, jsEventListeners } = await session.send('Memory.getDOMCounters');
    return { nodes, jsEventListeners };
  };
  const before = await goRoundTwice();
  expect(await goRoundTwice()).toEqual(before);
});

/*
 * Turns a phone by changing the size of the viewport, and checks after each turn that the controls
 * needed to go on are whole and uncovered. One walk does so in the first steps of a newcomer, the
 * other on a workout card and in the settings. Both run twice, once for each way the phone can be
 * held when the app is opened.
 */
import type { Page } from 'playwright';
import { expect } from 'vitest';
import { inFront, signed_in, walk } from './walk';

const upright = { width: 360, height: 800 };
const on_its_side = { width: 800, height: 360 };

/** Waits until all of these can be seen as a whole, with nothing over their middle. */
const seesAll = (page: Page, selectors: string[]): Promise<void> =>
  expect
    .poll(() =>
      page.evaluate(
        selectors =>
          selectors.filter(selector => {
            // Only the first match is looked at, so '#settings_list .q-item' stands for the top
            // row alone. The callers wait for their elements beforehand, as a missing one would
            // throw here.
            const element = document.querySelector(selector)!;
            const { left, right, top, bottom } = element.getBoundingClientRect();
            const is_whole = left >= 0 && right <= innerWidth && top >= 0 && bottom <= innerHeight;
            // A middle outside the viewport gives null, which no element contains, so it counts as
            // not seen. A hit on a child, such as the label of a button, counts as seen.
            const hit = document.elementFromPoint((left + right) / 2, (top + bottom) / 2);
            return !is_whole || !element.contains(hit);
          }),
        selectors,
      ),
    )
    .toEqual([]);

const tabs = ['#training_nav', '#nutrition_nav', '#settings_nav'];

/**
 * The first size is the one the app is opened with, so each walk checks before any turn, after
 * one, and after turning back.
 */
const phones = [
  ['upright', [upright, on_its_side, upright]],
  ['on its side', [on_its_side, upright, on_its_side]],
] as const;

walk.for(phones)(
  'a newcomer can go on with a phone that was opened %s and is turned',
  async ([, sizes], { app }) => {
    const newcomer = await app.open({ viewport: sizes[0] });
    await newcomer.locator('#first_pane_get_started_button_hardcoded').tap();
    await newcomer.locator('#gym_1').tap();
    await newcomer.locator('#wizard_next_button').waitFor();
    for (const size of sizes) {
      await newcomer.setViewportSize(size);
      await seesAll(newcomer, ['#gym_0', '#gym_1', '#wizard_next_button', '#wizard_training_plan']);
    }
  },
);

walk.for(phones)(
  'a workout goes on with a phone that was opened %s and is turned',
  async ([, sizes], { app }) => {
    const user = await app.open({ storage: signed_in, viewport: sizes[0] });
    await user.locator('#get_started_button').tap();
    await inFront(user, '.completed_button').waitFor();
    for (const size of sizes) {
      await user.setViewportSize(size);
      await seesAll(user, [...tabs, '.q-slot:not([inert]) > .exercise .completed_button']);
    }
    await user.locator('#settings_nav').tap();
    await user.locator('#settings_list').waitFor();
    for (const size of sizes) {
      await user.setViewportSize(size);
      await seesAll(user, [...tabs, '#settings_list .q-item']);
    }
  },
);

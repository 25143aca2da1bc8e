/*
 * Walks a new user through the questionnaire, from the intro pane to the sign-up form. The walks
 * turn panes by finger, button or the phone's back key, then compare the pane in front, the
 * question above it and what the simulated server or phone has noted. Pane and question change at
 * different moments, so most checks poll. Several walks reopen the app halfway, to see that
 * answers, the current pane and reminders carry over.
 */
import type { Page } from 'playwright';
import { expect } from 'vitest';
import { drag, fillSignUp, paneInFront, swipe, swipeTo } from './questionnaire';
import { walk } from './walk';

const question = (page: Page) => page.locator('#wizard_questions_carousel_contents');

/** Where the parts of the first pane stand: of the page's own pane, and of the app's in its place. */
const placesOfIntro = (page: Page, suffix = '') =>
  page.evaluate(
    end =>
      ['quorva_logo', 'first_run_intro', 'first_pane_get_started_button', 'log_in_button']
        .map(id => document.getElementById(`${id}${end}`)!)
        .map(part => part.getBoundingClientRect())
        .map(({ x, y, width, height }) => [x, y, width, height].map(Math.round)),
    suffix,
  );

/** What the page has asked of the phone's reminders. */
const reminders = (page: Page) =>
  page.evaluate(() =>
    phone_test!.calls('notifications').flatMap(({ operation, arguments: [given], time }) => {
      // A cancel adds its first argument as it stands, so a list of the ids 1 and 2 becomes the
      // single entry [1, 2]. A schedule adds a pair of id and hours, which has the same shape.
      if (operation === 'notifications.cancel') return [given];
      if (operation !== 'notifications.schedule') return [];
      const reminder = given as { id: number; time: Date };
      // Hours from the call to the reminder: one set at 10:00 for 11:00 is 3,600,000 ms ahead and
      // gives 1. Rounding hides the moments that pass while the app works out the time.
      return [[reminder.id, Math.round((reminder.time.getTime() - time) / 3_600_000)]];
    }),
  );

walk('the first tap leads to the first question, and back to the same pane as before', async ({ app }) => {
  const page = await app.open();
  await page.waitForFunction(() => globalThis.loadWizardInitializeTmp);
  // Measured before the tap, while the page's own pane is still in front. The app's pane, whose
  // ids lack the suffix, has to match these numbers after the way back.
  const seen = await placesOfIntro(page, '_hardcoded');
  await page.locator('#first_pane_get_started_button_hardcoded').tap();
  await expect.poll(() => question(page).innerText()).toBe('Where do you exercise?');
  expect(await paneInFront(page)).toBe('gym');

  await swipe(page, -1);
  await expect.poll(() => question(page).isVisible()).toBe(false);
  await expect.poll(() => placesOfIntro(page)).toEqual(seen);
});

walk(
  'questions follow the panes, and only a user who manages the schedule is asked for it',
  async ({ app }) => {
    const page = await app.open();
    await page.locator('#first_pane_get_started_button_hardcoded').tap();
    await swipeTo(page);
    await expect.poll(() => question(page).innerText()).toBe('Sign up for your plan');
    await swipe(page, -1);
    expect(await paneInFront(page)).toBe('schedule');
    // This answer puts one more pane between the schedule and the sign-up. The other answer, given
    // further down, takes it away again, so a single swipe then reaches the form.
    await page.locator('#quorva_managed_schedule_0').tap();
    await page.locator('#wizard_next_button').tap();
    await expect.poll(() => question(page).innerText()).toBe('How long can you exercise each week?');
    await expect.poll(() => page.locator('#wizard_header').innerText()).toContain('schedule');
    // A user who agrees with the time proposed goes on.
    await page.locator('#wizard_next_button').waitFor();
    await swipe(page, -1);
    await page.locator('#quorva_managed_schedule_1').tap();
    await swipe(page);
    expect(await paneInFront(page)).toBe('register_container');
    // Quicker than a question can change
    await page.evaluate(() => {
      for (const _ of [1, 2, 3, 4]) phone_test!.raise('back');
    });
    await expect.poll(() => question(page).innerText()).toBe('Tell us a bit about yourself');
  },
);

walk('nobody goes on with an impossible age, or with an example for their height', async ({ app }) => {
  const page = await app.open();
  await page.locator('#first_pane_get_started_button_hardcoded').tap();
  await page.locator('#my_body').waitFor({ state: 'attached' });
  while ((await paneInFront(page)) !== 'my_body') await swipe(page);
  await page.locator('#my_body_age_input input').tap();
  await page.keyboard.type('13');
  // `swipe` would wait for another pane and fail here, since the age of 13 has to hold this one
  // back.
  await drag(page);
  await page.locator('#my_body_age_fault:not(:empty)').waitFor();
  await expect.poll(() => paneInFront(page)).toBe('my_body');
  await page.locator('#my_body_height_input_feet input').tap();
  await page.keyboard.type('6');
  // The second tap shows that the age field gets the keyboard each time, not just when the fault
  // is new.
  for (let tap = 0; tap < 2; tap++) {
    await page.locator('#wizard_next_button').tap();
    // The first that lacks can be typed at once.
    await page.locator('#my_body_age_input.q-editing').waitFor();
  }
  // Goes to the age field without a tap on it, because the button has left it in editing.
  await page.keyboard.type('31');
  // Some don't tell their weight.
  await page.locator('#wizard_next_button').tap();
  await expect.poll(() => paneInFront(page)).toBe('preferencessplit_1');
  const path = 'stringtest_profile_preferences_sessions_update_mobile_wizard';
  // The weight was never typed, so its field name must be missing from what the server was sent;
  // the example shown in the field is no answer.
  const sent = (await app.simulator.log({ path })).map(({ fields }) => fields.fieldName);
  expect(sent).not.toContain('weight');
  // What is answered can be left as it is, also in a later run.
  await swipe(page, -1);
  // The page that a finger turned to is kept when it has come to rest.
  await expect.poll(() => page.evaluate(() => localStorage.getItem('questionnaire_page'))).toBe('my_body');
  const again = await app.reopen(page);
  await again.locator('#first_pane_get_started_button').tap();
  await again.locator('#my_body_age_input').waitFor();
  await again.locator('#wizard_next_button').tap();
  // The weight is the one entry left out in the first run. That the button now points to it shows
  // that the age and height from then still count.
  await again.locator('#my_body_weight_fault:not(:empty)').waitFor();
});

for (const locale of ['en-US', 'de-DE']) {
  walk(`in ${locale} the first goals are in sight above the plan`, async ({ app }) => {
    const page = await app.open({ locale });
    await page.locator('#first_pane_get_started_button_hardcoded').tap();
    await page.locator('#gym_1').tap();
    await page.locator('#wizard_training_plan .q-item').first().waitFor();
    while ((await paneInFront(page)) !== 'goal') await swipe(page);
    // A tap would scroll to it.
    const isSeen = (goal: Element) => {
      // Looks up the topmost element at the middle of the row. If the plan covers that point, the
      // element found lies outside the row; if the point is off the screen, there is none. Both
      // give false.
      const { x, y, width, height } = goal.getBoundingClientRect();
      return goal.contains(document.elementFromPoint(x + width / 2, y + height / 2));
    };
    // Rows count from 0, so this is the fourth goal; those above it are not checked.
    await expect.poll(() => page.locator('#goals .option_row').nth(3).evaluate(isSeen)).toBe(true);
  });
}

walk('answers from a tunnel and from before a restart are all in the new account', async ({ app }) => {
  const page = await app.open();
  // Set before the first answer and removed only after the restart, so that neither the gym nor
  // the gender can reach the server in the first run.
  await app.simulator.rule({ path: 'stringtest_profile_preferences*', then: 'cut' });
  await page.locator('#first_pane_get_started_button_hardcoded').tap();
  await page.locator('#gym_0').tap();
  await page.locator('#wizard_next_button').tap();
  await expect.poll(() => paneInFront(page)).toBe('gender');
  await page.locator('#female').tap();

  const again = await app.reopen(page);
  await again.locator('#first_pane_get_started_button').tap();
  // The question that was in front is, its answer marked and the way on there.
  await expect.poll(() => paneInFront(again)).toBe('gender');
  await again.locator('#female[aria-pressed=true]').waitFor();
  await app.simulator.removeRule();
  await again.locator('#wizard_next_button').tap();
  await expect.poll(() => paneInFront(again)).toBe('goal');
  await swipeTo(again);
  await fillSignUp(again);
  await again.locator('#register_get_started_button').tap();
  await again.waitForSelector('#app_guide_page');
  const { accounts } = await app.simulator.state();
  // The account just made is the second in the list. Should a type occur twice,
  // `Object.fromEntries` keeps the later text, and other answers may stand beside the two
  // compared.
  const answers = accounts[1]!.preferences.map(({ type, text }) => [type, text]);
  expect(Object.fromEntries(answers)).toMatchObject({ gym: '0', gender: 'female' });
});

// For the second reminder, `closeTo` with a precision of -1 takes whatever is less than 5 from 24,
// so 23 and 25 hours both pass.
walk('a user who leaves before signing up is called back, until there is an account', async ({ app }) => {
  const page = await app.open();
  // The same time of the next day may be an hour less or more.
  await expect
    .poll(() => reminders(page), { timeout: 10_000 })
    .toEqual([
      [1, 1],
      [2, expect.closeTo(24, -1)],
    ]);
  const again = await app.reopen(page);
  await again.locator('#log_in_button_hardcoded').tap();
  await again.locator('#form_email input').fill('test@example.org');
  await again.locator('#form_password input').fill('simulator');
  await again.locator('#form_password input').press('Enter');
  await again.waitForSelector('#training_nav');
  // After the login the one entry is the list of ids handed to a cancel, both reminders from
  // above. A reminder scheduled anew would add a second entry.
  await expect.poll(() => reminders(again)).toEqual([[1, 2]]);
});

/*
 * Walks through workouts on the exercise cards and compares what the page shows with what the
 * simulator has stored. Each walk seeds one account with exercises for today, opens the app as
 * that user and taps through sets, rests and edits. Some load the page anew in between, with a
 * shifted clock or a timer still running. Shifts are added as init scripts, which act only on
 * pages loaded later, so a reopening has to follow each of them.
 */
import type { Page } from 'playwright';
import { expect } from 'vitest';
import { formatYmd } from '../src/platform/dates';
import { type App, atRest, inFront, type OpenOptions, signed_in, walk } from './walk';
import { shiftDates } from './world_time';

/**
 * The walks look for English texts, while the browser's locale is German.
 */
const user = { ...signed_in, system_language: 'en' };
const sets_script = 'workouts_exercise_parameters_change_mobile_test2';
/**
 * Stays the day of the seeded workout, also in walks that move the page's clock past midnight.
 */
const today = formatYmd(new Date());

type Sets = Record<string, Record<string, string | number>>;

/**
 * Builds an exercise whose order and id are the same number, with its sets keyed from 1. Two sets
 * of `{ reps: '10' }` become `{ 1: { recorded: '0', reps: '10' }, 2: { recorded: '0', reps: '10' }
 * }`. The rest is one second to keep walks short, and `more` comes last so that it can replace it.
 */
const exercise = (ex_ord: number, protocol_type: string, sets: number, set: object, more: object = {}) => ({
  ex_ord,
  ex_id: ex_ord,
  ex_name: `Exercise ${ex_ord}`,
  protocol_type,
  protocol: Object.fromEntries(
    Array.from({ length: sets }, (_, place) => [place + 1, { recorded: '0', ...set }]),
  ),
  rest: 1,
  ...more,
});

/** Opens today's workout, which holds these exercises, on the card of the first one. Numbers have a comma here. */
async function startWorkout(app: App, ...exercises: object[]): Promise<Page> {
  const page = await start(app, exercises);
  // A finger that comes down while the card slides in hits what is there by then.
  await atRest(page);
  return page;
}

/**
 * Returns as soon as a card is in front, which may still be sliding. `options` come last and
 * replace whole entries: a caller that passes `storage` must include the signed-in user itself.
 */
async function start(app: App, exercises: object[], options: OpenOptions = {}): Promise<Page> {
  // Comes before the opening, so that the first page load already finds these exercises.
  await app.simulator.reset({ accounts: [{ user_id: 100001, days: { [today]: { exercises } } }] });
  const page = await app.open({ storage: user, locale: 'de-DE', ...options });
  await page.locator('#get_started_button').tap();
  await inFront(page, '.completed_button').waitFor();
  return page;
}

const timer = (page: Page, part: string) => page.locator(`#exercise_timer_container ${part}`);

/**
 * Waits for a visible element that contains the text, and fails by timeout. Hidden ones are left
 * out, because cards that aren't in front can match the same selector.
 */
async function expectText(page: Page, selector: string, text: string): Promise<void> {
  await page.locator(selector, { hasText: text }).filter({ visible: true }).waitFor();
}

/** What the server knows of an exercise's sets. */
async function setsOnServer(app: App, ex_ord: number): Promise<Sets> {
  // Reads the state anew at each call, so it can be polled. `start` seeds a single account, hence
  // the first one is the right one.
  const { accounts } = await app.simulator.state();
  const exercises = Object.values(accounts)[0]!.days[today]!.exercises!;
  return exercises.find(each => each.ex_ord === ex_ord)!.protocol as Sets;
}

/**
 * Lists the sets in order of their numbers: `{ 1: { recorded: '1' }, 2: { recorded: '0' } }` gives
 * `[1, 0]`. Values may be strings or numbers, so they are converted.
 */
const recorded = (sets: Sets) => Object.values(sets).map(set => Number(set.recorded));

walk('a whole workout with rests, two sides and intervals', async ({ app }) => {
  const page = await startWorkout(
    app,
    exercise(1, 'set_rep', 2, { reps: '10', weight: '45' }),
    exercise(2, 'isometric_hold', 1, { duration: '1' }, { two_sided: 1 }),
    exercise(3, 'cardio_intervals', 2, { time: '1', active_rest: '1' }),
  );
  const header = '#exercise_timer_header';

  // Runs in the page. It asks what lies on top at a point a quarter across the set marks and
  // halfway down, and whether that belongs to the button.
  const isPartOfButton = (marks: Element) => {
    const { x, y, width, height } = marks.getBoundingClientRect();
    return document.elementFromPoint(x + width / 4, y + height / 2)!.closest('.completed_button') !== null;
  };
  expect(await inFront(page, '.set_indicator_present').evaluate(isPartOfButton)).toBe(false);
  await inFront(page, '.completed_button').tap();
  await expectText(page, header, 'Rest for');
  await expectText(page, '#exercise_timer_next_up', 'Exercise 1 | 10 reps × 45 lb');
  await expectText(page, '.completed_button', 'Set 2 of 2');
  await inFront(page, '.completed_button').tap();
  await expectText(page, '#exercise_timer_next_up', 'Exercise 2 | 1 sec');

  // The next card must be in front before the tap, or the tap could go to the card that is
  // leaving.
  await inFront(page, '.ex_name >> text=Exercise 2').waitFor();
  await inFront(page, '.completed_button').tap();
  // These parts last about a second each, so they have to be awaited in the order in which they
  // come.
  for (const side of ['First side for', 'Prepare for second side for', 'Second side for', 'Rest for']) {
    await expectText(page, header, side);
  }

  await inFront(page, '.ex_name >> text=Exercise 3').waitFor();
  await inFront(page, '.completed_button').tap();
  for (const part of ['(1 / 2) intense', '(1 / 2) easy', '(2 / 2) intense', '(2 / 2) easy', 'Rest for']) {
    await expectText(page, header, part);
  }
  await expectText(page, '#completed_workout', 'Workout Completed!');
  // Five is one call for each set: 2 + 1 + 2.
  await app.simulator.log({ path: sets_script, count: 5 });
  for (const [ex_ord, done] of [
    [1, [1, 1]],
    [2, [1]],
    [3, [1, 1]],
  ] as const) {
    expect(recorded(await setsOnServer(app, ex_ord))).toEqual(done);
  }
});

walk('a restart in the middle of a rest', async ({ app }) => {
  const set = { reps: '10', weight: '45' };
  const first = await startWorkout(app, exercise(1, 'set_rep', 3, set, { rest: 40 }));
  await inFront(first, '.completed_button').tap();
  await timer(first, '.timer_digits').waitFor();
  await first.waitForTimeout(3000);
  const page = await app.reopen(first);
  await timer(page, '.timer_digits').waitFor();
  const left = Number(await timer(page, '.timer_digits').innerText());
  // The rest of 40 s has run for at least 3 s, so at most about 37 can be left; a rest that began
  // anew would show more. The lower bound leaves room for a slow reload.
  expect(left).toBeGreaterThan(25);
  expect(left).toBeLessThan(38);
  // On a small phone what can be edited lies beneath this button. A hurried finger taps twice, and a busy phone hears
  // of it late.
  await page.setViewportSize({ width: 360, height: 640 });
  await page.waitForTimeout(500);
  const skip = (await page.locator('#exercise_timer_skip').boundingBox())!;
  // Keeps the page busy for 600 ms within the click, so that the second tap, sent after 150 ms,
  // waits until the first has been dealt with.
  await page.locator('#exercise_timer_skip').evaluate(button => {
    button.addEventListener('click', () => {
      for (const end = performance.now() + 600; performance.now() < end; );
    });
  });
  // Goes past the `tap` of locators, which would wait until the second tap could no longer count
  // as a double one.
  const tap = () => page.touchscreen.tap(skip.x + 40, skip.y + 40);
  const first_tap = tap();
  await page.waitForTimeout(150);
  await Promise.all([first_tap, tap()]);
  await page.waitForTimeout(1000);
  // The second tap must neither open the number field beneath the button nor record another set.
  expect(await page.locator('#numfielditem').isVisible()).toBe(false);
  await expectText(page, '.completed_button', 'Set 2 of 3');
  expect(recorded(await setsOnServer(app, 1))).toEqual([1, 0, 0]);
});

walk(
  'a user who looks at the phone after midnight goes on with the set that is under way',
  async ({ app }) => {
    const first = await startWorkout(
      app,
      exercise(1, 'set_rep', 1, { reps: '10', weight: '45' }),
      exercise(2, 'isometric_hold', 1, { duration: '1200' }),
    );
    // Whatever time it is by now: earlier walks may have taken theirs.
    await first.context().addInitScript(shiftDates, Date.parse(`${today}T23:54`) - Date.now());
    // Only this new page has the clock at 23:54.
    const late = await app.reopen(first);
    await inFront(late, '.completed_button').tap();
    await inFront(late, '.ex_name >> text=Exercise 2').waitFor();
    await inFront(late, '.completed_button').tap();
    await timer(late, '.timer_digits').waitFor();
    // Ten minutes more bring the clock to about 00:04 on the next day.
    await late.context().addInitScript(shiftDates, 600_000);
    const page = await app.reopen(late);
    await page.getByRole('dialog').getByRole('button', { name: 'Yes' }).tap();
    await expectText(page, '#exercise_timer_header', 'Exercise 2 for');
    // The hold lasts 1200 s, or 20 minutes, of which the shift has used up ten. So the timer shows
    // 10 minutes or, with the time the walk itself took, 9 and some seconds.
    expect(await timer(page, '.timer_digits').innerText()).toMatch(/^(9|10):/);
  },
);

walk('a workout whose last rest nobody saw end is recorded the next morning, once', async ({ app }) => {
  const first = await startWorkout(
    app,
    exercise(1, 'set_rep', 1, { reps: '10', weight: '45' }, { rest: 90 }),
  );
  await inFront(first, '.completed_button').tap();
  await timer(first, '.timer_digits').waitFor();
  // One day in milliseconds: the rest of 90 s is long over when the next page loads.
  await first.context().addInitScript(shiftDates, 86_400_000);
  const path = 'workouts_record_mobile';
  let page = first;
  // The first start has to send the record, and the second must not send it again.
  for (const _start of [1, 2]) {
    page = await app.reopen(page);
    await page.locator('#training_menu').waitFor();
    await app.simulator.log({ path, count: 1 });
  }
  await page.waitForTimeout(1000);
  const records = await app.simulator.log({ path });
  // One entry proves that it was sent once, and its date that it counts for the day of the
  // workout, not for the morning after.
  expect(records.map(({ fields }) => fields.date_holder)).toEqual([today]);
});

walk('sets are edited, added and removed, also without a connection', async ({ app }) => {
  const page = await startWorkout(app, exercise(1, 'set_rep', 2, { reps: '10', weight: '22.25' }));
  // Presses keys one after the other, since their order makes the number. The quotes ask for the
  // exact text.
  const press = async (...keys: string[]) => {
    for (const key of keys) await page.locator(`.q-keypad >> text="${key}"`).tap();
  };
  const weights = async () =>
    Object.values(await setsOnServer(app, 1)).map(({ reps, weight }) => `${reps} x ${weight}`);

  await inFront(page, '.performance_value >> nth=0').tap();
  await press('1', '2');
  // The keypad leaves the whole editor free.
  await inFront(page, '.done_bar button').tap({ trial: true });
  await page.locator('.set_next').tap();
  await page.locator('.addset').tap();
  await expectText(page, '.completed_button', 'Set 1 of 3');
  // The added set has the same values as the one before it, 10 x 22.25, and the edit of the first
  // set touches no other.
  await expect.poll(weights).toEqual(['12 x 22.25', '10 x 22.25', '10 x 22.25']);

  // What is changed from here on can reach the server only once the connection is back, which is
  // why the last poll has more time.
  await page.context().setOffline(true);
  await inFront(page, '.performance_value >> nth=1').tap();
  // The comma is the decimal sign of the German locale, but the server must get 32.5.
  await press('3', '2', ',', '5');
  await page.locator('.set_next').tap();
  await page.locator('.removeset').tap();
  await expectText(page, '.completed_button', 'Set 1 of 2');
  await page.context().setOffline(false);
  await expect.poll(weights, { timeout: 20_000 }).toEqual(['12 x 32.5', '10 x 22.25']);
});

walk(
  "a user who corrects a set when the last rest ends is left in peace, and can't leave an open set",
  async ({ app }) => {
    const set = { reps: '10', weight: '45' };
    const page = await startWorkout(
      app,
      exercise(1, 'set_rep', 1, set),
      exercise(2, 'set_rep', 1, set, { rest: 6 }),
    );
    const press = (key: string) => page.locator(`.q-keypad >> text="${key}"`).tap();
    const setNumberOne = async () => (await setsOnServer(app, 1))[1]!;

    await inFront(page, '.completed_button').tap();
    await inFront(page, '.ex_name >> text=Exercise 2').waitFor();
    await atRest(page);
    await inFront(page, '.completed_button').tap();
    await page.locator('#exercise_timer_header', { hasText: 'Rest for' }).waitFor();
    // Goes back to the finished first exercise while the last rest of 6 s still runs, so that it
    // ends during the edit.
    await page.evaluate(() => QVApp.workout.bringExerciseInFront(1));
    // The rest has made way for the card by itself: a tap before that can be seen does nothing.
    await page.waitForTimeout(800);
    await inFront(page, '.performance_value >> nth=1').tap();
    await press('4');
    // Attached, not visible: the workout has ended behind the open keypad, which must stay as it
    // is.
    await page.locator('#completed_workout').waitFor({ state: 'attached' });
    // Adds to the 4 typed before the rest ended. The weight of 41 at the end shows that the field
    // kept its content.
    await page.keyboard.press('1');
    // Leaving with the set still open brings up a box instead, which has to be answered before the
    // edit can be finished.
    await page.locator('#floating_backbutton_navbar_back').tap();
    await page.locator('dialog.q-box[open] button').tap();
    await inFront(page, '.done_bar button').tap();
    await expectText(page, '#completed_workout', 'Workout Completed!');
    // The new weight is stored, and the set still counts as done.
    await expect.poll(setNumberOne).toMatchObject({ weight: '41', recorded: '1' });
  },
);

walk('on a tablet the last exercise stays in sight, and is seen to be done', async ({ app }) => {
  // Without rests one card follows the other directly. `storage` repeats the user because it
  // replaces the one that `start` would give.
  const tablet = {
    viewport: { width: 1024, height: 768 },
    storage: { ...user, timer_rest_disabled: 'true' },
  };
  for (const count of [2, 3]) {
    const exercises = Array.from({ length: count }, (_, place) =>
      exercise(place + 1, 'set_rep', 1, { reps: '10' }),
    );
    const page = await start(app, exercises, tablet);
    for (const { ex_ord } of exercises) {
      await inFront(page, `.ex_name >> text=Exercise ${ex_ord}`).waitFor();
      await inFront(page, '.completed_button').tap();
    }
    await expectText(page, '#completed_workout', 'Workout Completed!');
    // Looks in the slot in front for a card marked as completed, so it finds nothing if the last
    // exercise has left or isn't shown as done.
    const name = page.locator('.q-slot:not([inert]) > .completed_exercise .ex_name');
    expect(await name.innerText()).toBe(`Exercise ${count}`);
    // Each round starts with a browser context of its own. The closed ones are forgotten, so the
    // closing after the walk doesn't meet them again.
    await app.closeBrowsers();
  }
});

/*
 * Changes the exercises of a running workout and checks the result both on the screen and in the
 * state of the simulated server. A walk sets up the day with startWorkout, acts on the card in
 * front, and reads the day back through dayOnServer. Rules on the simulator cut or refuse
 * requests, to show that a change made meanwhile still arrives. Where the app saves in its own
 * time, the server is polled instead of read once.
 */
import type { Page } from 'playwright';
import { expect } from 'vitest';
import { formatYmd } from '../src/platform/dates';
import { type App, atRest, inFront, signed_in, walk } from './walk';

/**
 * Worked out once, so the day that is set up and the day that is read back have the same key.
 */
const today = formatYmd(new Date());

/**
 * Its order is 3 and not 1, so that a number given by the app can be told from one that was there:
 * the next one added gets 4.
 */
const squats = {
  ex_ord: 3,
  ex_id: 1,
  protocol_type: 'set_rep',
  protocol: {
    1: { recorded: '0', reps: '10', weight: '45' },
    2: { recorded: '0', reps: '10', weight: '45' },
  },
  rest: 1,
};

/** Opens a day with these exercises on the card of the first one. */
async function startWorkout(app: App, ...exercises: object[]): Promise<Page> {
  // The reset comes before the app opens, so that its first load already finds these exercises.
  await app.simulator.reset({ accounts: [{ user_id: 100001, days: { [today]: { exercises } } }] });
  const page = await app.open({ storage: signed_in });
  await page.locator('#get_started_button').tap();
  await atRest(page);
  return page;
}

/**
 * Reads the simulator's state and not the app's. It expects an account and an entry for today, and
 * fails without them.
 */
async function dayOnServer(app: App) {
  const { accounts } = await app.simulator.state();
  return Object.values(accounts)[0]!.days[today]!.exercises!;
}

const name = (page: Page, ex_name: string) => inFront(page, `.ex_name >> text="${ex_name}"`).waitFor();

async function openInformation(page: Page): Promise<void> {
  await inFront(page, '.exercise_tab_image').tap();
  await page.locator('#exercise_options').waitFor();
}

/**
 * Returns only when the rest has come and gone. Waiting for it to show first matters, as a timer
 * not yet there would also pass for hidden.
 */
async function tickFirstSet(page: Page): Promise<void> {
  await inFront(page, '.completed_button').tap();
  // What the end of a rest uncovers takes a tap once it could be seen.
  const rest = page.locator('#exercise_timer_container');
  await rest.waitFor();
  await rest.waitFor({ state: 'hidden' });
  await page.waitForTimeout(500);
}

walk(
  'an exercise added without a server opens with its first set, and arrives once with it',
  async ({ app }) => {
    const page = await startWorkout(app, squats);
    await page.locator('#floating_backbutton_navbar_back').tap();
    // Cut only after the workout has loaded; from here on the new exercise and its set exist in
    // the app alone.
    await app.simulator.rule({ path: '*', then: 'cut' });
    await page.getByText('Add Exercise').tap();
    await page.locator('#add_ex_search input').pressSequentially('hammer');
    await page.locator('.exercise_choice', { hasText: 'Cable Hammer Curl' }).tap();
    // The two keys make the weight of 25 that the server is asked for below.
    for (const key of ['2', '5']) await page.locator(`.q-keypad >> text="${key}"`).tap();
    await page.locator('.q-key-confirm').tap();
    await inFront(page, '.done_bar button').tap();
    await name(page, 'Cable Hammer Curl');

    await app.simulator.removeRule();
    // The exercise and its set come one after the other.
    const added = { ex_ord: 4, ex_name: 'Cable Hammer Curl', protocol: { 1: { weight: '25' } } };
    await expect.poll(async () => (await dayOnServer(app))[1], { timeout: 20_000 }).toMatchObject(added);
    // Two in all, the squats and the new one: a repeated request must not have added it twice.
    expect(await dayOnServer(app)).toHaveLength(2);
  },
);

walk(
  'an exercise is replaced although the server refuses at first, and the set that was done of it stays',
  async ({ app }) => {
    const page = await startWorkout(app, squats);
    await tickFirstSet(page);
    await openInformation(page);
    // Refuses a single time, so the exercise can only change if the request is made again.
    await app.simulator.rule({ path: 'workouts_substitute*', times: 1, then: { status: 500 } });
    await page.locator('#switch_exercise_button').tap();
    const other = page.locator('#switchable_exercises_list .exercise_choice').first();
    const ex_name = await other.innerText();
    await other.tap();
    await page.locator('#floating_backbutton_navbar .q-title', { hasText: ex_name }).waitFor();
    const day = await dayOnServer(app);
    expect(day.find(each => each.ex_ord === 3)!.ex_name).toBe(ex_name);
    // The list must match in length too: of the two sets the one that was done is left, and the
    // open one is gone.
    expect(Object.values(day.find(each => each.ex_id === 1)!.protocol)).toMatchObject([{ recorded: '1' }]);
  },
);

walk('a half-done exercise is removed: the set that was done completes the workout', async ({ app }) => {
  const page = await startWorkout(app, squats);
  await tickFirstSet(page);
  await openInformation(page);
  await page.locator('#remove_exercise_button').tap();
  await page.getByRole('button', { name: 'Today' }).tap();
  await page.locator('#completed_workout').waitFor();
  const sets = async () => (await dayOnServer(app)).map(({ protocol }) => Object.values(protocol));
  // One exercise with one set remains, so the set that was not done has left the server as well.
  await expect.poll(sets).toMatchObject([[{ recorded: '1' }]]);
});

walk('removed for good: the only exercise of the day goes, and is never planned again', async ({ app }) => {
  const page = await startWorkout(app, squats);
  await openInformation(page);
  await page.locator('#remove_exercise_button').tap();
  await page.getByRole('button', { name: 'Permanently' }).tap();
  await page.locator('#add_exercise_noworkout').tap();
  await page.locator('.exercise_choice').first().tap();
  await inFront(page, '.done_bar button').tap();
  // The day was emptied, so the numbering starts again at 1 instead of going on after 3.
  await expect.poll(async () => (await dayOnServer(app)).map(each => each.ex_ord)).toEqual([1]);
  const { accounts } = await app.simulator.state();
  // This is the ex_id of the squats, not their place in the day.
  expect(Object.values(accounts)[0]!.exclusions).toEqual([1]);
});

walk('another exercise takes the place of one removed for good, and waits for its turn', async ({ app }) => {
  const page = await startWorkout(app, squats, { ...squats, ex_ord: 4, ex_id: 7, ex_name: 'Row' });
  await openInformation(page);
  await page.locator('#remove_exercise_button').tap();
  await page.getByRole('button', { name: 'Permanently' }).tap();
  const orders = async () => {
    const list = await page.evaluate(() => QVApp.net.recordsAsJson('exercises_store') || '[]');
    return (JSON.parse(list) as { ex_ord: number }[]).map(({ ex_ord }) => ex_ord);
  };
  // The orders were 3 and 4. The substitute gets the next free number, 5, but stands first in the
  // list, where the removed one was.
  await expect.poll(orders).toEqual([5, 4]);
  await inFront(page, '>> text=/Next Up/ >> visible=true').waitFor();
  // The card in front is now the row, although the substitute comes before it in the list.
  await name(page, 'Row');
});

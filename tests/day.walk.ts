/*
 * Follows a day's workout through changes of date and place, missed and extra workouts, lost
 * connections and restarts. Many walks lay out the days on the simulated server, open the app as a
 * signed-in user, and disturb the requests with rules that hold, cut, fail or silence them. The
 * page, its local storage and the server's state then show whether the right workout has survived.
 * A rule has to stand before the request that it is meant for, and waiting on the request log
 * makes sure that this request has really left.
 */
import type { BrowserContextOptions, Page } from 'playwright';
import { expect } from 'vitest';
import { addDays, formatYmd } from '../src/platform/dates';
import { type App, signed_in, walk } from './walk';

/**
 * With both timers off, a ticked set leads straight to the next one, and the walks need not skip a
 * rest.
 */
const user = { ...signed_in, timer_rest_disabled: 'true', timer_performance_disabled: 'true' };
const day_script = 'stringtest_workouts_mobile_test_resttest';
const today = formatYmd(new Date());

const set = (recorded = '0') => ({ recorded, reps: '10', weight: '45' });
/**
 * Sets are numbered from 1 in the order given, so set('1') followed by set() means that the first
 * is done and the second is open.
 */
const exercise = (ex_ord: number, ex_id: number, ex_name: string, ...sets: object[]) => ({
  ex_ord,
  ex_id,
  ex_name,
  protocol_type: 'set_rep',
  protocol: Object.fromEntries(sets.map((each, place) => [place + 1, each])),
});

/** The ready account with these exercises on these days. */
const world = (days: Record<string, object[]>) => ({
  accounts: [
    {
      user_id: 100001,
      days: Object.fromEntries(Object.entries(days).map(([day, exercises]) => [day, { exercises }])),
    },
  ],
});

/** Opens the app for the ready account. */
const openSignedIn = (
  app: App,
  storage: Record<string, string> = {},
  screen: BrowserContextOptions = {},
): Promise<Page> =>
  app.open({
    ...screen,
    storage: { ...user, ...storage },
  });

const rows = (page: Page) => page.locator('#training_menu .workout_item_name');
/**
 * The key travels as an argument, since the function runs in the page. An entry that does not
 * exist gives null.
 */
const stored = (page: Page, key: string) => page.evaluate(name => localStorage.getItem(name), key);

/**
 * The digits are tapped one by one, '30' as 3 and then 0. The number is taken over only with the
 * confirming key.
 */
async function typeMinutes(page: Page, minutes: string): Promise<void> {
  const keypad = page.locator('#numfielditem');
  for (const key of minutes) await keypad.getByText(key, { exact: true }).tap();
  await keypad.locator('.q-key-confirm').tap();
}

walk('quick day changes with late replies end with the right workout', async ({ app }) => {
  const [tomorrow, after_tomorrow] = [addDays(today, 1), addDays(today, 2)];
  await app.simulator.reset(
    world({
      [today]: [exercise(1, 1, 'Today', set())],
      [tomorrow]: [exercise(1, 2, 'Tomorrow', set())],
      [after_tomorrow]: [exercise(1, 3, 'After Tomorrow', set())],
    }),
  );
  const page = await openSignedIn(app);
  await rows(page).filter({ hasText: 'Today' }).waitFor();
  // Only requests for tomorrow are held. The day after it gets its answer at once and so overtakes
  // the earlier request.
  await app.simulator.rule({ path: day_script, when: { date_holder: tomorrow }, hold: true });
  await page.locator('#date_header_forward_button').tap();
  // The first request is the start's and the second is tomorrow's. Moving on before it has left
  // would test no late reply at all.
  await app.simulator.log({ path: day_script, count: 2 });
  await page.locator('#date_header_forward_button').tap();
  await rows(page).filter({ hasText: 'After Tomorrow' }).waitFor();
  await app.simulator.release();
  // Tomorrow's reply arrives now, while the day after is in view. The pause gives it time to
  // replace the list, which it must not do.
  await page.waitForTimeout(300);
  expect(await rows(page).first().innerText()).toContain('After Tomorrow');
  expect(await stored(page, 'downloaded_exercise_date')).toBe(after_tomorrow);
  expect(await page.locator('#get_started_button').count()).toBe(0);
  await page.locator('#date_header_backward_button').tap();
  await app.simulator.removeRule();
  await page.locator('#date_header_backward_button').tap();
  await rows(page).filter({ hasText: 'Today' }).waitFor();
  await page.locator('#get_started_button').waitFor();
});

walk(
  "on a lying tablet the day's header takes taps above the welcome and above a day off",
  async ({ app }) => {
    const tomorrow = addDays(today, 1);
    await app.simulator.reset(world({ [today]: [exercise(1, 1, 'Today', set())], [tomorrow]: [] }));
    const size = { width: 1180, height: 820 };
    const page = await app.open({ storage: user, viewport: size, screen: size });
    await page.locator('.workout_welcome').waitFor();
    // A tap waits until the button itself would receive it, so a welcome lying over the header
    // would make this step time out.
    await page.locator('#date_header_forward_button').tap();
    await page.locator('#no_workout').waitFor();
    await page.locator('#date_header_backward_button').tap();
    await page.locator('.workout_welcome').waitFor();
    await page.locator('#location_toggle_button').tap();
    await expect.poll(() => page.locator('#location_toggle_button').innerText()).toContain('Home');
  },
);

walk('the workout moves from gym to home, and stays where it was when that fails', async ({ app }) => {
  const page = await openSignedIn(app);
  const names = async () => (await rows(page).allInnerTexts()).join();
  const toggle = page.locator('#location_toggle_button');
  await page.locator('#get_started_button').waitFor();
  const at_gym = await names();
  // Only the cardio has none.
  const rowsWithoutSets = () =>
    rows(page)
      .filter({ hasNotText: /\d sets?,/ })
      .count();
  // Counted at the gym and compared again at home, so an exercise that arrives without its sets
  // raises the number and is found out.
  const planned = await rowsWithoutSets();
  await toggle.tap();
  await app.simulator.log({ path: day_script, count: 2 });
  await expect.poll(names).not.toBe(at_gym);
  expect(await toggle.innerText()).toContain('Home');
  // The list walks to its new exercises row by row, and then rests.
  const isAtRest = async () => {
    const before = await names();
    await page.waitForTimeout(1000);
    return before === (await names());
  };
  await expect.poll(isAtRest, { timeout: 20_000 }).toBe(true);
  expect(await rowsWithoutSets()).toBe(planned);
  const at_home = await names();

  await app.simulator.rule({ path: 'workouts_modify_based_on_current_location', then: { status: 500 } });
  await toggle.tap();
  await page.getByText('We encountered an error').waitFor();
  // The toggle, the stored setting and the names are checked together, since a failed move must
  // leave none of them at the gym.
  expect(await toggle.innerText()).toContain('Home');
  expect(await stored(page, 'location_setting')).toBe('0');
  expect(await names()).toBe(at_home);
});

walk(
  'after a server that answered nonsense, the day comes at a tap, without a new start',
  async ({ app }) => {
    // The text 'null' is valid JSON but holds no data, so the reply can be read and is still of no
    // use.
    await app.simulator.rule({ path: '*', then: { body: 'null' } });
    const page = await openSignedIn(app);
    for (const told of ["Couldn't Download", 'No internet connection']) {
      await page.getByRole('dialog').filter({ hasText: told }).getByRole('button').tap();
    }
    // A mark on the window is lost when the page loads anew. Finding it at the end proves that the
    // day came without a reload.
    await page.evaluate(() => Object.assign(window, { is_same_start: true }));
    await app.simulator.removeRule();
    await page.locator('#exercise_today_button').tap();
    await page.locator('#get_started_button').waitFor();
    expect(await page.evaluate('is_same_start')).toBe(true);
  },
);

walk('a missed workout leaves a free day, for which there is one of 30 minutes', async ({ app }) => {
  const page = await openSignedIn(app);
  await page.locator('#get_started_button').waitFor();
  await rows(page).filter({ hasText: 'Missed Workout' }).tap();
  await page.getByRole('button', { name: 'Yes' }).tap();
  await page.locator('#exercise_today_button').tap();
  await page.locator('#workout_time input').tap();
  await typeMinutes(page, '30');
  await page.locator('#get_started_button').waitFor();
  const builds = await app.simulator.log({ path: 'workouts_build_new' });
  // The list has exactly one entry, so this checks both the 30 minutes and that a single workout
  // was asked for.
  expect(builds.map(({ fields }) => fields.time_available)).toEqual(['30']);
  expect(await page.locator('#build_workout').count()).toBe(0);
});

walk('another plan that the coach is slow to make comes later, also after a new start', async ({ app }) => {
  const page = await openSignedIn(app);
  await page.locator('#get_started_button').waitFor();
  await app.simulator.rule({ path: 'workouts_missed_reoptimize', then: 'silence', apply: false });
  await rows(page).filter({ hasText: 'Missed Workout' }).tap();
  await page.getByRole('button', { name: 'Yes' }).tap();
  await page.getByText("There's no answer yet").waitFor();
  await page.getByRole('button', { name: 'Ok' }).tap();
  // Until the new plan is there, today's workout has to stay usable.
  expect(await page.locator('#get_started_button').isVisible()).toBe(true);
  await app.simulator.removeRule();
  await page.reload();
  // This button belongs to a free day, so seeing it after the reload means that the missed workout
  // has been moved after all.
  await page.locator('#exercise_today_button').waitFor();
});

walk(
  'a workout goes on without a connection from start to end, and reaches the server later',
  async ({ app }) => {
    await app.simulator.reset(
      world({ [today]: [exercise(1, 5001, 'Only Today', set(), set()), exercise(2, 2, 'Row', set())] }),
    );
    const online = await openSignedIn(app);
    await online.locator('#get_started_button').waitFor();
    // Leaving the day and coming back offline shows that it is drawn from what the phone has kept,
    // as 'Only Today' had gone from the list in between.
    await online.locator('#date_header_forward_button').tap();
    await rows(online).filter({ hasText: 'Only Today' }).waitFor({ state: 'detached' });
    await online.context().setOffline(true);
    await online.locator('#date_header_backward_button').tap();
    await rows(online).filter({ hasText: 'Only Today' }).waitFor();
    await online.context().setOffline(false);
    // Makes later pages of this context report their connection from a stored flag: no flag means
    // online, any text means offline. The flag outlasts the reopening, so the app finds itself
    // offline from its first moment.
    await online.context().addInitScript(() => {
      Object.defineProperty(navigator, 'onLine', { get: () => !localStorage.getItem('test_offline') });
    });
    await online.evaluate(() => localStorage.setItem('test_offline', 'yes'));
    await app.simulator.rule({ path: '*', then: 'cut' });
    const page = await app.reopen(online);
    await page.getByText("Darn, we don't have an internet connection").waitFor();
    await page.getByRole('button', { name: 'Ok' }).tap();
    await page.locator('#get_started_button').tap();
    // Each pair names the card to tick and the text that must follow. Card 1 comes twice for its
    // two sets, and the single set of card 2 ends the workout.
    for (const [card, done] of [
      [1, 'Set 2 of 2'],
      [1, 'Row'],
      [2, 'Workout Completed!'],
    ] as const) {
      await page.locator(`#completed_button${card}`).tap();
      await page.getByText(done).filter({ visible: true }).first().waitFor();
      // A tap right after the last one would count as the same.
      await page.waitForTimeout(400);
    }

    await app.simulator.removeRule();
    // Taking the flag away changes what the page reads but tells nobody. The event is therefore
    // sent by hand, after the flag has gone, so that a listener already finds the phone online.
    await page.evaluate(() => {
      localStorage.removeItem('test_offline');
      dispatchEvent(new Event('online'));
    });
    await expect
      .poll(
        async () => {
          const day = (await app.simulator.state()).accounts[0]!.days[today]!;
          const sets = day.exercises!.flatMap(each => Object.values(each.protocol));
          // The expected list is the completed mark, then two sets of the first exercise and one
          // of the second.
          return [day.completed, ...sets.map(each => Number(each.recorded))];
        },
        { timeout: 20_000 },
      )
      .toEqual([true, 1, 1, 1]);
  },
);

walk(
  'the completed workout shows its calories and leads to an extra one, also over a bad line',
  async ({ app }) => {
    // One of the two sets is already done, so a single tick completes the workout.
    await app.simulator.reset(world({ [today]: [exercise(1, 1, 'Squat', set('1'), set())] }));
    const first = await openSignedIn(app, { rate_us: 'true' });
    await first.locator('.next_exercise').tap();
    await first.locator('#completed_button1').tap();
    // The pattern wants a first digit from 1 to 9, so a count of 0 calories does not pass.
    await first.getByText(/^[1-9]\d* Calories Burned/).waitFor();
    const page = await app.reopen(first);
    await page.getByText(/^[1-9]\d* Calories Burned/).waitFor();
    // Reopening shows the completed workout again, but must not count it a second time.
    expect(await stored(page, 'completed_workout_counter')).toBe('1');
    const action = page.locator('#floating_action_button_completedworkout');
    await page.getByText('Exercise More').tap();
    await page.locator('#exercise_more_time_input_field input').tap();
    // The back key closes the keypad, and what was typed counts.
    for (const key of '20') await page.locator('#numfielditem').getByText(key, { exact: true }).tap();
    await page.evaluate(() => history.back());
    await page.locator('#exercise_typecardio').tap();
    // The first two tries are carried out by the server but lose their answer, so the app has to
    // ask again and cope with work that is already done.
    await app.simulator.rule({ path: 'workouts_mobile_exercise_more', times: 2, then: 'cut', apply: true });
    await action.tap();
    await expect.poll(() => rows(page).count()).toBeGreaterThan(3);
    const [request] = await app.simulator.log({ path: 'workouts_mobile_exercise_more', count: 1 });
    expect(request!.fields).toMatchObject({
      time_to_add: '20',
      workoutClassToAdd: 'cardio',
      exercise_more_fired: 'YES',
    });
    expect(await page.locator('#completed_workout').count()).toBe(0);
  },
);

walk('on a tablet, too, the back key leads from the extra workout to the completed one', async ({ app }) => {
  await app.simulator.reset(world({ [today]: [exercise(1, 1, 'Squat', set('1'))] }));
  const page = await openSignedIn(app, { rate_us: 'true' }, { viewport: { width: 1024, height: 768 } });
  await page.getByText('Exercise More').tap();
  await page.locator('#exercise_more_time_input').waitFor();
  await page.evaluate(() => history.back());
  await page.getByText('Workout Completed!').waitFor();
  expect(await page.locator('#exercise_more_time_input').count()).toBe(0);
});

walk(
  'the stored workout is there before a slow server answers, and sets done meanwhile stay',
  async ({ app }) => {
    await app.simulator.reset(world({ [today]: [exercise(1, 1, 'Squat', set(), set(), set())] }));
    const first = await openSignedIn(app);
    await first.locator('#get_started_button').waitFor();
    await app.simulator.rule({ path: day_script, hold: true });
    const page = await app.reopen(first);
    await page.locator('#get_started_button').tap();
    // The second request is that of the reopened app. It has to be on its way before the set is
    // ticked, so that its reply knows nothing of the tick.
    await app.simulator.log({ path: day_script, count: 2 });
    await page.locator('#completed_button1').tap();
    await page.locator('#completed_button1', { hasText: 'Set 2 of 3' }).waitFor();
    // Made before the set was done.
    await app.simulator.release();
    // Gives the old reply time to do harm: it must neither take the tick back nor close the cards.
    await page.waitForTimeout(500);
    expect(await page.locator('#completed_button1').innerText()).toContain('Set 2 of 3');
    expect(await page.locator('#exercises_carousel').isVisible()).toBe(true);
  },
);

walk(
  'nobody begins what was foreseen for today while the server’s plan for it is on its way',
  async ({ app }) => {
    await app.simulator.reset(
      world({ [today]: [exercise(1, 1, 'Squat', set()), exercise(2, 2, 'Row', set())] }),
    );
    const first = await openSignedIn(app);
    await first.locator('#get_started_button').waitFor();
    // As it lies there on the morning after.
    await first.evaluate(day => {
      // The loop goes over a copy, because it removes and adds entries as it runs. Each kept
      // exercise moves to a key for a coming day, as if it had been stored the day before.
      for (const [key, value] of Object.entries({ ...localStorage })) {
        if (!key.startsWith('exercises_local')) continue;
        localStorage.removeItem(key);
        localStorage.setItem(key.replace('exercises_local', `exercises_to_come_${day}`), value);
      }
      localStorage.removeItem('stored_exercise_date');
    }, today);
    await app.simulator.rule({ path: day_script, hold: true });
    const page = await app.reopen(first);
    const start = page.locator('#get_started_button[aria-disabled]');
    await start.waitFor();
    await page.waitForTimeout(1000);
    // Forced, because the tap has to be sent even if the row is not ready to take one. Neither
    // this nor the drag to the left that follows may open the cards.
    await rows(page).filter({ hasText: 'Row' }).tap({ force: true });
    await page.mouse.move(350, 500);
    await page.mouse.down();
    await page.mouse.move(50, 500, { steps: 10 });
    await page.mouse.up();
    await page.waitForTimeout(1000);
    expect(await page.locator('.workout_list_in_front').count()).toBe(1);
    await app.simulator.release();
    // The locator asks for the disabled mark, so it stops matching once the button is enabled,
    // even though the button itself stays.
    await start.waitFor({ state: 'detached' });
    await rows(page).filter({ hasText: 'Row' }).tap();
    await page.locator('#completed_button1').waitFor();
  },
);

walk(
  'on a silent line the way back from another day stays open, whatever the start still asks',
  async ({ app }) => {
    await app.simulator.reset(world({ [today]: [exercise(1, 1, 'Squat', set())] }));
    const first = await openSignedIn(app);
    await rows(first).getByText('Squat').waitFor();
    // Neither the day nor the kept write gets an answer. The stored day is then all that the app
    // has to show.
    for (const path of [day_script, 'profile_exercise_exclusion_new'])
      await app.simulator.rule({ path, then: 'silence' });
    // The start asks for the day when it has waited for this in vain.
    await first.evaluate(() => QVApp.net.keepWrite('exclude_exercise_store', { ex_id: 53 }));
    const page = await app.reopen(first);
    await rows(page).getByText('Squat').waitFor();
    await page.locator('.change_day_button_backward').tap();
    // Long enough for the start to give up on the kept write and ask for the day, while another
    // day is in view. The way back has to take a tap even then.
    await page.waitForTimeout(9000);
    await page.locator('.change_day_button_forward').tap({ timeout: 3000 });
    await rows(page).getByText('Squat').waitFor();
  },
);

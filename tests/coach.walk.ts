/*
 * Plays a user's dealings with the coach: ratings, music and voice, questions about recovery and
 * fitness tests. Most walks seed the simulated server first, open the app with chosen storage
 * flags, act on the page, and then compare what the page shows with what the server holds. Rules
 * that hold back or fail an answer are set before the step that sends the request, since they have
 * to be in place when it arrives. Reopening the app shows what outlasts a restart.
 */
import type { Page } from 'playwright';
import { expect } from 'vitest';
import { music } from '../simulator/music';
import { formatYmd } from '../src/platform/dates';
import { type App, atRest, inFront, walk } from './walk';

const today = formatYmd(new Date());
const user = { session: '100001', ab_test_type: 'settled', healthkit_authorized: 'true' };
/** A user who wants no questions before and after the workout. */
const no_check_ins = { recovery_disabled: '1', fatigue_disabled: '1' };

/**
 * Sets are keyed from 1, so two sets give the keys 1 and 2. The extra fields come last and can
 * replace a default, as a rest of 6 does for 60.
 */
const exercise = (ex_ord: number, sets: number, more: object = {}) => ({
  ex_ord,
  ex_id: ex_ord,
  ex_name: `Exercise ${ex_ord}`,
  protocol_type: 'set_rep',
  ex_phase_class: 'main_workout',
  protocol: Object.fromEntries(
    Array.from({ length: sets }, (_, place) => [place + 1, { recorded: '0', reps: '10', weight: '45' }]),
  ),
  rest: 60,
  ...more,
});

/**
 * The server's day is laid down before the page opens, so the app's first download already finds
 * it. Given storage entries win over the ready user's.
 */
async function openDay(app: App, exercises: object[], storage: Record<string, string> = {}): Promise<Page> {
  await app.simulator.reset({ accounts: [{ user_id: 100001, days: { [today]: { exercises } } }] });
  return app.open({ storage: { ...user, ...storage } });
}

/**
 * Waiting for the tick button alone would not do: the cards may still be moving when it appears,
 * hence the wait for rest.
 */
async function startWorkout(page: Page): Promise<void> {
  await page.locator('#get_started_button').tap();
  await inFront(page, '.completed_button').waitFor();
  await atRest(page);
}

/**
 * Describes the sets as the server has them, in the order of their numbers. A set of 45 with
 * recorded '1' becomes '45 done', and one with '0' stays '45'. An exercise that the day lacks
 * makes this throw.
 */
async function setsOnServer(app: App, ex_ord: number): Promise<string[]> {
  const { accounts } = await app.simulator.state();
  const { protocol } = accounts[0]!.days[today]!.exercises!.find(each => each.ex_ord === ex_ord)!;
  return Object.values(protocol).map(({ weight, recorded }) => `${weight}${Number(recorded) ? ' done' : ''}`);
}

walk('a set that was too easy makes the next one heavier; a late answer costs no set', async ({ app }) => {
  const page = await openDay(app, [exercise(1, 4)], {
    ...no_check_ins,
    adaptive_progression_on: 'true',
  });
  await startWorkout(page);
  const tick = inFront(page, '.completed_button');
  const next_up = page.locator('#exercise_timer_next_up');

  await tick.tap();
  await page.locator('#recommendation_feedback2').tap();
  await page.locator('#progress_bar_completion_text', { hasText: 'Increasing Weight' }).waitFor();
  await expect.poll(() => next_up.innerText()).toContain('10 reps × 50 lb');
  await page.locator('#exercise_timer_skip').tap();
  await inFront(page).getByText('Set 2 of 4').waitFor();

  // From here the answer to a rating stays at the simulator, so the third set can be done while
  // the second rating is still open.
  await app.simulator.rule({ path: 'stringtest_adaptive_progression_feedback_intraset', hold: true });
  await tick.tap();
  await page.locator('#recommendation_feedback1').tap();
  // The request has to have arrived before the walk goes on, or the answer would not be late.
  await expect.poll(async () => (await app.simulator.held()).length).toBe(1);
  await page.waitForTimeout(1500);
  await page.locator('#exercise_timer_skip').tap();
  await inFront(page).getByText('Set 3 of 4').waitFor();
  await tick.tap();
  await next_up.getByText('50 lb').waitFor();
  await app.simulator.release();
  await next_up.getByText('60 lb').waitFor();
  // The first rating lifts the second and third set from 45 to 50. The second answer comes after
  // the third set was ticked, so that one keeps its 50 and only the fourth goes up to 60.
  const after_all = ['45 done', '50 done', '50 done', '60'];
  await expect.poll(() => setsOnServer(app, 1)).toEqual(after_all);
});

walk('a rating that the coach has missed counts after the next start', async ({ app }) => {
  const page = await openDay(app, [exercise(1, 3)], { ...no_check_ins, adaptive_progression_on: 'true' });
  await startWorkout(page);
  await inFront(page, '.completed_button').tap();
  await app.simulator.rule({ path: '*feedback_intraset', then: { status: 502 } });
  await page.locator('#recommendation_feedback2').tap();
  // No answer comes, and still the user sees that it was taken.
  await page.locator('#progress_bar_checkmark .ion-checkmark').waitFor();
  // Two requests have to run into the failure before the rule is lifted, so the rating is still
  // undelivered when the app closes.
  await app.simulator.log({ path: '*feedback_intraset', count: 2 });
  await app.simulator.removeRule();
  const again = await app.reopen(page);
  // Both open sets rise by one step, from 45 to 50. A rating that was delivered twice over would
  // show here as more.
  await expect.poll(() => setsOnServer(app, 1)).toEqual(['45 done', '50', '50']);
  // Asked once more, the user would get heavier weights twice.
  await again.locator('#exercise_timer_skip').waitFor();
  await again.waitForTimeout(500);
  expect(await again.locator('#recommendation_feedback').isVisible()).toBe(false);
});

walk(
  'a voice leads out of the rest over softer music; paused music stays so for the day',
  async ({ app }) => {
    const page = await openDay(app, [exercise(1, 2, { rest: 6 })], {
      ...no_check_ins,
      music_enabled: 'true',
      voice_guidance_enabled: 'true',
      music_genre: 'rock',
      music_available_files: '[{"rock":["wire","blast"],"uplifting":["graduation"]}]',
    });
    // The name goes in as an argument because the function runs in the page and cannot reach
    // variables of the test. For 'play' it picks the calls recorded as 'audio.play'.
    const sounds = (of: Page, operation: string) =>
      of.evaluate(
        name => phone_test!.calls('audio').filter(call => call.operation === `audio.${name}`),
        operation,
      );
    await startWorkout(page);
    await expect
      .poll(async () => (await sounds(page, 'play')).map(call => call.arguments))
      .toEqual([['music']]);
    await inFront(page, '.completed_button').tap();
    await inFront(page).getByText('Set 2 of 2').waitFor();
    // The first call is the music from the start of the workout and is passed over. The next two
    // belong to the end of the rest.
    const [, cue, countdown] = await sounds(page, 'play');
    expect([cue?.arguments, countdown?.arguments]).toEqual([['rest_end_of_set'], ['countdown']]);
    expect(countdown!.time - cue!.time).toBeGreaterThan(1000);
    const volumes = (await sounds(page, 'setVolume')).map(call => call.arguments[1]);
    // Full volume at first, a tenth while the voice speaks, and full again afterwards.
    expect(volumes).toEqual([1, 0.1, 1]);

    await page.locator('#music_affordance').tap();
    await page.locator('#music_track_pause').tap();
    const again = await app.reopen(page);
    await again.locator('#music_affordance.strikethrough').tap();
    // The reopened page has its own record of calls, so an empty list means that the paused music
    // was not even loaded.
    expect(await sounds(again, 'preload')).toEqual([]);
    // What plays can be found in the page.
    await again.evaluate(() => {
      // An audio element that is not attached to the document cannot be found by a locator. This
      // adds it once its time moves on, and still returns the original promise to the caller. It
      // has to be in place before the music is started by the next tap.
      const { play } = HTMLMediaElement.prototype;
      HTMLMediaElement.prototype.play = function playInSight() {
        this.addEventListener('timeupdate', () => document.body.append(this), { once: true });
        return play.call(this);
      };
    });
    await again.locator('#music_track_pause').tap();
    await again.locator('#music_affordance:not(.strikethrough)').waitFor({ state: 'attached' });
    // A call comes, which silences it.
    await again.locator('audio').evaluate((music: HTMLAudioElement) => music.pause());
    await again.locator('#music_affordance.strikethrough').waitFor({ state: 'attached' });
    await again.locator('#music_track_pause').tap();
    // One play from starting the music in this page and one from resuming it after the call.
    await expect.poll(async () => (await sounds(again, 'play')).length).toBe(2);
    await again.locator('#music_genres_uplifting_controls').tap();
    const newest = async () => String((await sounds(again, 'preload')).at(-1)?.arguments[1]);
    const tracks = music.uplifting!.map(track => `/Audio/Music/${track}.aac`);
    // Any track of the genre will do, because the choice is left to the app. Only the path is
    // compared, so the host does not matter.
    await expect.poll(async () => tracks.includes(new URL(await newest()).pathname)).toBe(true);
  },
);

const dayOnServer = async (app: App) => (await app.simulator.state()).accounts[0]!.days[today]!;

walk('on a low phone a mark leaves the body where it is, clear of the coming plan', async ({ app }) => {
  const page = await app.open({ storage: user, viewport: { width: 360, height: 640 } });
  await page.locator('#get_started_button').tap();
  await page.locator('#feeling_options2').tap();
  const body = page.locator('#muscle_map_sore');
  await page.locator('#muscle_map_tap_calves_1').tap();
  // Measured after the first mark and before the plan has come. Both the plan's arrival and the
  // second mark must leave these numbers as they are.
  const place = await body.boundingBox();
  await page.locator('#wizard_training_plan').waitFor();
  await page.locator('#muscle_map_tap_shins_1').tap();
  // After a feeling alone the page would have moved on by now.
  await page.waitForTimeout(1600);
  expect(await body.boundingBox()).toEqual(place);
});

walk('a user who is tired and sore gets another workout, and finds the answer again', async ({ app }) => {
  const smallest = { width: 320, height: 568 };
  const page = await app.open({ storage: user, viewport: smallest });
  await page.locator('#get_started_button').tap();
  await page.locator('#feeling_options1').tap();
  // Two muscles one after the other: the second answer holds both.
  for (const muscle of ['quadriceps', 'biceps']) {
    await page.locator(`#muscle_map_tap_${muscle}_1`).tap();
  }
  // Waits until one answer holds both muscles. Their order does not matter, and others may stand
  // beside them.
  await expect
    .poll(async () => dayOnServer(app))
    .toMatchObject({ feeling: 1, sore_muscles: expect.arrayContaining(['quadriceps', 'biceps']) });
  await page.getByText('finish').tap();
  await inFront(page, '.completed_button').tap();
  await page.locator('#exercise_timer_skip').tap();
  const planned = async () => (await dayOnServer(app)).exercises!.map(each => each.ex_id);
  const shown = () =>
    page
      .locator('#training_menu .workout_item:not(.workout_calibration, .exercise_operations)')
      .evaluateAll(rows => rows.map(row => Number(row.getAttribute('ex_id'))));
  await page.locator('#floating_backbutton_navbar_back').tap();
  // Both lists become text such as '4,9,2', so the order counts as well as the ids. The server's
  // plan is read once, while the list on the page is read again until it agrees.
  await expect.poll(async () => `${await shown()}`, { timeout: 10_000 }).toBe(`${await planned()}`);

  const again = await app.reopen(page);
  await again.locator('#floating_backbutton_navbar_back').tap();
  await again.locator('.recovery_list_item.completed_exercise').tap();
  await again.locator('#feeling_options1[aria-pressed=true]').waitFor();
  for (const muscle of ['quadriceps', 'biceps']) {
    await again.locator(`#muscle_map_tap_${muscle}_1[aria-checked=true]`).waitFor();
  }
});

walk(
  'after the last set comes the question how it felt, and without a connection the finished day',
  async ({ app }) => {
    // The same last set is done twice, first with a connection, where the question is answered,
    // and then without one, where the finished day has to come unasked.
    for (const is_online of [true, false]) {
      const page = await openDay(app, [exercise(1, 1, { rest: 1 })]);
      await page.locator('#get_started_button').tap();
      await page.getByText('Skip').tap();
      await atRest(page);
      // The connection is cut only after the workout has been loaded and has come to rest, so just
      // the last set and what follows it happen offline.
      await page.context().setOffline(!is_online);
      await inFront(page, '.completed_button').tap();
      if (is_online) {
        await page.locator('#feeling_options3').tap();
        await page.getByText('finish').tap();
      }
      await page.locator('#completed_workout', { hasText: 'Workout Completed!' }).waitFor();
      // A left edge at 0 means that the list has slid in completely.
      await expect.poll(async () => (await page.locator('#training_menu').boundingBox())?.x).toBe(0);
      // An entry that was never written reads as null, which shows that nothing was answered in
      // the offline round.
      expect(await page.evaluate(() => localStorage.getItem('postworkout_feeling'))).toBe(
        is_online ? '3' : null,
      );
      await app.closeBrowsers();
    }
  },
);

walk('tests that the server names late move no exercise that the user sees', async ({ app }) => {
  await app.simulator.reset({ accounts: [{ user_id: 100001, due_fitness_tests: [847] }] });
  // Set before the page opens, because the app asks for the tests as it starts.
  await app.simulator.rule({
    path: 'stringtest_fitness_tests_load_for_adaptive_workout_mobile',
    hold: true,
  });
  const page = await app.open({ storage: user });
  const first = page.locator('.workout_item:not(.fit_test_list_item)').first();
  const before = await first.boundingBox();
  // It was seen.
  await page.waitForTimeout(300);
  await app.simulator.release();
  await page.locator('.fit_test_list_item').waitFor();
  // The row for the tests has to find its place without pushing the first exercise, on which a
  // finger may already be coming down.
  expect(await first.boundingBox()).toEqual(before);
});

walk(
  'tests that are due come before the workout, one after the other, also after a restart',
  async ({ app }) => {
    // One of them loads a joint that is to be spared by now.
    const account = {
      user_id: 100001,
      preferences: [{ type: 'ankles' as const, text: '1' }],
      due_fitness_tests: [847, 148, 801, 910],
    };
    await app.simulator.reset({ accounts: [account] });
    const first = await app.open({ storage: { ...user, recovery_disabled: '1' } });
    await first.locator('.fit_test_list_item').waitFor();
    await first.locator('#get_started_button').tap();
    await first.getByText('do fitness tests').tap();
    await first.locator('#fitness_test_options_847_0').waitFor();

    // The server is gone for a while: what it named is still there.
    await app.simulator.rule({
      path: 'stringtest_fitness_tests_load_for_adaptive_workout_mobile',
      then: { status: 500 },
    });
    const page = await app.reopen(first);
    await page.locator('#floating_backbutton_navbar_back').tap();
    await page.locator('.q-selected', { hasText: '2 sets' }).waitFor();
    await page.locator('.fit_test_list_item').tap();
    await page.getByText('do fitness tests').tap();
    const next = page.locator('#wizard_next_button');
    await page.locator('#fitness_test_options_847_0').tap();
    // The way on is still there after a look at the list.
    await page.locator('#floating_backbutton_navbar_back').tap();
    await page.locator('.fit_test_list_item').tap();
    await next.getByText('next').tap();
    // The way leads from 847 straight to 801 and then to 910, so 148 is passed over. Only the last
    // test offers 'finish' in place of 'next'.
    for (const [id, way_on] of [
      [801, 'next'],
      [910, 'finish'],
    ] as const) {
      await page.locator(`#fit_test_selection_button_${id}`).tap();
      await next.getByText(way_on).tap();
    }
    await page.locator('.check_ins').waitFor({ state: 'hidden' });
    await page.locator('#floating_backbutton_navbar_back').tap();
    await page.locator('.fit_test_list_item.completed_exercise').tap();
    await page.getByText('start workout right away').tap();
    await inFront(page, '.completed_button').waitFor();
    const { preferences } = (await app.simulator.state()).accounts[0]!;
    // An answer is kept as a preference whose type is the id of the test. One that was not saved
    // comes out as undefined and fails the comparison.
    const answers = ['847', '801', '910'].map(test => preferences.find(({ type }) => type === test)?.text);
    expect(answers).toEqual(['0', '1', '1']);
  },
);

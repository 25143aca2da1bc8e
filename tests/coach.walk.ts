import type { Page } from 'playwright';
import { expect } from 'vitest';
import { music } from '../simulator/music';
import { formatYmd } from '../src/platform/dates';
import { type App, atRest, inFront, walk } from './walk';

const today = formatYmd(new Date());
const user = {
  session: '100001',
  ab_test_type: 'settled',
  healthkit_authorized: 'true',
  system_language: 'en',
};
/** Who wants no questions before and after the workout. */
const no_check_ins = { recovery_disabled: '1', fatigue_disabled: '1' };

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

async function openDay(app: App, exercises: object[], storage: Record<string, string> = {}): Promise<Page> {
  await app.simulator.reset({ accounts: [{ user_id: 100001, days: { [today]: { exercises } } }] });
  const { timeZone } = Intl.DateTimeFormat().resolvedOptions();
  return app.open({ storage: { ...user, ...storage }, timezoneId: timeZone });
}

async function startWorkout(page: Page): Promise<void> {
  await page.locator('#get_started_button').tap();
  await inFront(page, '.completed_button').waitFor();
  await atRest(page);
}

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
  await page.getByText('Increasing Weight').waitFor();
  await expect.poll(() => next_up.innerText()).toContain('10 reps x 50 lb');
  await page.locator('#exercise_timer_skip').tap();
  await inFront(page).getByText('Set 2 of 4').waitFor();

  await app.simulator.rule({ path: 'stringtest_adaptive_progression_feedback_intraset', hold: true });
  await tick.tap();
  await page.locator('#recommendation_feedback1').tap();
  await expect.poll(async () => (await app.simulator.held()).length).toBe(1);
  await page.waitForTimeout(1500);
  await page.locator('#exercise_timer_skip').tap();
  await inFront(page).getByText('Set 3 of 4').waitFor();
  await tick.tap();
  await next_up.getByText('50 lb').waitFor();
  await app.simulator.release();
  await next_up.getByText('60 lb').waitFor();
  const after_all = ['45 done', '50 done', '50 done', '60'];
  await expect.poll(() => setsOnServer(app, 1)).toEqual(after_all);
});

walk(
  'a voice leads out of the rest over softer music; paused music stays so for the day',
  async ({ app }) => {
    const page = await openDay(app, [exercise(1, 2, { rest: 6 })], {
      ...no_check_ins,
      music_enabled: 'true',
      voice_guidance_enabled: 'true',
      music_genre: 'rock',
      music_available_files: '[{"rock":["wire","blast"]}]',
    });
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
    const [, cue, countdown] = await sounds(page, 'play');
    expect([cue?.arguments, countdown?.arguments]).toEqual([['rest_end_of_set'], ['countdown']]);
    expect(countdown!.time - cue!.time).toBeGreaterThan(1000);
    const volumes = (await sounds(page, 'setVolume')).map(call => call.arguments[1]);
    expect(volumes).toEqual([1, 0.1, 1]);

    await page.locator('#music_affordance').tap();
    await page.locator('#music_track_pause').tap();
    const again = await app.reopen(page);
    await again.locator('#music_affordance.strikethrough').tap();
    expect(await sounds(again, 'preload')).toEqual([]);
    await again.locator('#music_track_pause').tap();
    await expect.poll(async () => (await sounds(again, 'play')).length).toBe(1);
    await again.locator('#music_genres_controls_uplifting').tap();
    const newest = async () => String((await sounds(again, 'preload')).at(-1)?.arguments[1]);
    const tracks = music.uplifting!.map(track => `/Audio/Music/${track}.aac`);
    await expect.poll(async () => tracks.includes(new URL(await newest()).pathname)).toBe(true);
  },
);

import type { Page } from 'playwright';
import { expect } from 'vitest';
import { formatYmd } from '../src/platform/dates';
import { type App, atRest, inFront, walk } from './walk';

const today = formatYmd(new Date());
const user = {
  session: '100001',
  ab_test_type: 'settled',
  healthkit_authorized: 'true',
  system_language: 'en',
};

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
  const page = await openDay(app, [exercise(1, 4)], { adaptive_progression_on: 'true' });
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

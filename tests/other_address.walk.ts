/*
 * Builds the app with the simulator as its distant server, serves it from an address of its own,
 * and takes a new user from the first pane to a finished set. In the end the simulator must hold
 * the set, the gym and the music genre under one and the same account, though some of these were
 * sent before the sign-up.
 */
import { build, preview } from 'vite';
import { expect, onTestFinished } from 'vitest';
import { fillSignUp, swipeTo } from './questionnaire';
import { inFront, walk } from './walk';

const outDir = '.cache/test_build_elsewhere';

walk(
  'an app from another address than its server’s takes a new user to a set that arrives',
  async ({ app }) => {
    // Must be set before the build, which writes variables with this prefix into the bundle.
    process.env.VITE_COACHING_SERVER = app.address.replace(/\/$/, '');
    await build({ mode: 'test', logLevel: 'warn', build: { outDir, emptyOutDir: true } });
    // It has no coaching server of its own.
    const server = await preview({
      configFile: false,
      build: { outDir },
      preview: { port: 0 },
    });
    onTestFinished(() => server.close());
    const storage = { healthkit_authorized: 'true', recovery_disabled: '1', fatigue_disabled: '1' };
    const page = await app.open({ baseURL: server.resolvedUrls!.local[0]!, storage });
    await page.locator('#first_pane_get_started_button_hardcoded').tap();
    // What is set before the first reply has brought the cookie is the same visitor's.
    const path = 'stringtest_profile_preferences_sessions_update_mobile_wizard';
    // The first update is held up for a second, so that the music genre is saved while the reply
    // to the gym is still on its way.
    await app.simulator.rule({ path, times: 1, delay: 1000 });
    await page.locator('#gym_0').tap();
    await page.evaluate(() => QVApp.account.saveAccountSetting('music_genre', 'rock'));
    await swipeTo(page);
    await fillSignUp(page);
    await page.locator('#register_get_started_button').tap();
    await page.locator('#app_guide_page').waitFor();
    await page.evaluate(() => phone_test!.raise('back'));
    await page.locator('#app_guide_page').waitFor({ state: 'detached' });
    await page.reload();
    await page.locator('#get_started_button').tap();
    await inFront(page, '.completed_button').tap();

    const sets = { path: 'workouts_exercise_parameters_change_mobile_test2', count: 1 };
    const [arrived] = await app.simulator.log(sets);
    // The second account is the new user's; the simulator's own comes first.
    const account = (await app.simulator.state()).accounts[1]!;
    expect(arrived!.account).toBe(account.user_id);
    expect(account.preferences.find(({ type }) => type === 'gym')?.text).toBe('0');
    expect(account.account_settings.music_genre).toBe('rock');
  },
);

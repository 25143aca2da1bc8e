/*
 * Drives the app through Playwright pages against a simulated server and follows a user's account
 * from sign-up and login to log-out and deletion. A walk brings about its starting state with
 * stored entries, server rules or patched accounts, then taps through the page. It judges the
 * outcome by what the page shows, what localStorage holds and what the simulator has in its state
 * and request log. Order matters throughout: a rule must stand before the tap whose request it
 * should meet, and a lasting rule stays in force until it is removed. The helpers at the top build
 * on one another, so that registration starts from the login form.
 */
import type { Page } from 'playwright';
import { expect } from 'vitest';
import { formatYmd } from '../src/platform/dates';
import { fillSignUp, paneInFront, swipeTo } from './questionnaire';
import { type App, comeBack, inFront, portal_page, signed_in, walk } from './walk';

/**
 * Computed once when the module loads, so that the day tickSet plans and the days looked up
 * afterwards share one key.
 */
const today = formatYmd(new Date());

/**
 * The key travels as an argument because the callback runs inside the page, where variables of
 * this module don't exist. A missing entry comes back as null, which several walks use as proof
 * that something was forgotten.
 */
const stored = (page: Page, key: string) => page.evaluate(name => localStorage.getItem(name), key);

/**
 * The options go on to app.open unchanged. Returns only once the login container is there, so
 * callers can fill its fields straight away.
 */
async function openLogin(app: App, options = {}): Promise<Page> {
  const page = await app.open(options);
  await page.locator('#log_in_button_hardcoded').tap();
  await page.waitForSelector('#login_container');
  return page;
}

/** The form at the end of the questions; where a goal is given, it is chosen on the way. */
async function openRegistration(app: App, options = {}, goal = ''): Promise<Page> {
  // The way to the questions leads through the login form, whose register button starts them.
  const page = await openLogin(app, options);
  await page.locator('#load_register_button').tap();
  // The goal has to be picked before the next swipeTo, which carries on to the end of the
  // questions. With the default empty string this stop is left out.
  if (goal) {
    await swipeTo(page, 'goal');
    await page.locator('#goals').getByText(goal).tap();
  }
  await swipeTo(page);
  await fillSignUp(page);
  return page;
}

/**
 * Needs a page on which the settings tab can be reached, so the callers sign in first, mostly
 * through stored entries.
 */
async function openSettings(page: Page, row: 'My Account' | 'Rate Quorva'): Promise<void> {
  await page.locator('#settings_nav').tap();
  await page.locator('#settings_list').getByText(row).tap();
}

/**
 * Alerts can lie on top of one another; the last open dialog in the document is taken as the
 * newest. Reading its text also waits for a dialog to appear.
 */
const boxText = (page: Page) => page.locator('dialog[open]').last().innerText();
/**
 * The button text matches as a part and without regard to case, so a short word such as "No" would
 * also find a longer label that contains it.
 */
const answer = (page: Page, button: string) =>
  page.locator('dialog[open] button', { hasText: button }).last().tap();

/** Confirms the newest alert and waits until it has gone. */
async function closeAlert(page: Page): Promise<void> {
  // Counts closed dialogs too, as long as they are in the document. With two of them the poll
  // waits for one, so a dialog that is merely closed but not yet removed doesn't end the wait.
  const boxes = page.locator('dialog');
  // Must be read before the tap, since afterwards the dialog may already be gone and the expected
  // number would be one too low.
  const count = await boxes.count();
  await answer(page, 'Ok');
  await expect.poll(() => boxes.count()).toBe(count - 1);
}

walk('a wrong password is told as plain text, the right one opens the app', async ({ app }) => {
  // Eight days are 691,200,000 ms. The stored sign-out time is what sets this login apart from the
  // next walk's, where no welcome may appear.
  const eight_days_ago = Date.now() - 8 * 24 * 3600 * 1000;
  const page = await openLogin(app, { storage: { signed_out_at: String(eight_days_ago) } });
  await page.locator('#form_email input').fill('test@example.org');
  // The outer quotes belong to the reply, which is a JSON string. The line break has to survive as
  // a newline, while the image must show up neither as an element nor as text.
  const body = '"Wrong<br>password<img src=x onerror=\\"window.harmed=1\\">"';
  // Holds for one request, so the second login below gets the simulator's ordinary reply.
  await app.simulator.rule({ path: 'stringtest_login', times: 1, then: { body } });
  await page.locator('#form_password input').fill('wrong');
  await page.locator('#form_password input').press('Enter');
  await expect.poll(() => page.locator('#error_message').innerText()).toBe('Wrong\npassword');
  expect(await page.locator('#error_message img').count()).toBe(0);

  await page.locator('#form_password input').fill('simulator');
  // The keyboard reaches the form beneath the busy mask.
  await page.locator('#form_password input').evaluate(field => {
    // Built by hand and sent straight to the field, since a tap would be stopped by the mask. It
    // bubbles so that a listener on the surrounding form hears it as well.
    const enter = new KeyboardEvent('keydown', { key: 'Enter', bubbles: true });
    // Both events go out in the same turn, before any reply can arrive, so the app itself has to
    // drop the second.
    for (const _ of [1, 2]) field.dispatchEvent(enter);
  });
  await page.waitForSelector('#training_nav');
  expect(await boxText(page)).toContain('Welcome Back');
  await answer(page, 'Ok');
  expect(await stored(page, 'session')).toBe('100001');
  await expect.poll(() => stored(page, 'user_name')).toBe('Alex Example');
  // One request with the wrong password and one with the right one; a third would mean that the
  // doubled Enter was sent twice.
  expect(await app.simulator.log({ path: 'stringtest_login' })).toHaveLength(2);
  // The closing quote ties the search to a value that ends in the password, so the bare word in
  // the middle of some other text doesn't count.
  expect(await page.evaluate(() => JSON.stringify({ ...localStorage }))).not.toContain('simulator"');
});

walk(
  'weights stand in the units of the user who logs in, not in those of the phone’s region',
  async ({ app }) => {
    // Without a limit on its uses this rule fails each load of the settings during the walk, so
    // the units shown can't stem from that reply.
    await app.simulator.rule({ path: 'stringtest_profile_settings_load_mobile', then: { status: 500 } });
    // A British locale and a Berlin time zone speak for kilograms, which makes the expected lb
    // telling.
    const page = await openLogin(app, { locale: 'en-GB', timezoneId: 'Europe/Berlin' });
    await page.locator('#form_email input').fill('test@example.org');
    await page.locator('#form_password input').fill('simulator');
    await page.locator('#form_password input').press('Enter');
    const values = page.locator('#training_menu').getByText(/ × \d+ (lb|kg)/);
    // Waits for presence in the document, not for visibility, as the weights may stand in a part
    // of the menu that isn't on show.
    await values.first().waitFor({ state: 'attached', timeout: 20_000 });
    // A user who wasn't away isn't welcomed back.
    expect(await page.locator('dialog').count()).toBe(0);
    expect(await values.first().textContent()).toContain(' lb');
  },
);

walk('a forgotten password: no address, an unknown one, a known one', async ({ app }) => {
  const page = await openLogin(app);
  for (const [email, told] of [
    ['', 'type in an email address'],
    ['nobody@example.org', "don't appear to have an account"],
    ['test@example.org', 'just emailed you'],
  ] as const) {
    // Filling replaces what the round before left in the field, so the rounds don't mix.
    await page.locator('#form_email input').fill(email);
    await page.locator('#log_in_button').tap();
    await expect.poll(() => boxText(page)).toContain(told);
    // The alert has to be gone before the next round, or its old text could be read as the new
    // answer.
    await closeAlert(page);
  }
  // Three attempts but one request: in two of the rounds the app must give its answer without
  // calling this script.
  expect(await app.simulator.log({ path: 'forgot_password' })).toHaveLength(1);
});

/** A user who wants strength signs up: the account is made before this answer arrives, and the phone isn't told. */
async function signUpUnheard(app: App): Promise<Page> {
  const answers = 'stringtest_profile_preferences_sessions_update_mobile_wizard';
  // Stays in force after this function returns, so the chosen goal can't reach the account through
  // this script while the rule stands.
  await app.simulator.rule({ path: answers, then: { status: 500 } });
  const page = await openRegistration(app, {}, 'Increase strength');
  const path = 'registration_simplified_test2';
  // With apply the simulator carries out the registration and only then answers with the error.
  // The single use leaves a further registration to be answered normally.
  await app.simulator.rule({ path, times: 1, apply: true, then: { status: 502 } });
  await page.locator('#register_get_started_button').tap();
  return page;
}

async function goalOfNewAccount(app: App): Promise<string | undefined> {
  // The ready account is at index 0, so the first one signed up during a walk is at index 1. It
  // must exist by the time this is called.
  const { preferences } = (await app.simulator.state()).accounts[1]!;
  // Gives undefined while no goal is stored, which lets a poll go on. The choice "Increase
  // strength" is kept as "lifting".
  return preferences.find(({ type }) => type === 'goal')?.text;
}

walk('a registration whose reply is lost ends signed in, with the answers that waited', async ({ app }) => {
  const page = await signUpUnheard(app);
  await page.waitForSelector('#training_nav');
  const { user_id } = (await app.simulator.state()).accounts[1]!;
  // The lost reply would have carried the news of the account, so the phone must have found the
  // right user by another request.
  expect(await stored(page, 'session')).toBe(String(user_id));
  await expect.poll(() => goalOfNewAccount(app)).toBe('lifting');
});

walk('an account begins with all answers, also where the server was busy for a moment', async ({ app }) => {
  const answers = 'stringtest_profile_preferences_sessions_update_mobile_wizard';
  // Refuses the answers all through the questions, so that they are still waiting when the sign-up
  // begins.
  const busy = await app.simulator.rule({ path: answers, then: { status: 503 } });
  const page = await openRegistration(app, {}, 'Increase strength');
  await app.simulator.removeRule(busy);
  // Replaces the lasting refusal by a single one: the first attempt after it fails and the next
  // gets through. It is set before the tap so that this attempt meets it.
  await app.simulator.rule({ path: answers, times: 1, then: { status: 503 } });
  await page.locator('#register_get_started_button').tap();
  await page.locator('#app_guide_page').waitFor();
  const [registration] = await app.simulator.log({ path: 'registration_simplified_test2' });
  const tries = await app.simulator.log({ path: answers });
  // The numbers give the order of requests in the simulator's log. The last attempt at the answers
  // must come before the registration.
  expect(tries.at(-1)!.n).toBeLessThan(registration!.n);
  // An entry without a rule was answered by the simulator itself, which shows that the last
  // attempt wasn't refused.
  expect(tries.at(-1)!.rule).toBeUndefined();
});

walk(
  'a user who tries another address after a sign-up whose reply was lost keeps the answers',
  async ({ app }) => {
    const page = await openRegistration(app, {}, 'Increase strength');
    const path = 'registration_simplified_test2';
    await app.simulator.rule({ path, times: 1, apply: true, then: { status: 502 } });
    // The login that would rescue the lost sign-up fails as well, so the user is left with an
    // alert and the form.
    await app.simulator.rule({ path: 'stringtest_login', times: 1, then: { status: 502 } });
    await page.locator('#register_get_started_button').tap();
    await page.locator('dialog[open]').waitFor();
    await closeAlert(page);
    await page.locator('#form_email input').fill('ann.miller@example.org');
    await page.locator('#register_get_started_button').tap();
    await page.locator('#app_guide_page').waitFor();
    const { accounts } = await app.simulator.state();
    // Skips the ready account. The first address is there because its registration was carried out
    // although the reply was lost; the second comes from the new attempt.
    expect(accounts.map(({ email }) => email).slice(1)).toEqual([
      'ann@example.org',
      'ann.miller@example.org',
    ]);
    // The answers must be with the second account, the one the user ends up in, not just with the
    // one left behind.
    expect(accounts[2]!.preferences).toContainEqual(
      expect.objectContaining({ type: 'goal', text: 'lifting' }),
    );
  },
);

walk('the answers that waited also reach an account that its user finds after a restart', async ({ app }) => {
  // Set before the sign-up so that its rescue by login fails too. Otherwise the app would open and
  // no restart would be needed.
  await app.simulator.rule({ path: 'stringtest_login', times: 1, then: { status: 502 } });
  const page = await signUpUnheard(app);
  await expect.poll(() => boxText(page)).toContain('We encountered an error');
  // Read from the form before the restart, since they are needed for the login on the reopened
  // page.
  const email = await page.locator('#form_email input').inputValue();
  const password = await page.locator('#form_password input').inputValue();

  const again = await app.reopen(page);
  await again.locator('#log_in_button').tap();
  await again.locator('#form_email input').fill(email);
  await again.locator('#form_password input').fill(password);
  await again.locator('#form_password input').press('Enter');
  await again.waitForSelector('#training_nav');
  await expect.poll(() => goalOfNewAccount(app)).toBe('lifting');
});

walk('a registration that fails, or is answered by an error page, can be tried again', async ({ app }) => {
  const page = await openRegistration(app);
  // Without apply nothing is carried out, so this attempt leaves no account behind.
  await app.simulator.rule({ path: 'registration_simplified_test2', times: 1, then: { status: 500 } });
  await page.locator('#register_get_started_button').tap();
  await expect.poll(() => boxText(page)).toContain('We encountered an error');
  // Nobody has asked for a login.
  expect(await page.locator('#error_message').innerText()).toBe('');
  await closeAlert(page);
  const body = '<!DOCTYPE html><h1>Error</h1>';
  // Here the account is made, but the reply is a page of HTML with no user in it. The app must not
  // take it for a success.
  await app.simulator.rule({ path: 'registration_simplified_test2', times: 1, apply: true, then: { body } });
  await app.simulator.rule({ path: 'stringtest_login', times: 1, then: { status: 502 } });
  await page.locator('#register_get_started_button').tap();
  await page.locator('dialog[open]').waitFor();
  await closeAlert(page);
  await page.locator('#register_get_started_button').tap();
  await page.waitForSelector('#training_nav');
  // Three taps, two registrations: the last tap has to get the user in without registering again.
  expect(await app.simulator.log({ path: 'registration_simplified_test2' })).toHaveLength(2);
});

walk('signing up in Europe takes a tick, and a refused form can be sent again', async ({ app }) => {
  const page = await openRegistration(app, { timezoneId: 'Europe/Berlin', locale: 'en-GB' });
  const button = page.locator('#register_get_started_button');
  await button.tap();
  await expect.poll(() => page.locator('#error_message').innerText()).toContain('Please agree');
  // What is still on its way can be left, and doesn't come over the next page.
  await page.route('**/privacy.txt', () => {});
  await page.locator('#terms_privacy_check a').last().tap();
  await page.locator('#coming').getByText('Close').tap();
  await page.locator('#terms_privacy_check a').first().tap();
  await expect.poll(() => page.locator('#terms_sheet').innerText()).toContain('Terms of Service');
  await page.locator('#back_to_trainmain').tap();
  await page.waitForSelector('#terms_sheet', { state: 'detached' });

  await page.locator('#terms_privacy_check input').tap();
  // Five characters, one fewer than the message asks for.
  await page.locator('#form_password input').fill('short');
  await button.tap();
  await expect.poll(() => page.locator('#error_message').innerText()).toContain('6 characters');
  await page.locator('#form_password input').fill('long enough');
  await button.tap();
  await page.waitForSelector('#app_guide_page');
  expect(await page.locator('dialog[open]').count()).toBe(0);
  // The taps without the tick and with the short password must have been refused on the phone, so
  // one request is left.
  expect(await app.simulator.log({ path: 'registration_simplified_test2' })).toHaveLength(1);
});

walk('the first tests are offered at each start until the user has said no', async ({ app }) => {
  // The text of a date in 1970, so the first tests are long due at this start.
  const fitness_tests_first_date = String(new Date(0));
  const page = await app.open({ storage: { ...signed_in, fitness_tests_first_date } });
  await page.locator('#auth_wizard_prompt_tailor_more').tap();
  await page.locator('#wizard_next_button').waitFor();
  // The tests were opened but neither finished nor declined, so the prompt has to come again.
  const again = await app.reopen(page);
  await again.locator('#auth_wizard_prompt_start_workout').tap();
  // Exact, because otherwise any button whose name contains these letters would match too.
  await again.getByRole('button', { name: 'No', exact: true }).tap();
  await again.waitForSelector('#auth_wizard_prompt', { state: 'detached' });
  // Declining removes the entry itself, which is what keeps the offer from returning.
  expect(await stored(again, 'fitness_tests_first_date')).toBeNull();
});

walk('a new user is greeted, chooses a reminder, takes the tests and trains by them', async ({ app }) => {
  let page = await openRegistration(app);
  await page.locator('#register_get_started_button').tap();
  await page.locator('#app_guide_page_1 button').tap();
  // It waits for a user who closes the app amid it.
  page = await app.reopen(page);
  await expect.poll(() => page.locator('#app_guide_page_1').innerText()).toContain('Hi Ann,');
  for (let step = 1; step < 4; step++) await page.locator(`#app_guide_page_${step} button`).tap();
  await page.locator('#workout_reminder_time').fill('07:30');
  await page.getByText('Schedule Reminder').tap();

  await page.getByText('Take Tests').tap();
  // Moves on one pane and polls until the expected one is in front, as the change takes a moment.
  // A tap too early would act on the pane before.
  const next = async (pane: string) => {
    await page.locator('#wizard_next_button').tap();
    await expect.poll(() => paneInFront(page)).toBe(pane);
  };
  await next('847');
  await page.getByText('Foot does not pass doorway').tap();
  for (const pane of ['fit_test_prep_854', '854', 'fit_test_prep_148', 'fitness_test_148']) await next(pane);
  await page.getByRole('option', { name: 'Decline Pushup' }).tap();
  await expect.poll(() => page.locator('#instructions_header_148').innerText()).toBe('Decline Pushup');
  await page.locator('#fit_test_selection_button_148').tap();
  for (const pane of ['fit_test_prep_887', 'fitness_test_887']) await next(pane);
  // A level that was only looked at is no answer.
  await page.locator('#fitness_test_options_887').getByRole('option').nth(1).tap();
  await next('wizard_final_panel');

  await page.locator('#wizard_next_button').tap();
  await page.waitForSelector('#wizard_carousel_sheet', { state: 'detached' });
  // A new account doesn't train on each day.
  await page.locator('#get_started_button, #no_workout').first().waitFor();
  // One when the guide closed, and one with what the tests said
  await app.simulator.log({ path: 'stringtest_workouts_mobile_test_resttest', count: 2 });
  // Read after the second workout request, by which time the tests' answers are expected to be on
  // the server.
  const { preferences, account_settings } = (await app.simulator.state()).accounts[1]!;
  const answers = Object.fromEntries(preferences.map(({ type, text }) => [type, text]));
  expect(answers).toMatchObject({ 847: '1', 148: '5' });
  // The option was tapped in the list but not confirmed with a selection button, unlike the one
  // for 148 above.
  expect(answers[887]).toBeUndefined();
  expect(account_settings).toMatchObject({ workout_reminder_time: '07:30', notification_intensity: '2' });

  // The first look at the plan is undisturbed.
  await page.waitForTimeout(2000);
  expect(await page.locator('dialog[open]').count()).toBe(0);
  // Leaving the plan and coming back counts as a later look, at which the question may come.
  await page.locator('#settings_nav').tap();
  await page.locator('#training_nav').tap();
  await page.getByText('Authorize Google Fit').waitFor();
});

walk(
  'a Google account signs up after a tick of its own, although replies are lost, and logs in the next time',
  async ({ app }) => {
    const ann = { email: 'ann@gmail.example', displayName: 'Ann Miller', userId: '117', idToken: '' };
    const europe = { timezoneId: 'Europe/Berlin', locale: 'en-GB' };
    const page = await openRegistration(app, europe);
    // Prepares the phone's answer to the Google sign-in, so it has to happen before the button is
    // tapped.
    await page.evaluate(account => phone_test!.answer('google.signIn', 'ok', account), ann);
    // One reply of null leads to the alert; the next tap asks again and gets a real answer.
    await app.simulator.rule({ path: 'check_if_account_exists', times: 1, then: { body: 'null' } });
    await page.locator('#register_button_google button').tap();
    await expect.poll(() => boxText(page)).toContain('Google');
    await closeAlert(page);
    await app.simulator.rule({
      path: 'registration_simplified_test2',
      times: 1,
      apply: true,
      then: { status: 502 },
    });
    await page.locator('#register_button_google button').tap();
    await page.locator('dialog .terms_privacy_check a').first().tap();
    // One step back leads from the terms to the panel that asked for them.
    await page.locator('#terms_sheet').waitFor();
    await page.keyboard.press('Escape');
    await page.waitForSelector('#terms_sheet', { state: 'detached' });
    await page.locator('dialog .terms_privacy_check input').tap();
    await page.waitForSelector('#training_nav');
    const { accounts } = await app.simulator.state();
    expect(accounts[1]).toMatchObject({ user_name: 'Ann Miller', login_source: 'google_login' });

    const other = await openLogin(app, europe);
    // The prepared answer belongs to the page it was given to, so the newly opened one needs its
    // own.
    await other.evaluate(account => phone_test!.answer('google.signIn', 'ok', account), ann);
    await other.locator('#register_button_google button').tap();
    await other.waitForSelector('#training_nav');
    expect(await stored(other, 'session')).toBe(String(accounts[1]!.user_id));
  },
);

/** Ticks the first set of a day with one exercise, after which its rest runs. */
async function tickSet(app: App): Promise<Page> {
  const protocol = { 1: { recorded: '0', reps: '10' }, 2: { recorded: '0', reps: '10' } };
  const exercise = {
    ex_ord: 1,
    ex_id: 1,
    ex_name: 'Push-up',
    protocol_type: 'set_rep_bw' as const,
    protocol,
    rest: 60,
  };
  // Patched before the app opens, so that its first load already has the plan. The id is the one
  // that signed_in stores as the session.
  await app.simulator.patch({
    accounts: [{ user_id: 100001, days: { [today]: { exercises: [exercise] } } }],
  });
  const page = await app.open({ storage: signed_in });
  await page.locator('#get_started_button').tap();
  await inFront(page, '.completed_button').tap();
  // The rest timer's button shows that the tick was taken in, so callers can go on from there.
  await page.locator('#exercise_timer_disable').waitFor();
  return page;
}

/**
 * Asks the simulator anew on each call, so it can be used before and after a change without
 * holding an old state.
 */
const account = async (app: App) => (await app.simulator.state()).accounts[0]!;

walk('a setting that the server missed survives the next start and reaches it then', async ({ app }) => {
  const page = await tickSet(app);
  await app.simulator.rule({ path: 'account_settings_update', then: 'cut' });
  await page.locator('#exercise_timer_disable').tap();
  await answer(page, 'Yes');
  // Two attempts must have failed before the walk goes on, the first and a repeat.
  await app.simulator.log({ path: 'account_settings_update', count: 2 });
  // Overwrites the setting on the server, so the value found at the end must have been sent by the
  // restarted app.
  await app.simulator.patch({
    accounts: [{ user_id: 100001, account_settings: { timer_rest_disabled: 'remove_setting' } }],
  });
  // The line is back once the app is closed, so that no later attempt of this run gets through.
  await page.close();
  await app.simulator.removeRule();

  const again = await app.reopen(page);
  // The pending entry is dropped once the setting has been delivered, so its absence is the signal
  // that the server can be checked.
  await again.waitForFunction(() => !('save_setting_pending_timer_rest_disabled' in localStorage));
  expect((await account(app)).account_settings.timer_rest_disabled).toBe('true');
  expect(await stored(again, 'timer_rest_disabled')).toBe('true');
});

walk('log out hands over what waits, and the phone forgets the user', async ({ app }) => {
  await app.simulator.rule({ path: 'workouts_exercise_parameters_change*', then: { status: 500 } });
  const page = await tickSet(app);
  // Makes sure that an attempt to send the set has already failed, so that something is waiting
  // when the user logs out.
  await app.simulator.log({ path: 'workouts_exercise_parameters_change_mobile_test2', count: 1 });
  await openSettings(page, 'My Account');
  await page.getByText('Log Out').tap();
  await page.getByText('Not everything you logged has reached us yet').waitFor();
  await answer(page, 'No');
  // The dialog must be gone before the second tap on "Log Out", which it would otherwise cover.
  await page.waitForSelector('dialog', { state: 'detached' });
  await app.simulator.removeRule();
  // The server now takes three seconds over the set. Logging out has to wait for that, which is
  // why the wait below allows 15 seconds.
  await app.simulator.rule({ path: 'workouts_exercise_parameters_change*', carried_out_after: 3000 });
  await page.getByText('Log Out').tap();
  await answer(page, 'Yes');
  await page.waitForSelector('#wizard_hardcoded', { state: 'visible', timeout: 15_000 });
  expect((await account(app)).days[today]!.exercises![0]!.protocol[1]!.recorded).toBe('1');
  expect([await stored(page, 'session'), await stored(page, 'user_name')]).toEqual([null, null]);
  // A user who comes back is welcomed by that.
  expect(Date.now() - Number(await stored(page, 'signed_out_at'))).toBeLessThan(60_000);

  // The log-out declined with "No" must not have been sent, so the confirmed one is the only
  // request.
  expect(await app.simulator.log({ path: 'log_out' })).toHaveLength(1);

  // To the server, answers from now on are those of another visitor.
  await page.locator('#first_pane_get_started_button_hardcoded').tap();
  await page.locator('#gym_1').tap();
  const answer_script = 'stringtest_profile_preferences_sessions_update_mobile_wizard';
  const answers = await app.simulator.log({ path: answer_script, count: 1 });
  const sets = await app.simulator.log({ path: 'workouts_exercise_parameters_change_mobile_test2' });
  // The answers must carry another write_phone than the sets did, or the server could link the new
  // visitor to the old user.
  expect(sets.map(({ fields }) => fields.write_phone)).not.toContain(answers[0]!.fields.write_phone);

  // Nor does the phone's own memory bring the user back, should local storage be lost.
  await page.evaluate(() => localStorage.clear());
  await page.reload();
  // The second such request shows that the reloaded app has started as a visitor. The short pause
  // after it leaves room for a late return of the session.
  await app.simulator.log({ path: 'store_pre_auth_data', count: 2 });
  await page.waitForTimeout(300);
  expect(await stored(page, 'session')).toBeNull();
});

walk('a user who logs out in one tab of a browser is signed in no longer in the other', async ({ app }) => {
  const page = await app.open({ storage: signed_in });
  // Pages of one context share localStorage, as tabs of a browser do.
  const other = await page.context().newPage();
  await other.goto('/');
  await other.locator('#get_started_button').waitFor();
  await page.bringToFront();
  await openSettings(page, 'My Account');
  await page.getByText('Log Out').tap();
  await answer(page, 'Yes');
  // Nothing is tapped in this tab; it has to notice the log-out by itself.
  await other.waitForSelector('#wizard_hardcoded', { state: 'visible', timeout: 15_000 });
  expect(await stored(other, 'session')).toBeNull();
});

walk('a user who goes on and logs in in one tab of a browser has done so in the other', async ({ app }) => {
  const page = await app.open();
  const other = await page.context().newPage();
  await other.goto('/');
  // The second tab must stand on the first pane before the login starts, so that what follows is a
  // change it has noticed.
  await other.locator('#wizard_hardcoded').waitFor();
  await page.bringToFront();
  await page.locator('#log_in_button_hardcoded').tap();
  // Its first pane, which takes one tap, has made way for the questions.
  await other.locator('#wizard_carousel').waitFor();
  await page.locator('#form_email input').fill('test@example.org');
  await page.locator('#form_password input').fill('simulator');
  await page.locator('#form_password input').press('Enter');
  await other.locator('#get_started_button').waitFor();
});

walk('a deletion that fails twice leaves everything, a second try ends the account', async ({ app }) => {
  const page = await app.open({ storage: signed_in });
  await openSettings(page, 'My Account');
  // One confirmation makes the app try twice, so two failures use up the attempt and the alert
  // comes.
  await app.simulator.rule({ path: 'delete_account', times: 2, then: { status: 500 } });
  await page.getByText('Delete Account').tap();
  await answer(page, 'Yes');
  await page.locator('dialog[open]', { hasText: 'our mistake' }).waitFor();
  expect(await app.simulator.log({ path: 'delete_account' })).toHaveLength(2);
  expect(await stored(page, 'session')).toBe('100001');
  await closeAlert(page);
  // closeAlert waits for one dialog fewer; this waits until none is left, so that the next tap
  // meets the page.
  await expect.poll(() => page.locator('dialog').count()).toBe(0);

  // A single failure this time: the app's own repeat gets through and no alert is expected.
  await app.simulator.rule({ path: 'delete_account', times: 1, then: { status: 500 } });
  await page.getByText('Delete Account').tap();
  await answer(page, 'Yes');
  await page.waitForSelector('#wizard_hardcoded', { state: 'visible' });
  expect((await app.simulator.state()).deleted_accounts).toEqual([100001]);
  expect(await stored(page, 'session')).toBeNull();
});

walk('feedback that does not arrive keeps its text; thanks come when it has', async ({ app }) => {
  const page = await app.open({ storage: signed_in });
  await openSettings(page, 'Rate Quorva');
  await page.locator('#feedback_stars3').tap();
  await page.locator('#feedback_stars').waitFor({ state: 'hidden' });
  const field = page.locator('#feedback_field textarea');
  await field.fill('More squats');
  await app.simulator.rule({ path: 'feedback_mailer', times: 1, then: { status: 500 } });
  await page.getByText('submit').tap();
  await expect.poll(() => boxText(page)).toContain('our mistake');
  await closeAlert(page);
  expect(await field.inputValue()).toBe('More squats');
  await page.getByText('submit').tap();
  await expect.poll(() => field.getAttribute('placeholder')).toContain('Thanks');
  expect(await field.inputValue()).toBe('');
  // The first entry is the request that failed, so the second is the one to look at.
  const [, mail] = await app.simulator.log({ path: 'feedback_mailer', count: 2 });
  expect(mail!.fields).toMatchObject({ body_message: 'More squats', source: 'settings' });
});

walk(
  'a user whom the server has signed out trains on, and all of it arrives after a login to the same account',
  async ({ app }) => {
    // With the rest timer switched off, ticking a set doesn't bring it up.
    const page = await app.open({ storage: { ...signed_in, timer_rest_disabled: 'true' } });
    await page.locator('#get_started_button').tap();
    // A locator looks anew at each use, so it can be defined before the dialog exists and serve
    // both the check for absence and the tap.
    const offer = page.locator('dialog', { hasText: 'log in again' });
    // What a network says in place of the server ends no login.
    const network = await app.simulator.rule({ path: '*', then: { status: 403, body: portal_page } });
    await inFront(page, '.completed_button').first().tap();
    await app.simulator.log({ path: 'workouts_exercise_parameters_change_mobile_test2', count: 1 });
    await page.waitForTimeout(500);
    expect(await offer.count()).toBe(0);

    await app.simulator.removeRule(network);
    // Refuses all requests, the login included, until it is removed.
    const ended = await app.simulator.rule({ path: '*', then: { status: 401 } });
    await comeBack(page);
    await offer.getByText('Yes').tap();
    await page.locator('#form_email input').fill('kim@example.org');
    await page.locator('#form_password input').fill('simulator');
    // Set while the general refusal still stands, so it has to win over it for one login. The id
    // 100002 differs from the stored session 100001, which the app must notice.
    await app.simulator.rule({ path: 'stringtest_login', times: 1, then: { body: '100002' } });
    await page.locator('#login_get_started_button').tap();
    await page.locator('#error_message', { hasText: 'another account' }).waitFor();
    // The waiting set must not have reached the server by way of the refused login.
    expect((await account(app)).days[today]?.exercises).toBeUndefined();

    await app.simulator.removeRule(ended);
    await page.locator('#form_email input').fill('test@example.org');
    await page.locator('#login_get_started_button').tap();
    const done = async () => {
      // Until the day has exercises on the server the list is empty and the count 0, so the poll
      // goes on.
      const planned = (await account(app)).days[today]?.exercises ?? [];
      const all = planned.flatMap(({ protocol }) => Object.values(protocol));
      // One set was ticked, so exactly one may be recorded as 1, whichever exercise it belongs to.
      return all.filter(({ recorded }) => Number(recorded) === 1).length;
    };
    await expect.poll(done, { timeout: 10_000 }).toBe(1);
  },
);

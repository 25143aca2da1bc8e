/*
 * Checks what the server holds when a second device or a second tab changes something under a
 * running workout: the units, the viewed day, or the list of exercises. Most walks plan the same
 * three sets and then poll the server's weights and done marks, because a screen may look right
 * while the wrong value was sent. A weight of 45 pounds has to become 20.412 kilograms exactly
 * once, whichever side converts it.
 */
import { expect } from 'vitest';
import { formatYmd } from '../src/platform/dates';
import { type App, comeBack, inFront, signed_in, walk } from './walk';

const today = formatYmd(new Date());

/** Plans three sets of 45 pounds without rests, and gives what the server has of them. */
async function threeSets(app: App): Promise<() => Promise<string[]>> {
  // The server keeps numbers as strings, and recorded is '0' until the set is done.
  const set = { recorded: '0', reps: '10', weight: '45' };
  const press = { ex_ord: 1, ex_id: 7, ex_name: 'Press', protocol_type: 'set_rep' as const, rest: 1 };
  const days = { [today]: { exercises: [{ ...press, protocol: { 1: set, 2: set, 3: set } }] } };
  await app.simulator.reset({
    accounts: [{ user_id: 100001, account_settings: { timer_rest_disabled: 'true' }, days }],
  });
  // The state is fetched anew on each call, so the function can be handed to expect.poll. A set
  // that is done at 45 gives "45 done", an open one "45".
  return async () => {
    const [account] = (await app.simulator.state()).accounts;
    return Object.values(account!.days[today]!.exercises![0]!.protocol).map(
      ({ recorded, weight }) => `${weight}${Number(recorded) ? ' done' : ''}`,
    );
  };
}

walk(
  'a user who lifts in pounds while another device changes to kilograms has all weights right',
  async ({ app }) => {
    const weights = await threeSets(app);
    const page = await app.open({ storage: { ...signed_in, timer_rest_disabled: 'true' } });
    await page.locator('#get_started_button').tap();
    await inFront(page, '.performance_unit >> text=lb').waitFor();
    // The first set is made where there is no reception, and sent when the units have changed.
    const offline = await app.simulator.rule({ path: 'workouts_exercise_parameters*', then: 'cut' });
    await inFront(page, '.completed_button').first().tap();
    // The units change on the server while the first set is still held up on this page, which made
    // it in pounds.
    await app.sendFromOther('account_settings_update', {
      setting: 'system_of_measurement',
      option: 'metric',
    });
    await app.simulator.removeRule(offline);
    // 45 × 0.45359237 is 20.412 when rounded. "45 done" would mean that the late set overwrote the
    // new unit, and about 9.259 that it was converted twice. The longer timeout leaves time for
    // the set to be sent again.
    await expect.poll(weights, { timeout: 20_000 }).toEqual(['20.412 done', '20.412', '20.412']);
    // The page hasn't been made to come back yet, and the walk doesn't ask which unit it shows;
    // the server must get the right weight either way.
    await inFront(page, '.completed_button').first().tap();
    await expect.poll(weights, { timeout: 20_000 }).toEqual(['20.412 done', '20.412 done', '20.412']);
    // From here on the card has to show kilograms, and the last set is made in them.
    await comeBack(page);
    await inFront(page, '.performance_unit >> text=kg').waitFor();
    await inFront(page, '.completed_button').first().tap();
    await expect.poll(weights).toEqual(['20.412 done', '20.412 done', '20.412 done']);
  },
);

walk('units that are changed in one tab of a browser are those of the other', async ({ app }) => {
  const weights = await threeSets(app);
  const page = await app.open({ storage: { ...signed_in, timer_rest_disabled: 'true' } });
  await page.locator('#get_started_button').tap();
  await inFront(page, '.completed_button').first().tap();
  await expect.poll(weights).toEqual(['45 done', '45', '45']);
  // A page of the same context shares localStorage with the first, as two tabs of one browser do.
  const other = await page.context().newPage();
  await other.goto('/');
  await other.locator('#settings_nav').tap();
  await other.locator('#settings_list').getByText('App Preferences').tap();
  await other.locator('#measurement_system_button').tap();
  await other.locator('#training_nav').tap();
  await page.bringToFront();
  // The first tab is neither reloaded nor tapped: it has to take over the new unit by itself
  // before the next set is made.
  await inFront(page, '.performance_unit >> text=kg').waitFor();
  await inFront(page, '.completed_button').first().tap();
  // The set that was done in pounds is converted as well and stays done.
  await expect.poll(weights).toEqual(['20.412 done', '20.412 done', '20.412']);
});

walk('a user who looks at tomorrow in one tab of a browser trains today in the other', async ({ app }) => {
  const weights = await threeSets(app);
  const page = await app.open({ storage: signed_in });
  await page.locator('#get_started_button').waitFor();
  const other = await page.context().newPage();
  await other.goto('/');
  await other.locator('#date_header_forward_button').tap();
  // Waits until the other tab has really written its day to the storage both share; before that
  // the walk would prove nothing.
  await expect
    .poll(() => other.evaluate(() => localStorage.getItem('downloaded_exercise_date')))
    .not.toBe(today);
  await page.bringToFront();
  await page.locator('#get_started_button').tap();
  await inFront(page, '.completed_button').first().tap();
  // The weights are read from today's workout, so a set recorded for tomorrow would leave all
  // three open here.
  await expect.poll(weights).toEqual(['45 done', '45', '45']);
});

walk(
  'a user who is asked about another workout sees the exercise that another device adds, and no bar',
  async ({ app }) => {
    // The only set is already done, so the workout is complete when the app opens.
    const protocol = { 1: { recorded: '1', reps: '10', weight: '45' } };
    const press = { ex_ord: 1, ex_id: 7, ex_name: 'Press', protocol_type: 'set_rep' as const, protocol };
    await app.simulator.reset({ accounts: [{ user_id: 100001, days: { [today]: { exercises: [press] } } }] });
    const page = await app.open({ storage: signed_in });
    await page.getByText('Exercise More').tap();
    const bar = page.locator('#floating_backbutton_navbar');
    await bar.waitFor();
    // The sets travel as a JSON string inside the fields of the request, and the numbers in them
    // are strings too.
    const protocolStoreData = JSON.stringify({ 1: { recorded: '0', reps: '8', weight: '20' } });
    const added = { exOrder: '2', exId: '12', protocol: 'set_rep', protocolStoreData };
    await app.sendFromOther('workouts_exercise_search_add_mobile', added);
    await comeBack(page);
    // nth counts from zero, so this is the second row, the added exercise.
    await page.locator('#training_menu .workout_item').nth(1).waitFor();
    await bar.waitFor({ state: 'hidden' });
  },
);

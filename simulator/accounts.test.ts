import { expect, test } from 'vitest';
import { serverForTests } from './test_server';

const server = await serverForTests();

const person = {
  user_name: 'Kim',
  Email: 'kim@example.org',
  Password: 'secret1',
  pre_auth_identifier: '42',
  locale: 'en-us',
};

function login(email: string, password: string, source = ''): Promise<string> {
  const fields = { login_email: email, login_password: password, login_source: source };
  return server.text('stringtest_login', fields);
}

// A successful sign-in replies with the bare id, hence the anchors in the first pattern. The
// refusals are sentences, of which a telling word is enough.
test.each([
  ['the ready account', 'test@example.org', 'simulator', /^100001$/],
  ['a wrong password', 'test@example.org', 'guess', /password/],
  ['nobody', 'nobody@example.org', 'simulator', /no account/],
])('signing in: %s', async (_, email, password, answer) => {
  expect(await login(email, password)).toMatch(answer);
});

test('a visitor takes the answers along into the new account', async () => {
  const cookie = { headers: { cookie: 'visitor=abc' } };
  await server.post('store_pre_auth_data', { pre_auth_identifier: 42 }, cookie);
  await server.post('account_settings_update_nonauth', { setting: 'music_genre', option: 'rock' }, cookie);
  const weight = { fieldName: 'weight', selectionVal: 165, date_holder: '2026-01-05' };
  await server.post('stringtest_profile_preferences_sessions_update_mobile_wizard', weight, cookie);
  // The cookie isn't passed here, so the identifier alone leads back to the visitor. It was stored
  // as the number 42 and comes as the text '42', and both have to match.
  const reply = await server.post('registration_simplified_test2', {
    ...person,
    system_of_measurement: 'metric',
  });
  expect(await reply.json()).toEqual({ user_id: 100002 });
  const [data] = JSON.parse(await server.text('check_core_user_data', { user_id: 100002 }));
  expect(data).toMatchObject({
    user_name: 'Kim',
    country: 'us',
    account_settings: { music_genre: 'rock', system_of_measurement: 'metric' },
  });
  // The new account is pushed behind the ready one, which makes it accounts[1].
  const { accounts } = await server.simulator.state();
  // The chart of the weight begins with it.
  expect(Object.values(accounts[1]!.weights ?? {})).toEqual([165]);
});

// The last column tells whether the reply must set a cookie. An answer, a setting and a sign-in
// have to be remembered for the next request.
test.each([
  [
    'stringtest_profile_preferences_sessions_update_mobile_wizard',
    { fieldName: 'gym', selectionVal: 1 },
    true,
  ],
  ['account_settings_update_nonauth', { setting: 'music_genre', option: 'rock' }, true],
  ['stringtest_login', { login_email: 'test@example.org', login_password: 'simulator' }, true],
  ['stringtest_workouts_week_mobile_wizard_auth', { mobile_wiz_date: '2026-01-05' }, false],
  ['store_pre_auth_data', { pre_auth_identifier: 42 }, false],
])('who comes without a cookie and asks for %s', async (script, fields, gets_one) => {
  // The fields come after the common date, so a row could replace it.
  const reply = await server.post(script, { date_holder: '2026-01-05', ...fields } as Record<string, string>);
  expect([reply.status, reply.headers.has('set-cookie')]).toEqual([200, gets_one]);
});

test('the first day has a workout, also for a user who has another day than the server', async () => {
  // A Monday evening at the server, and a Tuesday on the phone.
  await server.simulator.clock('2026-01-05T20:00');
  const cookie = { headers: { cookie: 'visitor=abc' } };
  for (const fieldName of ['age', 'height']) {
    // The date and the time zone both belong to the phone. Registration takes the sign-up date
    // from the visitor's time, which here is the 6th while the server still has the 5th.
    const answer = { fieldName, selectionVal: 60, date_holder: '2026-01-06', time_zone: '13.00' };
    await server.post('stringtest_profile_preferences_sessions_update_mobile_wizard', answer, cookie);
  }
  await server.post('registration_simplified_test2', person, cookie);
  // The first entry of a day is no exercise, so a day with a workout has at least two.
  expect((await server.day('2026-01-06', 100002)).length).toBeGreaterThan(1);
});

test('a registration whose reply is lost can be finished by signing in', async () => {
  // The request takes effect, but no reply goes out. That holds for one request, so the repetition
  // below is answered again.
  await server.simulator.rule({
    path: 'registration_simplified_test2',
    apply: true,
    then: 'silence',
    times: 1,
  });
  const lost = server.post('registration_simplified_test2', person, { signal: AbortSignal.timeout(200) });
  await expect(lost).rejects.toThrow();
  expect(await login(person.Email, person.Password)).toBe('100002');
  // Sent again with the same password, the registration finds the account it made and gives its
  // id, neither a conflict nor a second account.
  expect(await server.text('registration_simplified_test2', person)).toBe('{"user_id":100002}');
});

test('a deleted account is refused everything but being deleted again', async () => {
  const user = { user_id: 100001 };
  expect((await server.post('delete_account', user)).status).toBe(200);
  expect((await server.post('check_core_user_data', user)).status).toBe(403);
  // The second deletion succeeds as well, so a phone that missed the first reply can repeat it.
  expect((await server.post('delete_account', user)).status).toBe(200);
  expect(await login('test@example.org', 'simulator')).toMatch(/no account/);
});

test('any number is an account of its own', async () => {
  const setting = { setting: 'timer_beep_disabled', option: 'true' };
  await server.text('account_settings_update', { user_id: 2322815, ...setting });
  const [other] = JSON.parse(await server.text('check_core_user_data', { user_id: 2322816 }));
  const [same] = JSON.parse(await server.text('check_core_user_data', { user_id: 2322815 }));
  // The empty settings of the neighbouring number show that the two don't share a record.
  expect([other.account_settings, same.account_settings]).toEqual([{}, { timer_beep_disabled: 'true' }]);
});

test('foods are logged, changed and removed, on whatever day the change is sent', async () => {
  const user = { user_id: 100001, date_holder: '2026-01-05' };
  const apple = { ...user, NDB_no: 9003, serving_number: 2, serving_type: 'cup slices', weight: 109 };
  const id = await server.text('nutrition_add_to_food_log', apple);
  // The change carries the 6th although the food stands on the 5th: the record's id finds it, not
  // the date.
  const change = { ...user, date_holder: '2026-01-06', nutrition_record_id: id };
  await server.text('nutrition_update_food_quantity', { ...change, serv_num: 1.5, weight: 163.5 });
  const log = async () => (await server.simulator.state()).accounts[0]!.food_log['2026-01-05'];
  // The nutrients follow the changed amount: 163.5 × 0.52 = 85.02.
  expect(await log()).toMatchObject([{ serving_number: 1.5, nutrients: { 208: 85.02 } }]);
  await server.text('nutrition_food_log_remove', change);
  expect(await log()).toEqual([]);
});

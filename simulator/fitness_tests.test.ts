/*
 * Tries the fitness tests from both sides: through the simulator's server, as the app would ask,
 * and through canDo on an account made on the spot. The helpers load and answer read a reply as
 * JSON and store a result for the one user. Within a test the order of steps matters, because each
 * answer or patch changes what the next request finds.
 */
import { expect, test } from 'vitest';
import type { PreferenceType } from '../protocol';
import { exerciseCalled } from './exercises';
import { canDo } from './fitness_tests';
import { serverForTests } from './test_server';
import { newAccount, setPreference } from './world';

const user = { user_id: 100001, date_holder: '2026-01-05', language: 'en' };
const server = await serverForTests('2026-01-05T08:00');

type Row = Record<string, unknown>;

const load = async <Reply>(path: string): Promise<Reply> => JSON.parse(await server.text(path, user));
const answer = (field_name: number | string, selection_val: string) =>
  server.text('stringtest_profile_preferences_update_mobile', {
    ...user,
    fieldName: field_name,
    selectionVal: selection_val,
    category: 'fitness_tests',
  });

test('each test has the rows that its page needs, under numbers of their own', async () => {
  const tests = await load<Row[]>('stringtest_fitness_tests_main_load_mobile');
  const rows = await load<Row[]>('stringtest_fitness_tests_details_load_mobile');
  expect(new Set(rows.map(row => row.i)).size).toBe(rows.length);
  for (const { id, name, data_type } of tests) {
    const own = rows.filter(row => row.id === id);
    const values = own.map(row => row.value);
    expect(name).toBeTruthy();
    if (data_type === 'two_choice') expect(values).toEqual([1, 0]);
    // Levels must count 1, 2, 3 and so on without gaps, in the order of the rows.
    if (data_type === 'select') expect(values).toEqual(own.map((_, index) => index + 1));
    // A name that begins with fitness_test_ would be the key of a text instead of the text itself.
    expect(own.every(row => row.name && !String(row.name).startsWith('fitness_test_'))).toBe(true);
  }
});

test('an answer is marked when it is poor, and sets how hard the exercises of its kind are', async () => {
  const failed = () => server.text('fitness_test_check_passfail', { ...user, test_id: 910 });
  const pulls = async () => {
    const days = await Promise.all(['05', '06', '07', '08'].map(day => server.day(`2026-01-${day}`)));
    // The first entry of each day is skipped, and the rest are read as exercises.
    const names = days.flatMap(([, ...exercises]) => exercises.map(each => each.ex_name));
    return new Set(names.filter(name => /Pull-Up|Chin-Up/.test(name)));
  };
  // The plans are read again after each answer, so the change from 3 to 1 must show in the
  // exercises as well as in the mark.
  await answer(910, '3');
  expect([await failed(), await pulls()]).toEqual(['false', new Set(['Pull-Up'])]);
  await answer(910, '1');
  expect([await failed(), await pulls()]).toEqual(['true', new Set()]);
});

// All four have the experience 2. A result for 148 takes the place of what gender and experience
// suggest: canDo compares a level's place, counted from 0, with the answer, so '4' opens the first
// four levels.
test.each<[string, Record<string, string>, string, boolean]>([
  ['a man with little experience', { gender: 'male' }, 'Push-Up', true],
  ['a woman with little experience', { gender: 'female' }, 'Push-Up', false],
  ['a woman who has shown it', { gender: 'female', 148: '4' }, 'Push-Up', true],
  ['a user who finds the whole too hard', { 148: '2' }, 'Close Push-Up', false],
])('%s: %o, %s', (_, answers, name, expected) => {
  const account = newAccount(1, new Date('2026-01-05'));
  const given = Object.entries({ experience_level: '2', ...answers });
  for (const [type, text] of given) setPreference(account, type as PreferenceType, { text });
  expect(canDo(account, exerciseCalled(name).ex_id)).toBe(expected);
});

test('the first tests without a result are due on training days, or those that the account names', async () => {
  const path = 'stringtest_fitness_tests_load_for_adaptive_workout_mobile';
  // The reply is the text 'false', which load parses into the boolean.
  expect(await load(path)).toBe(false);
  await server.simulator.patch({ tests_before_workout: 2 });
  const first = await load<{ tests_today: object[] }>(path);
  expect(first.tests_today).toHaveLength(2);
  await answer(Object.keys(first.tests_today[0]!)[0]!, '1');
  const next = await load<{ tests_today: object[] }>(path);
  // The answered test is gone, the second has moved up, and another fills the limit of two.
  expect(next.tests_today).toEqual([first.tests_today[1], expect.any(Object)]);
  // 2026-01-05 is a Monday, so without Mondays it is no training day and nothing is due.
  await answer('mon', '0');
  expect(await load(path)).toBe(false);
  await server.simulator.patch({ accounts: [{ user_id: 100001, due_fitness_tests: [148, 847] }] });
  // Named tests are due even on a day without training, and 847 comes first because the order is
  // that of the list of tests.
  expect(await load<Row>(path)).toMatchObject({ tests_today: [{ 847: '0' }, { 148: '0' }] });
  // A result of '0' counts as one, so only 148 is left.
  await answer(847, '0');
  expect(await load<Row>(path)).toMatchObject({ tests_today: [{ 148: '0' }] });
  // 148 is still named and open, but the refusal outweighs that.
  await answer('disable_fitness_tests', '1');
  expect(await load(path)).toBe(false);
});

test.each<[string, Record<string, string>, not_asked: number[], asked: number[]]>([
  ['spares the hips', { hips: '1' }, [843, 844, 847, 848, 849, 887, 69], [850, 148]],
  ['spares the knees', { knees: '1' }, [843, 844, 848, 849], [847, 850]],
  ['trains at home with nothing', { gym: '0' }, [801, 69, 910, 161], [844, 148, 887]],
  ['is eighty', { age: '80' }, [189, 161, 195], [844, 148, 887]],
])("who %s is asked for no test that isn't for them", async (_, answers, not_asked, asked) => {
  // The user trains on Mondays, and the day asked about is one; otherwise no test would be due.
  const given = Object.entries({ mon: '1', ...answers });
  const account = newAccount(100001, new Date('2026-01-04'));
  // The answer about the gym settles only the place; the equipment is a field of its own and has
  // to be emptied too.
  if (answers.gym === '0') account.equipment = [];
  for (const [type, text] of given) setPreference(account, type as PreferenceType, { text });
  // A limit of 99 keeps tests from being missing merely because others came before them.
  await server.simulator.reset({ tests_before_workout: 99, accounts: [account] });
  const path = 'stringtest_fitness_tests_load_for_adaptive_workout_mobile';
  const { tests_today } = await load<{ tests_today: object[] }>(path);
  const due = tests_today.flatMap(test => Object.keys(test).map(Number));
  // Other tests may be due as well: only the listed numbers are checked, for being there or not.
  expect(due).toEqual(expect.arrayContaining(asked));
  expect(due.filter(id => not_asked.includes(id))).toEqual([]);
});

test('the list leaves out what loads a spared joint, and nothing else', async () => {
  const account = newAccount(100001, new Date('2026-01-04'));
  account.equipment = [];
  // The server is set up anew each time, so that it takes in what has changed in the account.
  const listed = async () => {
    await server.simulator.reset({ accounts: [account] });
    const tests = await load<Row[]>('stringtest_fitness_tests_main_load_mobile');
    return tests.map(({ id }) => id);
  };
  const all = await listed();
  setPreference(account, 'hips', { text: '1' });
  const left = await listed();
  // Compared in the order of the catalogue. The account has no equipment in either list, so only
  // the spared hips can account for the difference.
  expect(all.filter(id => !left.includes(id))).toEqual([843, 844, 845, 846, 847, 848, 849, 887, 69, 106]);
});

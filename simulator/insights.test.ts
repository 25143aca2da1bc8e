/*
 * Checks what users are told after a change, a workout or a short night, mostly by requests to one
 * test server for user 100001. Some tests build an account of their own instead and call
 * explanationOf directly, without the insight list. An expected empty list counts on no insights
 * being left for the shared user from an earlier test. Within a test the order matters, since
 * requests change the account that later ones read.
 */
import { expect, test } from 'vitest';
import type { Insight } from '../protocol';
import { addDays } from './dates';
import { explanationOf } from './insights';
import { serverForTests } from './test_server';
import { readyAccount, setPreference } from './world';

const monday = '2026-01-05';
const user = { user_id: 100001, date_holder: monday, language: 'en' };
const server = await serverForTests();

/**
 * Gives the raw answer: the JSON of a list with one insight, or not_tier_1_not. The change wins
 * over the user's fields, so a test can set another date_holder.
 */
const ask = (change: Record<string, string>) =>
  server.text('notifications_display_single', { ...user, ...change });
const list = async (): Promise<Insight[]> =>
  JSON.parse(await server.text('notifications_display_all_mobile', user));

test.each([
  [{ type: 'goal', text: 'lean' }, '1', /burns fat/],
  [{ type: 'age', text: '17' }, '32', /still growing/],
  [{ type: 'age', text: '45' }, '32', /matters more/],
  [{ type: 'biceps', text: '1' }, '21', /biceps/],
  [{ type: '847', text: '1', category: 'fitness_tests' }, '78', /^Leg Extension: there is/],
  [{ type: '847', text: '0', category: 'fitness_tests' }, '89', /^Leg Extension: just/],
  [{ text_explanation_key: 'completed_workout' }, '64', /your first workout/],
  [{ type: 'exercise_exclusion_add', text: '' }, '43', /Another one/],
])('a change is explained: %o', async (change, template, text) => {
  const [insight] = JSON.parse(await ask(change)) as Insight[];
  expect(insight).toMatchObject({ template_id: template, viewed: '0' });
  expect(insight!.short_text).toMatch(text);
  // The second paragraph must point to a footnote with a source. Braces would be placeholders left
  // as they were; a named word without a value becomes an empty string and isn't noticed here.
  expect(insight!.long_text).toMatch(/^<p>[^{}]+ \(1\)<\/p><p id="footnote1">1\) \w[^{}]+<\/p>$/);
});

test('a muscle is explained when it is put on a weekday, not when it is taken off', async () => {
  const change = { type: 'biceps', text: '3', category: 'muscles_schedule' };
  const tap = async () => {
    await server.text('stringtest_profile_preferences_update_mobile', {
      ...user,
      fieldName: 'biceps',
      selectionVal: 3,
      category: 'muscles_schedule',
    });
    return ask(change);
  };
  // The elements are awaited from left to right: the first tap puts biceps on day 3, the second
  // takes it off again. By the second question the schedule has no such entry, so isTakenOffDay
  // keeps the coach silent.
  expect([await tap(), await tap()]).toEqual([expect.stringContaining('biceps'), 'not_tier_1_not']);
});

test('what was said of a food that is left out goes when it is eaten again', async () => {
  const dairy = { type: 'dairy', category: 'restricted_food_group' };
  expect(await ask({ ...dairy, text: '1' })).toContain('leave out dairy');
  // There is no template for dairy_0, and the text 0 makes forgetTakenBack drop the insights of
  // the type dairy, which leaves the list empty.
  expect(await ask({ ...dairy, text: '0' })).toBe('not_tier_1_not');
  expect(await list()).toEqual([]);
});

test('a weight is explained once, not at each weighing', async () => {
  expect(await ask({ type: 'weight', text: '165' })).toContain('"34"');
  // Both weights lead to the same short text, and isToldAlready compares that, not the number.
  expect(await ask({ type: 'weight', text: '164' })).toBe('not_tier_1_not');
});

test('each workout of a week is followed by other words', async () => {
  const short = [];
  for (const day of [5, 7, 9, 10].map(date => `2026-01-${String(date).padStart(2, '0')}`)) {
    // Stored before the question, because the count of the week includes the day itself: on the
    // 10th it finds four workouts and says fourth, while the three earlier ones choose the text.
    await server.simulator.patch({ accounts: [{ user_id: 100001, days: { [day]: { completed: true } } }] });
    const said = await ask({ text_explanation_key: 'completed_workout', date_holder: day });
    short.push((JSON.parse(said) as Insight[])[0]!.short_text);
  }
  expect(short.map(text => /first|second|third|fourth/.exec(text)?.[0])).toEqual([
    'first',
    'second',
    'third',
    'fourth',
  ]);
  expect(new Set(short.map(text => text.replace(/first|second|third|fourth/, ''))).size).toBe(4);
});

test.each([
  ['a week', 3, /^That was your|this week/],
  ['a fortnight with less of it', 8, /^Talk to a doctor/],
])('after %s in which all was too much', async (_, times, expected) => {
  const lift = { ex_id: 1, ex_ord: 1, protocol: { 1: { reps: '5', weight: '50', recorded: '1' } } };
  // Every third day back from 5 January. isStillTooMuch looks from 23 December and from 6 January:
  // three dates reach back to 30 December only, so the first look finds nothing, while eight reach
  // 15 December and put three workouts before the 23rd.
  const dates = Array.from({ length: times }, (_, at) => addDays('2026-01-05', -3 * at));
  const days = Object.fromEntries(dates.map(date => [date, { exercises: [lift], ratings: { 1: '5' } }]));
  await server.simulator.patch({ accounts: [{ user_id: 100001, days }] });
  const said = await ask({ text_explanation_key: 'completed_workout', date_holder: '2026-01-05' });
  expect((JSON.parse(said) as Insight[])[0]!.short_text).toMatch(expected);
});

test.each([
  ['running', '60', /No workout gets longer than your longest day, which has 60 minutes/],
  ['triathlon', '60', /too little for a marathon/],
  ['running', '150', /makes you stronger\.<\/p>/],
] as const)(
  'a user who trains for %s and has %s minutes on the longest day is told what that is too little for',
  (...known) => {
    const [goal, minutes, told] = known;
    const account = readyAccount(100003, new Date(monday));
    // onLongRuns compares with 150 minutes: 60 adds the warning, 150 is just enough, so the
    // paragraph ends where the goal's own text does.
    setPreference(account, 'sat', { detail: minutes });
    const answer = { type: 'goal', text: goal, category: '' };
    expect(explanationOf(account, monday, answer)!.long_text).toMatch(told);
  },
);

test('a user who is underweight and wants to lose fat is told kindly that there is nothing to lose', async () => {
  const account = readyAccount(100003, new Date(monday));
  for (const [type, text] of Object.entries({ goal: 'lean', height: '66', weight: '140' })) {
    setPreference(account, type as 'height', { text });
  }
  const told = (type: string, text: string) =>
    explanationOf(account, monday, { type, text, category: '' })!.short_text;
  expect(told('goal', 'lean')).toMatch(/burns fat/);
  expect(told('weight', '139')).toMatch(/first weights/);
  // Judged with the new weight in place of the stored 140, before it is saved. The goal lean is
  // stored already, and both together lead to this text.
  expect(told('weight', '105')).toMatch(/needn't lose/);
  setPreference(account, 'weight', { text: '105' });
  expect(told('goal', 'lean')).toMatch(/needn't lose/);
  expect(told('goal', 'bulk')).toMatch(/builds muscle/);
});

test('insights stand in the list, the newest first and each once, until they are read', async () => {
  const pending = { template_id: '2', type: 'goal', viewed: '0', short_text: 'Hello.', long_text: '' };
  await server.simulator.patch({ accounts: [{ user_id: 100001, pending_insights: [pending] }] });
  expect(await ask({ type: 'rest_time', text: '60' })).toBe('not_tier_1_not');
  await ask({ type: 'goal', text: 'lean' });
  await ask({ text_explanation_key: 'quorva_101_full' });
  await ask({ type: 'goal', text: 'lean' });
  expect(JSON.parse(await server.text('notifications_check_single', user))).toEqual([pending]);
  expect(await server.text('notifications_check_single', user)).toBe('no_notifications');
  const bulk = { gym: { type: 'gym', text: 1, category: '', category_2nd_tier: '' } };
  await server.text('notifications_display_bulk', { ...user, notifications_bulk: JSON.stringify(bulk) });
  // The repeated goal moved 1 in front of 184, the first check put the pending 2 before them, and
  // the bulk answer for the gym added 38. The rest_time change has no template and left nothing.
  expect((await list()).map(each => each.template_id)).toEqual(['38', '2', '1', '184']);
  expect((await list()).at(-1)!.long_text.length).toBeGreaterThan(650);
  await server.text('notifications_mark_as_viewed', user);
  expect(new Set((await list()).map(each => each.viewed))).toEqual(new Set(['1']));
});

test('a new user hears of the goal, and what everybody should know; other answers are no news the day after', async () => {
  const answers = {
    weight: { type: 'weight', text: '165', category: '' },
    gym: { type: 'gym', text: '0', category: '' },
    goal: { type: 'goal', text: 'lean', category: '' },
    age: { type: 'age', text: 35, category: '' },
  };
  await server.text('notifications_display_bulk', { ...user, notifications_bulk: JSON.stringify(answers) });
  const insights = await list();
  // The goal is sorted to the front although it is sent third, and the loop stops after the first
  // insight, so weight, gym and age are dropped rather than kept for later.
  expect(insights.map(each => each.type)).toEqual(['goal']);
  expect(insights[0]!.long_text).toMatch(/<p>Breathe out .*<\/p><p id="footnote1">/);
  expect(await server.text('notifications_check_single', { ...user, date_holder: '2026-01-06' })).toBe(
    'no_notifications',
  );
});

test('nobody under 18 reads of eating less, of heavy weights, or of what men and women lift', () => {
  const account = readyAccount(100003, new Date(monday));
  const told = (age: string) => {
    setPreference(account, 'age', { text: age });
    const answers = { goal: ['lean', 'meso', 'lifting'], gender: ['male', 'female'] };
    return Object.entries(answers).flatMap(([type, values]) =>
      values.map(text => {
        const { short_text, long_text } = explanationOf(account, monday, { type, text, category: '' })!;
        return /\b(eat less|eating|burns fat|lose fat|heavy|m[ae]n|wom[ae]n)\b/i.test(short_text + long_text);
      }),
    );
  };
  // Three goals and two genders make five texts. The run at 18 shows that the pattern does find
  // such words in the adult texts, so finding none at 17 means something.
  expect([told('17'), told('18')]).toEqual([Array(5).fill(false), Array(5).fill(true)]);
});

test('a short night makes the workout lighter once, unless it is blocked', async () => {
  const save = (minutes: number, block_adaptation = 'false') =>
    server.text('stringtest_healthdata_save_bulk', {
      ...user,
      steps_record: JSON.stringify({ [monday]: 8000 }),
      sleep_record: JSON.stringify({ [monday]: minutes }),
      block_adaptation,
    });
  const sets = async () => {
    const [, ...exercises] = await server.day(monday);
    return exercises.find(each => each.ex_phase_class === 'main_workout')!.tot_inst;
  };
  const before = await sets();
  // 420 minutes aren't short, and the blocked 270 return before replan, so neither uses up the one
  // adaptation that the next save gets.
  expect([await save(420), await save(270, 'true')]).toEqual(['', '']);
  expect(await save(270)).toMatch(/only 4\.5 hours/);
  expect(await save(270)).toBe('');
  expect(await sets()).toBe(before - 1);
  expect(await server.text('wearables_check_total_steps', user)).toBe('8000');
});

test('a wearable is linked for the user who signed in last with the cookie', async () => {
  const cookie = { headers: { cookie: 'visitor=abc' } };
  const fitbit = async () =>
    (await (await server.post('check_core_user_data', user, cookie)).json())[0].fitbit;
  // More than a check of the start: this request carries both user and cookie, while the page
  // below is asked for with the cookie alone.
  expect(await fitbit()).toBe('');
  const page = await (await server.post('Oauth/fitbit_authenticate_new_user', {}, cookie)).text();
  await fetch(server.address + /href="([^"]+confirm[^"]+)"/.exec(page)![1], cookie);
  expect(await fitbit()).toBe('connected');
  await server.text('wearable_disconnect_user', user);
  expect(await fitbit()).toBe('');
});

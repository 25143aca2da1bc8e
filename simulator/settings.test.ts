/*
 * Sends settings answers to one shared simulator server and checks that the planned day, the
 * projected week and the stored records follow them. The table test reads Monday before and after
 * a row's answers, hands both lists to the row's own predicate, and compares the week in the reply
 * with the opened day. Two tests leave the server out and plan directly on an account of their
 * own. The others check what must survive a change, such as logged sets, the equipment of each
 * place and details that an answer omits, and how a visitor's week grows before sign-up.
 */
import { expect, test } from 'vitest';
import type { Exercise } from '../protocol';
import { planDay } from './coach/plan';
import { addDays } from './dates';
import { serverForTests } from './test_server';
import { readyAccount, setPreference } from './world';

const monday = '2026-01-05';
const user = { user_id: 100001 };
// A day later is for the upper body.
const server = await serverForTests('2026-01-04T08:00');

type Answer = [type: string, text: string | number, detail?: string, category?: string];

const signed_in = 'stringtest_profile_preferences_update_mobile';
const before_sign_up = 'stringtest_profile_preferences_sessions_update_mobile_wizard';

/**
 * The reply is the week planned after this answer. The endpoint sends null once no training day is
 * left, so callers of this helper keep at least one.
 */
async function answer([field_name, selection_val, detail_val = '', category = '']: Answer): Promise<
  Exercise[]
> {
  const fields = {
    ...user,
    fieldName: field_name,
    selectionVal: selection_val,
    detailVal: detail_val,
    category,
    date_holder: monday,
  };
  return JSON.parse(await server.text(signed_in, fields));
}

async function load<Reply>(path: string): Promise<Reply> {
  return JSON.parse(await server.text(path, user));
}

const main = (day: Exercise[]) => day.filter(each => each.ex_phase_class === 'main_workout');
const isFor = (exercise: Exercise, muscle: string) =>
  (exercise.muscle_group_array as Record<string, number>)[muscle] === 1;
const trains = (day: Exercise[], muscle: string) => main(day).some(each => isFor(each, muscle));
const loads = (exercise: Exercise, joint: string) => joint in exercise.array_of_joints;
/**
 * Reads the last set of the first main exercise: integer keys come out in ascending order, so
 * at(-1) is the highest set number. A day without main exercises would throw here.
 */
const weight = (day: Exercise[]) => Number(Object.values(main(day)[0]!.protocol).at(-1)!.weight);
const lifts = (day: Exercise[]) => main(day).filter(each => each.ex_type === 'power').length;
const sets = (day: Exercise[]) => main(day)[0]!.tot_inst;

type Follows = (after: Exercise[], before: Exercise[]) => boolean;

// Each row gives a title, the answers in sending order, and the predicate. For less time, a day of
// 12 entries must shrink to 8 or fewer, as 12 - 3 is 9 and the comparison is strict.
test.each<[string, Answer[], Follows]>([
  ['at home', [['gym', '0']], day => main(day).every(each => each.protocol_type !== 'set_rep')],
  ['less time', [['mon', '1', '20']], (day, before) => day.length < before.length - 3],
  ['a day off', [['mon', '0']], day => day.length === 0],
  ['a spared joint', [['knees', '1', '', 'joints_exclusion']], day => !day.some(each => loads(each, 'knee'))],
  [
    'a muscle',
    [['triceps', '1', 'hey', 'muscles']],
    (day, before) => trains(day, 'triceps') && !trains(before, 'triceps'),
  ],
  [
    'a poor test of pull-ups',
    [['910', 1, '', 'fitness_tests']],
    (day, before) => {
      // Sums sets, not exercises, so one more set of the same pull is enough to pass.
      const pulls = (list: Exercise[]) =>
        main(list).reduce((all, each) => all + (isFor(each, 'latissimus_dorsi') ? each.tot_inst : 0), 0);
      return pulls(day) > pulls(before);
    },
  ],
  [
    'one muscle alone',
    [
      ['biceps', '1', 'hey', 'muscles'],
      ['user_muscle_control', '1'],
    ],
    day => main(day).every(each => isFor(each, 'biceps') || each.ex_type !== 'power'),
  ],
  [
    'a muscle of the day',
    [['forearms', 1, 'hey', 'muscles_schedule']],
    (day, before) => trains(day, 'forearms') && !trains(before, 'forearms'),
  ],
  [
    'cardio of the day',
    [
      ['goal', 'bulk'],
      ['cardio_day_mon', 'intervals', 'true', 'cardio_day'],
    ],
    day => main(day).some(each => each.protocol_type === 'cardio_intervals'),
  ],
  [
    'supersets',
    [['circuiting', '1']],
    day => {
      // With one set in each round the list runs A, B, A: the third entry is the first exercise
      // again.
      const [first, second, again] = main(day);
      return first!.ex_id === again!.ex_id && first!.ex_id !== second!.ex_id && first!.tot_inst === 1;
    },
  ],
  ['heavy weights', [['goal', 'lifting']], (day, before) => weight(day) > 1.1 * weight(before)],
  ['a runner runs', [['goal', 'running']], day => /Running|Jogging/.test(main(day)[0]!.ex_name)],
  ['stretches, and a few lifts', [['goal', 'flexibility']], day => lifts(day) > 1 && lifts(day) < 4],
  [
    'no stretches',
    [
      ['goal', 'lifting'],
      ['exclude_flexibility', '1'],
    ],
    day => day.every(each => each.ex_type === 'power' || each.ex_phase_class === 'warm_up'),
  ],
  ['no warm-up', [['exclude_mobility', '1']], day => !day.some(each => each.ex_phase_class === 'warm_up')],
  ['tired', [['feeling', '1', 'feeling_preworkout']], (day, before) => sets(day) === sets(before) - 1],
])('the plan follows: %s', async (_, answers, follows) => {
  const [, ...before] = await server.day(monday);
  let week: Exercise[] = [];
  for (const each of answers) week = await answer(each);
  const [, ...after] = await server.day(monday);
  expect(follows(after, before)).toBe(true);
  // The reply projects the week while the day is loaded on its own, so both must name the same
  // exercises in the same order. For a day off both are empty.
  const projected = week.filter(each => each.day_of_week === 'mon').map(each => each.ex_id);
  expect(projected).toEqual(after.map(each => each.ex_id));
});

test.each([
  ['healthy', 45],
  ['bulk', 30],
  ['lifting', 60],
])(
  'for %s in %i minutes each step of difficulty, and a great feeling, is more work and costs no exercise',
  (goal, minutes) => {
    const account = readyAccount(100002, new Date(monday));
    setPreference(account, 'goal', { text: goal });
    setPreference(account, 'mon', { text: '1', detail: `${minutes}` });
    // The steps change one account in turn, so 'great' is planned with difficulty 5 still set and
    // is compared with that step.
    const days = [1, 2, 3, 4, 5, 'great'].map(step => {
      if (step === 'great') account.days[monday] = { feeling: 3 };
      else setPreference(account, 'difficulty_level', { text: `${step}` });
      const lifts = planDay(account, monday).filter(({ facts }) => facts.kind === 'strength');
      return { lifts, sets: lifts.flatMap(({ sets }) => sets).length, rest: lifts[0]!.rest };
    });
    for (const [at, day] of days.slice(1).entries()) {
      const before = days[at]!;
      expect(day.lifts.length).toBeGreaterThanOrEqual(before.lifts.length);
      expect(day.sets).toBeGreaterThanOrEqual(before.sets);
      // More sets or a shorter rest both raise this difference. With 20 sets throughout and the
      // rest going from 90 to 75 it rises from -70 to -55, so a step may add no set at all.
      expect(day.sets - day.rest).toBeGreaterThan(before.sets - before.rest);
    }
  },
);

test('intervals are nothing to walk through, in any week', () => {
  const account = readyAccount(100002, new Date(monday));
  setPreference(account, 'cardio_day_mon', { text: 'HIIT' });
  // The weeks are flattened next, so a run in one of the eight is enough, while a walk in any of
  // them fails.
  const weeks = Array.from({ length: 8 }, (_, week) => planDay(account, addDays(monday, 7 * week)));
  const movements = weeks.flat().map(({ facts }) => facts.movement);
  expect(movements).toContain('run');
  expect(movements).not.toContain('walk');
});

test('a change in the middle of a workout plans the rest of it anew and costs no logged set', async () => {
  const [, ...before] = await server.day(monday);
  // A set_rep exercise is chosen because a plan for home has none: if it is still there after the
  // move, its logged set has kept it.
  const first = before.find(each => each.protocol_type === 'set_rep');
  const ex_perfs = JSON.stringify({ ...first!.protocol, 1: { ...first!.protocol['1'], recorded: '1' } });
  const exercise = { ex_ord: first!.ex_ord, ex_id: first!.ex_id, date_holder: monday };
  await server.text('workouts_exercise_parameters_change_mobile_test2', {
    ...user,
    ...exercise,
    exPerfs: ex_perfs,
  });
  await answer(['nutrition_custom_targets', 'goal']);
  expect((await server.day(monday)).slice(1).map(each => (each as Exercise).ex_ord)).toEqual(
    before.map(each => each.ex_ord),
  );
  await answer(['gym', '0']);
  const [, ...after] = await server.day(monday);
  expect(after.find(each => each.ex_id === first!.ex_id)?.protocol['1']?.recorded).toBe('1');
  const others = main(after).filter(each => each.ex_id !== first!.ex_id);
  expect(others.filter(each => each.protocol_type === 'set_rep')).toEqual([]);
  // Without this, a day with nothing left but the logged exercise would pass the check above.
  expect(others.length).toBeGreaterThan(0);
});

test('each place has its equipment, and each weekday its muscles, as they were left', async () => {
  const flags = () => load<number[]>('profile_equipment_access_load_mobile');
  await answer(['gym', '0']);
  expect(await flags()).toEqual([...Array(21).fill(0), 1]);
  await answer(['equipment_group', 19]);
  await answer(['equipment_group', 22]);
  // One toggle switched the last flag off and the other switched the seventh on, so a flag's
  // position follows the equipment list and can't be worked out from the id.
  expect(await flags()).toEqual([...Array(6).fill(0), 1, ...Array(15).fill(0)]);
  await answer(['gym', '1']);
  await answer(['equipment_group', 1]);
  const at_gym = await flags();
  await answer(['gym', '0']);
  expect(await flags()).toEqual([...Array(6).fill(0), 1, ...Array(15).fill(0)]);
  await answer(['gym', '1']);
  // Holds only if the first flag is 0 after the toggle at the gym, and the gym's whole list
  // survives the stay at home.
  expect([at_gym, await flags()]).toEqual([[0, ...at_gym.slice(1)], at_gym]);
  // Chest is toggled on and off again, core only once, so core alone is left on weekday 3.
  for (const muscle of ['chest', 'core', 'chest']) await answer([muscle, 3, 'hey', 'muscles_schedule']);
  expect(await load('profile_muscles_schedule_load_mobile')).toEqual([
    { type: 'core', day_of_week: 3, text: 1 },
  ]);
});

test('records keep what an answer leaves out; a nutrient has its range in the detail', async () => {
  await answer(['mon', '0']);
  // A new target starts with range_low 0, range_high 0 and priority 2, and each answer replaces
  // one member with its text. That is why 90 and 1 come back as strings and range_high as the
  // number 0.
  await answer(['203', '90', 'range_low', 'nutrient_target']);
  await answer(['203', '1', 'priority', 'nutrient_target']);
  await answer(['204', '50', 'range_low', 'nutrient_target']);
  await answer(['204', '', 'remove', 'nutrient_target']);
  const records = await load<{ type: string }[]>('stringtest_profile_settings_load_mobile');
  const record = (type: string) => records.find(each => each.type === type);
  expect(record('mon')).toMatchObject({ text: '0', detail: '45', group: 'day_of_week' });
  expect(record('203')).toMatchObject({
    group: 'nutrient_target',
    detail: '{"range_low":"90","range_high":0,"priority":"1"}',
  });
  expect(record('204')).toBeUndefined();
});

test('a visitor sees the week grow; without a training day there is none', async () => {
  // Whatever day it is
  await server.simulator.reset({}, '2026-01-06T12:00:00');
  // With user_id 0 the cookie is what ties these requests to one visitor, so each answer builds on
  // those before it.
  const cookie = { headers: { cookie: 'visitor=abc' } };
  const week = async (field_name: string, selection_val: string) => {
    const fields = { user_id: 0, fieldName: field_name, selectionVal: selection_val, date_holder: monday };
    return (await server.post(before_sign_up, fields, cookie)).json();
  };
  const days = (records: Exercise[]) => [...new Set(records.map(each => each.day_of_week))];
  expect(days(await week('gym', '0'))).toEqual(['mon', 'wed', 'fri']);
  expect(days(await week('experience_level', '4'))).toEqual(['mon', 'wed', 'fri', 'sat']);
  await week('quorva_managed_schedule', '0');
  for (const day of ['mon', 'wed']) await week(day, '0');
  // No answer turned Saturday off, so null also shows that the day added by experience is gone
  // once quorva_managed_schedule is 0.
  expect(await week('fri', '0')).toBeNull();
});

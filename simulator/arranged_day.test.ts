/*
 * Checks what becomes of a day's workout when the user's own changes, new answers and phones with
 * an older plan meet. A test fetches Monday's exercises, sends requests as a phone would, and
 * fetches the day again to compare ids, numbers and sets. The helpers share one user and date, and
 * the order of their calls is often the very thing under test, so each is awaited. Tests that need
 * a missed workout or an outdated plan move the simulator's clock between two fetches.
 */
import { expect, test } from 'vitest';
import type { Exercise, Sets, WeekExercise } from '../protocol';
import { serverForTests } from './test_server';

/**
 * The server's clock starts on the Sunday before, so this day is merely foreseen until a test
 * moves the clock.
 */
const monday = '2026-01-05';
const user = { user_id: 100001, date_holder: monday };
// A day later is for the upper body.
const server = await serverForTests('2026-01-04T08:00');

async function exercises(): Promise<Exercise[]> {
  // The first entry is no exercise and is dropped.
  const [, ...list] = await server.day(monday);
  return list;
}

/** Sends the sets of an exercise, by a phone that shows such a workout. */
function send(
  { ex_ord, ex_id, protocol }: Exercise,
  sets: Sets = protocol,
  shown: Exercise[] = [],
): Promise<string> {
  // The mark modified_by_user makes the exercise the user's own, which a new plan must keep. The
  // list shown lets the server notice that the phone has another workout. Left empty, it
  // contradicts no plan, and followBegun leaves the day as it is.
  return server.text('workouts_exercise_parameters_change_mobile_test2', {
    ...user,
    ex_ord,
    ex_id,
    exPerfs: JSON.stringify(sets),
    modified_by_user: 2,
    shown: JSON.stringify(shown.map(each => [each.ex_ord, each.ex_id])),
  });
}

/**
 * One recorded set makes an exercise begun. The copy leaves the fetched exercise as it was, so a
 * test can still compare with it.
 */
const doneOf = ({ protocol }: Exercise): Sets => ({ ...protocol, 1: { ...protocol[1]!, recorded: '1' } });
/**
 * Number and id must both agree, as one exercise can stand in a day several times, for example in
 * a circuit.
 */
const isIn = (list: Exercise[], { ex_ord, ex_id }: Exercise) =>
  list.some(each => each.ex_ord === ex_ord && each.ex_id === ex_id);

const remove = ({ ex_ord, ex_id }: Exercise) =>
  server.text('workouts_delete_exercise', { ...user, exOrder: ex_ord, ex_id });
const answer = (fieldName: string, selectionVal: string, detailVal = '', category = '') =>
  server.text('stringtest_profile_preferences_update_mobile', {
    ...user,
    fieldName,
    selectionVal,
    detailVal,
    category,
  });
const goTo = (gymOrHome: 'gym' | 'home') =>
  server.text('workouts_modify_based_on_current_location', { ...user, gymOrHome });
const idsOf = (list: Exercise[]) => list.map(({ ex_id }) => ex_id);
const liftsOf = (list: Exercise[]) => list.filter(({ protocol_type }) => protocol_type === 'set_rep');

/**
 * Functions, so that the request goes out at the moment a test chooses, before or after the user's
 * own changes.
 */
const answers = {
  fatigued: () => answer('feeling', '1', 'feeling_preworkout'),
  'more difficult': () => answer('difficulty_level', '4'),
  supersets: () => answer('circuiting', '2'),
  'another goal': () => answer('goal', 'lifting'),
};

test.each(
  Object.entries(answers).flatMap(([name, give]) => [
    { name, give, is_late: false },
    { name, give, is_late: true },
  ]),
)('what the user has made of the day stands: $name, arrives before: $is_late', async ({ give, is_late }) => {
  // Four different lifts, one for each kind of change, so that none disturbs another.
  const [replaced, removed, typed, longer] = liftsOf(await exercises());
  const heavy = { ...typed!.protocol, 2: { ...typed!.protocol[2]!, weight: '99' } };
  // A further set after the last one, with the values of the first: an exercise of three sets gets
  // a fourth.
  const one_more = { ...longer!.protocol, [longer!.tot_inst + 1]: longer!.protocol[1]! };
  const arrange = async () => {
    const change = { ...user, exOrder: replaced!.ex_ord, ex_id: replaced!.ex_id, new_ex_id: 187 };
    await server.text('workouts_substitute_exercise_change_mobile_test', change);
    await remove(removed!);
    await send(typed!, heavy);
    await send(longer!, one_more);
  };
  // The same two steps in either order must lead to the same day.
  for (const step of is_late ? [give, arrange] : [arrange, give]) await step();

  const day = await exercises();
  expect(idsOf(day)).toContain(187);
  expect(idsOf(day)).not.toContain(replaced!.ex_id);
  expect(idsOf(day)).not.toContain(removed!.ex_id);
  const setsOf = ({ ex_id }: Exercise) =>
    day.filter(each => each.ex_id === ex_id).map(({ protocol }) => protocol);
  // A single record with exactly these sets also proves that the new plan doesn't bring the lift a
  // second time.
  expect(setsOf(typed!)).toEqual([heavy]);
  expect(setsOf(longer!)).toEqual([one_more]);
  // Phones name an exercise by its number, so no number may occur twice.
  expect(new Set(day.map(({ ex_ord }) => ex_ord)).size).toBe(day.length);
});

test('a new plan has nothing in the place of what is done already', async () => {
  const namesOf = (list: Exercise[]) => list.map(({ ex_name }) => ex_name);
  const before = await exercises();
  const press = before.find(({ ex_name }) => ex_name === 'Barbell Bench Press')!;
  // Every set is recorded, because restOfPlan leaves out similar exercises only for one that is
  // done, not for one that is merely begun.
  const done = Object.entries(press.protocol).map(([number, set]) => [number, { ...set, recorded: '1' }]);
  await send(press, Object.fromEntries(done));
  await answer('equipment_group', '1');
  const after = namesOf(await exercises());
  expect(after).toContain('Machine Shoulder Press');
  // This one would stand in the place of the bench press, which is done already.
  expect(after).not.toContain('Machine Chest Press');
  expect(after).toHaveLength(before.length);
});

test('what has become impossible goes, unless it is begun, and is as it was once it is possible again', async () => {
  const [begun, typed] = liftsOf(await exercises());
  // One of two sets is recorded, so the lift is begun but not done.
  await send(begun!, { 1: { ...begun!.protocol[1]!, recorded: '1' }, 2: begun!.protocol[2]! });
  const heavy = { ...typed!.protocol, 2: { ...typed!.protocol[2]!, weight: '99' } };
  await send(typed!, heavy);
  await goTo('home');
  // The lift with the typed weight isn't deleted: it waits in put_off, from where the return to
  // the gym fetches it with its 99.
  expect(idsOf(liftsOf(await exercises()))).toEqual([begun!.ex_id]);
  await goTo('gym');
  const again = await exercises();
  expect(again.filter(({ ex_id }) => ex_id === typed!.ex_id).map(({ protocol }) => protocol)).toEqual([
    heavy,
  ]);
});

test('what comes back leaves its number to what was added meanwhile', async () => {
  const add = (exId: number, exOrder: number) =>
    server.text('workouts_exercise_search_add_mobile', {
      ...user,
      exId,
      exOrder,
      exName: '',
      exType: 'power',
      protocol: 'set_rep',
      protocolStoreData: JSON.stringify({ 1: { recorded: '0', reps: '10', weight: '45' } }),
    });
  const bench_press = liftsOf(await exercises())[0]!.ex_id;
  // A second bench press under number 30, besides the planned one. At home it has to wait, which
  // frees its number.
  await add(bench_press, 30);
  await goTo('home');
  // Takes number 30 while the bench press is away.
  await add(113, 30);
  await goTo('gym');
  const day = await exercises();
  // The one that returns has to take a new number, since the phone may already be sending sets for
  // 113 under this one.
  expect(day.find(({ ex_ord }) => ex_ord === 30)?.ex_id).toBe(113);
  expect(idsOf(day)).toContain(bench_press);
  expect(new Set(day.map(({ ex_ord }) => ex_ord)).size).toBe(day.length);
});

test('supersets that are chosen after the first exercise pair all others among themselves', async () => {
  const [first] = liftsOf(await exercises());
  const done = Object.entries(first!.protocol).map(([number, set]) => [number, { ...set, recorded: '1' }]);
  await send(first!, Object.fromEntries(done));
  await answers.supersets();
  const main = (await exercises()).filter(({ ex_phase_class }) => ex_phase_class === 'main_workout');
  // The ids run first, second, third, second, third: the finished exercise stands alone and the
  // next two alternate. Were it still counted as half of a pair, the second would have no partner.
  const [, second, third, ...others] = idsOf(main);
  expect(idsOf(main)[0]).toBe(first!.ex_id);
  expect(second).not.toBe(third);
  expect(others.slice(0, 2)).toEqual([second, third]);
});

test('a circuit that is begun goes on with its open rounds', async () => {
  await answer('circuiting', '3');
  const before = await exercises();
  const [first] = liftsOf(before);
  await send(first!, { 1: { ...first!.protocol[1]!, recorded: '1' } });
  // This answer calls for a new plan without touching the lifts, so the rounds must come through
  // it unchanged.
  await answer('exclude_flexibility', '1');
  const after = await exercises();
  expect(after.length).toBeLessThan(before.length);
  // The ids are compared with their repetitions, so a round that is lost or planned twice would
  // show.
  expect(idsOf(liftsOf(after))).toEqual(idsOf(liftsOf(before)));
});

test('a workout that was foreseen and begun without reception is that of its day, whatever was planned since', async () => {
  const week = await server.text('stringtest_workouts_week_mobile_wizard_auth', {
    user_id: 100001,
    mobile_wiz_date: '2026-01-04',
  });
  const foreseen: WeekExercise[] = JSON.parse(week).filter(
    (each: WeekExercise) => each.workout_date === monday,
  );
  // Sunday's workout was missed, and comes first.
  await server.simulator.clock('2026-01-05T08:00');
  // Makes sure that the plan has really changed, as otherwise the rest would prove nothing.
  expect(idsOf(await exercises())).not.toEqual(idsOf(foreseen));
  // The phone takes this out before it sends any set. The day may not have the exercise now, so
  // the removal has to be remembered until the foreseen workout is taken up.
  await remove(foreseen[1]!);
  const left = foreseen.filter((_, place) => place !== 1);
  // The first of these makes the foreseen workout that of the day, and the others then find their
  // exercises in it.
  for (const each of left) await send(each, doneOf(each), left);
  const placesOf = (list: Exercise[]) => list.map(({ ex_ord, ex_id }) => [ex_ord, ex_id]);
  const day = await exercises();
  // The numbers count as well as the ids, since the phone goes on using those it was told.
  expect(placesOf(day)).toEqual(placesOf(left));
  expect(day.every(({ protocol }) => protocol[1]!.recorded === '1')).toBe(true);
});

test('a workout that is begun as it was foreseen has what was made of it since, in the units of now', async () => {
  // The workout is first told on Saturday, two days ahead.
  await server.simulator.reset({}, '2026-01-03T08:00');
  const foreseen = await exercises();
  // Two workouts were missed since then.
  await server.simulator.clock('2026-01-05T08:00');
  // Only lifts that both workouts have under the same number will do, as the change must still fit
  // once the foreseen workout returns.
  const [typed, other] = liftsOf(await exercises()).filter(each => isIn(foreseen, each));
  await send(typed!, { ...typed!.protocol, 2: { ...typed!.protocol[2]!, weight: '100' } });
  const metric = { user_id: 100001, setting: 'system_of_measurement', option: 'metric' };
  await server.text('account_settings_update', metric);
  // Takes up the workout as it was told before the change of units, so the stored copy must have
  // been converted too.
  await send(foreseen[0]!, doneOf(foreseen[0]!), foreseen);
  const day = await exercises();
  expect(idsOf(day)).toEqual(idsOf(foreseen));
  const weightOf = ({ ex_id }: Exercise) =>
    Number(day.find(each => each.ex_id === ex_id)!.protocol[2]!.weight);
  // 100 × 0.45359 = 45.359, from the weight that was typed after the workout was told.
  expect(weightOf(typed!)).toBe(45.359);
  // The factor is rounded, so the result may differ by less than 0.05.
  expect(weightOf(other!)).toBeCloseTo(0.4536 * Number(other!.protocol[2]!.weight), 1);
});

/**
 * Each wish changes what the workout may contain, so one told earlier must not return as a whole.
 */
const wishes = {
  'another place': () => goTo('home'),
  'less time': () => server.text('workouts_build_new', { ...user, time_available: '15' }),
  'sore muscles': () => answer('muscle_soreness', '["quadriceps"]'),
  'spared joints': () => answer('knees', '1'),
};

test.each(Object.entries(wishes))(
  'a phone that shows the workout of before undoes no wish: %s',
  async (_, wish) => {
    await server.simulator.clock('2026-01-05T08:00');
    const before = await exercises();
    await wish();
    const wanted = await exercises();
    // An exercise that the phone still shows although the wish has removed it.
    const other = before.find(each => !idsOf(wanted).includes(each.ex_id))!;
    // The reply has to name other rounds, for the phone shows a workout that isn't the day's.
    expect(await send(other, doneOf(other), before)).toContain('other_rounds');
    // What the user did is kept, but it brings none of its old neighbours along. Both lists are
    // sorted because the place doesn't matter here.
    expect(idsOf(await exercises()).sort()).toEqual([...idsOf(wanted), other.ex_id].sort());
  },
);

test('a phone that begins a foreseen workout brings back nothing that was ruled out before its day', async () => {
  await server.simulator.reset({}, '2026-01-03T08:00');
  const foreseen = await exercises();
  // Its own date replaces Monday's: the answer is given on Saturday, after the workout was told
  // and before its day.
  const spared = { ...user, date_holder: '2026-01-03', fieldName: 'knees', selectionVal: '1' };
  await server.text('stringtest_profile_preferences_update_mobile', spared);
  await server.simulator.clock('2026-01-05T08:00');
  const wanted = await exercises();
  const [begun] = foreseen;
  await send(begun!, doneOf(begun!), foreseen);
  // Sets, since the begun exercise may be in the wanted workout already and must not count twice.
  expect(new Set(idsOf(await exercises()))).toEqual(new Set([...idsOf(wanted), begun!.ex_id]));
});

test('an exclusion without reception brings nothing into the workout that the phone does not show', async () => {
  await server.simulator.clock('2026-01-05T08:00');
  const before = await exercises();
  const [other, excluded] = liftsOf(before);
  // The sets that were done before come last.
  await server.text('profile_exercise_exclusion_new', { ...user, ex_id: excluded!.ex_id });
  // The exclusion may already have put another lift in its place. The phone knows nothing of that
  // and takes out the old one by itself.
  await remove(excluded!);
  // The phone's older list is sent along, and by it the substitute that the phone never showed has
  // to go again.
  await send(other!, doneOf(other!), before);
  expect(idsOf(await exercises())).toEqual(idsOf(before.filter(each => each !== excluded)));
});

test('a workout that has begun keeps its plan, and gets what another phone does by an earlier one', async () => {
  const earlier = await exercises();
  await answers['another goal']();
  await goTo('home');
  const before = await exercises();
  const shared = before.find(each => isIn(earlier, each))!;
  const other = earlier.find(each => !idsOf(before).includes(each.ex_id))!;
  // From here on the day has a recorded set, so a phone with an earlier plan can no longer replace
  // the workout.
  await send(shared, doneOf(shared));
  // The other phone is to show it, too.
  expect(await send(other, doneOf(other), earlier)).toContain('other_rounds');
  // One exercise is added and the rest of the earlier plan stays away.
  expect(idsOf(await exercises()).sort()).toEqual([...idsOf(before), other.ex_id].sort());
});

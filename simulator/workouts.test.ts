/*
 * Plays through what phones do to a workout day: post to the scripts over HTTP, read the day back,
 * and compare it with what was there before. One server serves all tests, and its world is made
 * anew before each of them at eight on a Monday, so no test builds on another. Within a test the
 * order of requests matters, as most cases are about one change that has to survive the next.
 * `exercises` reads a day, `tickAll` records an exercise, and the simulator client sets state or
 * clock directly where a test needs a certain start.
 */
import { expect, test } from 'vitest';
import type { Exercise } from '../protocol';
import { setText } from './formats';
import { serverForTests } from './test_server';

/**
 * It has to be a Monday: tests count on the next day being Tuesday, and on the week that begins
 * seven days later.
 */
const monday = '2026-01-05';
const user = { user_id: 100001, date_holder: monday };
const server = await serverForTests(`${monday}T08:00`);

/**
 * The first entry of an answer is about the day itself, such as its location, and is dropped here.
 * A day without exercises therefore gives an empty list.
 */
async function exercises(date = monday): Promise<Exercise[]> {
  const [, ...list] = await server.day(date);
  return list;
}

/**
 * Records the sets as they stand in the object passed in, so a test can hand over a copy with
 * other weights, repetitions or another `ex_id`. The request goes to Monday, whatever day the
 * exercise was read from.
 */
function tickAll(exercise: Exercise): Promise<string> {
  const sets = Object.entries(exercise.protocol).map(([number, set]) => [number, { ...set, recorded: 1 }]);
  return server.text('workouts_exercise_parameters_change_mobile_test2', {
    ...user,
    ex_ord: exercise.ex_ord,
    ex_id: exercise.ex_id,
    exPerfs: JSON.stringify(Object.fromEntries(sets)),
    modified_by_user: 2,
  });
}

test('the same state and date give the same day, and other days differ', async () => {
  const first = await exercises();
  // With a new world in between, the equality is that of two plans, not of one plan read twice.
  await server.simulator.reset();
  expect(await exercises()).toEqual(first);
  expect((await exercises('2026-01-06')).map(each => each.ex_id)).not.toEqual(first.map(each => each.ex_id));
  expect(first.map(each => each.ex_index)).toEqual(first.map((_, index) => index + 1));
  expect(new Set(first.map(each => each.ex_phase_class))).toEqual(
    new Set(['warm_up', 'main_workout', 'cool_down']),
  );
});

test('what the user does to a day is read back', async () => {
  const [removed, ticked] = await exercises();
  await tickAll(ticked!);
  await server.text('workouts_delete_exercise', { ...user, exOrder: removed!.ex_ord });
  const added = { ...user, exId: 12, protocol: 'set_rep_bw', exOrder: 40, modified_by_user: 4 };
  // The same exercise is sent twice for the same number, first without repetitions and then with
  // 9. The second has to replace the first, as one added exercise is expected below.
  for (const reps of ['', '9']) {
    const protocol_store_data = JSON.stringify({ 1: { recorded: '0', reps } });
    await server.text('workouts_exercise_search_add_mobile', {
      ...added,
      protocolStoreData: protocol_store_data,
    });
  }

  const day = await exercises();
  expect(day.some(each => each.ex_id === removed!.ex_id)).toBe(false);
  // With the first exercise removed, the ticked one leads the day, and both of its sets are
  // recorded.
  expect(Object.values(day[0]!.protocol).map(set => set.recorded)).toEqual(['1', '1']);
  expect(day.filter(each => each.ex_phase_class === 'added_exercises')).toMatchObject([
    { ex_id: 12, ex_ord: 40, protocol: { 1: { reps: '9' } } },
  ]);
});

// Both requests ask for number 40. The later one gets it and the earlier one moves on to 41,
// unlike a repeated request for one exercise, which replaces what it sent before.
test('two phones that add to the same list both keep their exercise', async () => {
  for (const exId of [12, 187]) {
    const added = { ...user, exId, protocol: 'set_rep_bw', exOrder: 40, modified_by_user: 4 };
    await server.text('workouts_exercise_search_add_mobile', { ...added, protocolStoreData: '{"1":{}}' });
  }
  const added = (await exercises()).filter(each => each.ex_phase_class === 'added_exercises');
  expect(added.map(({ ex_id, ex_ord }) => [ex_id, ex_ord])).toEqual([
    [187, 40],
    [12, 41],
  ]);
});

test('a recorded set outlives every new plan of its day', async () => {
  const ticked = (await exercises()).find(each => each.ex_phase_class === 'main_workout')!;
  await tickAll(ticked);
  const change = { ...user, gymOrHome: 'home' };
  await server.text('workouts_modify_based_on_current_location', change);
  await server.text('workouts_missed_reoptimize', user);
  // Once the workout counts as missed, nothing but the recorded exercise is left of the day, with
  // its full number of sets.
  expect(await exercises()).toMatchObject([{ ex_id: ticked.ex_id, tot_inst: ticked.tot_inst }]);

  await server.text('workouts_build_new', { ...user, time_available: 'half an hour' });
  const rebuilt = await exercises();
  // The new plan is made around the recorded exercise: it mustn't appear a second time, and no two
  // exercises may share a number, since requests name an exercise by it.
  expect(rebuilt.filter(each => each.ex_id === ticked.ex_id)).toHaveLength(1);
  expect(rebuilt.length).toBeGreaterThan(5);
  expect(new Set(rebuilt.map(each => each.ex_ord)).size).toBe(rebuilt.length);
});

test('what was added for another place is there again after a missed workout, once the user is there', async () => {
  const goTo = (gymOrHome: 'gym' | 'home') =>
    server.text('workouts_modify_based_on_current_location', { ...user, gymOrHome });
  await goTo('home');
  const added = { ...user, exId: 16, protocol: 'set_rep', exOrder: 40, modified_by_user: 4 };
  await server.text('workouts_exercise_search_add_mobile', { ...added, protocolStoreData: '{"1":{}}' });
  await server.text('workouts_missed_reoptimize', user);
  // At home neither the plan nor the addition shows after the missed workout. The addition is
  // hidden rather than lost, as the last step finds it again at the gym.
  expect(await exercises()).toEqual([]);
  await goTo('gym');
  await server.text('workouts_build_new', { ...user, time_available: '' });
  expect((await exercises()).map(({ ex_id }) => ex_id)).toContain(16);
});

test('a user who changes the place after the first exercise has the others in the order of their plan', async () => {
  const mainPart = async () =>
    (await exercises()).filter(each => each.ex_phase_class === 'main_workout').map(({ ex_id }) => ex_id);
  const goTo = (gymOrHome: 'gym' | 'home') =>
    server.text('workouts_modify_based_on_current_location', { ...user, gymOrHome });
  await goTo('home');
  // The first lift at home is left out, because the one recorded at the gym will stand in its
  // place.
  const [, ...planned] = await mainPart();
  await goTo('gym');
  const first = (await exercises()).find(each => each.ex_phase_class === 'main_workout')!;
  await tickAll(first);
  await goTo('home');
  // The squat of the gym stands for the one at home.
  expect(await mainPart()).toEqual([first.ex_id, ...planned]);
  expect((await server.day(monday))[0]).toMatchObject({ location: 'home' });
});

test('a workout that wasn’t missed after all comes back, each exercise under its number', async () => {
  // Number and exercise are compared as pairs. Sorting takes the order of the day out of the
  // comparison, so this test is about the numbers alone.
  const numbered = async () => (await exercises()).map(each => `${each.ex_ord} ${each.ex_id}`).sort();
  const before = await numbered();
  const [, , third] = await exercises();
  await server.text('workouts_missed_reoptimize', user);
  // The exercise is ticked with the number it had before the workout was missed, as a phone would
  // that still shows the old list.
  await tickAll(third!);
  await server.text('workouts_build_new', { ...user, time_available: '' });
  expect(await numbered()).toEqual(before);
});

test('sets for an exercise that the day no longer holds bring it back beside the one in its place', async () => {
  const [first] = await exercises();
  await tickAll(first!);
  // Same number, other exercise: the number already belongs to a recorded one. Neither may
  // overwrite the other, so both are expected with a recorded first set.
  await tickAll({ ...first!, ex_id: 187, protocol: { 1: { reps: '8', weight: '30' } } });
  const ids = (await exercises())
    .filter(each => each.protocol['1']?.recorded === '1')
    .map(each => each.ex_id);
  // Without a comparison function `sort` compares numbers as text. That does no harm here, since
  // both sides are sorted alike.
  expect(ids.sort()).toEqual([first!.ex_id, 187].sort());
});

test('an exercise that one phone removes while another is at it comes back to its place', async () => {
  const before = await exercises();
  const main = before.find(each => each.ex_phase_class === 'main_workout')!;
  await server.text('workouts_delete_exercise', { ...user, exOrder: main.ex_ord });
  // The second phone still holds the removed exercise and sends its old number. Comparing the ids
  // in order shows that it returns to its place and not to the end.
  await tickAll(main);
  expect((await exercises()).map(each => each.ex_id)).toEqual(before.map(each => each.ex_id));
});

test('a missed workout moves to the next day off', async () => {
  const days = (['tue', 'wed'] as const).map(type => ({ type, text: '0' }));
  await server.simulator.patch({ accounts: [{ user_id: 100001, preferences: days }] });
  // `date_holder` is spread after `user` and so replaces Monday: the request is about Tuesday,
  // which has to stay a day off until the workout moves there.
  const answer = { fieldName: 'dairy', selectionVal: '1', date_holder: '2026-01-06' };
  await server.text('stringtest_profile_preferences_update_mobile', { ...user, ...answer });
  expect(await exercises('2026-01-06')).toEqual([]);
  const missed = (await exercises()).map(each => each.ex_id);
  await server.text('workouts_missed_reoptimize', user);
  expect(await exercises()).toEqual([]);
  expect((await exercises('2026-01-06')).map(each => each.ex_id)).toEqual(missed);
  // Asking for a new workout on Monday takes back the move, so Tuesday has to be empty again.
  await server.text('workouts_build_new', { ...user, time_available: 20 });
  expect(await exercises('2026-01-06')).toEqual([]);
});

test.each([0, 1])(
  'a workout that was missed after %i lifts and is trained after all is whole, and doesn’t move',
  async count => {
    const days = (['tue', 'wed'] as const).map(type => ({ type, text: '0' }));
    await server.simulator.patch({ accounts: [{ user_id: 100001, preferences: days }] });
    const before = await exercises();
    const idsOf = (list: Exercise[]) => list.map(each => each.ex_id);
    const lifts = before.filter(each => each.ex_type === 'power');
    for (const lift of lifts.slice(0, count)) await tickAll(lift);
    await server.text('workouts_missed_reoptimize', user);
    expect(await exercises('2026-01-06')).not.toEqual([]);
    // The first lift that wasn't done yet, sent for Monday although the rest has just moved to
    // Tuesday. With a count of 1 this is the second lift.
    await tickAll(lifts[count]!);
    // Both days are compared at once: Monday has its old exercises in their old order, and Tuesday
    // holds nothing more of them.
    expect([idsOf(await exercises()), await exercises('2026-01-06')]).toEqual([idsOf(before), []]);
    // It follows the settings again.
    await server.text('workouts_modify_based_on_current_location', { ...user, gymOrHome: 'home' });
    expect(idsOf(await exercises())).not.toEqual(idsOf(before));
  },
);

// One case on each side of the limit: after one lift of five the rest is worth another day, after
// three it isn't. Where exactly between them the limit lies isn't tested.
test.each([
  [1, true],
  [3, false],
])('of a missed workout with %i of 5 lifts done the rest moves: %s', async (count, moves) => {
  const days = (['tue', 'wed'] as const).map(type => ({ type, text: '0' }));
  await server.simulator.patch({ accounts: [{ user_id: 100001, preferences: days }] });
  const lifts = (await exercises()).filter(each => each.ex_type === 'power');
  const done = lifts.slice(0, count);
  for (const lift of done) await tickAll(lift);
  await server.text('workouts_missed_reoptimize', user);
  const moved = await exercises('2026-01-06');
  // The number of lifts is checked too, since the title and the meaning of the counts rest on a
  // plan of five.
  expect([lifts.length, moved.length > 0]).toEqual([5, moves]);
  // What was done on Monday mustn't be asked for again on Tuesday.
  expect(moved.filter(each => done.some(({ ex_id }) => ex_id === each.ex_id))).toEqual([]);
});

test.each([
  ['each exercise that the phone leaves out', 'workouts_delete_exercise'],
  ['a whole workout that was missed there', 'workouts_missed_reoptimize'],
] as const)('what another phone has done stays the day’s workout without %s', async (_, script) => {
  const all = await exercises();
  // More than two sets are needed, so that there are open ones both before and after the recorded
  // second set.
  const lift = all.find(({ ex_type, tot_inst }) => ex_type === 'power' && tot_inst > 2)!;
  const protocol = { ...lift.protocol, 2: { ...lift.protocol['2'], recorded: '1' } };
  await server.text('workouts_exercise_parameters_change_mobile_test2', {
    ...user,
    ex_ord: lift.ex_ord,
    ex_id: lift.ex_id,
    exPerfs: JSON.stringify(protocol),
  });
  // Leaving out goes exercise by exercise and includes the lift itself, while a missed workout
  // takes one request. Either way the recorded set has to stay.
  for (const { ex_ord, ex_id } of script === 'workouts_delete_exercise' ? all : [lift])
    await server.text(script, { ...user, exOrder: ex_ord, ex_id, left_out: 1 });
  const left = await exercises();
  // The open sets are gone, and the recorded second set has become number 1.
  expect(left.map(each => [each.ex_id, each.protocol])).toEqual([[lift.ex_id, { 1: protocol[2] }]]);
});

test.each(['planned', 'added'])('one %s lift is a whole workout once the rest is left out', async kind => {
  const liftsOn = async (date: string) => (await exercises(date)).filter(each => each.ex_type === 'power');
  const idsOn = async (date: string) => (await liftsOn(date)).map(({ ex_id }) => ex_id);
  // Tuesday as it looks before anything is done on Monday, to compare with the plan made
  // afterwards.
  const foreseen = await idsOn('2026-01-06');
  const planned = await exercises();
  const [first] = await liftsOn(monday);
  const protocolStoreData = JSON.stringify({ 1: { recorded: '1', reps: '9', weight: '45' } });
  const added = { ...user, exId: 187, protocol: 'set_rep', exOrder: 40, protocolStoreData };
  if (kind === 'planned') await tickAll(first!);
  else await server.text('workouts_exercise_search_add_mobile', added);
  // If the one lift was planned, everything but it is left out; if it was added, the whole plan
  // is.
  for (const { ex_ord, ex_id } of planned.filter(each => kind === 'added' || each.ex_id !== first!.ex_id))
    await server.text('workouts_delete_exercise', { ...user, exOrder: ex_ord, ex_id, left_out: 1 });
  await server.simulator.clock('2026-01-06T10:00');
  const next = await idsOn('2026-01-06');
  expect(next.length).toBeGreaterThan(2);
  // `next` has to be contained in `foreseen`: Tuesday may hold fewer lifts than expected, but none
  // that it didn't have before. So nothing left out on Monday turns up there as something new.
  expect(foreseen).toEqual(expect.arrayContaining(next));
});

test('more exercise comes at the end of the main part, once for each request', async () => {
  const before = await exercises();
  const more = {
    ...user,
    time_to_add: '10',
    workoutClassToAdd: 'resistance_upper',
    exercise_more_fired_exord: before.at(-1)!.ex_ord,
  };
  await server.text('workouts_mobile_exercise_more', more);
  const after = await exercises();
  const added = after.filter(each => !before.some(old => old.ex_ord === each.ex_ord));
  expect(added.length).toBeGreaterThan(0);
  expect(after.at(-1)!.ex_phase_class).toBe('cool_down');
  await tickAll(added[0]!);
  // The same request once more, with the same `exercise_more_fired_exord`, as when a phone repeats
  // it. It must add nothing, even though one of the added exercises has been recorded in the
  // meantime.
  await server.text('workouts_mobile_exercise_more', more);
  expect((await exercises()).map(each => each.ex_id)).toEqual(after.map(each => each.ex_id));
});

test('a user who has done the extra exercises gets others for the same wish', async () => {
  const wish = { ...user, time_to_add: '10', workoutClassToAdd: 'cardio' };
  const last = (await exercises()).at(-1)!.ex_ord;
  // The number of different cardio exercises after each request. The first brings the day to 2,
  // and both are ticked. The second therefore adds a third, which stays open, so the last request
  // finds the wish still unmet by training and leaves the day at 3.
  for (const rides of [2, 3, 3]) {
    await server.text('workouts_mobile_exercise_more', { ...wish, exercise_more_fired_exord: last });
    const cardio = (await exercises()).filter(each => each.ex_type === 'endurance');
    expect(new Set(cardio.map(each => each.ex_id)).size).toBe(rides);
    if (rides === 2) for (const each of cardio) await tickAll(each);
  }
});

test.each([
  ['delete', 'exclude'],
  ['exclude', 'delete'],
])('another exercise takes the place of an excluded one: %s, %s', async (...steps) => {
  await server.simulator.clock(`${monday}T10:00`);
  // After a new plan their numbers are in no order.
  const planned = (await exercises()).map((each, at, { length }) => ({ ...each, ex_ord: length - at }));
  await server.simulator.patch({
    accounts: [{ user_id: 100001, days: { [monday]: { exercises: planned } } }],
  });
  const before = await exercises();
  const at = before.findIndex(each => each.protocol_type === 'set_rep');
  const { ex_id, ex_ord, protocol, muscle_group_array } = before[at]!;
  const [muscle] = Object.keys(muscle_group_array);
  // Both steps run twice, as repeated requests would. The second round names an exercise and a
  // number that are gone, and it must not remove the replacement.
  for (const step of [...steps, ...steps]) {
    if (step === 'delete') await server.text('workouts_delete_exercise', { ...user, exOrder: ex_ord });
    else await server.text('profile_exercise_exclusion_new', { ...user, ex_id });
  }
  const after = await exercises();
  // Without the replaced one, the others have the same numbers in the same order. `toSpliced`
  // copies, so `before` and `after` stay whole for the checks that follow.
  expect(after.toSpliced(at, 1)).toMatchObject(
    before.toSpliced(at, 1).map(each => ({ ex_ord: each.ex_ord })),
  );
  expect(after[at]!.ex_id).not.toBe(ex_id);
  // The replacement trains the first muscle listed for the old exercise and has as many sets.
  expect(after[at]!.muscle_group_array).toMatchObject({ [muscle!]: 1 });
  expect(Object.keys(after[at]!.protocol)).toEqual(Object.keys(protocol));
  // A fresh number keeps a late deletion of the old one from hitting the replacement.
  expect(before.map(each => each.ex_ord)).not.toContain(after[at]!.ex_ord);
});

test('the week counts from Monday and comes in order of date', async () => {
  const reply = await server.text('stringtest_workouts_week_mobile_wizard_auth', {
    user_id: 100001,
    mobile_wiz_date: '2026-01-07',
  });
  // Seven days from the date asked for, a Wednesday, so they reach into the next week. The
  // exercise with `ex_index` 1 is looked up on Monday the 12th: the count begins there and not at
  // the first record.
  const records: (Exercise & { workout_date: string })[] = JSON.parse(reply);
  expect([...new Set(records.map(each => each.workout_date))]).toEqual(
    [7, 8, 9, 10, 11, 12, 13].map(day => `2026-01-${String(day).padStart(2, '0')}`),
  );
  const first = records.find(each => each.ex_index === 1)!;
  expect(first).toMatchObject({ workout_date: '2026-01-12', day_of_week: 'mon' });
  expect(first.day_of_week_display).toBe("<span class='day_1 mon_header'>Monday</span>");
});

// Five weights: three sets of the first squat, then two of the second. A lifted 60 reaches set 2
// and the later first set, while the typed 55 and the planned 70 stay. A lifted 525 stays in its
// own set, being ten times what was planned.
test.each([
  ['60', ['60', '60', '55', '60', '70']],
  ['525', ['525', '52.5', '55', '52.5', '70']],
])(
  '%s lifted in place of 52.5 holds for what is open, but for typed sets and other weights',
  async (lifted, weights) => {
    const set = { reps: '5', weight: '52.5', recorded: '0' };
    const rounds = [
      { 1: set, 2: set, 3: set },
      { 1: set, 2: { ...set, weight: '70' } },
    ];
    const squats = rounds.map((protocol, at) => ({ ex_id: 1, ex_ord: at + 1, protocol }));
    await server.simulator.patch({
      accounts: [{ user_id: 100001, days: { [monday]: { exercises: squats } } }],
    });
    let sent: object = rounds[0]!;
    const send = (number: number, values: object, typed: string[]) => {
      // Requests carry the whole exercise, so set 2 goes out with 52.5 again and again. In the
      // first case it still has to end at 60: a value that nobody typed doesn't count as a wish.
      sent = { ...sent, [number]: { ...set, ...values } };
      return server.text('workouts_exercise_parameters_change_mobile_test2', {
        ...user,
        ex_ord: 1,
        ex_id: 1,
        exPerfs: JSON.stringify(sent),
        typed: JSON.stringify(typed.map(name => ({ set: number, name }))),
      });
    };
    const planned_weight = '52.5';
    const typed = 'weight';
    await send(3, { weight: '55', planned_weight, typed }, [typed]);
    await send(1, { weight: lifted, planned_weight, typed }, [typed]);
    // The set is now recorded, with nothing newly typed. The weights have to be the same
    // afterwards.
    await send(1, { weight: lifted, planned_weight, typed, recorded: '1' }, []);
    const sets = (await exercises()).flatMap(({ protocol }) => Object.values(protocol));
    expect(sets.map(({ weight }) => weight)).toEqual(weights);
  },
);

// 30 minutes for a distance of 3 become 45. If the time alone was typed, the pace holds and the
// distance is 3 × 45 / 30 = 4.5; if the distance was typed as well, it stays 3.
test.each([
  ['a longer walk by the minutes alone', ['time'], '4.5'],
  ['a slower one by both', ['time', 'distance'], '3'],
])('who tells of %s has gone as far', async (_, typed, distance) => {
  const set = { time: '30', distance: '3', recorded: '0' };
  const walk = { ex_id: 285, ex_ord: 1, protocol_type: 'time_distance' as const, protocol: { 1: set } };
  await server.simulator.patch({
    accounts: [{ user_id: 100001, days: { [monday]: { exercises: [walk] } } }],
  });
  const sets = JSON.stringify({ 1: { ...set, time: '45' } });
  const names = typed.map(name => ({ set: 1, name }));
  // The second request repeats the old distance of 3 without naming a typed field, and must not
  // undo the 4.5.
  for (const now_typed of [names, []]) {
    await server.text('workouts_exercise_parameters_change_mobile_test2', {
      ...user,
      ex_ord: 1,
      ex_id: 285,
      exPerfs: sets,
      typed: JSON.stringify(now_typed),
    });
  }
  expect((await exercises())[0]!.protocol[1]).toMatchObject({ time: '45', distance });
});

test('the one-repetition range and the last performance come from what was done', async () => {
  const press = (await exercises()).find(each => each.protocol_type === 'set_rep')!;
  await tickAll({ ...press, protocol: { 1: { reps: '12', weight: '20' }, 2: { reps: '12', weight: '25' } } });
  const range = { user_id: 100001, workout_date: monday, ex_order: press.ex_ord };
  // The heavier set decides: 25 × 36 / (37 − 12) = 36, where the set of 20 would give 28.8. The
  // lower end is 85 percent of the median.
  expect(JSON.parse(await server.text('training_plan_generate_1RM_weight_range', range))).toMatchObject({
    median: 36,
    whisker_min: 30.6,
  });

  // Sixty days, the first thirty of March and then those of April, as it isn't known when the
  // exercise has its turn again. They are in order of date, so `find` gives the earliest.
  const next_weeks = await Promise.all(
    Array.from({ length: 60 }, (_, day) =>
      exercises(`2026-0${day < 30 ? 3 : 4}-${String((day % 30) + 1).padStart(2, '0')}`),
    ),
  );
  const again = next_weeks.flat().find(each => each.ex_id === press.ex_id)!;
  expect(again.previous_performance).toBe('12 reps × 25 lb');
  expect(setText('set_rep', { reps: '12', weight: '82.5' }, true, 'de')).toBe('12 Wdh × 82,5 kg');
  expect(again.protocol['1']!.weight).toBe('25');
});

test('what was too much stays too much after a change of units', async () => {
  const press = (await exercises()).find(each => each.protocol_type === 'set_rep')!;
  const set = { reps: '12', weight: '100' };
  await tickAll({ ...press, protocol: { 1: set, 2: set } });
  const rating = { ex_order: press.ex_ord, instanceNumber: 1, setDifficultyRating: '5' };
  await server.text('stringtest_adaptive_progression_feedback_intraset', { ...user, ...rating });
  const metric = { setting: 'system_of_measurement', option: 'metric' };
  await server.text('account_settings_update', { user_id: 100001, ...metric });
  const next_days = await Promise.all(
    Array.from({ length: 20 }, (_, day) => exercises(`2026-01-${String(day + 6).padStart(2, '0')}`)),
  );
  const again = next_days.flat().find(each => each.ex_id === press.ex_id)!;
  // 100 lb are 45.36 kg, so a mere conversion would fail. The weight has to be lower because the
  // set was rated too hard, and that rating was given before the units changed.
  expect(Number(again.protocol['1']!.weight)).toBeLessThan(45);
});

test('a missed workout that is trained after a change of units has the weights of before', async () => {
  const press = (await exercises()).find(each => each.protocol_type === 'set_rep')!;
  // The last such exercise isn't ticked itself. It comes back with the rest of the workout when
  // the first one is recorded, and its planned weight has to be converted on the way.
  const other = (await exercises()).findLast(each => each.protocol_type === 'set_rep')!;
  await server.text('workouts_missed_reoptimize', user);
  const metric = { setting: 'system_of_measurement', option: 'metric' };
  await server.text('account_settings_update', { user_id: 100001, ...metric });
  await tickAll(press);
  const again = (await exercises()).find(each => each.ex_id === other.ex_id)!;
  const kilograms = 0.45359237 * Number(other.protocol['1']!.weight);
  expect(Number(again.protocol['1']!.weight)).toBeCloseTo(kilograms, 2);
});

test('a change of units converts what was logged, and back to the same', async () => {
  const press = (await exercises()).find(each => each.protocol_type === 'set_rep')!;
  const ride = (await exercises()).find(each => each.protocol_type === 'time_distance')!;
  await tickAll({ ...press, protocol: { 1: { reps: '12', weight: '35' } } });
  await tickAll({ ...ride, protocol: { 1: { time: '12', distance: '2.5' } } });
  const pull_up = { type: '195', text: '100' } as const;
  await server.simulator.patch({ accounts: [{ user_id: 100001, preferences: [pull_up] }] });
  // The order matters, as the second round starts from the metric values of the first. 35 lb
  // become 15.876 kg; turned back from that rounded number they would be about 35.0006, yet
  // exactly 35 is expected. Distance and the number among the preferences are held to the same.
  for (const [option, weight, unit, distance, most] of [
    ['metric', '15.876', 'kg', '4.023', '45.359'],
    ['us_customary', '35', 'lb', '2.5', '100'],
  ]) {
    await server.text('account_settings_update', {
      user_id: 100001,
      setting: 'system_of_measurement',
      option: option!,
    });
    const day = await exercises();
    expect(day.find(each => each.ex_id === press.ex_id)!.protocol['1']!.weight).toBe(weight);
    expect(day.find(each => each.ex_id === ride.ex_id)!.protocol['1']!.distance).toBe(distance);
    // Read from the simulator's state, since the preference isn't part of a day's answer.
    const { preferences } = (await server.simulator.state()).accounts[0]!;
    expect(preferences.find(({ type }) => type === pull_up.type)!.text).toBe(most);
    const formats = JSON.parse(await server.text('stringtest_mobile_protocol_formats', { user_id: 100001 }));
    expect(formats).toContainEqual(
      expect.objectContaining({
        protocol_type: 'set_rep',
        measurement_name: 'weight',
        print_suffix_en: unit,
      }),
    );
  }
});

/*
 * Plays the phone against a running simulator: a test puts a known exercise into the Monday of one
 * account, sends the requests that the app would send, and reads the day again to see what became
 * of it. The first tests are about ratings, which change the sets still open. Then come
 * replacements, which have to keep what was done, and what these choices mean for the following
 * week. Requests are often sent twice or late, as a phone may do, and must then count once. The
 * server is started once and serves all tests.
 */
import { expect, test } from 'vitest';
import type { Exercise, ProtocolType, SetEntry } from '../protocol';
import { joints } from '../protocol/default_answers';
import { isRecorded } from '../protocol/sets';
import { findExercise } from './exercises';
import { findFitnessTest } from './fitness_tests';
import { serverForTests } from './test_server';

const monday = '2026-01-05';
const user = { user_id: 100001, date_holder: monday };
const weighted = { reps: '10', weight: '50' };
// A day later is for the upper body.
const server = await serverForTests('2026-01-04T08:00');

async function exercises(): Promise<Exercise[]> {
  // The first element of a day is no exercise, so it is left out. For the same reason the first
  // exercise is at index 1 where a reply is parsed directly.
  const [, ...list] = await server.day(monday);
  return list;
}

/** A day with one exercise of three sets, the first of them done. */
async function squatsWithOneDone(values: SetEntry, protocol_type: ProtocolType): Promise<void> {
  // Sets are numbered from 1. Only the first is recorded, so the second and third are what a
  // rating or a replacement can still change.
  const protocol = Object.fromEntries(['1', '0', '0'].map((recorded, i) => [i + 1, { ...values, recorded }]));
  // The place 7 is what later requests refer to, as ex_ord, ex_order or exOrder.
  const squat = { ex_id: 1, ex_ord: 7, ex_name: 'Squat', protocol_type, protocol };
  await server.simulator.patch({
    accounts: [{ user_id: 100001, days: { [monday]: { exercises: [squat] } } }],
  });
}

// The columns are rating, type, values of all sets, message and values expected for the open sets.
// Ratings go from 1, too easy, to 5, too hard; 3 changes nothing. Where the weight can't go lower
// or is too small for a step, the reps change instead: 45 stays and 10 reps become 8. Distance
// follows time at the same pace: 19 of 20 minutes make 2.375 of 2.5, rounded to 2.4.
test.each<[string, ProtocolType, SetEntry, string, SetEntry]>([
  ['1', 'set_rep', weighted, 'increased_weight', { ...weighted, weight: '60' }],
  ['4', 'set_rep', weighted, '', weighted],
  ['4', 'set_rep_bw', { reps: '8' }, '', { reps: '8' }],
  ['4', 'time_distance', { time: '20', distance: '2.5' }, 'decreased_time', { time: '19', distance: '2.4' }],
  ['5', 'set_rep', { reps: '10', weight: '5' }, 'decreased_reps', { reps: '8', weight: '5' }],
  ['5', 'set_rep', { reps: '10', weight: '45' }, 'decreased_reps', { reps: '8', weight: '45' }],
  ['2', 'set_rep_bw', { reps: '10' }, 'increased_reps', { reps: '11' }],
  ['1', 'set_rep', { reps: '10', weight: '10' }, 'increased_reps', { reps: '12', weight: '10' }],
  ['1', 'set_rep', { reps: '10', weight: '700' }, '', { reps: '10', weight: '700' }],
  ['2', 'isometric_hold', { duration: '30' }, 'increased_time', { duration: '35' }],
  ['5', 'time_distance', { time: '20', distance: '2.5' }, 'decreased_time', { time: '18', distance: '2.3' }],
  ['3', 'set_rep', weighted, '', weighted],
])('a rating of %s for %s changes the open sets, once', async (rating, type, values, message, expected) => {
  await squatsWithOneDone(values, type);
  const fields = { ...user, ex_order: 7, instanceNumber: 1, setDifficultyRating: rating };
  // The same request again must give the same reply and the same sets: 50 becomes 60, and not more
  // the second time.
  for (const _ of ['sent', 'sent again']) {
    const reply = await server.text('stringtest_adaptive_progression_feedback_intraset', fields);
    // The reply is the day as JSON with a list in single quotes right behind it. Splitting before
    // that list, by a lookahead, keeps it whole and leaves the first part fit for parsing.
    const [day, suffix] = reply.split(/(?=\[\{'user_message_id')/);
    expect(suffix).toBe(`[{'user_message_id':'${message}'}]`);
    const { protocol } = JSON.parse(day!)[1];
    // The first set is done, so it must keep its values whatever the rating says.
    expect(protocol).toMatchObject({ 1: values, 2: expected, 3: expected });
  }
});

test('a rating that arrives once more after that of the next set changes nothing', async () => {
  await squatsWithOneDone({ reps: '10', weight: '100' }, 'set_rep');
  // The last request is the first one again, with the same number and text, as if it had been held
  // up on its way.
  for (const [set, rating] of [
    [1, '1'],
    [2, '5'],
    [1, '1'],
  ] as const) {
    const order = { write_phone: 'p', write_about: `rating ${set}`, write_number: set };
    const rated = { ex_order: 7, instanceNumber: set, setDifficultyRating: rating, weightInLastSet: '100' };
    await server.text('stringtest_adaptive_progression_feedback_intraset', { ...user, ...order, ...rated });
  }
  // A tenth less than the 100 of the last set, as the rating of the second set asked for. If the
  // late copy counted, the third set would be made heavier again.
  expect((await exercises())[0]!.protocol[3]).toMatchObject({ weight: '90' });
});

test('a run in place of a ride is as long, and as far as one runs', async () => {
  const [ride, run] = [291, 284];
  const protocol = { 1: { recorded: '0', time: '30', distance: '9' } };
  const exercise = { ex_id: ride, ex_ord: 1, protocol_type: 'time_distance' as const, protocol };
  await server.simulator.patch({
    accounts: [{ user_id: 100001, days: { [monday]: { exercises: [exercise] } } }],
  });
  const change = { ...user, exOrder: 1, ex_id: ride, new_ex_id: run };
  await server.text('workouts_substitute_exercise_change_mobile_test', change);
  const { time, distance } = (await exercises())[0]!.protocol[1]!;
  // The time is taken over, but the 9 of the ride would be far too much for a run of 30 minutes,
  // so the distance is worked out anew.
  expect(time).toBe('30');
  expect(Number(distance)).toBeGreaterThan(2);
  expect(Number(distance)).toBeLessThan(4);
});

test('a ride in place of running and walking in turn is as long, and has no breaks', async () => {
  const [run, ride] = [284, 291];
  // These times are seconds: ten pieces of 60 and 90 make 1500, which is the 25 minutes expected
  // of the ride.
  const pieces = { recorded: '0', time: '60', active_rest: '90' };
  const exercise = {
    ex_id: run,
    ex_ord: 1,
    protocol_type: 'cardio_intervals' as const,
    prescribed_mod: 'moderate_aerobic' as const,
    protocol: Object.fromEntries(Array.from({ length: 10 }, (_, set) => [set + 1, pieces])),
  };
  await server.simulator.patch({
    accounts: [{ user_id: 100001, days: { [monday]: { exercises: [exercise] } } }],
  });
  const change = { ...user, exOrder: 1, ex_id: run, new_ex_id: ride };
  await server.text('workouts_substitute_exercise_change_mobile_test', change);
  const [{ protocol_type, protocol }] = (await exercises()) as [Exercise];
  // All pieces become one set, since a ride without breaks has nothing to alternate with.
  expect([protocol_type, Object.keys(protocol), protocol[1]!.time]).toEqual(['time_distance', ['1'], '25']);
});

test('in a circuit a rating changes the next rounds of that exercise, and another one takes the place of all', async () => {
  const round = (ex_ord: number, ex_id: number) => ({
    ex_ord,
    ex_id,
    protocol: { 1: { ...weighted, recorded: ex_ord === 1 ? '1' : '0' } },
  });
  // Each round of a circuit is a row of its own with a single set, so exercise 1 is at places 1
  // and 3, and only its first round is done.
  const rounds = [round(1, 1), round(2, 5), round(3, 1), round(4, 5)];
  await server.simulator.patch({
    accounts: [{ user_id: 100001, days: { [monday]: { exercises: rounds } } }],
  });
  const fields = { ...user, ex_order: 1, instanceNumber: 1, setDifficultyRating: '5' };
  await server.text('stringtest_adaptive_progression_feedback_intraset', fields);
  const weights = (await exercises()).map(({ protocol }) => protocol[1]!.weight);
  // Only the open round of the rated exercise gets lighter, from 50 to 45. The one that was done
  // and those of the other exercise stay.
  expect(weights).toEqual(['50', '50', '45', '50']);

  const change = { ...user, exOrder: 1, ex_id: 1, new_ex_id: 2 };
  await server.text('workouts_substitute_exercise_change_mobile_test', change);
  // Both places of exercise 1 go to the new one, although one place was named. The round that was
  // done is kept as a row at the end.
  expect((await exercises()).map(({ ex_id }) => ex_id)).toEqual([2, 5, 2, 5, 1]);
});

// After an easy set of 50 the next would be 60, less than the 85 planned, so nothing changes.
// After a hard one it is a tenth less than what was lifted, 45, and not a tenth less than 85.
test.each([
  ['easy changes none of the heavier ones', '1', '', '85'],
  ['hard makes them lighter', '4', 'decreased_weight', '45'],
])('a light first set that was %s', async (_, rating, message, weight) => {
  await squatsWithOneDone(weighted, 'set_rep');
  const sets = { 1: { ...weighted, recorded: '1' }, 2: { ...weighted, weight: '85', recorded: '0' } };
  const change = { ...user, ex_ord: 7, ex_id: 1, exPerfs: JSON.stringify(sets), modified_by_user: 2 };
  // The user's own change makes the second set heavier than the first before the rating arrives.
  await server.text('workouts_exercise_parameters_change_mobile_test2', change);
  const fields = { ...user, ex_order: 7, instanceNumber: 1, setDifficultyRating: rating };
  const reply = await server.text('stringtest_adaptive_progression_feedback_intraset', fields);
  expect(reply).toContain(`'user_message_id':'${message}'`);
  expect((await exercises())[0]!.protocol[2]).toMatchObject({ reps: '10', weight });
});

test('what a rating has changed is the plan of those sets from then on', async () => {
  await squatsWithOneDone({ ...weighted, planned_weight: '40' }, 'set_rep');
  const fields = { ...user, ex_order: 7, instanceNumber: 1, setDifficultyRating: '5' };
  await server.text('stringtest_adaptive_progression_feedback_intraset', fields);
  // An exact comparison, so that a planned_weight left over from before would make it fail.
  expect((await exercises())[0]!.protocol[2]).toEqual({ reps: '10', weight: '45', recorded: '0' });
});

/**
 * The answer is null for an exercise to which there are no alternatives, as for the unknown number
 * 5001 below.
 */
const alternativesTo = async (ex_id: number): Promise<{ ex_id: number; ex_name: string }[] | null> =>
  JSON.parse(await server.text('stringtest_workouts_switch_exercise_mobile', { ...user, ex_id }));

test('what takes the place of an exercise loads no spared joint, needs what is there, and has something of it', async () => {
  // The answers add up: from the spared knees on, the lists also have to suit the equipment that
  // was chosen before.
  const answer = (fieldName: string, selectionVal: string, category = '') =>
    server.text('stringtest_profile_preferences_update_mobile', {
      ...user,
      fieldName,
      selectionVal,
      category,
    });
  const offered = async (ex_id = 1) => (await alternativesTo(ex_id))?.map(({ ex_name }) => ex_name) ?? [];
  const floor_hyperextension = 190;
  expect(await offered(floor_hyperextension)).toEqual(expect.arrayContaining(['Superman', 'Dead Bug']));
  const [machine, lunge] = ['Leg Press', 'Dumbbell Lunge'];
  expect(await offered()).toEqual(expect.arrayContaining([machine, lunge]));
  await answer('equipment_group', '6');
  expect(await offered()).toContain(lunge);
  expect(await offered()).not.toContain(machine);
  await answer('knees', '1', 'joints_exclusion');
  const instead_of_squats = await offered();
  expect(instead_of_squats).toContain('Dumbbell Romanian Deadlift');
  expect(instead_of_squats).not.toContain(lunge);
  const heel_and_toe_walk = 1041;
  // Compared as a whole list, since exactly one replacement is left here.
  expect(await offered(heel_and_toe_walk)).toEqual(['Ankle Circles']);
  const [calf_machine, chest_stretch] = [261, 795];
  expect(await offered(calf_machine)).toContain('Standing Barbell Calf Raise');
  expect(await offered(chest_stretch)).toContain('Shoulder Stretch');
});

test.each(joints)('no plan, list of replacements or test loads %s that are switched off', async joint => {
  await server.simulator.patch({ tests_before_workout: 99 });
  const fields = { ...user, fieldName: joint, selectionVal: '1', category: 'joints_exclusion' };
  // Read before the joint is switched off, so that replacements are also asked for exercises that
  // load it.
  const before = await exercises();
  await server.text('stringtest_profile_preferences_update_mobile', fields);
  const path = 'stringtest_fitness_tests_load_for_adaptive_workout_mobile';
  const { tests_today } = JSON.parse(await server.text(path, user)) as { tests_today: object[] };
  // Each test is an object with its number as the key. Its levels are exercises themselves and
  // must spare the joint, too.
  const levels = tests_today.flatMap(test => findFitnessTest(Number(Object.keys(test)[0]))?.levels ?? []);
  const others = await Promise.all(before.map(({ ex_id }) => alternativesTo(ex_id)));
  const planned = [...(await exercises()), ...others.flatMap(list => list ?? [])].map(({ ex_id }) => ex_id);
  const loading = [...planned, ...levels].map(ex_id => findExercise(ex_id)!);
  // Preferences name joints in the plural and exercises in the singular, so "knees" is looked up
  // as "knee".
  expect(loading.filter(row => row.joints.includes(joint.slice(0, -1)))).toEqual([]);
});

test('an exercise is replaced by a comparable one at its place, and what was done of it stays', async () => {
  await squatsWithOneDone(weighted, 'set_rep');
  const offered = (await alternativesTo(1))!;
  expect(offered.length).toBeGreaterThan(3);
  expect(offered.map(each => each.ex_id)).not.toContain(1);
  expect(await alternativesTo(5001)).toBeNull();

  const { ex_id, ex_name } = offered[0]!;
  const change = { ...user, exOrder: 7, new_ex_id: ex_id };
  // The second time place 7 already has the new exercise. It must not be split again or lose a
  // set.
  for (const _ of ['sent', 'sent again']) {
    await server.text('workouts_substitute_exercise_change_mobile_test', change);
  }
  const day = await exercises();
  // Of three sets the two open ones go to the new exercise, while the one that was done stays in a
  // row of its own.
  expect(day.find(each => each.ex_ord === 7)).toMatchObject({ ex_id, ex_name, tot_inst: 2 });
  expect(day.filter(each => each.ex_id === 1)).toMatchObject([{ tot_inst: 1, protocol: { 1: weighted } }]);
});

test('an exercise that was replaced is offered again, and goes on where it was left', async () => {
  await squatsWithOneDone(weighted, 'set_rep');
  const [other] = (await alternativesTo(1))!;
  const replace = (ex_id: number, new_ex_id: number) =>
    server.text('workouts_substitute_exercise_change_mobile_test', { ...user, exOrder: 7, ex_id, new_ex_id });
  await replace(1, other!.ex_id);
  // The set that was done is corrected in between.
  const { ex_ord } = (await exercises()).find(({ ex_id }) => ex_id === 1)!;
  const done = { ...weighted, weight: '99', recorded: '1' };
  const fields = { ...user, ex_ord, ex_id: 1, exPerfs: JSON.stringify({ 1: done }), modified_by_user: 2 };
  await server.text('workouts_exercise_parameters_change_mobile_test2', fields);

  expect((await alternativesTo(other!.ex_id))!.map(({ ex_id }) => ex_id)).toContain(1);
  await replace(other!.ex_id, 1);
  const open = { ...weighted, recorded: '0' };
  const day = (await exercises()).map(({ ex_id, ex_ord, protocol }) => ({ ex_id, ex_ord, protocol }));
  // Both rows are one again at the old place. The correction to 99 stays with the set that was
  // done, and the open ones go on with 50.
  expect(day).toEqual([{ ex_id: 1, ex_ord: 7, protocol: { 1: done, 2: open, 3: open } }]);
});

test('a user who goes back to what was replaced has no more sets than before', async () => {
  await squatsWithOneDone(weighted, 'set_rep');
  const [squat, press] = [1, 3];
  const replace = (ex_id: number, new_ex_id: number) =>
    server.text('workouts_substitute_exercise_change_mobile_test', { ...user, exOrder: 7, ex_id, new_ex_id });
  await replace(squat, press);
  // The first of the two sets taken over by the press is done, the second is still open.
  const exPerfs = JSON.stringify({ 1: { ...weighted, recorded: '1' }, 2: weighted });
  const fields = { ...user, ex_ord: 7, ex_id: press, exPerfs, modified_by_user: 2 };
  await server.text('workouts_exercise_parameters_change_mobile_test2', fields);
  await replace(press, squat);
  const sets = (await exercises()).map(({ ex_id, protocol }) => [
    ex_id,
    ...Object.values(protocol).map(isRecorded),
  ]);
  // Three sets as at the beginning: one squat done, one press done, and one squat left. Giving
  // back both open sets would make four.
  expect(sets).toEqual([
    [squat, true, false],
    [press, true],
  ]);
});

test('a user who goes back to what was replaced before its first set still begins with the light one', async () => {
  const [squat, press] = [1, 3];
  const open = (weight: string): SetEntry => ({ reps: '10', weight, recorded: '0' });
  // None of the sets is done, and the first is lighter than the others, as a warm-up would be.
  const protocol = { 1: open('40'), 2: open('70'), 3: open('70') };
  const exercise = { ex_id: squat, ex_ord: 7, ex_name: 'Squat', protocol_type: 'set_rep' as const, protocol };
  await server.simulator.patch({
    accounts: [{ user_id: 100001, days: { [monday]: { exercises: [exercise] } } }],
  });
  const replace = (ex_id: number, new_ex_id: number) =>
    server.text('workouts_substitute_exercise_change_mobile_test', { ...user, exOrder: 7, ex_id, new_ex_id });
  await replace(squat, press);
  const exPerfs = JSON.stringify({ 1: { ...weighted, recorded: '1' }, 2: weighted, 3: weighted });
  const fields = { ...user, ex_ord: 7, ex_id: press, exPerfs, modified_by_user: 2 };
  await server.text('workouts_exercise_parameters_change_mobile_test2', fields);
  await replace(press, squat);
  const [back] = await exercises();
  // One of three sets was used up by the press, so two come back. It is a heavy one that goes, not
  // the light one at the front.
  expect(Object.values(back!.protocol).map(({ weight }) => weight)).toEqual(['40', '70']);
});

async function nextWeek(): Promise<number[]> {
  // From the 6th to the 12th, the seven days after the Monday that the tests change, so that only
  // planned days are read.
  const dates = Array.from({ length: 7 }, (_, day) => `2026-01-${String(day + 6).padStart(2, '0')}`);
  const days = await Promise.all(dates.map(date => server.day(date)));
  return days.flatMap(([, ...list]) => (list as Exercise[]).map(({ ex_id }) => ex_id));
}

test('what was replaced twice by the same exercise comes as that one, until it is chosen again', async () => {
  const [squat, press, lunge] = [1, 3, 2];
  const replace = (date_holder: string, ex_id: number, new_ex_id: number) =>
    server.text('workouts_substitute_exercise_change_mobile_test', {
      ...user,
      date_holder,
      exOrder: 7,
      ex_id,
      new_ex_id,
    });
  // A function, so that each of the two days has an object of its own.
  const day = () => ({ exercises: [{ ex_id: squat, ex_ord: 7, protocol: { 1: weighted } }] });
  const days = { '2026-01-02': day(), [monday]: day() };
  await server.simulator.patch({ accounts: [{ user_id: 100001, days }] });
  await replace('2026-01-02', squat, press);
  // A single replacement may be just for that day, so the squat is still planned.
  expect(await nextWeek()).toContain(squat);
  await replace(monday, squat, press);
  expect(await nextWeek()).toContain(press);
  expect(await nextWeek()).not.toContain(squat);
  // The replacement can be replaced in its turn, and that takes two times again.
  await replace('2026-01-02', press, lunge);
  await replace(monday, press, lunge);
  expect(await nextWeek()).toContain(lunge);
  expect(await nextWeek()).not.toContain(press);
  // Going back to the squat takes only one choice, unlike leaving it.
  await replace(monday, lunge, squat);
  expect(await nextWeek()).toContain(squat);
});

test('what was too much and gave way to another exercise comes back only by choice', async () => {
  await squatsWithOneDone(weighted, 'set_rep');
  expect(await nextWeek()).toContain(1);
  const rating = { ...user, ex_order: 7, instanceNumber: 1, setDifficultyRating: '5' };
  await server.text('stringtest_adaptive_progression_feedback_intraset', rating);
  // The rating alone doesn't remove the exercise from the plan; it takes the replacement that
  // follows. That one is enough here, where without such a rating it takes two.
  expect(await nextWeek()).toContain(1);
  const change = { ...user, exOrder: 7, ex_id: 1, new_ex_id: 2 };
  await server.text('workouts_substitute_exercise_change_mobile_test', change);
  expect(await nextWeek()).not.toContain(1);
  // Adding the exercise by hand counts as choosing it again.
  const added = { ...user, exId: 1, exOrder: 40, protocol: 'set_rep', modified_by_user: 4 };
  await server.text('workouts_exercise_search_add_mobile', { ...added, protocolStoreData: '{"1":{}}' });
  expect(await nextWeek()).toContain(1);
});

test('a user who goes on with an exercise after all, before the phone knows of the other one, has each set once', async () => {
  await squatsWithOneDone(weighted, 'set_rep');
  const change = { ...user, exOrder: 7, ex_id: 1, new_ex_id: 2 };
  await server.text('workouts_substitute_exercise_change_mobile_test', change);
  // The phone still has the old row with all three sets, of which the server already keeps the
  // first apart as done.
  const sets = { 1: { ...weighted, recorded: '1' }, 2: { ...weighted, recorded: '1' }, 3: weighted };
  const fields = { ...user, ex_ord: 7, ex_id: 1, exPerfs: JSON.stringify(sets), modified_by_user: 2 };
  await server.text('workouts_exercise_parameters_change_mobile_test2', fields);
  // The sets may be spread over several rows, so they are counted across all of them. Two are
  // done; a third would be the first set stored twice.
  const squats = (await exercises()).filter(each => each.ex_id === 1);
  const done = squats.flatMap(each => Object.values(each.protocol)).filter(set => set.recorded === '1');
  expect(done).toHaveLength(2);
});

test('an added exercise of which nothing was done leaves its place to another one', async () => {
  // None of its sets is recorded, so no row has to stay behind for it, unlike for an exercise with
  // a set done.
  const added = { ...user, exId: 1, exOrder: 40, protocol: 'set_rep', modified_by_user: 4 };
  await server.text('workouts_exercise_search_add_mobile', { ...added, protocolStoreData: '{"1":{}}' });
  const change = { ...user, exOrder: 40, new_ex_id: 2 };
  await server.text('workouts_substitute_exercise_change_mobile_test', change);
  const rows = (await exercises()).filter(each => each.ex_phase_class === 'added_exercises');
  expect(rows.map(each => each.ex_id)).toEqual([2]);
});

test('an excluded exercise is listed by its name', async () => {
  // Only the number is sent, so the name in the list has to come from the server.
  await server.text('profile_exercise_exclusion_new', { ...user, ex_id: 9 });
  const list = JSON.parse(await server.text('profile_exercise_exclusions_load_mobile', user));
  expect(list).toEqual([{ ex_id: 9, ex_name: 'Barbell Bench Press' }]);
});

test('a track is a sound that a browser plays, another for each name', async () => {
  const load = async (name: string) => {
    const reply = await fetch(`${server.address}/Audio/Music/${name}.aac`);
    return { type: reply.headers.get('content-type'), sound: Buffer.from(await reply.arrayBuffer()) };
  };
  const [first, second] = [await load('recharge'), await load('moose')];
  expect(first.type).toBe('audio/wav');
  // In a WAV file with the usual header of 44 bytes, the four at 40 hold the length of the sound
  // data, lowest byte first. It has to match what really follows, or a player may stop early or
  // refuse the file.
  expect(first.sound.readUInt32LE(40)).toBe(first.sound.length - 44);
  expect(first.sound.equals(second.sound)).toBe(false);
  expect((await fetch(`${server.address}/Audio/Music/nothing.aac`)).status).toBe(404);
});

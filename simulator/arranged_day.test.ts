import { expect, test } from 'vitest';
import type { Exercise, Sets, WeekExercise } from '../protocol';
import { serverForTests } from './test_server';

const monday = '2026-01-05';
const user = { user_id: 100001, date_holder: monday };
// A day later is for the upper body.
const server = await serverForTests('2026-01-04T08:00');

async function exercises(): Promise<Exercise[]> {
  const [, ...list] = await server.day(monday);
  return list;
}

function send({ ex_ord, ex_id, protocol }: Exercise, sets: Sets = protocol): Promise<string> {
  const fields = { ...user, ex_ord, ex_id, exPerfs: JSON.stringify(sets), modified_by_user: 2 };
  return server.text('workouts_exercise_parameters_change_mobile_test2', fields);
}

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
  const [replaced, removed, typed, longer] = liftsOf(await exercises());
  const heavy = { ...typed!.protocol, 2: { ...typed!.protocol[2]!, weight: '99' } };
  const one_more = { ...longer!.protocol, [longer!.tot_inst + 1]: longer!.protocol[1]! };
  const arrange = async () => {
    const change = { ...user, exOrder: replaced!.ex_ord, ex_id: replaced!.ex_id, new_ex_id: 187 };
    await server.text('workouts_substitute_exercise_change_mobile_test', change);
    await remove(removed!);
    await send(typed!, heavy);
    await send(longer!, one_more);
  };
  for (const step of is_late ? [give, arrange] : [arrange, give]) await step();

  const day = await exercises();
  expect(idsOf(day)).toContain(187);
  expect(idsOf(day)).not.toContain(replaced!.ex_id);
  expect(idsOf(day)).not.toContain(removed!.ex_id);
  const setsOf = ({ ex_id }: Exercise) =>
    day.filter(each => each.ex_id === ex_id).map(({ protocol }) => protocol);
  expect(setsOf(typed!)).toEqual([heavy]);
  expect(setsOf(longer!)).toEqual([one_more]);
  expect(new Set(day.map(({ ex_ord }) => ex_ord)).size).toBe(day.length);
});

test('a new plan has nothing in the place of what is done already', async () => {
  const namesOf = (list: Exercise[]) => list.map(({ ex_name }) => ex_name);
  const before = await exercises();
  const press = before.find(({ ex_name }) => ex_name === 'Barbell Bench Press')!;
  const done = Object.entries(press.protocol).map(([number, set]) => [number, { ...set, recorded: '1' }]);
  await send(press, Object.fromEntries(done));
  await answer('equipment_group', '1');
  const after = namesOf(await exercises());
  expect(after).toContain('Machine Shoulder Press');
  expect(after).not.toContain('Machine Chest Press');
  expect(after).toHaveLength(before.length);
});

test('what has become impossible goes, unless it is begun, and is as it was once it is possible again', async () => {
  const [begun, typed] = liftsOf(await exercises());
  await send(begun!, { 1: { ...begun!.protocol[1]!, recorded: '1' }, 2: begun!.protocol[2]! });
  const heavy = { ...typed!.protocol, 2: { ...typed!.protocol[2]!, weight: '99' } };
  await send(typed!, heavy);
  await goTo('home');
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
  await add(bench_press, 30);
  await goTo('home');
  await add(113, 30);
  await goTo('gym');
  const day = await exercises();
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
  await answer('exclude_flexibility', '1');
  const after = await exercises();
  expect(after.length).toBeLessThan(before.length);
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
  // The coach has heard of something on the day itself.
  await server.simulator.clock('2026-01-05T08:00');
  await answers['another goal']();
  await goTo('home');
  expect(idsOf(await exercises())).not.toEqual(idsOf(foreseen));
  await remove(foreseen[1]!);
  const left = foreseen.filter((_, place) => place !== 1);
  const shown = JSON.stringify(left.map(({ ex_ord, ex_id }) => [ex_ord, ex_id]));
  for (const { ex_ord, ex_id, protocol } of left) {
    const done = Object.entries(protocol).map(([number, set]) => [number, { ...set, recorded: '1' }]);
    const exPerfs = JSON.stringify(Object.fromEntries(done));
    const sets = { ...user, ex_ord, ex_id, exPerfs, modified_by_user: 2, shown };
    await server.text('workouts_exercise_parameters_change_mobile_test2', sets);
  }
  const day = await exercises();
  expect(day.map(({ ex_ord, ex_id }) => [ex_ord, ex_id])).toEqual(JSON.parse(shown));
  expect(day.every(({ protocol }) => Object.values(protocol).every(set => set.recorded === '1'))).toBe(true);
});

test('a workout that is begun as it was brings back what the user had made of it, once', async () => {
  const before = await exercises();
  const [typed, ticked] = liftsOf(before);
  const heavy = { ...typed!.protocol, 2: { ...typed!.protocol[2]!, weight: '99' } };
  await send(typed!, heavy);
  await goTo('home');
  expect(idsOf(await exercises())).not.toContain(typed!.ex_id);
  const done = { ...ticked!.protocol, 1: { ...ticked!.protocol[1]!, recorded: '1' } };
  const shown = JSON.stringify(before.map(({ ex_ord, ex_id }) => [ex_ord, ex_id]));
  const { ex_ord, ex_id } = ticked!;
  const sets = { ...user, ex_ord, ex_id, exPerfs: JSON.stringify(done), modified_by_user: 2, shown };
  await server.text('workouts_exercise_parameters_change_mobile_test2', sets);
  const setsOfTyped = async () =>
    (await exercises()).filter(each => each.ex_id === typed!.ex_id).map(({ protocol }) => protocol);
  expect(await setsOfTyped()).toEqual([heavy]);
  await goTo('gym');
  expect(await setsOfTyped()).toEqual([heavy]);
});

test('a workout that has begun keeps its plan, and gets what another phone does by an earlier one', async () => {
  const earlier = await exercises();
  await answers['another goal']();
  await goTo('home');
  const before = await exercises();
  const isIn = (list: Exercise[], { ex_ord, ex_id }: Exercise) =>
    list.some(each => each.ex_ord === ex_ord && each.ex_id === ex_id);
  const shared = before.find(each => isIn(earlier, each))!;
  const other = earlier.find(each => !idsOf(before).includes(each.ex_id))!;
  const doneOf = ({ protocol }: Exercise) => ({ ...protocol, 1: { ...protocol[1]!, recorded: '1' } });
  await send(shared, doneOf(shared));
  const { ex_ord, ex_id } = other;
  const shown = JSON.stringify(earlier.map(each => [each.ex_ord, each.ex_id]));
  const sets = { ...user, ex_ord, ex_id, exPerfs: JSON.stringify(doneOf(other)), modified_by_user: 2, shown };
  const answer = await server.text('workouts_exercise_parameters_change_mobile_test2', sets);
  // The other phone is to show it, too.
  expect(answer).toContain('other_rounds');
  expect(idsOf(await exercises()).sort()).toEqual([...idsOf(before), ex_id].sort());
});

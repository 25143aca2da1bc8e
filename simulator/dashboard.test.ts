/*
 * Logs workouts, food and health data through a test server and checks the charts that
 * dashboard_data_wenlo counts from them. The tests share one server, one user and a clock first
 * set to noon of a fixed day, from which the expected dates follow. They read through charts(),
 * which parses the answer. The cases go from an empty account over single entries to a whole past,
 * a break after it, and names that hold markup.
 */
import { expect, test } from 'vitest';
import type { ExerciseTree } from '../protocol';
import { serverForTests } from './test_server';

const today = '2026-01-05';
const user = { user_id: 100001, date_holder: today };
const server = await serverForTests(`${today}T12:00:00`);

interface Day {
  value: number;
}
/**
 * The members typed as string are JSON inside the JSON answer, so a test parses them a second
 * time. Charts that aren't named here come out as unknown and need a cast.
 */
interface Charts extends Record<string, unknown> {
  train: Record<string, Day>;
  calories: Record<string, Day>;
  exercise_totals_by_class: string;
  exercise_types_hierarchical: string;
  nutrition_pie: string;
}

async function charts(): Promise<Charts> {
  return JSON.parse(await server.text('dashboard_data_wenlo', user)).dashboard_data;
}

test('an account without a past has the forms that mean no data', async () => {
  // Of the training charts only muscle_grades is there without sets; the others are absent, not
  // empty.
  expect(await charts()).toEqual({
    train: {},
    sleep: {},
    steps: {},
    calories: {},
    muscle_grades: [{}],
    nutrition_pie: null,
    nutrition_stacked: [],
    nutrient_totals_by_food: 'null',
    weight_and_body_fat: { dataByTopic: [] },
    heart_rate: null,
    sleep_cycles: [],
  });
});

// At noon, 13 hours ahead is 01:00 on the next day, and 5 hours behind is 07:00 on the same day.
test.each([
  ['13.00', '2026-01-06'],
  ['-5.00', today],
])('the latest day is the one that the user has: %s', async (time_zone, latest) => {
  await server.text('save_core_user_data_once', { ...user, time_zone });
  // The run is needed because train stays {} until some day has a value above 0, and then there
  // would be no last key to read.
  const run = { ex_ord: 99, ex_id: 285, protocolType: 'time_distance', modified_by_user: 4 };
  const exPerfs = JSON.stringify({ 1: { recorded: '1', time: '30', distance: '5' } });
  await server.text('workouts_exercise_parameters_change_mobile_test2', { ...user, ...run, exPerfs });
  expect(Object.keys((await charts()).train).at(-1)).toBe(latest);
});

test('a set and a food count as soon as they are logged', async () => {
  const [, ...exercises] = await server.day(today);
  const press = exercises.find(each => each.protocol_type === 'set_rep')!;
  const ex_perfs = JSON.stringify({ 1: { recorded: '1', reps: '8', weight: '50' } });
  const sets = { ex_ord: press.ex_ord, ex_id: press.ex_id, exPerfs: ex_perfs };
  await server.text('workouts_exercise_parameters_change_mobile_test2', { ...user, ...sets });
  const egg = { NDB_no: 1123, serving_number: 2, serving_type: 'large', weight: 50 };
  await server.text('nutrition_add_to_food_log', { ...user, ...egg });
  const data = await charts();
  // Two servings of 50 make 100 of egg, whose nutrient 208 gives the 143.
  expect([data.train[today]!.value, data.calories[today]!.value]).toEqual([2, 143]);
  expect(JSON.parse(data.time_series_pure_json as string)).toEqual({
    [press.ex_id]: [
      { date: today, prot_type: 'set_rep', primaryValue: '50', secondaryValue: '8', reps: '8', weight: '50' },
    ],
  });
  // The text comes without its outer brackets, so they are put back before parsing. The slices add
  // up to 139 and not to 143, as they are worked out from carbs, fat and protein instead of being
  // read from nutrient 208.
  expect(JSON.parse(`[${data.nutrition_pie}]`)).toEqual([
    { label: 'Carbs', value: 3 },
    { label: 'Fats', value: 86 },
    { label: 'Protein', value: 50 },
  ]);
});

test('what the phone has measured comes back: steps, minutes asleep, and the heart in thousandths', async () => {
  const series = { steps_record: { [today]: 8000 }, sleep_record: { [today]: 450.4 } };
  const sent = Object.entries(series).map(([name, days]) => [name, JSON.stringify(days)]);
  await server.text('stringtest_healthdata_save_bulk', { ...user, ...Object.fromEntries(sent) });
  const { steps, sleep, heart_rate } = await charts();
  expect([steps, sleep]).toMatchObject([{ [today]: { value: 8000 } }, { [today]: { value: 450 } }]);
  // With 8000 steps and about 450 minutes asleep, pct50 is 1000 * (64 + 8 * 0.7 + 0.5), about
  // 70,100. A precision of -3 allows a difference below 500. The array must have exactly one
  // entry, since days without both steps and sleep are left out.
  expect(heart_rate).toMatchObject({ raw_data: [{ pct50: expect.closeTo(70_000, -3) }] });
});

test('a walk that the user adds is aerobic', async () => {
  const walk = { exId: 285, exName: 'Walking', exOrder: 1, exType: 'endurance', protocol: 'time_distance' };
  const protocolStoreData = JSON.stringify({ 1: { recorded: '1', time: '40' } });
  await server.text('workouts_exercise_search_add_mobile', { ...user, ...walk, protocolStoreData });
  const radar = (await charts()).radar_data as { area: string; value: number }[];
  expect(radar.filter(each => each.value > 0)).toEqual([{ area: 'aerobic', value: 100 }]);
});

test('twelve weeks are the same each time and fill every chart', async () => {
  await server.simulator.past();
  const data = await charts();
  // Four daily series, eight training charts, four of nutrition and three of the body.
  expect(Object.keys(data)).toHaveLength(19);
  // The forms for no data, such as {}, [{}] or { dataByTopic: [] }, all take fewer than 40
  // characters as JSON.
  expect(Object.values(data).filter(value => !value || JSON.stringify(value).length < 40)).toEqual([]);
  const radar = data.radar_data as { area: string; value: number }[];
  expect(radar.filter(each => each.value === 0)).toEqual([]);

  const totals = JSON.parse(data.exercise_totals_by_class);
  // Only nodes with children have totals, so the leaves, which are muscles, are left out of the
  // comparison.
  const inner = (node: ExerciseTree): string[] =>
    node.children ? [node.id, ...node.children.flatMap(inner)] : [];
  expect(Object.keys(totals).sort()).toEqual(inner(JSON.parse(data.exercise_types_hierarchical)).sort());

  const [, first] = await server.day('2026-01-04');
  expect(first!.protocol['1']!.recorded).toBe('1');
  // The same clock has to be set again, because the dates of the charts depend on it.
  await server.simulator.reset({}, `${today}T12:00:00`);
  await server.simulator.past();
  expect(await charts()).toEqual(data);
});

test.each([
  ['three weeks', '2026-01-26'],
  ['four months', '2026-05-04'],
])('after a break of %s the charts are those of the last weeks before it', async (_, later) => {
  await server.simulator.past();
  await server.simulator.clock(`${later}T12:00:00`);
  const after = await charts();
  // On 2026-01-26 the usual 15 days would begin on 2026-01-12. The last workout is older than
  // that, so the window moves back to end on its day.
  expect(Object.keys(after.train).at(-1)).toBe('2026-01-04');
  const empty = Object.entries(after).filter(([, value]) => !value || JSON.stringify(value).length < 40);
  expect(empty).toEqual([]);
});

test('hostile names reach the texts that hold JSON', async () => {
  await server.simulator.past();
  await server.simulator.hostile('texts');
  const data = await charts();
  const [exercise] = Object.values(JSON.parse(data.exercise_totals_by_class).all) as { name: string }[];
  expect(exercise!.name).toContain('<img');
  expect(Object.values(data.name_values_all_ex_array as object)[0]).toContain('<img');
  // nutritionCharts writes the fixed word Carbs here, so the markup comes from the hostile mode,
  // and the text must still parse with it.
  expect(JSON.parse(`[${data.nutrition_pie}]`)[0].label).toContain('<img');
});

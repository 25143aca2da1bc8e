/*
 * Checks that writes kept in a phone's storage still reach the server after an update. One test
 * fills a simulated phone with the entries of a JSON fixture, starts the app and looks at what
 * arrived in the simulated account; the other compares the field names of each kind of write with
 * a recorded list. Both launch through `start`, which defines the account and nutrition writes
 * before it reads the kept ones and replays them.
 */
import { expect, test, vi } from 'vitest';
import { NodePhone } from '../../tests/node_phone';
import { startDay } from '../../tests/phone_day';
import released from '../common/stored/released.json';
import stored from './stored_writes.json';

const day = '2026-03-09';

vi.stubGlobal('s', { workout_phase_added_exercises: 'Added Exercises', basic_words_food_serving: 'serving' });
vi.stubGlobal('document', { getElementById: () => null });

async function start() {
  const app = await startDay({ day });
  (await import('../account/account_settings')).defineAccountWrites();
  (await import('../nutrition/nutrition_writes')).defineNutritionWrites();
  app.readKeptWrites();
  app.replayWrites();
  return app;
}

test('what a phone has kept with an earlier release reaches the server after the update', async () => {
  const phone = new NodePhone<Awaited<ReturnType<typeof start>>>(Date.parse(`${day}T12:00`));
  // Must come before `phone.open`, because `start` reads the kept writes during the launch. Texts
  // go in as they are: `JSON.stringify` would put a second pair of quotes round them.
  for (const [key, value] of Object.entries(stored)) {
    phone.storage.setItem(key, typeof value === 'string' ? value : JSON.stringify(value));
  }
  const app = await phone.open(start);
  await phone.pass(20_000);
  expect([app.unsentCount(), app.hasUnsentWrites()]).toEqual([0, false]);
  const account = phone.world.accounts[0]!;
  const { exercises = [], ...workout } = account.days[day]!;
  expect(exercises.find(({ ex_ord }) => ex_ord === 3)?.protocol).toMatchObject({ 1: { recorded: '1' } });
  expect(exercises.find(({ ex_ord }) => ex_ord === 31)?.ex_id).toBe(285);
  expect(exercises.find(({ ex_ord }) => ex_ord === 4)?.ex_id).toBe(2);
  expect(workout).toMatchObject({ completed: true, sore_muscles: ['calves'] });
  expect(account.days['2026-03-10']?.minutes).toBe(20);
  // The whole list is compared, so a food that arrives twice or out of order fails, too.
  expect(account.food_log[day]?.map(food => food.NDB_no)).toEqual([1003, 20045]);
  expect(account.custom_foods.map(food => food.food_name)).toEqual(['Soup']);
  expect(account.exclusions).toEqual([12]);
  expect(account.equipment).toContain(7);
  expect(account.account_settings.music_genre).toBe('rock');
  const answers = new Map(account.preferences.map(({ type, text }) => [type, text]));
  expect([answers.get('goal'), answers.get('cuisine_filter_greek')]).toEqual(['bulk', '0']);
});

test('each write goes on having the fields under which phones have kept it', async () => {
  await new NodePhone(Date.parse(`${day}T12:00`)).open(start);
  const { recordType } = await import('../platform/data/record');
  // `add_food_local` gives `add_food`; a key without that ending gives an empty list, which
  // `flatMap` drops.
  const kinds = Object.keys(stored).flatMap(key => /^(\w+)_local$/.exec(key)?.[1] ?? []);
  const fields = kinds.map(kind => [kind, [...recordType(kind).fields.keys()].join(' ')]);
  // A new field goes into that list. None leaves it.
  expect(Object.fromEntries(fields)).toEqual(released.writes);
});

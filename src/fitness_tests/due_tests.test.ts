/*
 * Checks when the server is asked for the day's tests, and what an answer changes in the stores
 * and in storage. The clock is fixed and idle work runs at once, so an offer can be followed to
 * its end. What is stored outlives a single call, and several cases call repeatedly to see what
 * the earlier offer left behind.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { bindAlone } from '../../tests/stand_ins';
import { decodeReply } from '../net/request';
import { findStore } from '../platform/data';
import { beginIdleWork } from '../platform/idle';
import { readStored, removeStored, writeStored } from '../platform/storage';
import { offerCheck } from '../training/session/kept';
import * as due_tests from './due_tests';
import { createDueTestStore, createTestStores, type FitnessTest } from './test_records';

const today = new Date(2026, 0, 5, 9);
const yesterday = new Date(2026, 0, 4, 9);
/**
 * Shaped like the server's answer: due(148) has tests_today of [{"148":"0"}]. The tests come
 * without a picture and the details as null, which must count as no rows.
 */
const due = (...tests: number[]) => ({
  tests_today: tests.map(id => ({ [id]: '0' })),
  test_data_main: tests.map(id => ({ id, name: 'Push-up' })),
  test_data_details: null,
});

let reply: unknown;
const post = vi.fn(async () => ({ ok: reply !== 'lost', text: JSON.stringify(reply) }));
const addTestCheck = vi.fn();
const offered = () => addTestCheck.mock.calls.length;

/** Until the page with the tests is there, too. */
async function offerDueTests(): Promise<void> {
  await due_tests.offerDueTests();
  // offerDueTests does not wait for the idle work that imports the page's code, so its own promise
  // resolves too early to count offers.
  await vi.dynamicImportSettled();
}

beforeEach(() => {
  vi.useFakeTimers({ now: today });
  vi.stubGlobal('requestIdleCallback', (run: () => void) => run());
  beginIdleWork();
  for (const key of ['fitness_tests_first_date', 'registration_date', 'tests_today', 'fit_test_prompt_today'])
    removeStored(key);
  removeStored('fitness_tests_adaptive');
  post.mockClear();
  addTestCheck.mockClear();
  // addCheck is the real offerCheck, so an offer is remembered between calls. The training counts
  // as open, since otherwise the tests would not be opened once their code is there.
  bindAlone({
    net: { post, decodeReply },
    checks: { addTestCheck },
    preferences: { followAnswers: () => () => {} },
    workout: { addCheck: offerCheck, isTrainingOpen: () => true },
  });
  createTestStores();
  createDueTestStore();
  findStore('fitness_tests_adaptive')!.replaceAll([]);
});

// Only the number of requests matters here, so the reply offers nothing.
test.each([
  ['has a reminder for later today', 'fitness_tests_first_date', String(new Date(2026, 0, 5, 18)), 0],
  ['had a reminder yesterday', 'fitness_tests_first_date', String(yesterday), 1],
])('who %s is asked accordingly', async (_, key, value, requests) => {
  reply = false;
  writeStored(key, value);
  await offerDueTests();
  expect(post).toHaveBeenCalledTimes(requests);
});

test.each([[false], [''], ['<html>'], [null], [{ tests_today: [] }], [{ tests_today: { 148: '0' } }]])(
  '%j offers nothing, and takes back nothing that was offered earlier today',
  async given => {
    reply = given;
    await offerDueTests();
    expect([offered(), readStored('fit_test_prompt_today')]).toEqual([0, null]);
    reply = due(148);
    await offerDueTests();
    // Emptied to show that the test comes back although the next reply brings none. The offer made
    // before still holds, so the tests are opened a second time: two offers, one test in the
    // store.
    findStore('fitness_tests_adaptive')!.replaceAll([]);
    reply = given;
    await offerDueTests();
    expect([offered(), findStore('fitness_tests_adaptive')!.count()]).toEqual([2, 1]);
  },
);

test('the tests of the day have a picture, though the server names none', async () => {
  reply = due(148, 9999);
  await offerDueTests();
  const pictures = findStore<FitnessTest>('fitness_tests_adaptive')!.records();
  expect(pictures.map(test => test.get('img_url'))).toEqual(['148', 'x-noimage']);
});

// The second list comes on the same day and must not replace the stored 148. On the next day the
// old offer has lapsed, so the same reply, 847 and 910, is stored.
test("the day's first list holds for the day", async () => {
  for (const tests of [[148], [847, 910]]) {
    reply = due(...tests);
    await offerDueTests();
  }
  expect(readStored('tests_today')).toBe('[{"148":"0"}]');
  vi.setSystemTime(new Date(2026, 0, 6));
  await offerDueTests();
  expect(readStored('tests_today')).toBe('[{"847":"0"},{"910":"0"}]');
});

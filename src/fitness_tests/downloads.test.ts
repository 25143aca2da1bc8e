/*
 * Checks how the downloads fill the stores of tests and levels, with a server played by lists of
 * replies. Each case sets the replies it needs, runs a download and reads the stores back. The
 * counting of failures and the decoding are the real ones, so the retry is tested along with them.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { bindAlone } from '../../tests/stand_ins';
import { clearFailures, countFailure, decodeReply } from '../net/request';
import { findStore } from '../platform/data';
import { readStored, writeStored } from '../platform/storage';
import { downloadMissingTests, downloadTests, downloadVerdict } from './downloads';
import { createTestStores, type FitnessTest, type FitnessTestDetail } from './test_records';

/** What the server answers, by the script's name: the last answer again and again. */
let replies: Record<string, string[]>;
const post = vi.fn(async (script: string) => {
  const list = replies[script.match(/main|details|passfail/)![0]]!;
  // Replies are used up until one is left, which then repeats. This lets one 'cut' stand for a
  // server that keeps failing.
  const text = list.length > 1 ? list.shift()! : list[0]!;
  return { ok: text !== 'cut', text };
});

const tests = () =>
  findStore<FitnessTest>('fitness_tests_main')!
    .records()
    .map(record => record.data());
const rows = () =>
  findStore<FitnessTestDetail>('fitness_tests_details')!
    .records()
    .map(row => row.get('i'));

beforeEach(() => {
  writeStored('fitness_tests_details', '');
  // The last two rows lack a family or a name, and the catalogue must drop them. The first has its
  // id as a string, which has to come out as a number.
  replies = {
    main: [
      JSON.stringify([
        { id: '148', name: 'Push-Up Test', img_url: 'x', failed: true, family: 'strength' },
        { id: 7777, name: 'Zulu', family: 'strength' },
        { id: 69, name: 'Of no group' },
        { id: 106, family: 'strength' },
      ]),
    ],
    details: ['[{"i":"5","id":"148"}]'],
  };
  // whenServerIsWell does nothing here, so a download that has given up does not start again
  // within the test.
  bindAlone({
    net: { post, countFailure, clearFailures, decodeReply, whenServerIsWell: vi.fn() },
  });
  createTestStores();
  findStore('fitness_tests_details')!.replaceAll([]);
});

test('the catalogue comes with a heading, and with the pictures that the app has', async () => {
  await downloadTests();
  expect(tests().map(({ id, img_url }) => [id, img_url])).toEqual([
    ['list_header', 'x-noimage'],
    [148, '148'],
    [7777, 'x-noimage'],
  ]);
  replies.passfail = ['false'];
  await downloadVerdict('148');
  expect(tests()[1]!.failed).toBe(false);
});

// An error page arrives as a good reply but does not decode to a list, so it counts as a failure
// too. The counter must be gone at the end, as the next case would otherwise begin with failures
// already counted.
test.each([
  ['the second try', ['cut', '[{"i":6}]'], [6]],
  ['the phone, after two failures', ['cut', 'cut'], [9]],
  ['the phone, when the server answers with an error page', ['<html>'], [9]],
])('levels come from %s', async (_, details, expected) => {
  writeStored('fitness_tests_details', '[{"i":9}]');
  replies.details = details;
  await downloadTests();
  expect([rows(), readStored('download_fit_test_details')]).toEqual([expected, null]);
});

// The heading is the sign of a full catalogue: without it everything is requested, and once it is
// there the second call sends nothing.
test('a list that opens after other tests took its place gets all of them back', async () => {
  findStore('fitness_tests_main')!.replaceAll([{ id: 148 }]);
  await downloadMissingTests();
  expect(tests()).toHaveLength(3);
  post.mockClear();
  await downloadMissingTests();
  expect(post).not.toHaveBeenCalled();
});

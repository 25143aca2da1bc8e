import type { FitnessTest as SentTest, Unread } from '../../protocol';
import { QVApp } from '../app';
import { app_horizontal_version, languageFields, user_id } from '../common/device';
import * as stored from '../common/stored';
import { findStore } from '../platform/data';
import { text } from '../res';
import { storedRows } from './test_details';
import { type FitnessTest, type FitnessTestDetail, withPicture } from './test_records';

/** Counts the failures of the details' download. */
const retry_counter = 'download_fit_test_details';

/** Gets all tests of the server's, with their levels and answers, in place of what the stores hold. */
export async function downloadTests(): Promise<void> {
  await Promise.all([downloadCatalogue(), downloadTestDetails()]);
}

/** The same when the stores hold a few tests for the moment, or none: the heading comes with the server's alone. */
export async function downloadMissingTests(): Promise<void> {
  if (!findStore<FitnessTest>('fitness_tests_main')?.find('id', 'list_header')) await downloadTests();
}

/** The list that a script of the server answers with; undefined when it answers with anything else, or not at all. */
async function requestList(
  script: 'stringtest_fitness_tests_main_load_mobile' | 'stringtest_fitness_tests_details_load_mobile',
): Promise<object[] | undefined> {
  const reply = await QVApp.net.post(script, {
    mobileSite: true,
    user_id,
    app_horizontal_version,
    ...languageFields(),
  });
  const list = reply.ok && QVApp.net.decodeReply(reply.text);
  return Array.isArray(list) ? list.filter(row => row instanceof Object) : undefined;
}

async function downloadCatalogue(): Promise<void> {
  const tests = await requestList('stringtest_fitness_tests_main_load_mobile');
  if (!tests) return;
  // Without its group a test would stand above the heading.
  const whole = tests.filter(({ id, name, family }: Unread<SentTest>) => Number(id) > 0 && name && family);
  const heading = { id: 'list_header', name: text('fitness_test_header_main_list'), family: '' };
  findStore<FitnessTest>('fitness_tests_main')?.replaceAll([heading, ...whole].map(withPicture));
}

/** Gets the levels and answers of all tests, and keeps them for times without a connection. */
async function downloadTestDetails(): Promise<void> {
  const rows = await requestList('stringtest_fitness_tests_details_load_mobile');
  const store = findStore<FitnessTestDetail>('fitness_tests_details');
  if (rows) {
    QVApp.net.clearFailures(retry_counter);
    store?.replaceAll(rows);
    stored.fitness_tests_details.set(JSON.stringify(rows));
  } else if (QVApp.net.countFailure(retry_counter)) await downloadTestDetails();
  else {
    if (stored.fitness_tests_details.get()) store?.replaceAll(storedRows());
    QVApp.net.whenServerIsWell(downloadTestDetails);
  }
}

/** Asks whether the latest result of a test is a poor one, and marks the test. */
export async function downloadVerdict(test_id: string): Promise<void> {
  const reply = await QVApp.net.post('fitness_test_check_passfail', {
    test_id,
    mobileSite: true,
    user_id,
  });
  if (!reply.ok) return;
  findStore<FitnessTest>('fitness_tests_main')
    ?.find('id', Number(test_id))
    ?.set('failed', reply.text.trim() === 'true');
}

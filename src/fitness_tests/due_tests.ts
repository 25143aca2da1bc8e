import type { DueTests, Unread } from '../../protocol';
import { QVApp } from '../app';
import { current_lang, language, user_id } from '../common/device';
import { due_tests_script, dueTestsForm, mayTestsBeDue } from '../common/server/first_requests';
import * as stored from '../common/stored';
import { findStore, type RecordData } from '../platform/data';
import { formatYmd } from '../platform/dates';
import { loadWhenIdle } from '../platform/idle';
import { LateCode } from '../platform/late_code';
import { find } from '../platform/screen';
import { today } from '../platform/tasks';
import { isCheckOffered } from '../training/session/kept';
import { type FitnessTest, withPicture } from './test_records';

const test_check = new LateCode(() => import('./test_check'));
export const { openDueTests } = test_check.whenThere;

/** Asks which tests the user should take before today's workout, and offers them. */
export async function offerDueTests(): Promise<void> {
  // Whatever day is viewed: the tests are offered today.
  const day = formatYmd(today());
  if (!mayTestsBeDue(day)) return;
  const reply = await QVApp.net.post(
    due_tests_script,
    dueTestsForm({ user_id, current_lang, language }, day),
  );
  const due = reply.ok && QVApp.net.decodeReply(reply.text);
  if (isDue(due)) {
    keep(due);
    QVApp.workout.addCheck('adaptive_testing_holder', true);
  }
  // Tests that were offered earlier today stay so.
  if (!isCheckOffered('adaptive_testing_holder')) return;
  const isOpen = () => find('adaptive_testing_holder') !== undefined;
  if (isOpen()) return openDueTests();
  // A user who comes to them before there is time for it opens them, and may have begun by then.
  loadWhenIdle(async () => {
    const code = await test_check.bring();
    // A user who has left the training meanwhile is asked when coming back.
    if (QVApp.workout.isTrainingOpen() && !isOpen()) code.openDueTests();
  });
}

function isDue(reply: unknown): reply is Unread<DueTests> {
  const tests = (reply as Unread<DueTests> | null)?.tests_today;
  return Array.isArray(tests) && tests.length > 0;
}

function keep({ tests_today, test_data_main, test_data_details }: Unread<DueTests>): void {
  const tests = rows<FitnessTest>(test_data_main).map(withPicture);
  findStore<FitnessTest>('fitness_tests_adaptive')?.replaceAll(tests);
  stored.fitness_tests_adaptive.set(JSON.stringify(tests));
  findStore('fitness_tests_details')?.replaceAll(rows(test_data_details));
  // The day's first list holds for the day.
  if (isCheckOffered('adaptive_testing_holder')) return;
  stored.tests_today.set(JSON.stringify(tests_today));
}

function rows<Row>(list: unknown): RecordData<Row>[] {
  return Array.isArray(list) ? list.filter(row => row instanceof Object) : [];
}

import { loadOnce, withCode } from '../platform/load_once';
import { untilThere } from '../platform/missing_files';
import { type Description, find, later, RecordView } from '../platform/screen';

export { offerDueTests } from './due_tests';
export {
  createDueTestStore,
  createTestStores,
  type FitnessTest,
  test_names,
  timed_tests,
} from './test_records';

/** Gets all tests of the server's with their levels and answers. */
export const downloadTests = (): Promise<void> =>
  untilThere(() => import('./downloads')).then(downloads => downloads.downloadTests());

/** Asks whether the latest result of a test is a poor one, and marks the test. */
export function downloadVerdict(test_id: string): void {
  withCode(
    () => import('./downloads'),
    downloads => downloads.downloadVerdict(test_id),
  );
}

/** The page of a two-choice test whose texts the app brings along, by its id. */
export const builtInTestPage = (fit_test_id: string): Description =>
  later(() => import('./test_page').then(page => page.builtInTestPage(fit_test_id)), {
    id: fit_test_id,
  });

/** The pages of the tests that the app brings along; none in a language without them. */
export const builtInTests = (): Promise<Description[]> =>
  import('./built_in_tests').then(tests => tests.builtInTests());

/** Shows in the open strip of a test which levels the user has reached by now. */
export function showReachedLevels(id: string): void {
  find(`fitness_test_options_${id}`, RecordView)?.refresh();
}

/** All tests, for the settings. */
export const testsPage = (): Description =>
  later(() => import('./test_list').then(list => list.testsPage()), { id: 'fitness_tests' });

const testCheck = loadOnce(() => import('./test_check'));

/** Offers the tests that the server named earlier today. */
export function openDueTests(): void {
  withCode(testCheck, check => check.openDueTests());
}

/** Goes on to the next of the day's tests, after the given one was taken; from the last one to the workout. */
export function openNextTest(taken_test?: string | number): void {
  withCode(testCheck, check => check.openNextTest(taken_test));
}

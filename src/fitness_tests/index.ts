import { loadOnce, withCode } from '../platform/load_once';
import { type Description, find, later, RecordView } from '../platform/screen';

export { showFitnessTests } from './due_tests';
export {
  createFitnessTestStores,
  type FitnessTest,
  fitness_test_human_name,
  fitness_tests_nonsetrep,
  loadSettingsObjectsStores,
} from './test_records';

/** Gets all tests of the server's with their levels and answers. */
export const downloadFitnessTests = (): Promise<void> =>
  import('./downloads').then(downloads => downloads.downloadFitnessTests());

/** Asks whether the latest result of a test is a poor one, and marks the test. */
export function downloadTestPassFail(test_id: string): void {
  withCode(
    () => import('./downloads'),
    downloads => downloads.downloadTestPassFail(test_id),
  );
}

/** The page of a two-choice test whose texts the app brings along, by its id. */
export const loadFitnessTestWizard = (fit_test_id: string): Description =>
  later(() => import('./test_page').then(page => page.loadFitnessTestWizard(fit_test_id)), {
    id: fit_test_id,
  });

/** The pages of the tests that the app brings along; none in a language without them. */
export const loadBuiltInTests = (): Promise<Description[]> =>
  import('./built_in_tests').then(tests => tests.loadBuiltInTests());

/** Shows in the open strip of a test which levels the user has reached by now. */
export function updateTestSelectList(id: string): void {
  find(`fitness_test_options_${id}`, RecordView)?.refresh();
}

/** All tests, for the settings. */
export const loadFitnessTests = (): Description =>
  later(() => import('./test_list').then(list => list.loadFitnessTests()), { id: 'fitness_tests' });

const testCheck = loadOnce(() => import('./test_check'));

/** Offers the tests that the server named earlier today. */
export function loadFitnessTestsSheet(): void {
  void testCheck().then(check => check.loadFitnessTestsSheet());
}

/** Goes on to the next of the day's tests, after the given one was taken; from the last one to the workout. */
export function presentNextAdaptiveTest(taken_test?: string | number): void {
  void testCheck().then(check => check.presentNextAdaptiveTest(taken_test));
}

import { LateCode } from '../platform/late_code';
import { type Description, find, later, laterPanes, RecordView } from '../platform/screen';

export { offerDueTests, openDueTests } from './due_tests';
export {
  createDueTestStore,
  createTestStores,
  test_names,
  timed_tests,
} from './test_records';

export const { downloadTests, downloadVerdict } = new LateCode(() => import('./downloads')).whenThere;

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

export const { testsPage } = laterPanes(() => import('./test_list'), { testsPage: 'fitness_tests' });

import * as stored from '../common/stored';
import { createStore, findStore, type Store } from '../platform/data';
import { parseList } from '../platform/json';
import type { FitnessTestDetail } from './test_records';

/** The levels and answers that the last download left on the phone. */
export function storedRows(): object[] {
  return parseList(stored.fitness_tests_details.get()) as object[];
}

/**
 * The levels or answers of one test, in a store of their own. The common store may hold those of other tests for the
 * moment; then they come from the phone's memory.
 */
export function rowsOf(test_id: number): Store<FitnessTestDetail> {
  const common = findStore<FitnessTestDetail>('fitness_tests_details');
  const store = createStore<FitnessTestDetail>({ record: 'Fitness_Test_Details' });
  store.add(
    common
      ?.records()
      .filter(row => row.get('id') === test_id)
      .map(row => row.data()) ?? [],
  );
  if (store.count() === 0)
    store.add(storedRows().filter(row => Number((row as FitnessTestDetail).id) === test_id));
  return store;
}

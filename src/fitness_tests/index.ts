import { notBuilt } from '../platform/not_built';
import type { Description } from '../platform/screen';

export {
  createFitnessTestStores,
  fitness_test_human_name,
  fitness_tests_nonsetrep,
} from './test_records';

export function loadSettingsObjectsStores(): void {
  notBuilt('loadSettingsObjectsStores');
}

export function downloadFitnessTestDetails(): void {
  notBuilt('downloadFitnessTestDetails');
}

export function downloadTestPassFail(_test_id?: string): void {
  notBuilt('downloadTestPassFail');
}

export function loadFitnessTestPage(
  _id?: string,
  _name?: string,
  _data_type?: number,
  _rec?: unknown,
  _source?: string,
): Description {
  notBuilt('loadFitnessTestPage');
  return {};
}

export function updateTestSelectList(_id?: string): void {
  notBuilt('updateTestSelectList');
}

export function loadFitnessTests(_source?: string): Description {
  notBuilt('loadFitnessTests');
  return {};
}

export function showFitnessTests(): void {
  notBuilt('showFitnessTests');
}

/** Goes on to the next of the day's tests, after the given one was taken. */
export function presentNextAdaptiveTest(_taken_test?: string): void {
  notBuilt('presentNextAdaptiveTest');
}

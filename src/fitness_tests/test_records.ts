import type { FitnessTestDetail as SentDetail, FitnessTest as SentTest } from '../../protocol';
import { namedPicture } from '../common/exercises/pictured_exercises';
import { createStore, defineRecord, type FieldsOf, findStore, type KindsFor } from '../platform/data';
import { text } from '../res';

const test_fields = {
  img_url: 'text',
  name: 'text',
  /** Levels from broad to narrow: "strength | upper | horizontal pushing vs. pulling". */
  family: 'text',
  analysis_type: 'text',
  data_type: 'text',
  print_order_in_sub_family: 'int',
  desc_type: 'texts',
  desc_content: 'texts',
  failed: 'flag',
  hidden: 'flag',
} as const satisfies KindsFor<SentTest & { img_url: string }>;

/** A test of the catalogue. Its id is that of the exercise. */
export interface FitnessTest extends FieldsOf<typeof test_fields> {
  id: number | 'list_header';
  data_type: NonNullable<SentTest['data_type']>;
}

/** A test as the server gives it, with the name of its picture: that of the exercise, or the neutral figure. */
export function withPicture<Test extends { id?: unknown }>(test: Test): Test & { img_url: string } {
  return { ...test, img_url: namedPicture(test.id) };
}

const detail_fields = {
  i: 'int',
  /** The test that it belongs to. */
  id: 'int',
  type: 'text',
  name: 'text',
  order: 'int',
  value: 'int',
  detail: 'int',
  instructions: 'int',
  desc_type: 'texts',
  desc_content: 'texts',
  img_url: 'text',
} as const satisfies KindsFor<SentDetail>;

/** A level of a test, or one of the two answers to choose from. */
export type FitnessTestDetail = FieldsOf<typeof detail_fields>;

const named_exercises = [910, 189, 801, 148, 887, 69, 106, 113] as const;

/** Tests that are held for a time in place of being repeated. */
export const timed_tests: ReadonlySet<number> = new Set([106, 113]);

/** Names of test exercises as they stand inside a question. */
export let test_names: Readonly<Record<string, string>> = {};

/** Makes the stores of the tests anew; the details of earlier downloads stay. */
export function createTestStores(): void {
  const names = named_exercises.map(id => [id, text(`exercise_name_singular_${id}`)]);
  test_names = { ...Object.fromEntries(names), 195: text('fitness_test_ex_name_195') };
  defineRecord<FitnessTest>('Fitness_Test', {
    // The list's first row is a heading.
    fields: { id: { kind: 'int', keep: ['list_header'] }, ...test_fields },
  });
  createTestStore('fitness_tests_main');
  defineRecord<FitnessTestDetail>('Fitness_Test_Details', { id_field: 'i', fields: detail_fields });
  if (!findStore('fitness_tests_details')) {
    createStore<FitnessTestDetail>({ id: 'fitness_tests_details', record: 'Fitness_Test_Details' });
  }
}

function createTestStore(id: 'fitness_tests_main' | 'fitness_tests_adaptive'): void {
  createStore<FitnessTest>({
    id,
    record: 'Fitness_Test',
    group: { by: 'family' },
    sorters: [{ by: 'id' }],
  });
}

/** Makes the store of the tests that are due before a workout, once. */
export function createDueTestStore(): void {
  if (!findStore('fitness_tests_adaptive')) createTestStore('fitness_tests_adaptive');
}

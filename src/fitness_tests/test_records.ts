import { createStore, defineRecord, findStore } from '../platform/data';
import { text } from '../res';

/** A test of the catalogue. Its id is that of the exercise. */
export interface FitnessTest {
  id: number | 'list_header';
  img_url: string;
  name: string;
  /** Levels from broad to narrow: "strength | upper | horizontal pushing vs. pulling". */
  family: string;
  analysis_type: string;
  /** How it is answered: "input", "select" or "two_choice". */
  data_type: string;
  print_order_in_sub_family: number;
  desc_type: string[];
  desc_content: string[];
  failed: boolean;
  hidden: boolean;
}

/** A level of a test, or one of the two answers to choose from. */
export interface FitnessTestDetail {
  i: number;
  /** The test that it belongs to. */
  id: number;
  type: string;
  name: string;
  order: number;
  value: number;
  detail: number;
  instructions: number;
  desc_type: string[];
  desc_content: string[];
  img_url: string;
}

const named_exercises = [910, 189, 801, 148, 887, 69, 106, 113] as const;

/** Tests that are held for a time in place of being repeated. */
export const fitness_tests_nonsetrep: Readonly<Record<string, string>> = {
  106: 'isometric',
  113: 'isometric',
};

/** Names of test exercises as they stand inside a question. */
export let fitness_test_human_name: Readonly<Record<string, string>> = {};

/** Makes the stores of the tests anew; the details of earlier downloads stay. */
export function createFitnessTestStores(): void {
  const names = named_exercises.map(id => [id, text(`exercise_name_singular_${id}`)]);
  fitness_test_human_name = { ...Object.fromEntries(names), 195: text('fitness_test_ex_name_195') };
  defineRecord<FitnessTest>('Fitness_Test', {
    fields: {
      // The list's first row is a heading.
      id: { kind: 'int', keep: ['list_header'] },
      img_url: 'text',
      name: 'text',
      family: 'text',
      analysis_type: 'text',
      data_type: 'text',
      print_order_in_sub_family: 'int',
      desc_type: 'texts',
      desc_content: 'texts',
      failed: 'flag',
      hidden: 'flag',
    },
  });
  createTestStore('fitness_tests_main');
  defineRecord<FitnessTestDetail>('Fitness_Test_Details', {
    id_field: 'i',
    fields: {
      i: 'int',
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
    },
  });
  if (!findStore('fitness_tests_details')) {
    createStore<FitnessTestDetail>({ id: 'fitness_tests_details', record: 'Fitness_Test_Details' });
  }
}

function createTestStore(id: string): void {
  createStore<FitnessTest>({
    id,
    record: 'Fitness_Test',
    group: { by: 'family' },
    sorters: [{ by: 'id' }],
  });
}

/** Makes the store of the tests that are due before a workout, once. */
export function loadSettingsObjectsStores(): void {
  if (!findStore('fitness_tests_adaptive')) createTestStore('fitness_tests_adaptive');
}

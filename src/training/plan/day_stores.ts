import { createStore, defineRecord, findStore, type Sorter, type Store } from '../../platform/data';
import { text } from '../../res';
import { defineExerciseInfo, type Exercise_Info } from './exercise_record';

/** One exercise of the library that the user can add to the day. */
export interface addable_exercises {
  id: string;
  ex_id: number;
  img_url: string;
  ex_name: string;
  ex_alias: string;
  ex_type: string;
  prot_type: string;
  /** Smallest first. */
  exercise_add_importance: number;
  muscles: string[];
  /** The group's label: a hidden letter that orders the groups, then a word. */
  popular: string;
}

/** Phases in their order, warm-up first: their header classes happen to run backwards through the alphabet. */
export const phase_group: Sorter<Exercise_Info> = { by: 'ex_phase', direction: 'descending' };
const in_day_order: readonly Sorter<Exercise_Info>[] = [{ by: 'ex_index' }];

/** Creates the stores of the viewed day, empty; what is persisted of the day stays. */
export function createDayStores(): void {
  defineExerciseInfo();
  const settings = { record: 'Exercise_Info', group: phase_group, sorters: in_day_order };
  createStore<Exercise_Info>({ id: 'exercises_store', persistence: 'exercises_local', ...settings });
  createStore<Exercise_Info>({ id: 'exercises_store_menu', ...settings });
}

/** Creates the store of the exercise library, empty. */
export function createLibraryStore(): void {
  defineRecord<addable_exercises>('addable_exercises', {
    fields: {
      id: 'text',
      ex_id: 'int',
      img_url: 'text',
      ex_name: 'text',
      ex_alias: 'text',
      ex_type: 'text',
      prot_type: 'text',
      exercise_add_importance: 'int',
      muscles: 'texts',
      popular: { kind: 'text', default: `<span class='hidden'>a</span>${text('basic_words_all')}` },
    },
  });
  createStore<addable_exercises>({
    id: 'all_exercises',
    record: 'addable_exercises',
    group: { by: 'popular', direction: 'descending' },
    sorters: [{ by: 'exercise_add_importance' }],
  });
}

/** The viewed day's exercises in their order on screen; undefined before training was first opened. */
export function dayStore(): Store<Exercise_Info> | undefined {
  return findStore<Exercise_Info>('exercises_store');
}

import type { ProtocolType } from '../../../../protocol';
import { QVApp } from '../../../app';
import * as stored from '../../../common/stored';
import { createStore, defineRecord, type FieldsOf, findStore, type Store } from '../../../platform/data';
import { loadWhenIdle } from '../../../platform/idle';
import type { Moment } from '../../../platform/moment';

const fields = {
  id: 'text',
  ex_id: 'int',
  img_url: 'text',
  ex_name: 'text',
  ex_alias: 'text',
  ex_type: 'text',
  prot_type: 'text',
  /** 1 when each set is done once for each side. */
  two_sided: 'int',
  /** 1 when there is a weight in each hand. */
  each_hand: 'int',
  /** Smallest first. */
  exercise_add_importance: 'int',
  muscles: 'texts',
  popular: { kind: 'text', default: 'all' },
} as const;

/** One exercise of the library that the user can add to the day. */
export interface LibraryExercise extends FieldsOf<typeof fields> {
  prot_type: ProtocolType;
  /** Its group: what the user adds often comes first. */
  popular: 'recent' | 'all';
}

/** Takes in which exercises the user adds most often: the server's ranks as JSON, asked for at that moment (in ms). */
export function takeInFrequentExercises(ranks: string, asked_at: Moment): void {
  if (!QVApp.net.newerThan(asked_at)(stored.frequent_added_exercises.key))
    stored.frequent_added_exercises.set(ranks);
}

/** Creates the store of the exercise library. It is filled when the library is first opened. */
export function createLibraryStore(): void {
  defineRecord<LibraryExercise>('addable_exercises', { fields });
  createStore<LibraryExercise>({
    id: 'all_exercises',
    record: 'addable_exercises',
    group: { by: 'popular', order: ['recent', 'all'] },
    sorters: [{ by: 'exercise_add_importance' }],
  });
  loadWhenIdle(() => import('./library_sheet'));
  loadWhenIdle(() => import('./library').then(({ readLibrary }) => readLibrary()));
}

/** All exercises that can be added to a day. */
export function libraryStore(): Store<LibraryExercise> | undefined {
  return findStore<LibraryExercise>('all_exercises');
}

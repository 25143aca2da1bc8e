import { group_of_muscle } from '../../../../protocol/muscles';
import { exercise_types } from '../exercise_types';
import type { LibraryExercise } from './library_store';

/** What the user looks through: the exercises of a muscle group, or those of a type. */
export interface LibraryFilter {
  type: 'muscles' | 'ex_type';
  id: string;
}

type Exercise = Pick<LibraryExercise, 'ex_id' | 'muscles'>;

/** Whether a filter lets an exercise through. */
export function matchesFilter({ type, id }: LibraryFilter, exercise: Exercise): boolean {
  if (type === 'muscles') return exercise.muscles.some(muscle => group_of_muscle[muscle] === id);
  return exercise_types[id]?.has(exercise.ex_id) ?? false;
}

import { group_of_muscle } from '../../../../protocol/muscles';
import { exercise_types } from '../exercise_types';
import type { LibraryExercise } from './library_store';

/** What the user looks through: the exercises of a muscle group, or those of a type. */
export interface LibraryFilter {
  type: 'muscles' | 'ex_type';
  id: string;
}

type Exercise = Pick<LibraryExercise, 'ex_id' | 'ex_name' | 'ex_type' | 'muscles'>;

const most_hits = 16;

/** Whether a filter lets an exercise through. */
export function matchesFilter({ type, id }: LibraryFilter, exercise: Exercise): boolean {
  if (type === 'muscles') return exercise.muscles.some(muscle => group_of_muscle[muscle] === id);
  return exercise_types[id]?.has(exercise.ex_id) ?? false;
}

/** People type "лежа" for "лёжа" and "extension" for "extensión". */
function withoutAccents(text: string): string {
  return text.toLowerCase().normalize('NFD').replace(/\p{M}/gu, '');
}

/** The words of a search, none for an empty text; undefined while it can't be one: with two blanks in a row. */
export function searchWords(typed: string): string[] | undefined {
  const words = withoutAccents(typed.trim()).split(' ');
  if (typed && words.includes('')) return undefined;
  return words.filter(Boolean);
}

/** The library ids of the first exercises whose names hold every word. */
export function searchByName(words: readonly string[], exercises: readonly Exercise[]): Set<number> {
  const hits = new Set<number>();
  for (const { ex_id, ex_name, ex_type } of exercises) {
    if (ex_type === 'assessment') continue;
    const name = withoutAccents(ex_name);
    if (words.every(word => name.includes(word))) hits.add(ex_id);
    if (hits.size === most_hits) break;
  }
  return hits;
}

import { dataIn } from './data_in_language';
import { findExercise } from './exercises';

/** What trainers of a language call the exercises, by number; English names stand in the list itself. */
export function namesIn(language: string): Record<number, string> {
  return dataIn('exercise_names', language) ?? {};
}

/** The exercise's name in a language, in English where it has none; undefined for one that isn't in the list. */
export function exerciseName(ex_id: number, language: string): string | undefined {
  return namesIn(language)[ex_id] ?? findExercise(ex_id)?.ex_name;
}

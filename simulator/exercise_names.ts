import { existsSync, readFileSync } from 'node:fs';
import { findExercise } from './exercises';

const known = new Map<string, Record<number, string>>();

/** What trainers of a language call the exercises, by number; English names stand in the list itself. */
export function namesIn(language: string): Record<number, string> {
  const file = `simulator/data/exercise_names/${language}.json`;
  if (!known.has(language)) {
    const is_translated = /^[a-z]{2}$/.test(language) && existsSync(file);
    known.set(language, is_translated ? JSON.parse(readFileSync(file, 'utf8')) : {});
  }
  return known.get(language)!;
}

/** The exercise's name in a language, in English where it has none; undefined for one that isn't in the list. */
export function exerciseName(ex_id: number, language: string): string | undefined {
  return namesIn(language)[ex_id] ?? findExercise(ex_id)?.ex_name;
}

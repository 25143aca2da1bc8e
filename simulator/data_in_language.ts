import { existsSync, readFileSync } from 'node:fs';

const known = new Map<string, unknown>();

/** What a folder of the data holds in a language; undefined where it has nothing in it. */
export function dataIn<T>(folder: string, language: string): T | undefined {
  const file = `simulator/data/${folder}/${language}.json`;
  if (!known.has(file)) {
    const is_translated = /^[a-z]{2}$/.test(language) && existsSync(file);
    known.set(file, is_translated ? JSON.parse(readFileSync(file, 'utf8')) : undefined);
  }
  return known.get(file) as T | undefined;
}

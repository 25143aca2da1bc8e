import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { fileURLToPath } from 'node:url';

/** The place of a file of the project. */
export const pathOf = (path: string) => fileURLToPath(new URL(`../${path}`, import.meta.url));

/** Leaves a file alone that says the same already: programs that watch it have nothing to do. */
export function writeChanged(path: string, text: string): void {
  const file = pathOf(path);
  if (existsSync(file) && readFileSync(file, 'utf8') === text) return;
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, text);
}

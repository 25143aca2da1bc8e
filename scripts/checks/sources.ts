/** The files that the checks read, each once, by their paths from the project's folder. */
import { readdirSync, readFileSync } from 'node:fs';

export type Sources = ReadonlyMap<string, string>;

function read(folder: string, names: RegExp): Sources {
  const found = readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .map(name => `${folder}/${name.replaceAll('\\', '/')}`)
    .filter(path => names.test(path));
  return new Map(found.map(path => [path, readFileSync(path, 'utf8')]));
}

/** The app's code without its tests. */
export const code = read('src', /^(?!.*\.(test|screen)\.ts$).*\.ts$/);

export const style_sheets = read('src', /\.css$/);

/** What else makes or names what the app shows: its tests, the pages that hold it, the server's texts. */
export const surroundings: Sources = new Map([
  ...read('src', /\.(test|screen)\.ts$/),
  ...read('tests', /\.(ts|mjs)$/),
  ...read('simulator', /\.(ts|html)$/),
  ...['index.html', 'gallery.html'].map(page => [page, readFileSync(page, 'utf8')] as const),
]);

/** All that a pattern's first group finds in a text. */
export function named(text: string, pattern: RegExp): string[] {
  return [...text.matchAll(pattern)].map(([, name]) => name!);
}

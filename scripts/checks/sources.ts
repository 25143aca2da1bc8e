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

export const tests: Sources = new Map([
  ...read('src', /\.(test|screen)\.ts$/),
  ...read('tests', /\.(ts|mjs)$/),
]);

export const protocol = read('protocol', /\.ts$/);

export const simulator = read('simulator', /\.(ts|html)$/);

/** What else makes things on the screen: the pages that hold the app, the texts, what the server sends. */
export const pages: Sources = new Map([
  ...['index.html', 'gallery.html', 'public/res/values-en/strings', 'scripts/start_page_plugin.ts'].map(
    path => [path, readFileSync(path, 'utf8')] as const,
  ),
  ...simulator,
]);

/** All that a pattern's first group finds in a text. */
export function named(text: string, pattern: RegExp): string[] {
  return [...text.matchAll(pattern)].map(([, name]) => name!);
}

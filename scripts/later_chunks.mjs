/**
 * The built app comes in one file for the start and one for each subsystem, with what the start doesn't need of it.
 * Dozens of small files, each with a style sheet of its own, would keep the phone busy when the user first taps.
 */
import { fileURLToPath } from 'node:url';
import { normalizePath } from 'vite';

const sources = normalizePath(fileURLToPath(new URL('../src/', import.meta.url)));
const layers = new Set(['platform', 'common', 'ui']);
const bundler_helper = /^\0/;

/** The app's first module, all that it imports, and what that imports. */
function modulesOfStart(chunking) {
  const found = new Set([`${sources}main.ts`]);
  for (const each of found) {
    for (const imported of chunking.getModuleInfo(each).importedIds) found.add(imported);
  }
  return found;
}

export function laterChunks() {
  let start;
  const name = (id, chunking) => {
    if (bundler_helper.test(id)) return 'start';
    if (!id.startsWith(sources)) return null;
    start ??= modulesOfStart(chunking);
    if (start.has(id)) return 'start';
    const [folder] = id.slice(sources.length).replace('training/', '').split('/');
    return layers.has(folder) ? 'shared' : folder;
  };
  return { groups: [{ name, debugName: 'subsystem' }], includeDependenciesRecursively: false };
}

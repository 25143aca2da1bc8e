/**
 * The built app comes in one file for the start and one for each subsystem, with what the start doesn't need of it.
 * Dozens of small files, each with a style sheet of its own, would keep the phone busy when the user first taps.
 */
const main = '/src/main.ts';
const subsystem = /\/src\/(?:training\/)?(\w+)\//;
const layers = new Set(['platform', 'common', 'ui']);
const bundler_helper = /^\0/;

/** The app's first module, all that it imports, and what that imports. */
function modulesOfStart(id, chunking) {
  const found = new Set([`${id.slice(0, id.lastIndexOf('/src/'))}${main}`]);
  for (const each of found) {
    for (const imported of chunking.getModuleInfo(each)?.importedIds ?? []) found.add(imported);
  }
  return found;
}

export function laterChunks() {
  let start;
  const name = (id, chunking) => {
    if (bundler_helper.test(id)) return 'start';
    if (id.includes('/node_modules/')) return null;
    start ??= modulesOfStart(id, chunking);
    if (start.has(id)) return 'start';
    const [, folder] = subsystem.exec(id) ?? [];
    return layers.has(folder) ? 'shared' : folder;
  };
  return { groups: [{ name }], includeDependenciesRecursively: false };
}

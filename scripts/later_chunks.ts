/**
 * What the start doesn't need of a subsystem comes in one file. Dozens of small ones, each with a style sheet of its
 * own, would keep the phone busy when the user first taps.
 */
import { fileURLToPath } from 'node:url';
import { normalizePath, type Rolldown } from 'vite';

const sources = normalizePath(fileURLToPath(new URL('../src/', import.meta.url)));
const bundler_helper = /^\0/;
/** All that a signed-in user soon needs whole. A new user needs little of the others, and gets that alone. */
const whole = new Set([
  'bodymaps',
  'common',
  'dashboard',
  'exercises',
  'fitness_tests',
  'health',
  'notifications',
  'nutrition',
  'platform',
]);
/** What a workout under way needs beside its screen comes together. */
const of_workout = new Set(['checks', 'completion', 'sound', 'timers']);
/** Brings a library along, which few texts need. */
const apart = /allowed_markup/;

/** The app's first module, all that it imports, and what that imports. */
function modulesOfStart(chunking: Rolldown.ChunkingContext): Set<string> {
  const found = new Set([`${sources}main.ts`]);
  for (const each of found) {
    for (const imported of chunking.getModuleInfo(each)?.importedIds ?? []) found.add(imported);
  }
  return found;
}

export function laterChunks(): Rolldown.CodeSplittingOptions {
  let start: Set<string> | undefined;
  const name = (id: string, chunking: Rolldown.ChunkingContext) => {
    if (bundler_helper.test(id)) return 'start';
    if (!id.startsWith(sources) || apart.test(id)) return null;
    start ??= modulesOfStart(chunking);
    if (start.has(id)) return 'start';
    const [folder = ''] = id.slice(sources.length).replace('training/', '').split('/');
    if (of_workout.has(folder)) return 'workout_under_way';
    return whole.has(folder) ? folder : null;
  };
  return { groups: [{ name, debugName: 'subsystem' }], includeDependenciesRecursively: false };
}

// Writes the exercises that the app offers for adding, a file a language, from the one list and its names in
// simulator/data/exercise_names/: `node scripts/run.mjs exercise_library`.
import { mkdirSync, readdirSync, writeFileSync } from 'node:fs';
import { runnerImport } from 'vite';

const folder = new URL('../public/resources/textfiles/datastores/all_exercises/', import.meta.url);
const names = new URL('../simulator/data/exercise_names/', import.meta.url);
const { module } = await runnerImport<typeof import('../simulator/exercise_library')>(
  new URL('../simulator/exercise_library.ts', import.meta.url).pathname,
);
mkdirSync(folder, { recursive: true });
for (const language of ['en', ...readdirSync(names).map(file => file.replace('.json', ''))]) {
  writeFileSync(new URL(`${language}.txt`, folder), module.exerciseLibrary(language));
}

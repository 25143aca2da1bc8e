// Writes the exercises that the app offers for adding, a file a language, from the one list and its names in
// simulator/data/exercise_names/: `node scripts/run.mjs exercise_library`.
import { mkdirSync, readdirSync, writeFileSync } from 'node:fs';
import { exerciseLibrary } from '../simulator/exercise_library';

const folder = new URL('../public/resources/textfiles/datastores/all_exercises/', import.meta.url);
const names = new URL('../simulator/data/exercise_names/', import.meta.url);
mkdirSync(folder, { recursive: true });
for (const language of ['en', ...readdirSync(names).map(file => file.replace('.json', ''))]) {
  writeFileSync(new URL(`${language}.txt`, folder), exerciseLibrary(language));
}

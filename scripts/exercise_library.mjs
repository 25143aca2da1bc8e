// Writes the exercises that the app offers for adding, from the one list: `node scripts/exercise_library.mjs`.
import { mkdirSync, writeFileSync } from 'node:fs';
import { runnerImport } from 'vite';

const folder = new URL('../public/resources/textfiles/datastores/all_exercises/', import.meta.url);
const { module } = await runnerImport(new URL('../simulator/exercise_library.ts', import.meta.url).pathname);
mkdirSync(folder, { recursive: true });
writeFileSync(new URL('en.txt', folder), module.exerciseLibrary());

/*
 * Turns the file names in each picture folder into sorted ids, and these into lengths of gaps and
 * runs, which it writes as a generated module.
 */
import { readdirSync } from 'node:fs';
import { pathOf, writeChanged } from './written';

const folders = ['square', 'further'];

/** Tells the app which exercises have pictures, in few bytes: it has to know before it shows a workout. */
export function writePicturedExercises(): void {
  const lines = folders.map(folder => `  ${folder}: '${lengthsOf(idsIn(folder)).join(' ')}',`);
  writeChanged(
    'src/common/exercises/pictured.generated.ts',
    `/** By folder: how many library ids in a row have no picture, and how many have one, in turns. */
export const lengths = {
${lines.join('\n')}
};
`,
  );
}

function idsIn(folder: string): number[] {
  const files = readdirSync(pathOf(`public/resources/images/exercises/${folder}`));
  // Files that don't begin with a number, or begin with 0, drop out.
  return files.flatMap(file => Number.parseInt(file, 10) || []).sort((a, b) => a - b);
}

/**
 * Ids 3, 4, 5, 9 give 2 3 3 1: two without, three with, three without, one with.
 */
function lengthsOf(ids: readonly number[]): number[] {
  const lengths: number[] = [];
  let last = 0;
  for (const id of ids) {
    // Id 1 must not count as following 0: it adds a gap of 0, so that the list still begins with a
    // gap.
    if (id === last + 1 && last > 0) lengths[lengths.length - 1]! += 1;
    else lengths.push(id - last - 1, 1);
    last = id;
  }
  return lengths;
}

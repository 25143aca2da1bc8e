/** What `npm run check` checks: types, lint and the rules of this code, side by side, in seconds. */
import { spawn } from 'node:child_process';
import { catalogueFaults } from './catalogues';
import { documentFaults } from './documents';
import { englishWordFaults } from './english_words';
import { cycleFaults, layerFaults } from './imports';
import { earlyCallFaults, lateCodeFaults } from './late_code';
import { loneNameFaults } from './lone_names';
import { lostResultFaults } from './lost_results';
import { drawing_hint, pictureFaults } from './pictures';
import { storedFaults } from './stored';
import { styleNameFaults } from './style_names';
import { styleValueFaults } from './style_values';
import { containerFaults, motionFaults, textSizeFaults, tokenFaults } from './tokens';
import { writeFaults } from './writes';

/**
 * Each entry is a script for Node and then its arguments; the paths hold from the project's
 * folder, where the check has to start.
 */
const programs = [
  ['node_modules/typescript/bin/tsc', '-p', '.'],
  ['node_modules/@biomejs/biome/bin/biome', 'check', '--error-on-warnings', '.'],
] as const;

/**
 * Each takes nothing and gives its faults as texts, none if all is well; they are printed in this
 * order.
 */
const rules = [
  layerFaults,
  cycleFaults,
  earlyCallFaults,
  pictureFaults,
  lateCodeFaults,
  writeFaults,
  storedFaults,
  loneNameFaults,
  lostResultFaults,
  styleNameFaults,
  styleValueFaults,
  tokenFaults,
  motionFaults,
  containerFaults,
  textSizeFaults,
  documentFaults,
  catalogueFaults,
  englishWordFaults,
];

/**
 * Never rejects for a failed program, but gives false, so that check() still waits for the other
 * one.
 */
function run(program: readonly string[]): Promise<boolean> {
  return new Promise(resolve => {
    // Systems differ in how they start a script by itself.
    const child = spawn(process.execPath, program);
    // Kept until the end, so that the lines of two programs running at once don't mix.
    let output = '';
    for (const stream of [child.stdout, child.stderr]) stream.on('data', text => (output += text));
    // Unlike 'exit', 'close' comes once both streams have ended, so the output is whole. A killed
    // program has the code null, which counts as failed.
    child.on('close', code => {
      process.stdout.write(output);
      if (/to type '\w+Picture'/.test(output)) console.error(drawing_hint);
      resolve(code === 0);
    });
  });
}

/** True when every check passes. */
export async function check(): Promise<boolean> {
  // Started before the rules, which block this process while the programs work in their own. Their
  // output therefore follows the faults.
  const running = programs.map(run);
  const faults = rules.flatMap(rule => rule());
  for (const fault of faults) console.error(fault);
  const passed = await Promise.all(running);
  return passed.every(Boolean) && faults.length === 0;
}

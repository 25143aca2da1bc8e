/** `npm run check`: types, lint, the layers of the code and the text catalogues, side by side, in seconds. */
import { spawn } from 'node:child_process';
import { writeNameTypes } from './name_types.mjs';
import { installPackages } from './prepare.mjs';

const checks = [
  ['node_modules/.bin/tsc', '-p', '.'],
  ['node_modules/.bin/biome', 'check', '--error-on-warnings', '.'],
  ['node', 'scripts/check_layers.mjs'],
  ['node', 'scripts/check_calls.mjs'],
  ['node', 'scripts/check_stored.mjs'],
  ['node', 'scripts/check_catalogues.mjs'],
];

function run([command, ...words]) {
  return new Promise(resolve => {
    const child = spawn(command, words);
    let output = '';
    for (const stream of [child.stdout, child.stderr]) stream.on('data', text => (output += text));
    child.on('close', code => {
      process.stdout.write(output);
      resolve(code === 0);
    });
  });
}

/** True when every check passes. */
export async function check() {
  installPackages();
  writeNameTypes();
  const results = await Promise.all(checks.map(run));
  return results.every(Boolean);
}

if (process.argv[1].endsWith('check.mjs') && !(await check())) process.exit(1);

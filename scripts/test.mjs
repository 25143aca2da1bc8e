/** `npm test`: checks, then the tests of rules, screens and walks. Words after it choose test files. */
import { spawnSync } from 'node:child_process';
import { check } from './check.mjs';
import { installChromium } from './prepare.mjs';

const checked = await check();
installChromium();

function run(project) {
  const words = ['vitest', 'run', '--project', project, '--passWithNoTests', ...process.argv.slice(2)];
  return spawnSync('npx', words, { stdio: 'inherit', shell: process.platform === 'win32' }).status === 0;
}

// One kind after the other, each with the machine and a browser to itself. The first browser after an installation
// sometimes gives a page the wrong size, and all tests on it fail: a new browser decides.
const failed = ['rules', 'screens', 'walks'].filter(
  project => !run(project) && (project === 'rules' || (!run(project) && !run(project))),
);

if (!checked) console.error('The checks found faults: see the top.');
if (failed.length > 0) console.error(`Tests of ${failed.join(' and ')} failed.`);
process.exit(checked && failed.length === 0 ? 0 : 1);

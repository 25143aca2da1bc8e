/** `npm test`: checks, then the tests of rules, screens and walks. Words after it choose test files. */
import { check } from './check.mjs';
import { installChromium } from './prepare.mjs';

const checked = await check();
installChromium();
const { startVitest } = await import('vitest/node');

/** Each kind has the machine, and its browser, to itself: fingers on a screen get lost beside other pages. */
async function run(project) {
  const options = { run: true, watch: false, project, passWithNoTests: true };
  const vitest = await startVitest('test', process.argv.slice(2), options);
  const modules = vitest.state.getTestModules();
  const tests = modules.flatMap(module => [...module.children.allTests()]);
  const count = state => tests.filter(test => test.result().state === state).length;
  const broken = modules.filter(module => module.errors().length > 0).length;
  await vitest.close();
  return { passed: count('passed'), failed: count('failed') + broken };
}

let [passed, failed] = [0, checked ? 0 : 1];
for (const project of ['rules', 'screens', 'walks']) {
  const result = await run(project);
  passed += result.passed;
  failed += result.failed;
}
if (!checked) console.error('The checks found faults: see the top.');
console.log(`\n${passed} passed, ${failed} failed`);
process.exit(failed || process.exitCode ? 1 : 0);

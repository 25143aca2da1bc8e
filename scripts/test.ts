/** `npm test`: checks, then the tests of rules, screens and walks. Words after it choose test files. */
import { startVitest } from 'vitest/node';
import { check } from './checks';
import { installChromium } from './chromium';

const checked = await check();
installChromium();
const vitest = await startVitest('test', process.argv.slice(2), { run: true, watch: false });
const tests = vitest.state.getTestModules().flatMap(module => [...module.children.allTests()]);
const count = (state: string) => tests.filter(test => test.result().state === state).length;
const broken = vitest.state.getTestModules().filter(module => module.errors().length > 0).length;
// An error that nobody caught fails the run, though each test may have passed.
const uncaught = vitest.state.getUnhandledErrors().length;
await vitest.close();
const failed = count('failed') + broken + uncaught + (checked ? 0 : 1);
if (!checked) console.error('The checks found faults: see the top.');
console.log(`\n${count('passed')} passed, ${failed} failed`);
process.exit(failed || process.exitCode ? 1 : 0);

/** `npm test`: checks, then the tests of rules, screens and walks. Words after it choose test files. */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { type Reporter, startVitest } from 'vitest/node';
import { installChromium } from './chromium';

/** The longest file takes two minutes. The runner itself would wait for ever for a page or a rule that goes in circles. */
const longest_silence = 10 * 60_000;
const open_files = new Set<string>();
const endHanging = () => {
  console.error(`These never end:\n${[...open_files].join('\n')}`);
  process.exit(1);
};
const silence = setTimeout(endHanging, longest_silence);
const hang_watch: Reporter = {
  onTestModuleQueued: ({ relativeModuleId }) => void open_files.add(relativeModuleId),
  onTestModuleEnd({ relativeModuleId }) {
    open_files.delete(relativeModuleId);
    silence.refresh();
  },
};

installChromium();
// In a process of their own they hold up nothing.
const checking = once(spawn(process.execPath, ['scripts/run.mjs', 'check'], { stdio: 'inherit' }), 'exit');
const vitest = await startVitest('test', process.argv.slice(2), {
  run: true,
  watch: false,
  reporters: ['default', hang_watch],
});
const modules = () => vitest.state.getTestModules();
const passed = new Set<string>();
let uncaught = 0;
const takeIn = () => {
  for (const module of modules()) for (const { id } of module.children.allTests('passed')) passed.add(id);
  // An error outside of any test fails the run, though each test may have passed.
  uncaught += vitest.state.getUnhandledErrors().length;
};
takeIn();

// Fingers and motions run in real time: what has failed beside seven others runs once more with the machine to itself.
const crowded = modules().filter(module => !module.ok() && module.project.name !== 'rules');
// So many are a fault of the app.
if (crowded.length < 10)
  for (const module of crowded) {
    const tests = [...module.children.allTests('failed')];
    console.log(
      '\nOnce more, by themselves:',
      module.relativeModuleId,
      ...tests.map(({ name }) => `\n  ${name}`),
    );
    await vitest.runTestSpecifications([module.toTestSpecification(tests)]);
    takeIn();
  }

const broken = modules().filter(module => module.errors().length > 0).length;
const failing = modules().flatMap(module => [...module.children.allTests('failed')]).length;
await vitest.close();
const [check_status] = await checking;
const failed = failing + broken + uncaught + (check_status === 0 ? 0 : 1);
if (check_status !== 0) console.error('The checks found faults: see the top.');
console.log(`\n${passed.size} passed, ${failed} failed`);
process.exit(failed ? 1 : 0);

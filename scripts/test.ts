/** `npm test`: checks, then the tests of rules, screens and walks. Words after it choose test files. */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { type Reporter, startVitest, type TestModule } from 'vitest/node';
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
const passed = new Set<string>();
/** Runs these files, all where none are named, and gives those in which something has failed. */
async function run(files: string[], options = {}): Promise<TestModule[]> {
  const reporters = ['default', hang_watch];
  const vitest = await startVitest('test', files, { run: true, watch: false, reporters, ...options });
  const modules = vitest.state.getTestModules();
  for (const module of modules) for (const { id } of module.children.allTests('passed')) passed.add(id);
  uncaught += vitest.state.getUnhandledErrors().length;
  return modules.filter(module => !module.ok());
}

/** An error outside of any test fails the run, though each test may have passed. */
let uncaught = 0;
let red = await run(process.argv.slice(2));
// Fingers and motions run in real time: what has failed beside seven others runs once more with the machine to itself.
const crowded = red.filter(({ project }) => project.name !== 'rules');
// So many are a fault of the app, and what chance has found wouldn't come again.
if (crowded.length > 0 && crowded.length < 10 && !process.env.WALK_MINUTES) {
  const names = crowded.flatMap(({ children }) => [...children.allTests('failed')].map(test => test.name));
  console.log(`\nOnce more, by themselves:\n${names.join('\n')}\n`);
  const files = crowded.map(({ moduleId }) => moduleId);
  // The runner never takes back that something has failed.
  process.exitCode = 0;
  red = [
    ...red.filter(module => !crowded.includes(module)),
    ...(await run(files, { fileParallelism: false })),
  ];
}
const [check_status] = await checking;
if (check_status !== 0) console.error('The checks found faults: see the top.');
// Where the app can't be built, or no test is found, nothing has failed but the runner.
const failed = red.length + uncaught + (check_status === 0 ? 0 : 1) || Number(process.exitCode ?? 0);
console.log(`\n${passed.size} passed, ${failed} failed`);
process.exit(failed ? 1 : 0);

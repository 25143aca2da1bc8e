/** `npm run bench`: figures of speed and size for a person to read. No test ever fails by the clock. */
import { rmSync } from 'node:fs';
import { installChromium, installPackages } from './prepare.mjs';

// Static imports are resolved before the first statement runs, so Vite, Playwright and the
// measures are brought in by await import() below, after these two calls.
installPackages();
installChromium();
const { build, createServer, preview } = await import('vite');
const { chromium } = await import('playwright');
const { findChromium } = await import('./chromium.mjs');
const { measureStart } = await import('../tests/bench/start.mjs');
const { measureCheckIns } = await import('../tests/bench/check_ins.mjs');
const { measureDay } = await import('../tests/bench/day.mjs');
const { measureFoodLog } = await import('../tests/bench/food_log.mjs');
const { measureInsights } = await import('../tests/bench/insights.mjs');
const { measureLibrary } = await import('../tests/bench/library.mjs');
const { measureInsightsList } = await import('../tests/bench/insights_list.mjs');
const { measureNavigation } = await import('../tests/bench/navigation.mjs');
const { measureOfflineQueue } = await import('../tests/bench/offline_queue.mjs');
const { measureProjectedPlan } = await import('../tests/bench/projected_plan.mjs');
const { measureQuestionnaire } = await import('../tests/bench/questionnaire.mjs');
const { measureScreenLayer } = await import('../tests/bench/screen_layer.mjs');
const { measureSettings } = await import('../tests/bench/settings.mjs');
const { measureSwiping } = await import('../tests/bench/swiping.mjs');
const { measureTicking } = await import('../tests/bench/ticking.mjs');

const outDir = '.cache/bench_build';
// The mode of tests: a world in memory. The app itself is built as it ships.
const server = { mode: 'test', logLevel: 'warn' };
// No mode is passed here, so Vite builds for production; the mode of tests goes only to the two
// servers below.
await build({ logLevel: 'warn', build: { outDir, emptyOutDir: true } });
// It would load all files of the app beside what is measured.
rmSync(`${outDir}/offline.js`);
/**
 * Vite moves on to another port when this one is taken, so the loop reads the address from
 * resolvedUrls and doesn't assume 4273 or 5273.
 */
const built = await preview({ ...server, build: { outDir }, preview: { port: 4273 } });
/**
 * Without hot updates, a file saved meanwhile can't reload a page in the middle of a measurement.
 */
const development = await createServer({ ...server, server: { port: 5273, hmr: false } });
// resolvedUrls is null until the server listens; preview() already listens when it returns.
await development.listen();

const browser = await chromium.launch({ executablePath: findChromium() });
console.log('With the processor slowed four times:');
// The measures run one after another, so that they don't compete for the processor.
for (const [measure, { resolvedUrls }] of [
  [measureStart, built],
  [measureQuestionnaire, built],
  [measureDay, built],
  [measureNavigation, built],
  [measureInsightsList, built],
  [measureLibrary, built],
  [measureFoodLog, built],
  [measureInsights, built],
  [measureSettings, built],
  [measureTicking, built],
  [measureCheckIns, built],
  [measureSwiping, built],
  [measureScreenLayer, development],
  [measureProjectedPlan, development],
  [measureOfflineQueue, development],
]) {
  // Each measure gives an object of titles and numbers. A figure of 12.34 becomes "12.3", with
  // four blanks before it to fill eight places.
  for (const [name, figure] of Object.entries(await measure(browser, resolvedUrls.local[0]))) {
    console.log(`${figure.toFixed(1).padStart(8)}  ${name}`);
  }
}
// The browser goes first, so that no page still holds a connection to a server that is closing.
await browser.close();
await Promise.all([built.close(), development.close()]);
process.exit(0);

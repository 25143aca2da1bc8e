/** `npm run bench`: figures of speed and size for a person to read; words after it choose some of `tests/bench/`. */
import { rmSync } from 'node:fs';
import { chromium } from 'playwright';
import { build, createServer, preview } from 'vite';
import { findChromium, installChromium } from './chromium';

installChromium();
const outDir = '.cache/bench_build';
// The server has the mode of tests, in which its world is in memory. The app itself is built as it ships.
const server = { mode: 'test', logLevel: 'warn' } as const;
await build({ logLevel: 'warn', build: { outDir, emptyOutDir: true } });
// The offline worker would load all files of the app beside what is measured.
rmSync(`${outDir}/offline.js`);
const built = await preview({ ...server, build: { outDir }, preview: { port: 4273 } });
const development = await createServer({ ...server, server: { port: 5273, hmr: false } });
await development.listen();

const measured = {
  weight: built,
  start: built,
  questionnaire: built,
  day: built,
  navigation: built,
  insights_list: built,
  library: built,
  food_log: built,
  insights: built,
  settings: built,
  check_ins: built,
  swiping: built,
  // This one begins the workout of its day, so it comes after the others.
  ticking: built,
  screen_layer: development,
  projected_plan: development,
  offline_queue: development,
};
const chosen = process.argv.slice(2);
const browser = await chromium.launch({ executablePath: findChromium() });
console.log('With the processor slowed until it is that of a phone:');
for (const [name, { resolvedUrls }] of Object.entries(measured)) {
  if (chosen.length > 0 && !chosen.includes(name)) continue;
  const { measure } = await import(`../tests/bench/${name}`);
  for (const [title, figure] of Object.entries<number>(await measure(browser, resolvedUrls!.local[0]))) {
    console.log(`${figure.toFixed(1).padStart(8)}  ${title}`);
  }
}
await browser.close();
await Promise.all([built.close(), development.close()]);
process.exit(0);

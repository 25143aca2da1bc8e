/** `npm start`: builds the app and serves it with the simulated coaching server; with `-- --host` for the whole network. */
import { mkdirSync, readdirSync, rmSync } from 'node:fs';
import { parseArgs } from 'node:util';
import { build, preview } from 'vite';

/** Each start has a build of its own here, so that it takes no files from an app that is in use. */
const builds = '.cache/started';

function removeOldBuilds() {
  mkdirSync(builds, { recursive: true });
  for (const started_by of readdirSync(builds)) {
    // Another start may be removing it, too.
    if (!isRunning(Number(started_by))) rmSync(`${builds}/${started_by}`, { recursive: true, force: true });
  }
}

function isRunning(process_id: number): boolean {
  try {
    return process.kill(process_id, 0);
  } catch (error) {
    return (error as NodeJS.ErrnoException).code === 'EPERM';
  }
}

const { host } = parseArgs({ options: { host: { type: 'boolean', default: false } } }).values;

// The simulated server believes every account; a build for real users must not offer to make one up.
process.env.VITE_SIMULATED_GOOGLE = 'yes';
removeOldBuilds();
const outDir = `${builds}/${process.pid}`;
await build({ logLevel: 'warn', build: { outDir, emptyOutDir: true } });
const server = await preview({ build: { outDir }, preview: { host } });
const address = server.resolvedUrls?.local[0];
console.log(`\nThe app is at ${address}`);
for (const there of server.resolvedUrls?.network ?? [])
  console.log(`On a phone in the same network: ${there}`);
console.log('Sign in as test@example.org with the password simulator.');
console.log(`Switches of the simulated coaching server: ${address}__simulator/\n`);

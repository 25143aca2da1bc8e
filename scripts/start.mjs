/** `npm start`: builds the app and serves it with the simulated coaching server. */
import { mkdirSync, readdirSync, rmSync } from 'node:fs';
import { installPackages } from './prepare.mjs';

/** Each start has a build of its own here, so that it takes no files from an app that is in use. */
const builds = '.cache/started';

function removeOldBuilds() {
  mkdirSync(builds, { recursive: true });
  for (const started_by of readdirSync(builds)) {
    if (!isRunning(Number(started_by))) rmSync(`${builds}/${started_by}`, { recursive: true });
  }
}

function isRunning(process_id) {
  try {
    return process.kill(process_id, 0);
  } catch ({ code }) {
    return code === 'EPERM';
  }
}

installPackages();
// The simulated server believes every account; a build for real users must not offer to make one up.
process.env.VITE_SIMULATED_GOOGLE = 'yes';
const { build, preview } = await import('vite');
removeOldBuilds();
const outDir = `${builds}/${process.pid}`;
await build({ logLevel: 'warn', build: { outDir, emptyOutDir: true } });
const server = await preview({ build: { outDir } });
console.log(`\nThe app is at ${server.resolvedUrls.local[0]}`);
console.log('Sign in as test@example.org with the password simulator.');
console.log(`Switches of the simulated coaching server: ${server.resolvedUrls.local[0]}__simulator/\n`);

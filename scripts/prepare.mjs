/** Brings in what a fresh machine lacks: the packages, and for tests a browser. */
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync, statSync } from 'node:fs';
import { findChromium } from './chromium.mjs';

// Vite bundles its configuration: how that would load without being bundled is no news to anybody.
process.env.VITE_CONFIG_NATIVE_IGNORE_WARNING = 'true';

// Windows starts npm by its shell alone.
const run = (command, ...words) =>
  spawnSync(command, words, { stdio: 'inherit', shell: command === 'npm' && process.platform === 'win32' })
    .status === 0;

/** Installs the packages when some are missing or the list has changed since. */
export function installPackages() {
  if (!areInstalled() && !run('npm', 'ci')) stop('The packages could not be installed.');
}

function areInstalled() {
  const installed = 'node_modules/.package-lock.json';
  if (!existsSync(installed) || statSync(installed).mtimeMs < statSync('package-lock.json').mtimeMs)
    return false;
  // An installation that was interrupted may have written its list already.
  const { packages } = JSON.parse(readFileSync('package-lock.json', 'utf8'));
  return Object.entries(packages).every(([path, { optional }]) => optional || existsSync(path || '.'));
}

/** Finds a Chromium or installs one: Debian's where that is allowed, else Playwright's own. */
export function installChromium() {
  const { CHROMIUM } = process.env;
  if (CHROMIUM && !existsSync(CHROMIUM)) stop(`The setting CHROMIUM names ${CHROMIUM}, which is not there.`);
  if (findChromium()) return;
  if (process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    run('apt-get', 'update', '-qq');
    run('apt-get', 'install', '-y', '-qq', '--no-install-recommends', 'chromium');
  }
  if (findChromium()) return;
  run(process.execPath, 'node_modules/playwright/cli.js', 'install', 'chromium');
  if (findChromium()) return;
  stop('The tests need Chromium: install it, or name its program in the setting CHROMIUM.');
}

function stop(reason) {
  console.error(reason);
  process.exit(1);
}

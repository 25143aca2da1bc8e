/** Brings in what a fresh machine lacks: the packages, and for tests a browser. */
import { execFileSync } from 'node:child_process';
import { existsSync, statSync } from 'node:fs';
import { findChromium } from './chromium.mjs';

// Vite bundles its configuration: how that would load without being bundled is no news to anybody.
process.env.VITE_CONFIG_NATIVE_IGNORE_WARNING = 'true';

const run = (command, ...words) => execFileSync(command, words, { stdio: 'inherit' });

/** Installs the packages when there are none or the list has changed since. */
export function installPackages() {
  const installed = 'node_modules/.package-lock.json';
  if (existsSync(installed) && statSync(installed).mtimeMs >= statSync('package-lock.json').mtimeMs) return;
  run('npm', 'ci', '--no-audit', '--no-fund');
}

/** Finds a Chromium, or installs Debian's where that is allowed; else says what to do. */
export function installChromium() {
  if (findChromium()) return;
  if (process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    run('apt-get', 'update', '-qq');
    run('apt-get', 'install', '-y', '-qq', '--no-install-recommends', 'chromium');
  }
  if (findChromium()) return;
  console.error('The tests need Chromium: install it, or name its program in the setting CHROMIUM.');
  process.exit(1);
}

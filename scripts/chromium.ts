import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { createRequire } from 'node:module';
import { delimiter, join } from 'node:path';

/** The first one has no window, and takes a quarter less of the processor. */
const names = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
];

/** The browser that the tests drive: the setting CHROMIUM, else one on the PATH, else Playwright's own. */
export function findChromium(): string | undefined {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  const folders = (process.env.PATH ?? '').split(delimiter);
  const on_path = names.flatMap(name => folders.map(folder => join(folder, name)));
  // Playwright comes last, since it takes a while to answer.
  return on_path.find(existsSync) ?? [ownOfPlaywright()].find(existsSync);
}

function ownOfPlaywright(): string {
  return createRequire(import.meta.url)('playwright').chromium.executablePath();
}

/** Finds a Chromium or installs one: Debian's where that is allowed, else Playwright's own. */
export function installChromium(): void {
  const { CHROMIUM } = process.env;
  if (CHROMIUM && !existsSync(CHROMIUM)) stop(`The setting CHROMIUM names ${CHROMIUM}, which is not there.`);
  if (findChromium()) return;
  if (process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    run('apt-get', 'update', '-qq');
    // Not every release of Debian has the second one.
    for (const name of ['chromium', 'chromium-headless-shell'])
      run('apt-get', 'install', '-y', '-qq', '--no-install-recommends', name);
  }
  if (findChromium()) return;
  run(process.execPath, 'node_modules/playwright/cli.js', 'install', 'chromium');
  if (findChromium()) return;
  stop('The tests need Chromium: install it, or name its program in the setting CHROMIUM.');
}

const run = (command: string, ...words: string[]) => spawnSync(command, words, { stdio: 'inherit' });

function stop(reason: string): never {
  console.error(reason);
  process.exit(1);
}

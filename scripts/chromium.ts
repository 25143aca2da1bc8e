import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { createRequire } from 'node:module';
import { delimiter, join } from 'node:path';

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

/** Where macOS and Windows keep it, since neither puts it on the PATH. */
const usual_places: Partial<Record<NodeJS.Platform, string[]>> = {
  darwin: ['/Applications', join(process.env.HOME ?? '', 'Applications')].flatMap(folder =>
    ['Google Chrome', 'Chromium'].map(name => join(folder, `${name}.app/Contents/MacOS/${name}`)),
  ),
  win32: ['ProgramFiles', 'ProgramFiles(x86)', 'LocalAppData'].map(folder =>
    join(process.env[folder] ?? '', 'Google/Chrome/Application/chrome.exe'),
  ),
};

/** The browser that the tests drive: the setting CHROMIUM, else one that is installed, else Playwright's own. */
export function findChromium(): string | undefined {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  const folders = (process.env.PATH ?? '').split(delimiter);
  const on_path = folders.flatMap(folder => names.map(name => join(folder, name)));
  return [...on_path, ...(usual_places[process.platform] ?? []), ownOfPlaywright()].find(existsSync);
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
    run('apt-get', 'install', '-y', '-qq', '--no-install-recommends', 'chromium');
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

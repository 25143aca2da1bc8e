import { existsSync } from 'node:fs';
import { createRequire } from 'node:module';
import { delimiter, join } from 'node:path';

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

/** Where macOS and Windows keep it, since neither puts it on the PATH. */
const usual_places = {
  darwin: ['/Applications', join(process.env.HOME ?? '', 'Applications')].flatMap(folder =>
    ['Google Chrome', 'Chromium'].map(name => join(folder, `${name}.app/Contents/MacOS/${name}`)),
  ),
  win32: ['ProgramFiles', 'ProgramFiles(x86)', 'LocalAppData'].map(folder =>
    join(process.env[folder] ?? '', 'Google/Chrome/Application/chrome.exe'),
  ),
};

/** The browser that the tests drive: the setting CHROMIUM, else one that is installed, else Playwright's own. */
export function findChromium() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  const folders = (process.env.PATH ?? '').split(delimiter);
  const on_path = folders.flatMap(folder => names.map(name => join(folder, name)));
  return [...on_path, ...(usual_places[process.platform] ?? []), ...ownOfPlaywright()].find(existsSync);
}

function ownOfPlaywright() {
  try {
    return [createRequire(import.meta.url)('playwright').chromium.executablePath()];
  } catch {
    // The packages aren't installed yet.
    return [];
  }
}

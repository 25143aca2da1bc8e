/** Gives the built app the worker that keeps its files for when there is no connection. */
import { createHash } from 'node:crypto';
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join, relative } from 'node:path';
import type { Plugin } from 'vite';

const worker = readFileSync('src/platform/phone/offline_worker.js', 'utf8');

const digest = (content: Buffer | string) => createHash('sha256').update(content).digest('hex').slice(0, 8);

/** By folder and name the digest of each file that the app uses. */
function listFiles(dir: string): Record<string, Record<string, string>> {
  const folders: Record<string, Record<string, string>> = {};
  for (const entry of readdirSync(dir, { recursive: true, withFileTypes: true })) {
    if (!entry.isFile() || /^(index\.html|offline\.js|NOTICE)$/.test(entry.name)) continue;
    const folder = relative(dir, entry.parentPath);
    folders[folder] ??= {};
    folders[folder][entry.name] = digest(readFileSync(join(entry.parentPath, entry.name)));
  }
  return folders;
}

export function offline(): Plugin {
  return {
    name: 'offline',
    apply: 'build',
    writeBundle({ dir = '' }) {
      const page = join(dir, 'index.html');
      const html = readFileSync(page, 'utf8');
      const folders = JSON.stringify(listFiles(dir));
      // Phones take a release for a new one by this name, also when it changes nothing but a picture.
      const build = digest(html + folders + worker);
      writeFileSync(page, html.replace('<html', `<html data-build="${build}"`));
      const constants = `const build = '${build}';\nconst folders = ${folders};\n`;
      writeFileSync(join(dir, 'offline.js'), constants + worker);
    },
  };
}

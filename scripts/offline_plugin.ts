/** Gives the built app the worker that keeps its files for when there is no connection. */
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join, relative } from 'node:path';
import type { Plugin } from 'vite';

const worker = 'src/platform/phone/offline_worker.js';

export function offline(): Plugin {
  return {
    name: 'offline',
    apply: 'build',
    writeBundle({ dir = '' }) {
      const files = readdirSync(dir, { recursive: true, withFileTypes: true })
        .filter(entry => entry.isFile())
        .map(entry => relative(dir, join(entry.parentPath, entry.name)).replace('index.html', './'));
      const constants = `const build = '${Date.now()}';\nconst files = ${JSON.stringify(files)};\n`;
      writeFileSync(join(dir, 'offline.js'), constants + readFileSync(worker, 'utf8'));
    },
  };
}

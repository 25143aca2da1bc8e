/**
 * Most browsers remember a script that an import or a link couldn't have, and never ask for it again. So what the bundler
 * would load ahead by links is fetched, and the import waits until it is in the browser's cache.
 */
import type { Plugin } from 'vite';

const making_link = 'const link = document.createElement("link");';

export function lateFiles(): Plugin {
  let built = {};
  return {
    name: 'late-files',
    apply: 'build',
    // By then no chunks are left that held styles alone.
    enforce: 'post',
    config: () => ({
      build: {
        modulePreload: {
          // A script that needs no other would be left to the import.
          resolveDependencies: (file, files) => (files.length === 0 && file in built ? [file] : files),
        },
      },
    }),
    transform: {
      filter: { id: /^\0vite\/preload-helper/ },
      handler(code) {
        if (!code.includes(making_link))
          this.error('The bundler has changed: see how it loads scripts ahead.');
        return `import { fetchScript } from '/src/platform/missing_files.ts';
          ${code.replace(making_link, `if (!isCss) return fetchScript(dep.href); ${making_link}`)}`;
      },
    },
    generateBundle(_, bundle) {
      built = bundle;
    },
  };
}

import { defineConfig } from 'vite';
import { buildSettings } from './scripts/build_settings';
import { contentPolicy } from './scripts/content_policy';
import { firstTexts } from './scripts/first_texts_plugin';
import writeGenerated from './scripts/generated';
import { lateFiles } from './scripts/late_files_plugin';
import { laterChunks } from './scripts/later_chunks';
import { offline } from './scripts/offline_plugin';
import { startPage } from './scripts/start_page_plugin';
import { tables } from './scripts/tables_plugin';
import { coachingServer } from './simulator';

const port = Number(process.env.PORT);

writeGenerated();

export default defineConfig(({ mode }) => ({
  plugins: [
    buildSettings(),
    startPage(),
    firstTexts(),
    tables(),
    lateFiles(),
    contentPolicy(),
    offline(),
    coachingServer({ file: mode === 'test' ? undefined : '.simulator/world.json' }),
  ],
  server: { port: port || 5173, watch: { ignored: ['**/.simulator/**', '**/.cache/**'] } },
  // A proxy in front may hand on its own name.
  preview: { port: port || 4173, allowedHosts: true },
  // The web views that the app runs in know how to load modules ahead.
  build: {
    target: 'es2022',
    assetsInlineLimit: 0,
    modulePreload: { polyfill: false },
    rolldownOptions: {
      output: { codeSplitting: laterChunks(), comments: { legal: true } },
      // It would name each module that shares its chunk with those that import it.
      checks: { ineffectiveDynamicImport: false },
    },
  },
}));

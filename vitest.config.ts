import { existsSync } from 'node:fs';
import { playwright } from '@vitest/browser-playwright';
import type { Plugin } from 'vite';
import { defineConfig } from 'vitest/config';
import { BaseSequencer, type TestSpecification } from 'vitest/node';
// Without the ending each run would begin with a warning.
import { findChromium } from './scripts/chromium.ts';

/**
 * Answers for pictures and films that aren't there as a real server does. Vite would take them for modules, and lay
 * its error message over the page, where it swallows the touches of all later tests.
 */
const missing_media: Plugin = {
  name: 'missing-media',
  configureServer(server) {
    server.middlewares.use((request, response, next) => {
      const { pathname } = new URL(request.url ?? '/', 'http://localhost');
      const is_missing = /^\/(resources|Videos|Images)\//.test(pathname) && !existsSync(`public${pathname}`);
      if (!is_missing) return next();
      response.statusCode = 404;
      response.end();
    });
  },
};

/** Each file of tests has a page of its own, which would ask for all modules anew. While files are watched, they may change. */
const kept_modules: Plugin = {
  name: 'kept-modules',
  configureServer({ config: { server } }) {
    if (server.watch === null) server.headers = { ...server.headers, 'cache-control': 'max-age=3600' };
  },
};

/**
 * A line to the runner that breaks before it stands is replaced, but a page goes on waiting for the first one, and all
 * tests wait for that page.
 */
const patient_pages: Plugin = {
  name: 'patient-pages',
  transform(code, id) {
    if (!id.includes('/@vitest/browser/dist/client.js')) return;
    const mended = code.replace(
      /function waitForConnection\(\) \{\s*return openPromise;/,
      `async function waitForConnection() {
        while (ctx.ws.readyState !== WebSocket.OPEN) await new Promise(resolve => setTimeout(resolve, 10));`,
    );
    if (mended === code) this.error('The runner has changed: see whether its pages still need this.');
    return mended;
  },
};

/** Longest first, so that in the end nothing is waited for: some of the smallest files take a minute. */
const ranks = [/random|releases|plan_rules|once|left_behind|taps|unasked/, /\.walk\.ts$/, /./];

class LongestFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]): Promise<TestSpecification[]> {
    const rankOf = ({ moduleId }: TestSpecification) => ranks.findIndex(names => names.test(moduleId));
    return (await super.sort(files)).sort((a, b) => rankOf(a) - rankOf(b));
  }
}

/**
 * The tests' world has a date and a place of its own, so that no test depends on when and where it runs: a Wednesday,
 * on which new accounts train. `WORLD_BEGINS=2026-12-31T23:55 npm test` tries another one.
 */
const world_begins = process.env.WORLD_BEGINS ?? '2026-05-13T10:00';
process.env.TZ = 'America/New_York';

export default defineConfig({
  define: { __WORLD_BEGINS__: JSON.stringify(world_begins) },
  test: {
    globalSetup: 'scripts/generated.ts',
    sequence: { sequencer: LongestFirst },
    // A walk has a browser and a server, which wait for the app's timers much of the time.
    maxWorkers: 8,
    setupFiles: ['tests/world_time.ts', 'tests/patience.ts'],
    // On a busy machine all takes its time, a browser most of all.
    testTimeout: 60_000,
    hookTimeout: 60_000,
    // Each look takes time from all that runs beside it.
    expect: { poll: { timeout: 30_000, interval: 100 } },
    browser: { connectTimeout: 300_000 },
    projects: [
      {
        extends: true,
        test: {
          name: 'rules',
          // A process for each file: only there does a test that sets `TZ` get another zone.
          pool: 'forks',
          setupFiles: 'tests/low_priority.ts',
          include: ['{src,simulator}/**/*.test.ts'],
        },
      },
      {
        extends: true,
        test: {
          name: 'walks',
          setupFiles: 'tests/low_priority.ts',
          include: ['tests/**/*.walk.ts'],
          // To load what drives browsers takes seconds, and nothing of a walk is left but what it has loaded.
          isolate: false,
          globalSetup: 'tests/build.ts',
          // They run in real time: a machine that stood still for a moment is no fault of the app.
          retry: 1,
        },
      },
      {
        extends: true,
        plugins: [missing_media, kept_modules, patient_pages],
        test: {
          name: 'screens',
          include: ['src/**/*.screen.ts'],
          setupFiles: ['src/platform/screen/testing.ts'],
          // Their fingers and motions run in real time, too.
          retry: 1,
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: false,
            viewport: { width: 390, height: 844 },
            provider: playwright({
              launchOptions: { executablePath: findChromium() },
              contextOptions: { hasTouch: true, locale: 'en-US' },
            }),
            instances: [{ browser: 'chromium' }],
          },
        },
      },
    ],
  },
});

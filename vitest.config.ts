import { playwright } from '@vitest/browser-playwright';
import { defineConfig } from 'vitest/config';
import { findChromium } from './scripts/chromium.mjs';

/** Screens and walks live in real time: a busy machine may miss a moment, while a real fault fails each time. */
const tries = { retry: 2 };

export default defineConfig({
  define: { __TEST_BUILD__: 'true' },
  test: {
    projects: [
      {
        extends: true,
        test: { name: 'rules', include: ['{src,simulator}/**/*.test.ts'], sequence: { groupOrder: 0 } },
      },
      {
        extends: true,
        test: {
          name: 'walks',
          ...tries,
          include: ['tests/**/*.walk.ts'],
          globalSetup: 'tests/build.ts',
          testTimeout: 60_000,
          hookTimeout: 60_000,
          // A browser and a server each: more at a time than this would have to wait for each other.
          maxWorkers: 4,
          sequence: { groupOrder: 2 },
        },
      },
      {
        extends: true,
        test: {
          name: 'screens',
          ...tries,
          include: ['src/**/*.screen.ts'],
          setupFiles: ['src/platform/screen/testing.ts'],
          sequence: { groupOrder: 1 },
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

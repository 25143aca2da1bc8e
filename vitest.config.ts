import { playwright } from '@vitest/browser-playwright';
import { defineConfig } from 'vitest/config';
import { findChromium } from './scripts/chromium.mjs';

export default defineConfig({
  define: { __TEST_BUILD__: 'true' },
  test: {
    projects: [
      { extends: true, test: { name: 'rules', include: ['{src,simulator}/**/*.test.ts'] } },
      {
        extends: true,
        test: {
          name: 'walks',
          include: ['tests/**/*.walk.ts'],
          globalSetup: 'tests/build.ts',
          testTimeout: 60_000,
          hookTimeout: 60_000,
        },
      },
      {
        extends: true,
        test: {
          name: 'screens',
          include: ['src/**/*.screen.ts'],
          setupFiles: ['src/platform/screen/testing.ts'],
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

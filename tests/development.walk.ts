import { build, createServer, preview } from 'vite';
import { expect, onTestFinished } from 'vitest';
import { coachingServer } from '../simulator';
import { walk } from './walk';

walk('the app starts from its sources, too', async ({ app }) => {
  const server = await createServer({ mode: 'test', logLevel: 'warn', server: { port: 0, hmr: false } });
  onTestFinished(() => server.close());
  await server.listen();
  const page = await app.open({ path: '/closed.html' });
  await page.goto(server.resolvedUrls!.local[0]!);
  await page.locator('#first_pane_get_started_button_hardcoded').tap();
  await page.locator('#register_tab').waitFor({ timeout: 30_000 });
});

walk('each section of the gallery opens without an error', { timeout: 180_000 }, async ({ app }) => {
  // From its sources each frame would load a thousand files.
  const outDir = '.cache/gallery';
  const input = 'gallery.html';
  await build({
    configFile: false,
    mode: 'test',
    logLevel: 'error',
    build: { outDir, rolldownOptions: { input } },
  });
  const server = await preview({
    configFile: false,
    build: { outDir },
    preview: { port: 0 },
    plugins: [coachingServer()],
  });
  onTestFinished(() => server.close());
  const page = await app.open({ path: '/closed.html' });
  // Its first page shows all of them, each in a frame.
  await page.goto(`${server.resolvedUrls!.local[0]}${input}`, { waitUntil: 'commit' });
  await page.locator('iframe').first().waitFor();
  for (const frame of await page.locator('iframe').all()) {
    await frame.scrollIntoViewIfNeeded();
    await frame.contentFrame().locator('#gallery').waitFor({ timeout: 60_000 });
  }
  // What comes late may fail as well.
  await page.waitForTimeout(3000);
  const errors = app.errors.splice(0).filter(error => !error.includes('Shown on purpose'));
  expect(errors).toEqual([]);
  // States that come late push the others down.
  app.moves.clear();
});

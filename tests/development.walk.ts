import { createServer } from 'vite';
import { expect } from 'vitest';
import { walk } from './walk';

/** Serves the sources of the app, without a build, for as long as somebody visits them. */
async function serveSources(visit: (address: string) => Promise<void>): Promise<void> {
  const port = 20_000 + Math.floor(Math.random() * 20_000);
  const server = await createServer({ mode: 'test', logLevel: 'warn', server: { port, hmr: false } });
  await server.listen();
  await visit(server.resolvedUrls!.local[0]!).finally(() => server.close());
}

walk('the app starts from its sources, too', ({ app }) =>
  serveSources(async address => {
    const page = await app.open({ path: '/closed.html' });
    await page.goto(address);
    await page.locator('#first_pane_get_started_button_hardcoded').tap();
    await page.locator('#register_tab').waitFor({ timeout: 30_000 });
  }),
);

walk('each section of the gallery opens without an error', { timeout: 180_000 }, ({ app }) =>
  serveSources(async address => {
    const page = await app.open({ path: '/closed.html' });
    // Its first page shows all of them, each in a frame.
    await page.goto(`${address}gallery.html`, { waitUntil: 'commit' });
    await page.locator('iframe').first().waitFor({ timeout: 30_000 });
    for (const frame of await page.locator('iframe').all())
      await frame.contentFrame().locator('#gallery').waitFor({ timeout: 60_000 });
    // What comes late may fail as well.
    await page.waitForTimeout(3000);
    const errors = app.errors.splice(0).filter(error => !error.includes('Shown on purpose'));
    expect(errors).toEqual([]);
    // States that come late push the others down.
    app.moves.clear();
  }),
);
